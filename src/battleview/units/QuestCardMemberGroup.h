#pragma once

#include "battleview/units/Pace.h"
#include "battleview/units/QuestCardMember.h"

class SkillSelectPanel;
namespace engine
{
class CanvasGroup;
}

/// The column of cards, <use layout="ui/battle/card_group"/>: turns taps and drags into the cards' skills and order.
class QuestCardMemberGroup final : public Component, public IQuestMemberGroup
{
public:
    /// After the Init of its cards; views without a card are left out from here on.
    void Init();
    /// In the deck's order.
    const std::vector<Ptr<QuestCardMember>>& members() const { return _members; }
    SkillSelectPanel& skillSelectPanel() const { return *_skillSelectPanel; }

    bool isEnabled() const override { return _isEnabled; }
    void SetIsEnabled(bool isEnabled) { _isEnabled = isEnabled; }
    Task<> Show(bool visible, Pace pace, CancelToken ct = {});

    /// As if the player had tapped it.
    Task<> SelectMember(int index, CancelToken ct = {});
    Task<> MoveAttackOrder(Ptr<QuestMember> member, int offset) override;
    void ClearSelect();
    void CloseSkillSelectPanel();
    /// Brings the effect units and the order of drawing in line with the attack order.
    void ApplyAttackOrder();

    /// All that can act go back to their normal attack and their place.
    Task<> ResetState();
    Task<> StartAttack(int targetId);
    Task<> FinishAttack(int targetId, CancelToken ct = {});

    FIELDS(Component, _canvasGroup, _members, _skillSelectPanel)

private:
    Task<> OnClickMember(Ptr<QuestCardMember> card, CancelToken ct);
    Task<> ToggleSkillSelectPanel(Ptr<QuestCardMember> card, CancelToken ct);
    void OnBeginDragMember(QuestCardMember& card);
    void OnDragMember(QuestCardMember& card);
    void OnEndDragMember(QuestCardMember& card);
    Task<> SwapAttackOrder(QuestCardMember& dragged, QuestCardMember& other);
    std::vector<QuestCardMember*> InAttackOrder() const;

    Ptr<CanvasGroup> _canvasGroup;
    std::vector<Ptr<QuestCardMember>> _members;
    Ptr<SkillSelectPanel> _skillSelectPanel;
    bool _isEnabled = false;
};
