/*
 * Writes an item's name and up to two lines about it; a line is switched on with its text, and
 * nothing here switches it off.
 */
#include "controls/item/ItemPossessionUnit.h"

#include "controls/text/BaseText.h"

COMPONENT(ItemPossessionUnit)

void ItemPossessionUnit::SetName(std::string name)
{
    _name->SetText(std::move(name));
}

void ItemPossessionUnit::SetInfo1(std::string value)
{
    _info1->SetActive(true);
    _info1Value->SetText(std::move(value));
}

void ItemPossessionUnit::SetInfo2(std::string value)
{
    _info2->SetActive(true);
    _info2Value->SetText(std::move(value));
}
