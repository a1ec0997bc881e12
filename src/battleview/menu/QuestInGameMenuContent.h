#pragma once

#include "battle/units/InGameBasicStatsBase.h"
#include "battleview/units/Pace.h"
#include "engine/base/Layout.h"
#include "resources/LayoutOf.h"

class BaseButton;
class BaseText;
class QuestIngameLayoutSceneController;
class QuestMenuMemberGroup;
namespace engine
{
class CanvasGroup;
}

/// The battle's menu: the turn, the cards with their statuses, and the way to give up. It is made with the screen, and
/// lent to a view while it is open.
class QuestInGameMenuContent final : public Component
{
public:
    static const LayoutOf<QuestInGameMenuContent> LAYOUT;

    Task<> Init(Ptr<QuestIngameLayoutSceneController> controller);
    /// Until the view has closed. Cancelled when the player retires.
    Task<> ShowInView();
    /// Shows what the rules hold now, and the statuses of the first card that stands.
    Task<> ResetDisplay();
    void SetParent(Node& parent);

    FIELDS(Component, _memberGroup, _statusCanvasGroup, _closeButton, _retireButton, _currentTurns, _statusEffectRoot,
           _accessoryEffectRoot, _noStatusEffect, _noAccessoryEffect)

private:
    static constexpr int INVALID_MEMBER_INDEX = -1;

    void OnClickShowStatus(int memberIndex);
    Task<> ChangeMembers();
    Task<> SetActiveMember(int memberIndex, Pace pace);
    Task<> ShowStatusPanel(bool visible, Pace pace);
    Task<> UpdateList(Node& listRoot, Node& emptyNote, const StatusEffects& effects,
                      std::initializer_list<StatusReason> reasons) const;

    Ptr<QuestMenuMemberGroup> _memberGroup;
    Ptr<CanvasGroup> _statusCanvasGroup;
    Ptr<BaseButton> _closeButton;
    Ptr<BaseButton> _retireButton;
    Ptr<BaseText> _currentTurns;
    Ptr<Node> _statusEffectRoot;
    Ptr<Node> _accessoryEffectRoot;
    Ptr<Node> _noStatusEffect; // said in place of an empty list
    Ptr<Node> _noAccessoryEffect;

    Ptr<QuestIngameLayoutSceneController> _controller;
    std::shared_ptr<const Layout> _statusLayout;
    std::function<void()> _onClose;
    int _activeMember = INVALID_MEMBER_INDEX;
    int _nextActiveMember = INVALID_MEMBER_INDEX; // asked for while a change runs; the last tap wins
    bool _isAnimating = false;
};
