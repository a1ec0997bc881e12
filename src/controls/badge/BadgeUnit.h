#pragma once

#include "engine/base/Node.h"

class BaseText;

/// The mark that asks for attention: a dot, a number or "NEW". The template is ui/badge_unit.
class BadgeUnit final : public Component
{
public:
    MEMBER_ENUM(BadgeType, int, ACTION = 0, NUMBER = 1, NEW = 2)

    void SetBadgeType(BadgeType type);
    /// Shows the badge for a number above 0; it counts up to 99.
    void SetNumber(int number);
    void SetActive(bool active) { GetNode().SetActive(active); }

    FIELDS(Component, _type, _actionBadge, _numberBadge, _newBadge, _numberText)

protected:
    void Created() override { SetBadgeType(_type); }

private:
    BadgeType _type = BadgeType::ACTION;
    Ptr<Node> _actionBadge;
    Ptr<Node> _numberBadge;
    Ptr<Node> _newBadge;
    Ptr<BaseText> _numberText;
};

/// The look and whether it shows, in one call. When a badge is due is said in rules/BadgeUtil.h.
namespace BadgeUtil
{
void SetNewBadge(BadgeUnit& badge, bool newFlag);
void SetNumberBadge(BadgeUnit& badge, int number);
void SetActionBadge(BadgeUnit& badge, bool actionFlag);
} // namespace BadgeUtil
