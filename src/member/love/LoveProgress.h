#pragma once

#include "api/userdata/BaseUserBattleModel.h"
#include "core/util/YarboEnum.h"

struct BaseBattleStage;

/// How far the player has come with a member, as his love page shows it. Rows that his tables lack throw.
namespace LoveProgress
{

// ---- What comes next ----

struct NextSceneData
{
    LoveStoryState loveStoryState = LoveStoryState::Story;
    int storyId = 0;
    int battleId = 0; // a branch battle that waits; 0 for none
};

struct NextStep
{
    int routeId = 0;
    NextSceneData nextSceneData;
    /// ComingSoon or Completed when no route that has begun is left to play.
    std::optional<LoveStoryState> end;
    std::string cost; // a reward text; empty once the route is released
};

NextStep GetNextStep(int memberId);
/// Whether it is the route that the server would release now.
bool ShouldReleaseLoveRoute(int memberId, int routeId);
/// A story that a branch battle has released, and that is still to be read; 0 for none.
int GetForcePrayStoryId(int memberId);
/// The story after which he says what he says now; 0 before any.
int GetMessageStoryId(int memberId);
/// Whether the route after the released one has a turning point.
bool IsBeforeBranch(int memberId);
/// Whether the route's key talks are read, but not the story that follows them.
bool IsBetweenStoryDue(int memberId, int routeId);

// ---- The lists, each with the newest first ----

struct StoryEntry
{
    int memberId = 0;
    int routeId = 0;
    int storyId = 0;
    bool isReleased = false; // it may be opened
    LoveStoryState loveStoryState = LoveStoryState::Story;
};

struct BattleEntry
{
    const BaseBattleStage* battleStageMaster = nullptr;
    BaseUserBattleModel userBattleData;
    int memberId = 0;
    bool isReleased = false;

    int BattleId() const;
};

struct KareshiEntry
{
    enum class UnitType
    {
        ChapterTitle = 1,
        StoryCell = 2,
    };

    UnitType unitType = UnitType::StoryCell;
    std::string chapterTitle;
    int memberId = 0;
    int storyId = 0;
    int chapterId = 0;
    int chapterOrder = 0;
    std::string storyTitle;
    std::string needKeys; // both reward texts
    std::string reward;
};

std::vector<StoryEntry> CreateLoveStoryDataList(int memberId);
std::vector<BattleEntry> CreateLoveBattleDataList(int memberId, QuestDifficulty difficulty);
/// Of the chapters that run; a chapter's title stands before its stories.
std::vector<KareshiEntry> CreateKareshiStoryList(int memberId);

/// How many entries his story list has in the end.
int CountLoveStories(int memberId);
bool IsKareshiStoryReleased(int memberId, int storyId);
/// Whether it is the first of its chapter, or the one before it is released.
bool IsKareshiStoryInReach(const KareshiEntry& story);

} // namespace LoveProgress
