#pragma once

#include "card/view/CardSkillUnit.h"

class BadgeUnit;
class BaseText;
class WordLinkTextHandler;

/// A skill with what it does: ui/card_skill_detail.
class CardSkillDetailUnit final : public Component
{
public:
    using Param = CardSkillUnit::CardSkillUnitParam;

    /// Not for a locked one.
    std::function<void()> onClickSkill;

    void SetData(const Param& param, bool isNew = false);
    int GetSkillId() const { return _head->GetParam().skillId; }
    /// Whether it is in a slot, and whether that is the selected one.
    void SetSelectStatus(bool isSet, bool isSelected);
    void OnClickLine();

    FIELDS(Component, _head, _description, _selObj, _selectImage, _badgeUnit, _limitOpenContent, _releaseCondition)

private:
    Ptr<CardSkillUnit> _head;
    Ptr<WordLinkTextHandler> _description;
    Ptr<Node> _selObj;
    Ptr<Node> _selectImage;
    Ptr<BadgeUnit> _badgeUnit;
    Ptr<Node> _limitOpenContent; // covers a locked one
    Ptr<BaseText> _releaseCondition;
};
