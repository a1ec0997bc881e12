#pragma once

#include "api/userdata/BaseUserBattleModel.h"

struct DTOBattleMaterialQuest;
struct DTOBattleMaterialQuestStage;
struct DTOBattleMaterialQuestStageattribute;

/// The material quests as they stand now. Without an active term there are none.
namespace MaterialQuestUtil
{
std::vector<const DTOBattleMaterialQuest*> GetQuests();
/// Null when the term lacks the kind.
const DTOBattleMaterialQuest* FindQuest(int questKind);
/// Clears that are left today; never below 0.
int GetRemainCount(const DTOBattleMaterialQuest& quest);

/// By attribute, and within one the hardest first.
std::vector<const DTOBattleMaterialQuestStage*> GetStages(int questKind);
BaseUserBattleModel GetRecord(int battleId);
/// The stage that has to be cleared before; null for the easiest.
const DTOBattleMaterialQuestStage* FindEasierStage(const DTOBattleMaterialQuestStage& stage);
bool IsReleasedBattle(int battleId);

/// The attribute whose stages drop more today; null when the kind has no such stage.
const DTOBattleMaterialQuestStageattribute* FindAttributeOfTheDay(int questKind);
} // namespace MaterialQuestUtil
