/*
 * Turns the scene context, with the answer that ended or skipped the stage, into plain data for
 * the result page. Init clears the object, works out the stage kind and creates the event part
 * which that kind needs. It then reads the answer, and last the stage's table rows. The event
 * parts must exist before the answer is read, because its readers write into them without a check.
 * The stage comes after the answer, because the Smr story gauge is worked out from points that the
 * answer brought.
 */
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

// After a quest the status comes from the answer, after a flash battle from the store.
void ReadFlashBattle(InGameResultModelManager::SmrEventData& event, const EventSmrUserStatusModel& status)
{
    event.flashBattleMemberId = status.battleFlashMemberId;
    // No expiry becomes a date a year back, so that a comparison with the present finds the flash
    // battle over.
    event.flashBattleExpireAt = status.battleFlashExpireAt.empty()
                                    ? GameClock::Now().AddDays(-365)
                                    : DateTimeUtil::StringToDateTime(status.battleFlashExpireAt);
}
} // namespace

int InGameResultModelManager::KrsEventData::eventKrsScheduleId() const
{
    // The first row decides. Without rows, as after a date, the schedule is 1.
    return eventKrsUserRelationship.empty() ? DEFAULT_KRS_SCHEDULE_ID : eventKrsUserRelationship.front()->scheduleId;
}

bool InGameResultModelManager::isTutorial() const
{
    return Store<UserInfo>().IsNotCompleteTutorial();
}

/// Beyond the goods each kind of answer has parts of its own.
template<class Response, class... Parts>
bool InGameResultModelManager::Read(const std::shared_ptr<const Response>& response, const Parts&... parts)
{
    // False for a null answer lets the chains in ReadAnswer go on to the next candidate. For an
    // answer that is there, the parts run last, from left to right.
    if (!response)
        return false;
    // Decided at compile time: a tutorial answer adds no rewards.
    if constexpr (!std::same_as<Response, TutorialStepResponse>)
        for (const RewardModel& reward : response->changes->reward)
            AddReward(reward);
    for (const auto& card : response->changes->user_card)
        changedCardIds.push_back(card->cardId);
    (parts(*response), ...);
    return true;
}

// The skip answers are tried before the battle answers, and || stops at the first one that is
// there. So at most one answer is read, and no rewards are added from a second.
void InGameResultModelManager::ReadAnswer(const InGameResultSceneContext& c)
{
    const auto missionsOf = [this](const auto& battles)
    {
        // Just the first battle row counts. With no row a default record is asked, so that front()
        // is not called on an empty list.
        const BaseUserBattleModel played =
            battles.empty() ? BaseUserBattleModel() : BaseUserBattleModel(battles.front());
        missions[0].isCleared = played.IsClearedMission1();
        missions[1].isCleared = played.IsClearedMission2();
        missions[2].isCleared = played.IsClearedMission3();
    };
    const auto love = [&](const auto& answer) { missionsOf(answer.user_battle_love); };
    const auto material = [&](const auto& answer) { missionsOf(answer.user_battle_material); };
    const auto firsts = [this](const auto& answer)
    {
        // The answer numbers the missions from 1: with clearMissions of 1 and 3, missions[0] and
        // missions[2] are new and missions[1] is not.
        for (int number = 1; auto& mission : missions)
            mission.isNew = std::ranges::count(answer.clearMissions, number++) > 0;
    };
    const auto points = [this](const auto& answer) { eventBattleResult = answer.event_battle_result; };
    // Needs smrEvent to be set. It is used for Smr quests, skipped or fought, but not for flash
    // battles, which is why Init takes the status of those from the store.
    const auto flash = [this](const auto& answer)
    {
        smrEvent->flashBattleOccur = answer.occurBattleFlash;
        smrEvent->smrUserStatus = answer.event_smr_user_status;
    };
    const auto member = [this](const auto& answer) { krsEvent->eventKrsUserMember = answer.event_krs_user_member; };
    const auto emotions = [this](const auto& answer)
    {
        krsEvent->eventKrsUserEmotion = answer.event_krs_user_emotion;
        krsEvent->eventKrsUserRelationship = answer.event_krs_user_relationship;
    };
    const auto specialDate = [this](const auto& answer) { krsEvent->isKrsOccurSpecialDate = answer.occurSpecialdate; };

    // The skips are read without firsts, so isNew stays false for each mission.
    isSkipped = Read(c.responseNormalSkip, love) || Read(c.responseMaterialSkip, material) ||
                Read(c.responseEventSmrSkip, points, flash) || Read(c.responseEventSmrFlashSkip, points) ||
                Read(c.responseEventKrsSkip, points, member, emotions) ||
                Read(c.responseEventKrsDateSkip, points, member, specialDate) ||
                Read(c.responseEventKrsSpecialSkip, points, member, specialDate) ||
                Read(c.responseEventMesSkip, points);
    if (isSkipped)
        return;
    // The outcome changes nothing: without an answer the fields keep the defaults that Init gave
    // them.
    [[maybe_unused]] const bool wasAnswered =
        Read(c.responseTutorial, love, firsts) || Read(c.responseNormal, love, firsts) ||
        Read(c.responseMaterial, material, firsts) || Read(c.responseEventSmr, points, flash) ||
        Read(c.responseEventSmrFlash, points) || Read(c.responseEventKrs, points, member, emotions) ||
        Read(c.responseEventKrsDate, points, member, specialDate) ||
        Read(c.responseEventKrsSpecial, points, member, specialDate) || Read(c.responseEventMes, points);
}

// The reset comes first because AddReward and Read append to their lists, which would otherwise
// still hold the previous result.
void InGameResultModelManager::Init(const InGameResultSceneContext& c)
{
    *this = {};
    const BattleInfo info = StageOf(c);
    stageKind = StageKindOf(info);
    if (stageKind == StageKind::SmrQuest || stageKind == StageKind::SmrFlashBattle)
        smrEvent = SmrEventData();
    if (stageKind == StageKind::KrsQuest || stageKind == StageKind::KrsDate || stageKind == StageKind::KrsSpecialDate)
        krsEvent = KrsEventData();

    ReadAnswer(c);

    // Without a stage the mission texts, the background and the enemy stay at their defaults,
    // while the rewards and points read above are kept.
    const BaseBattleStage* stage = FindStage(info);
    if (!stage)
        return;
    InitCommonStageData(c, *stage);
    // The cast relies on stageKind: for an SmrQuest the stage must be a DTOEventSmrQuestStage.
    if (stageKind == StageKind::SmrQuest)
        InitDataFromSmrEventNormalQuest(c.eventId, static_cast<const DTOEventSmrQuestStage&>(*stage));
    else if (stageKind == StageKind::SmrFlashBattle)
        ReadFlashBattle(*smrEvent, Store<EventSmrUserStatus>().GetData());
}

// Fills both lists. Two rewards of 3 and 2 with equal type, id and reason stay two entries in
// rewards, but become one entry of 5 in summedUpRewards. Another reason alone is enough for an
// entry of its own.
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
    // Enemies of an event are looked up under its id, the others under 0. The first id of the
    // first group stands for the whole stage.
    const auto& enemy = EnemyDataUtil::FindEnemy(isEvent ? context.eventId : 0, stage.ConvertEnemyIds().at(0).at(0));
    firstEnemyMember = Master<BattleIngamememberMasterAccessor>().Require(enemy.action);
    stageBg = stage.bg;
    stageStamina = stage.stamina;
    missions[0].text = GetMissionText(stage.mission1);
    missions[1].text = GetMissionText(stage.mission2);
    missions[2].text = GetMissionText(stage.mission3);
    if (isEvent)
    {
        // Points at the table row without owning it. It stays null outside events, so code that
        // dereferences it, such as CheckEventTerm, is for event stages.
        eventInfo = &Master<EventsMasterAccessor>().Require(context.eventId);
        specialSkipTicketId = static_cast<const BaseDTOEventStage&>(stage).specialskipticketId;
    }
}

void InGameResultModelManager::InitDataFromSmrEventNormalQuest(int eventId, const DTOEventSmrQuestStage& stage)
{
    // A lane without progress is logged and then treated as having 0 experience.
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
    // The total is taken to include this battle's gain, so the gain is subtracted first. With a
    // step total of 1000 and an experience of 1200, a gain of 100 leaves 1100, and the lane was
    // full before; a gain of 300 leaves 900, and it was not.
    event.isLaneMax = step->totalStoryGaugeExperience < event.previousExperience();
    ReadFlashBattle(event, event.smrUserStatus.value_or(EventSmrUserStatusModel()));
}
