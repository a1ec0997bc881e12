/*
 * Passes counts and an unlock text straight to the labels; nothing is kept here.
 */
#include "controls/display/TextUnits.h"

#include "controls/text/BaseText.h"

COMPONENT(CollectionUnit)
COMPONENT(UnlockCondition)

void CollectionUnit::SetData(int current, int total)
{
    _current->SetText(current);
    _total->SetText(total);
}

void UnlockCondition::SetData(std::string unlockConditionStr)
{
    _unlockConditionText->SetText(std::move(unlockConditionStr));
}
