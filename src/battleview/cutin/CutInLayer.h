#pragma once

#include "battle/BattleScreen.h"
#include "engine/base/Node.h"

class Battle;

/// The cut-ins of a battle. Each lies over all that `layer` holds until it ends or is tapped away, and is gone however
/// it ends. A movie that cannot be loaded is left out.
namespace CutInLayer
{
Task<> PlayCardSkill(Ptr<Node> layer, std::shared_ptr<Battle> battle, CardSkillCutIn data);
Task<> PlayEnemySkill(Ptr<Node> layer, std::shared_ptr<Battle> battle, const EnemyData* enemy,
                      std::shared_ptr<const ActiveSkill> skill);
/// Before the enemy moves to its next phase.
Task<> PlayStopper(Ptr<Node> layer, std::shared_ptr<Battle> battle, const EnemyData* enemy);
} // namespace CutInLayer
