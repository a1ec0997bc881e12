#pragma once

#include "controls/list/ScrollRectView.h"
#include "event/ranking/RankupQuery.h"
#include "event/ranking/RewardTables.h"
#include "shell/contexts/EventContexts.h"

class BaseText;
class BaseTextButton;
class TabControllerWithSelectionAnimation;

/// The lists of the ranking page, of which one is shown: a stretch of a ranking, or a table of rewards.
class BaseRankupComponent : public Component
{
public:
    using ListType = EventRankupSceneContext::ListType;

    /// What the cells of the ranking know of it.
    struct ListData
    {
        std::string pointLabel;
    };

    virtual void SetData(const EventRankupSceneContext& data) = 0;
    /// The users of an answer to the present query.
    void ShowRanking(const Rows<EventRankingUserModel>& users);

    Task<> OnClickRankupButton();

    FIELDS(Component, _listTypeTab, _eventPt, _eventRanking, _rankingList, _singleList, _multiList, _rankupBtn,
           _infoText)

protected:
    /// Keeps the player's own figures up to date from now on.
    void Begin(const EventRankupSceneContext& data);
    virtual void ShowStanding() = 0;

    /// Around the player's own rank.
    void ShowOwnRanking(KrsRankupType rankupType = KrsRankupType::BoyFriendRankup);
    void ShowTable(RewardTables::Table<RewardTables::Single> table);
    void ShowTable(RewardTables::Table<RewardTables::Multi> table);
    void SetInfo(std::string text);

    int EventId() const { return _query.eventId; }
    int MemberId() const { return _query.memberId; }

    Ptr<TabControllerWithSelectionAnimation> _listTypeTab;
    Ptr<BaseText> _eventPt, _eventRanking;

private:
    Task<> UpdateRanking();
    /// Hides the others; whatever ranking is still under way is no longer wanted.
    void ShowOnly(const ScrollRectView* list);
    template<class Row>
    void Fill(ScrollRectView& list, RewardTables::Table<Row> table);

    Ptr<ScrollRectView> _rankingList, _singleList, _multiList;
    Ptr<BaseTextButton> _rankupBtn;
    Ptr<BaseText> _infoText;

    RankupQuery _query;
    int _lastTurn = 0;
};
