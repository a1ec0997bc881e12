#pragma once

#include "shell/page/BaseUISceneContext.h"

/// How the boyfriend ranking event ended for the player.
struct StoryBoyfriendResultData : Record
{
    int eventId = 0;
    int storyId = 0; // the epilogue
    int memberId = 0;
    int boyfriendId = 0; // the title won; 0 for none
    int rank = 0;
    std::int64_t point = 0;
    FIELDS(Record, eventId, storyId, memberId, boyfriendId, rank, point)
};

struct StorySceneContext : BaseUISceneContext
{
    SceneSchedulerPtr nextScheduler; // opened when the story is over; none goes back
    StoryType storyType = StoryType::LOVE;
    int storyId = 3; // of a duo chance: its schedule
    int memberId = 1;
    int eventId = 0;
    bool fromCollection = false;
    bool shouldGotoPhoneScene = false; // on to the tutorial's telephone afterwards
    bool skipTitle = false;            // neither title card nor end card
    bool readTrial = false;            // the server is told nothing
    bool isDuoChoice = false;
    int krsFirstHalfTotalRanking = 0; // for the half-time judgement
    std::optional<StoryBoyfriendResultData> storyBoyfriendResultData;
    FIELDS(BaseUISceneContext, storyType, storyId, memberId, eventId, fromCollection, shouldGotoPhoneScene, skipTitle,
           readTrial, isDuoChoice, krsFirstHalfTotalRanking, storyBoyfriendResultData)
};

/// The list of a route's talks.
struct SnsTopSceneContext : BaseUISceneContext
{
    MEMBER_ENUM(BackType, int, FirstRead = 0, TurningPointPage = 1, LoveStoryPage = 2)

    BackType backType = BackType::FirstRead;
    int memberId = 0;
    int routeId = 0;
    FIELDS(BaseUISceneContext, backType, memberId, routeId)
};

/// Turns the screen on the way to the talks and back.
struct SnsTransitionSceneContext : BaseUISceneContext
{
    bool isLandScape = false;
    SceneSchedulerPtr nextScheduler;
    FIELDS(BaseUISceneContext, isLandScape)
};

struct FullScreenMovieSceneContext : BaseUISceneContext
{
    bool isLandScape = true;
    std::string assetBundleName;
    SceneSchedulerPtr nextScheduler; // opened when the movie is over; none goes back
    FIELDS(BaseUISceneContext, isLandScape, assetBundleName)
};

/// For those who make the members' movies; nothing leads there.
struct MemberMovieViewerSceneContext : BaseUISceneContext
{
};
