/*
 * Fills one stage entry from its row: title, stamina, the mark of a cleared stage, enemy
 * attributes and the first clear's reward, whose loading is not waited for.
 */
#include "event/smr/EventSmrStageUnit.h"

#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "event/common/EventDisplay.h"
#include "masterdata/tables/EventSmrQuestStage.h"

COMPONENT(EventSmrStageUnit)

void EventSmrStageUnit::SetData(int eventId, const BaseDTOEventStage& stage, bool isCleared)
{
    _stageName->SetText(stage.title);
    _stamina->SetText(stage.stamina);
    _getIcon->SetActive(isCleared);

    EventDisplay::ShowEnemyAttributes(eventId, stage, _attributeIcons);

    _iconUnit->SetFirstReward(stage.firstClearReward).Forget();
}
