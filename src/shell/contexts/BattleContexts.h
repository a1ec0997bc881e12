/*
 * Carries the identity of a stage into the battle page and from there, with the outcome, to the
 * result page. Both contexts hold the same six identifying fields, so the result can be read
 * without the battle's context. The server's answers travel as shared pointers to types that are
 * only declared here; code that reads one must include its definition.
 */
#pragma once

#include "shell/page/BaseUISceneContext.h"

struct BattleLoveEndResponse;
struct BattleLoveSkipResponse;
struct BattleMaterialEndResponse;
struct BattleMaterialSkipResponse;
struct EventKrsBattleDateEndResponseData;
struct EventKrsBattleDateSkipResponseData;
struct EventKrsBattleQuestEndResponseData;
struct EventKrsBattleQuestSkipResponseData;
struct EventKrsBattleSpecialdateEndResponseData;
struct EventKrsBattleSpecialdateSkipResponseData;
struct EventMesBattleEndResponseData;
struct EventMesBattleSkipResponseData;
struct EventSmrBattleEndResponseData;
struct EventSmrBattleFlashEndResponseData;
struct EventSmrBattleFlashSkipResponseData;
struct EventSmrBattleSkipResponseData;
struct TutorialStepResponse;

/// The battle.
struct QuestIngameSceneContext : BaseUISceneContext
{
    BattleStageType stageType = BattleStageType::Normal;
    int memberId = 0;
    int eventId = 0;
    // A plain int because two enums share the field; the kind of event tells which one to cast
    // back to.
    int eventStageType = 0; // a KrsEventStageType or SmrEventStageType
    int battleId = 0;
    int deckNo = 0;
    FIELDS(BaseUISceneContext, stageType, memberId, eventId, eventStageType, battleId, deckNo)
};

/// Of the answers, the one is set that ended or skipped this kind of stage; after a defeat, perhaps none.
struct InGameResultSceneContext : BaseUISceneContext
{
    BattleStageType stageType = BattleStageType::Normal;
    int memberId = 0;
    int eventId = 0;
    int eventStageType = 0; // a KrsEventStageType or SmrEventStageType
    int battleId = 0;
    int deckNo = 0;
    // Independent of isRetire: both start false, so a stage neither cleared nor given up is a
    // valid state.
    bool isClear = false;
    bool isRetire = false;
    int eventBonusRate = 0; // in percent, as it was before the answer
    // Empty by default, so test a pointer before reading it. Copying the context shares the answer
    // instead of duplicating it, and const keeps pages from changing it for each other.
    std::shared_ptr<const BattleLoveEndResponse> responseNormal;
    std::shared_ptr<const BattleLoveSkipResponse> responseNormalSkip;
    std::shared_ptr<const BattleMaterialEndResponse> responseMaterial;
    std::shared_ptr<const BattleMaterialSkipResponse> responseMaterialSkip;
    // The only answer without a skip counterpart; the other kinds come as a pair of end and skip.
    std::shared_ptr<const TutorialStepResponse> responseTutorial;
    std::shared_ptr<const EventSmrBattleEndResponseData> responseEventSmr;
    std::shared_ptr<const EventSmrBattleSkipResponseData> responseEventSmrSkip;
    std::shared_ptr<const EventSmrBattleFlashEndResponseData> responseEventSmrFlash;
    std::shared_ptr<const EventSmrBattleFlashSkipResponseData> responseEventSmrFlashSkip;
    // This event has three such pairs, for quest, date and special date, each with its own types,
    // so code that handles one pair does not cover the others.
    std::shared_ptr<const EventKrsBattleQuestEndResponseData> responseEventKrs;
    std::shared_ptr<const EventKrsBattleQuestSkipResponseData> responseEventKrsSkip;
    std::shared_ptr<const EventKrsBattleDateEndResponseData> responseEventKrsDate;
    std::shared_ptr<const EventKrsBattleDateSkipResponseData> responseEventKrsDateSkip;
    std::shared_ptr<const EventKrsBattleSpecialdateEndResponseData> responseEventKrsSpecial;
    std::shared_ptr<const EventKrsBattleSpecialdateSkipResponseData> responseEventKrsSpecialSkip;
    std::shared_ptr<const EventMesBattleEndResponseData> responseEventMes;
    std::shared_ptr<const EventMesBattleSkipResponseData> responseEventMesSkip;
    SceneSchedulerPtr nextScheduler; // opened at the end; none goes back
    // The answers and nextScheduler are left out of this list, so whatever works from it does not
    // see them. A new plain field has to be added here as well as above.
    FIELDS(BaseUISceneContext, stageType, memberId, eventId, eventStageType, battleId, deckNo, isClear, isRetire,
           eventBonusRate)
};
