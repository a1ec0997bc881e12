#pragma once

#include "api/endpoints/AnalyticsBattleParams.h"

class QuestInGameModelManager;

/// The deck as the requests tell it that end or skip a battle: a list of one record. Its slots are the deck's filled
/// ones in their order, and its values those from before the battle, without an event's bonus.
struct QuestAnalyticsUtil
{
    static std::vector<AnalyticsBattleParams> GetAnalyticsBattleParamsForEnd(int deckNo,
                                                                             const QuestInGameModelManager& model);
    static std::vector<AnalyticsBattleParams> GetAnalyticsBattleParamsForSkip(int deckNo);
};
