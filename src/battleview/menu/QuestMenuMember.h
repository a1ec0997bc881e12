#pragma once

#include "battleview/units/QuestMember.h"

class BaseButton;
namespace engine
{
class CanvasGroup;
}

/// A card in the battle's menu. It lies over the same card of the battle.
class QuestMenuMember final : public QuestMember
{
public:
    /// Of the battle, for the card's details.
    int eventId = 0;

    Task<> Init(CardData* card, int index) override;
    /// Takes the values of the rules, and the place and the icons of the card's view in the battle.
    Task<> ResetDisplay(const QuestMember& battleView);
    Task<> SetSelect(bool selected, Pace pace);

    Node& homingTarget() const override { return GetNode(); }
    bool isDragEnabled() const override { return false; }
    void OnPointerClick(const PointerEvent&) override {} // its button tells a tap from a long one

    FIELDS(QuestMember, _selectCanvasGroup, _memberButton)

private:
    void UpdatePosition(const QuestMember& battleView);
    void OnLongTap() const;

    Task<> SetDead(bool isDead, Pace, CancelToken) override;
    Task<> SetState(QuestMemberViewState, CancelToken) override { return {}; }
    Task<> PlayMemberDamageEffect(Hit, CancelToken) override { return {}; }
    Task<> PlayMemberNonDamageEffect(Hit, CancelToken) override { return {}; }
    Task<> PlayMemberMissEffect(Result, CancelToken) override { return {}; }
    Task<> PlayPassiveSkillEffect(bool, CancelToken) override { return {}; }

    Ptr<CanvasGroup> _selectCanvasGroup;
    Ptr<BaseButton> _memberButton;
};

/// The menu's cards, in the deck's order. They keep their places in the attack order.
class QuestMenuMemberGroup final : public Component, public IQuestMemberGroup
{
public:
    /// Entries beyond the deck's cards are left out from here on.
    Task<> Init(const std::vector<std::unique_ptr<CardData>>& cards, int eventId);
    const std::vector<Ptr<QuestMenuMember>>& members() const { return _members; }
    /// Raises one of them, and lowers the others.
    Task<> Select(int memberIndex, Pace pace);

    bool isEnabled() const override { return true; }
    Task<> MoveAttackOrder(Ptr<QuestMember>, int) override { return {}; }

    FIELDS(Component, _members)

private:
    std::vector<Ptr<QuestMenuMember>> _members;
};
