#pragma once

#include "api/userdata/RewardModel.h"
#include "shell/page/BaseUISceneContext.h"

// ---- Of every kind ----

struct EventCollectionSceneContext : BaseUISceneContext
{
    int eventId = 0;
    std::vector<int> newReleasePhotoIds; // arrive with their animation
    FIELDS(BaseUISceneContext, eventId, newReleasePhotoIds)
};

struct EventStorySceneContext : BaseUISceneContext
{
    int eventId = 0;
    FIELDS(BaseUISceneContext, eventId)
};

/// Ranking and rewards. The event's kind chooses the layout, and says what the numbers of the lists mean.
struct EventRankupSceneContext : BaseUISceneContext
{
    MEMBER_ENUM(ListType, int, Rankup = 0, Reward = 1, RelationReward = 2)

    int eventId = 0;
    ListType listType = ListType::Rankup;
    int memberId = 0; // only of the boyfriend ranking event
    int rankupType = 0;
    int rewardType = 0;
    int relationRewardType = 0;
    FIELDS(BaseUISceneContext, eventId, listType, memberId, rankupType, rewardType, relationRewardType)
};

// ---- Campaigns ----

struct CampaignLotyTopContext : BaseUISceneContext
{
    int campaignId = 0;
    FIELDS(BaseUISceneContext, campaignId)
};

struct CampaignHonoTopSceneContext : BaseUISceneContext
{
    int campaignId = 0;
    FIELDS(BaseUISceneContext, campaignId)
};

// ---- The boyfriend ranking event ----

struct EventKrsTopSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int currentMemberId = 0;          // 0 while none is chosen
    std::vector<RewardModel> rewards; // that wait to be shown on arrival
    FIELDS(BaseUISceneContext, eventId, currentMemberId, rewards)
};

struct EventKrsQuestListSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int memberId = 0;
    int battleId = 0;  // the stage that the player comes back from
    int emotionId = 0; // 0 lets the page choose; it writes its choice back
    KrsEventStageType eventStageType = {};
    FIELDS(BaseUISceneContext, eventId, memberId, battleId, emotionId, eventStageType)
};

struct EventKrsBattlePrepareSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int battleId = 0;
    int memberId = 0;
    KrsEventStageType eventStageType = {};
    int skipCount = 0;
    FIELDS(BaseUISceneContext, eventId, battleId, memberId, eventStageType, skipCount)
};

struct EventKrsPromotionSceneContext : BaseUISceneContext
{
    int eventId = 0;
    bool isLandScape = true;
    FIELDS(BaseUISceneContext, eventId, isLandScape)
};

struct EventKrsHistoryTopSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int memberId = 0;
    FIELDS(BaseUISceneContext, eventId, memberId)
};

// ---- The lane story event ----

struct EventMesTopSceneContext : BaseUISceneContext
{
    int eventId = 0;
    std::vector<RewardModel> rewards; // that wait to be shown on arrival
    FIELDS(BaseUISceneContext, eventId, rewards)
};

struct EventMesQuestListSceneContext : BaseUISceneContext
{
    int eventId = 0;
    FIELDS(BaseUISceneContext, eventId)
};

struct EventMesPrepareSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int laneId = 0;
    int stageId = 0;
    FIELDS(BaseUISceneContext, eventId, laneId, stageId)
};

struct EventMesRewardSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int tabIndex = 0;
    FIELDS(BaseUISceneContext, eventId, tabIndex)
};

struct StoryResultParameter
{
    MesStoryResultType choseStoryResultType = MesStoryResultType::Bad;
    int choseHeartPoint = 0;
};

struct EndStoryAnimationParameter
{
    int endCategoryId = 0;
};

struct ChapterCompleteAnimationParameter
{
    MesChapterCompleteType completeType = MesChapterCompleteType::ChapterComplete;
};

/// The story player leaves here how a chapter went; the page shows that once.
struct EventMesStorySceneContext : BaseUISceneContext
{
    int eventId = 0;
    int laneId = 0;
    std::optional<StoryResultParameter> storyResultAnimationParameter;
    std::optional<EndStoryAnimationParameter> endStoryAnimationParameter;
    std::optional<ChapterCompleteAnimationParameter> chapterCompleteAnimationParameter;
    FIELDS(BaseUISceneContext, eventId, laneId)
};

// ---- The memory-rank point event ----

struct EventSmrTopSceneContext : BaseUISceneContext
{
    int eventId = 0;
    std::vector<RewardModel> rewards; // that wait to be shown on arrival
    FIELDS(BaseUISceneContext, eventId, rewards)
};

struct EventSmrLaneSelectSceneContext : BaseUISceneContext
{
    int eventId = 0;
    FIELDS(BaseUISceneContext, eventId)
};

struct EventSmrQuestListSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int laneId = 1; // the page writes back the one that it shows
    FIELDS(BaseUISceneContext, eventId, laneId)
};

struct EventSmrBattlePrepareSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int battleId = 0;
    int skipCount = 0;
    FIELDS(BaseUISceneContext, eventId, battleId, skipCount)
};

struct EventSmrBoxGachaTopSceneContext : BaseUISceneContext
{
    int eventId = 0;
    FIELDS(BaseUISceneContext, eventId)
};

struct EventSmrFlashBattleDifficutlySelectionContext : BaseUISceneContext
{
    int eventId = 0;
    int memberId = 0;
    FIELDS(BaseUISceneContext, eventId, memberId)
};

struct EventSmrFlashMemberSceneContext : BaseUISceneContext
{
    int eventId = 0;
    FIELDS(BaseUISceneContext, eventId)
};

struct EventSmrFlashBattlePrepareSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int battleId = 0;
    int memberId = 0;
    int skipCount = 0;
    FIELDS(BaseUISceneContext, eventId, battleId, memberId, skipCount)
};
