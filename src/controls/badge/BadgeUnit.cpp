/*
 * Shows one of three badge looks and switches the whole badge on or off. The helpers at the end do
 * both in one call, so a badge can change its kind from call to call.
 */
#include "controls/badge/BadgeUnit.h"

#include "controls/text/BaseText.h"

COMPONENT(BadgeUnit)

void BadgeUnit::SetBadgeType(BadgeType type)
{
    _type = type;
    _actionBadge->SetActive(type == BadgeType::ACTION);
    _numberBadge->SetActive(type == BadgeType::NUMBER);
    _newBadge->SetActive(type == BadgeType::NEW);
}

void BadgeUnit::SetNumber(int number)
{
    SetActive(number > 0);
    // 120 is shown as 99; for 0 or less the badge is already hidden.
    _numberText->SetText(std::min(number, 99));
}

void BadgeUtil::SetNewBadge(BadgeUnit& badge, bool newFlag)
{
    badge.SetActive(newFlag);
    badge.SetBadgeType(BadgeUnit::BadgeType::NEW);
}

void BadgeUtil::SetNumberBadge(BadgeUnit& badge, int number)
{
    badge.SetBadgeType(BadgeUnit::BadgeType::NUMBER);
    badge.SetNumber(number);
}

void BadgeUtil::SetActionBadge(BadgeUnit& badge, bool actionFlag)
{
    badge.SetActive(actionFlag);
    badge.SetBadgeType(BadgeUnit::BadgeType::ACTION);
}
