#pragma once

#include "story/player/StoryEventExtras.h"

struct StorySceneContext;
class StoryReading;

/// An answer in a lane's chapter: "text-hearts-hidden hearts".
struct MesStoryChoiceData : IChoiceData
{
    MesStoryChoiceData(int lineId, int choiceId, std::string_view entry, int gotoId);

    int ChoiceId = 0;
    int HeartPoint = 0;
    int HiddenHeartPoint = 0;
    MesStoryResultType StoryResultType = MesStoryResultType::Bad; // known once it is picked
};

/// The picks of one reading of a lane's chapter. Each is sent once; a row with a pick offers no other answer.
class MesChoseDataManager final : public StoryEventExtras
{
public:
    explicit MesChoseDataManager(StoryController& story);
    MesChoseDataManager(const StorySceneContext& context, const StoryReading& reading)
        : _context(context), _reading(reading)
    {
    }

    void ReadyChoiceData() override;
    std::shared_ptr<IChoiceData> CreateChoiceData(int lineId, int choiceId, std::string_view entry,
                                                  int gotoId) override;
    /// Cancelled when the server does not take the pick, so that it can be made again.
    Task<> ChooseByType(std::shared_ptr<IChoiceData> choice, int choiceId) override;
    std::optional<StoryResultParameter> GetChoiceResult() const override;

private:
    std::vector<int> RememberedChoiceIds() const;
    bool HasPick(int lineId) const;
    int SumHeartPoint() const;

    const StorySceneContext& _context;
    const StoryReading& _reading;
    // Shared with a request that outlives the reading.
    std::shared_ptr<std::vector<MesStoryChoiceData>> ChoseDataList =
        std::make_shared<std::vector<MesStoryChoiceData>>();
};
