#pragma once

#include "event/common/EventOccurrenceViewBase.h"

class SubCameraTarget;
namespace engine
{
class Image;
}

/// The time for special dates has begun.
class KrsDatingEventView : public EventOccurrenceViewBase
{
public:
    static inline const LayoutOf<KrsDatingEventView> LAYOUT{
        "misc/prefabs/page/ingame_result/view/krs/krsdatingeventview_prefab"};

    Task<> SetData(Data data);
    FIELDS(EventOccurrenceViewBase, _backgroundImage)

protected:
    void Destroyed() override;

private:
    Ptr<Image> _backgroundImage;
    Ptr<SubCameraTarget> _backgroundSource;
};

/// The duo chance is offered.
class KrsChanceEventView : public EventOccurrenceViewBase
{
public:
    static inline const LayoutOf<KrsChanceEventView> LAYOUT{
        "misc/prefabs/page/ingame_result/view/krs/krschanceeventview_prefab"};
};

/// The relationship has risen.
class KrsRelationUpView : public MemberEntranceView
{
public:
    static inline const LayoutOf<KrsRelationUpView> LAYOUT{
        "misc/prefabs/page/ingame_result/view/krs/krsrelationupview_prefab"};

    struct Data
    {
        Context entrance;
        std::string beforeRelationship;
        std::string afterRelationship;
        int afterRelationshipId = 0;
    };

    /// None when the member has no movie for that relationship.
    static std::optional<Data> DataFor(int eventId, int memberId, int beforeRelationshipId, int afterRelationshipId);
    void SetData(Data data);

    FIELDS(MemberEntranceView, _beforeRelationshipText, _afterRelationshipText, _levelMarks)

private:
    Ptr<BaseText> _beforeRelationshipText;
    Ptr<BaseText> _afterRelationshipText;
    std::vector<Ptr<Node>> _levelMarks; // one for each relationship
};

/// A member's entrance as a row of one of the movie tables tells it.
MemberEntranceView::Context EntranceOf(const auto& movie)
{
    return {movie.memberId, movie.expression, movie.memberMessage, movie.memberVoice};
}

/// The first row of a movie table for the member that has this value in a column; null when there is none.
template<class Rows, class Row>
const Row* FindMovie(const Rows& movies, int memberId, int Row::* column, int value)
{
    for (const Row& movie : movies)
        if (movie.memberId == memberId && movie.*column == value)
            return &movie;
    return nullptr;
}
