#pragma once

#include "battleview/units/QuestMember.h"

class BaseText;
class QuestMemberBackground;

/// A card in the battle's column. Its place there is its turn to act.
class QuestCardMember final : public QuestMember
{
public:
    Task<> Init(CardData* card, int index) override;
    Task<> SyncChanges(CancelToken ct = {}) override;

    Node& homingTarget() const override { return *_homingTarget; }
    QuestMemberViewState viewState() const { return _viewState; }
    void SetStateDirect(QuestMemberViewState state);
    /// Attack or Skill, by what its card has chosen.
    void ShowSelectedSkill();
    void ShowAttackOrder();

    void OnClickSetOrderPrev() { MoveInOrder(-1); }
    void OnClickSetOrderNext() { MoveInOrder(1); }
    void OnPointerClick(const PointerEvent& event) override;

    FIELDS(QuestMember, _background, _stateAttack, _stateSkill, _stateFreeze, _stateDown, _selectCursor,
           _orderPrevButton, _orderNextButton, _homingTarget, _halo, _orderText, _skillName)

private:
    Task<> SetState(QuestMemberViewState state, CancelToken ct) override;
    Task<> SetDead(bool isDead, Pace pace, CancelToken ct) override;
    Task<> PlayMemberDamageEffect(Hit hit, CancelToken ct) override;
    Task<> PlayMemberNonDamageEffect(Hit hit, CancelToken ct) override;
    Task<> PlayMemberMissEffect(Result result, CancelToken ct) override;
    Task<> PlayPassiveSkillEffect(bool isAccessory, CancelToken ct) override;
    void OnViewPositionChanged() override { _halo->SetActive(isSelected()); }
    void MoveInOrder(int offset);
    void FreezeWithIcon();

    Ptr<QuestMemberBackground> _background;
    Ptr<Node> _stateAttack;
    Ptr<Node> _stateSkill;
    Ptr<Node> _stateFreeze;
    Ptr<Node> _stateDown;
    Ptr<Node> _selectCursor;
    Ptr<Node> _orderPrevButton;
    Ptr<Node> _orderNextButton;
    Ptr<Node> _homingTarget;
    Ptr<Node> _halo; // of the one that is selected, or acts
    Ptr<BaseText> _orderText;
    Ptr<BaseText> _skillName; // in the marker of a skill
    QuestMemberViewState _viewState = QuestMemberViewState::Attack;
};
