/*
 * Keeps the server's answers to a battle's end in one shared pointer per kind of request, so the
 * pointer that is set tells the kind. The response types are only declared here, which is enough
 * to hold and copy the pointers; code that reads an answer needs the full definition.
 */
#pragma once

#include <memory>

struct BattleLoveEndResponse;
struct BattleLoveRetireResponse;
struct BattleMaterialEndResponse;
struct EventKrsBattleDateEndResponseData;
struct EventKrsBattleQuestEndResponseData;
struct EventKrsBattleSpecialdateEndResponseData;
struct EventMesBattleEndResponseData;
struct EventSmrBattleEndResponseData;
struct EventSmrBattleFlashEndResponseData;
struct TutorialStepResponse;

/// What the server has answered to a battle's end, for the result page. All but the kind that was sent stay null.
struct ApiResponseCache
{
    // Stays null after a retire too, when the store knew of no open battle and nothing was sent.
    std::shared_ptr<const BattleLoveRetireResponse> retire;
    std::shared_ptr<const BattleLoveEndResponse> normal;
    // Has the same type as `normal`, so only the field tells the two apart.
    std::shared_ptr<const BattleLoveEndResponse> branch;
    std::shared_ptr<const BattleMaterialEndResponse> material;
    std::shared_ptr<const TutorialStepResponse> tutorial;
    std::shared_ptr<const EventSmrBattleEndResponseData> eventSmr;
    std::shared_ptr<const EventSmrBattleFlashEndResponseData> eventSmrFlash;
    std::shared_ptr<const EventKrsBattleQuestEndResponseData> eventKrs;
    std::shared_ptr<const EventKrsBattleDateEndResponseData> eventKrsDate;
    std::shared_ptr<const EventKrsBattleSpecialdateEndResponseData> eventKrsSpecial;
    std::shared_ptr<const EventMesBattleEndResponseData> eventMes;
};
