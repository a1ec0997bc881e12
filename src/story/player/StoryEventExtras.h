#pragma once

#include "api/userdata/RewardModel.h"
#include "engine/base/Task.h"
#include "rules/EventUtil.h"
#include "shell/contexts/EventContexts.h"

class StoryController;

/// One answer of a choice. A kind of event derives it to keep what the answer is worth.
struct IChoiceData
{
    virtual ~IChoiceData() = default;

    int LineId = 0;
    std::string Message;
    int GotoId = 0;
    bool IsDone = false; // it was picked
    bool IsEnable = true;
};

/// The picks of one reading. As it stands it remembers none and tells nobody, so every answer is open every time.
class IChoseDataManager
{
public:
    virtual ~IChoseDataManager() = default;

    /// Before the first row: takes over the picks that the server knows.
    virtual void ReadyChoiceData() {}
    /// `choiceId` counts from 1. The entry is the answer's text, and the event's values, each behind a "-".
    virtual std::shared_ptr<IChoiceData> CreateChoiceData(int lineId, int choiceId, std::string_view entry, int gotoId);
    /// Keeps, sends and shows a pick; the story goes on when it ends.
    virtual Task<> ChooseByType(std::shared_ptr<IChoiceData> choice, int choiceId) { return {}; }
};

/// What a kind of event adds to one reading of its stories. The event's room derives it and says, in a source file:
///     const bool isKnown = StoryEventExtras::Add<KrsStoryExtras>(EventUtil::Kind::Krs);
class StoryEventExtras : public IChoseDataManager
{
public:
    /// After the last row and before the end card.
    virtual Task<> PlayResults() { return {}; }
    /// What the picks of a duo chance have earned; it has no report of its own.
    virtual std::vector<RewardModel> GetChoiceRewards() const { return {}; }
    /// What the picks of a lane's chapter came to; none without a pick.
    virtual std::optional<StoryResultParameter> GetChoiceResult() const { return {}; }

    template<std::constructible_from<StoryController&> Extras>
    static bool Add(EventUtil::Kind kind)
    {
        const Maker make = [](StoryController& story) -> std::unique_ptr<StoryEventExtras>
        { return std::make_unique<Extras>(story); };
        return Makers().emplace(kind, make).second;
    }

    /// Never null: other stories get extras that add nothing.
    static std::unique_ptr<StoryEventExtras> For(StoryController& story);

private:
    using Maker = std::unique_ptr<StoryEventExtras> (*)(StoryController&);
    static std::map<EventUtil::Kind, Maker>& Makers();
};
