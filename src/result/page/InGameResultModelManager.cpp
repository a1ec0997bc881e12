#include "result/page/InGameResultModelManager.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/BattleRequests.h"
#include "api/endpoints/EventKrsBattleRequests.h"
#include "api/endpoints/EventMesBattleRequests.h"
#include "api/endpoints/EventSmrBattleRequests.h"
#include "api/endpoints/TutorialRequests.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/UserInfo.h"
#include "battle/EnemyDataUtil.h"
#include "battle/QuestIngameInput.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "engine/base/Log.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/Events.h"
#include "rules/MissionText.h"
#include "shell/contexts/BattleContexts.h"

namespace
{
constexpr int DEFAULT_KRS_SCHEDULE_ID = 1;

void ReadFlashBattle(InGameResultModelManager::SmrEventData& event, const EventSmrUserStatusModel& status)
{
    event.flashBattleMemberId = status.battleFlashMemberId;
    event.flashBattleExpireAt = status.battleFlashExpireAt.empty()
                                    ? GameClock::Now().AddDays(-365)
                                    : DateTimeUtil::StringToDateTime(status.battleFlashExpireAt);
}
} // namespace

int InGameResultModelManager::KrsEventData::eventKrsScheduleId() const
{
    return eventKrsUserRelationship.empty() ? DEFAULT_KRS_SCHEDULE_ID : eventKrsUserRelationship.front()->scheduleId;
}

bool InGameResultModelManager::isTutorial() const
{
    return Store<UserInfo>().IsNotCompleteTutorial();
}

/// The answers share no base beyond the goods, but name the same things alike.
template<class Response>
void InGameResultModelManager::Read(const Response& response)
{
    if constexpr (!std::same_as<Response, TutorialStepResponse>)
        for (const RewardModel& reward : response.changes->reward)
            AddReward(reward);
    for (const auto& card : response.changes->user_card)
        changedCardIds.push_back(card->cardId);

    BaseUserBattleModel played;
    if constexpr (requires { response.user_battle_love; })
        if (!response.user_battle_love.empty())
            played = BaseUserBattleModel(response.user_battle_love.front());
    if constexpr (requires { response.user_battle_material; })
        if (!response.user_battle_material.empty())
            played = BaseUserBattleModel(response.user_battle_material.front());
    missions[0].isCleared = played.IsClearedMission1();
    missions[1].isCleared = played.IsClearedMission2();
    missions[2].isCleared = played.IsClearedMission3();
    if constexpr (requires { response.clearMissions; })
        for (int number = 1; Mission & mission : missions)
            mission.isNew = std::ranges::count(response.clearMissions, number++) > 0;

    if constexpr (requires { response.event_battle_result; })
        eventBattleResult = response.event_battle_result;
    if constexpr (requires { response.occurBattleFlash; })
        if (smrEvent)
        {
            smrEvent->flashBattleOccur = response.occurBattleFlash;
            smrEvent->smrUserStatus = response.event_smr_user_status;
        }
    if (!krsEvent)
        return;
    if constexpr (requires { response.event_krs_user_member; })
        krsEvent->eventKrsUserMember = response.event_krs_user_member;
    if constexpr (requires { response.event_krs_user_emotion; })
    {
        krsEvent->eventKrsUserEmotion = response.event_krs_user_emotion;
        krsEvent->eventKrsUserRelationship = response.event_krs_user_relationship;
    }
    if constexpr (requires { response.occurSpecialdate; })
        krsEvent->isKrsOccurSpecialDate = response.occurSpecialdate;
}

void InGameResultModelManager::Init(const InGameResultSceneContext& c)
{
    *this = {};
    const BattleInfo info{c.stageType, c.memberId, c.eventId, c.eventStageType, c.battleId};
    stageKind = StageKindOf(info);
    if (stageKind == StageKind::SmrQuest || stageKind == StageKind::SmrFlashBattle)
        smrEvent = SmrEventData();
    if (stageKind == StageKind::KrsQuest || stageKind == StageKind::KrsDate || stageKind == StageKind::KrsSpecialDate)
        krsEvent = KrsEventData();

    const auto readFirst = [this](const auto&... responses)
    { return ((responses && (Read(*responses), true)) || ...); };
    isSkipped = readFirst(c.responseNormalSkip, c.responseMaterialSkip, c.responseEventSmrSkip,
                          c.responseEventSmrFlashSkip, c.responseEventKrsSkip, c.responseEventKrsDateSkip,
                          c.responseEventKrsSpecialSkip, c.responseEventMesSkip);
    if (!isSkipped)
        readFirst(c.responseTutorial, c.responseNormal, c.responseMaterial, c.responseEventSmr, c.responseEventSmrFlash,
                  c.responseEventKrs, c.responseEventKrsDate, c.responseEventKrsSpecial, c.responseEventMes);

    const BaseBattleStage* stage = FindStage(info);
    if (!stage)
        return;
    InitCommonStageData(c, *stage);
    if (stageKind == StageKind::SmrQuest)
        InitDataFromSmrEventNormalQuest(c.eventId, static_cast<const DTOEventSmrQuestStage&>(*stage));
    else if (stageKind == StageKind::SmrFlashBattle)
        ReadFlashBattle(*smrEvent, Store<EventSmrUserStatus>().GetData());
}

void InGameResultModelManager::AddReward(const RewardModel& reward)
{
    rewards.push_back(reward);
    const auto key = [](const RewardModel& one) { return std::tuple(one.type, one.masterId, one.reasonId); };
    if (const auto same = std::ranges::find(summedUpRewards, key(reward), key); same != summedUpRewards.end())
        same->number += reward.number;
    else
        summedUpRewards.push_back(reward);
}

void InGameResultModelManager::InitCommonStageData(const InGameResultSceneContext& context,
                                                   const BaseBattleStage& stage)
{
    const bool isEvent = context.stageType == BattleStageType::Event;
    const auto& enemy = EnemyDataUtil::FindEnemy(isEvent ? context.eventId : 0, stage.ConvertEnemyIds().at(0).at(0));
    firstEnemyMember = Master<BattleIngamememberMasterAccessor>().Require(enemy.action);
    stageBg = stage.bg;
    stageStamina = stage.stamina;
    missions[0].text = GetMissionText(stage.mission1);
    missions[1].text = GetMissionText(stage.mission2);
    missions[2].text = GetMissionText(stage.mission3);
    if (isEvent)
    {
        eventInfo = &Master<EventsMasterAccessor>().Require(context.eventId);
        specialSkipTicketId = static_cast<const BaseDTOEventStage&>(stage).specialskipticketId;
    }
}

void InGameResultModelManager::InitDataFromSmrEventNormalQuest(int eventId, const DTOEventSmrQuestStage& stage)
{
    const auto progress = Store<EventSmrUserBattleLane>().GetByLaneId(eventId, stage.laneId);
    if (!progress)
        LogWarning("Invalid laneId {0} (eventId={1})", stage.laneId, eventId);

    SmrEventData& event = *smrEvent;
    event.stage = &stage;
    event.lane = Master<EventSmrQuestLaneMasterAccessor>().Find(eventId, stage.laneId);
    event.acquireExperience = eventBattleResult.addStoryGauge;
    event.totalExperience = progress ? progress->storyGaugeExperience : 0;
    const auto* step =
        Master<EventSmrQuestStorygaugeMasterAccessor>().FindByExp(eventId, stage.laneId, event.totalExperience, false);
    event.isLaneMax = step->totalStoryGaugeExperience < event.previousExperience();
    ReadFlashBattle(event, event.smrUserStatus.value_or(EventSmrUserStatusModel()));
}
