#include "event/smr/EventSmrStageUnit.h"

#include "battle/EnemyDataUtil.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "masterdata/tables/EventSmrBattleEnemy.h"
#include "masterdata/tables/EventSmrQuestStage.h"

COMPONENT(EventSmrStageUnit)

void EventSmrStageUnit::SetData(int eventId, const BaseDTOEventStage& stage, bool isCleared)
{
    _stageName->SetText(stage.title);
    _stamina->SetText(stage.stamina);
    _getIcon->SetActive(isCleared);

    const auto waves = DataConvertUtil::BattleEnemyIdList(stage.enemyId);
    for (std::size_t i = 0; i < _attributeIcons.size(); ++i)
    {
        const bool hasEnemy = i < waves.size() && !waves[i].empty();
        _attributeIcons[i]->GetNode().SetActive(hasEnemy);
        if (hasEnemy)
            SpriteLoader::LoadAttributeImage(EnemyDataUtil::FindEnemy(eventId, waves[i].front()).attribute,
                                             _attributeIcons[i])
                .Forget();
    }

    const auto reward = DataConvertUtil::FirstRewardData(stage.firstClearReward);
    _iconUnit->GetNode().SetActive(reward.has_value());
    if (reward)
        _iconUnit->SetReward(*reward).Forget();
}
