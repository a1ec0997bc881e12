/*
 * Draws a card's state, its place in the attack order and its fall or return. SetStateDirect is
 * where the look changes: it switches the markers, the background and the dead look together and
 * records the result in _viewState. SyncChanges lets the base class bring the values up to date
 * first, then derives the frozen look from the icons on screen. SetDead moves the card and fades
 * its SP before it changes the state. Effects are passed on to the effect units, and changes of
 * order to the group.
 */
#include "battleview/units/QuestCardMember.h"

#include "battle/units/CardData.h"
#include "battleview/units/QuestCardStatusUnit.h"
#include "battleview/units/QuestMemberEffectUnitBase.h"
#include "battleview/units/StatusEffectUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"

/// The frame and ground of a card, which tell its state.
class QuestMemberBackground final : public Component
{
public:
    Ptr<Image> _defaultImage;
    Ptr<Image> _availableImage;
    Sprite _attackSprite;
    Sprite _skillSprite;
    Sprite _finishSprite;
    Sprite _downSprite;
    FIELDS(Component, _defaultImage, _availableImage, _attackSprite, _skillSprite, _finishSprite, _downSprite)

    void SetIsSkillAvailable(bool isSkillAvailable)
    {
        _defaultImage->GetNode().SetActive(!isSkillAvailable);
        _availableImage->GetNode().SetActive(isSkillAvailable);
    }

    void SetMemberState(QuestMemberViewState memberState)
    {
        using enum QuestMemberViewState;
        // States without a sprite of their own, Freeze among them, get _finishSprite.
        const Sprite& sprite = memberState == Attack  ? _attackSprite
                               : memberState == Skill ? _skillSprite
                               : memberState == Down  ? _downSprite
                                                      : _finishSprite;
        // Both images get the sprite, so a later SetIsSkillAvailable can swap them without knowing
        // the state.
        _defaultImage->SetSprite(sprite);
        _availableImage->SetSprite(sprite);
    }
};
COMPONENT(QuestMemberBackground)
COMPONENT(QuestCardMember, OnClickSetOrderPrev, OnClickSetOrderNext)

namespace
{
/// Its edge is outside.
bool CheckHit(const PointerEvent& event, const Node& button)
{
    const Vec2 point = event.In(button);
    const auto [min, max] = button.Area();
    return min.x < point.x && point.x < max.x && min.y < point.y && point.y < max.y;
}
} // namespace

Task<> QuestCardMember::Init(CardData* card, int index)
{
    // Hidden before the wait, so it does not show while the card is set up.
    _selectCursor->SetActive(false);
    co_await QuestMember::Init(card, index);
    SetStateDirect(QuestMemberViewState::Attack);
    ShowAttackOrder();
    effectUnit().UpdateTransform();
    onSelectIconActive.Add([this](bool isActive) { _selectCursor->SetActive(isActive); });
}

Task<> QuestCardMember::SyncChanges(CancelToken ct)
{
    co_await QuestMember::SyncChanges(std::move(ct));
    // Asked after the base has synced, as both this and the icons come from the status unit.
    _background->SetIsSkillAvailable(cardStatusUnit().isSkillAvailable());
    FreezeWithIcon();
}

/// A cure in the middle of a turn lets the card act at once, and then it must not look frozen any more.
void QuestCardMember::FreezeWithIcon()
{
    using enum QuestMemberViewState;
    const auto& icons = cardStatusUnit().statusEffectUnit().conditions();
    // Taken from the icons shown, not from the card's data, which may be ahead of the screen.
    const bool isFrozen =
        std::ranges::count(icons, StatusCondition::Freeze, &StatusEffectUnit::StatusIcon::condition) > 0;
    // Down outranks Freeze. If the look fits already, it is left alone, which spares a chosen
    // skill's marker.
    if (_viewState == Down || isFrozen == (_viewState == Freeze))
        return;
    isFrozen ? SetStateDirect(Freeze) : ShowSelectedSkill();
}

void QuestCardMember::SetStateDirect(QuestMemberViewState state)
{
    using enum QuestMemberViewState;
    _stateAttack->SetActive(state == Attack);
    _stateSkill->SetActive(state == Skill);
    _stateFreeze->SetActive(state == Freeze);
    _stateDown->SetActive(state == Down);
    // The index is used for the lookup when a skill is really chosen; otherwise the label keeps
    // its text.
    if (state == Skill && cardData().isSkillSelected())
        _skillName->SetText(cardData().activeSkills()[cardData().selectedSkillIndex]->name);
    _background->SetMemberState(state);
    cardStatusUnit().SetIsDead(state == Down);
    _viewState = state;
}

void QuestCardMember::ShowSelectedSkill()
{
    // Index 0 is the normal attack and gives Attack; 2, for instance, gives Skill.
    SetStateDirect(cardData().selectedSkillIndex > 0 ? QuestMemberViewState::Skill : QuestMemberViewState::Attack);
}

void QuestCardMember::ShowAttackOrder()
{
    // Orders count from 0 and the text from 1, so order 0 reads as 1.
    _orderText->SetText(cardData().attackOrder + 1);
}

Task<> QuestCardMember::SetState(QuestMemberViewState state, CancelToken)
{
    SetStateDirect(state);
    return {};
}

/// Unless it comes at once, the look follows the HP on the screen.
Task<> QuestCardMember::SetDead(bool isDead, Pace pace, CancelToken ct)
{
    using enum QuestMemberViewState;
    // With isDead true but 3 HP still on screen, a smooth call keeps the card looking alive; at 0
    // HP it looks dead.
    const bool looksDead = pace == Pace::AtOnce ? isDead : statusUnit().hpDisplayedValue() < 1;
    const bool isRevived = !looksDead && _viewState == Down;
    // The SP are corrected without an effect, before they become visible again.
    if (isRevived)
        statusUnit().SetSp(cardData().sp(), Pace::AtOnce).Forget();

    // In a smooth change, the SP come back after 0.1 s and go without delay.
    const Task<> sp = statusUnit().ShowSp(!looksDead, pace, looksDead ? 0 : 0.1f, ct);
    const auto place = looksDead ? QuestMemberViewPosition::Down : QuestMemberViewPosition::Normal;
    if (pace == Pace::AtOnce)
        SetViewPositionWithoutAnimation(place);
    else
        co_await SetViewPosition(place, false, ct);
    co_await sp;

    // Goes by isDead, not by the look: the icons are cleared even while some HP are still shown.
    if (isDead)
        statusUnit().ClearStatusEffects();
    // A living card that was not Down keeps its state, so Skill or Freeze survives the call.
    if (looksDead || isRevived)
        SetStateDirect(looksDead ? Down : Attack);
}

Task<> QuestCardMember::PlayMemberDamageEffect(Hit hit, CancelToken ct)
{
    return WhenAll(PlayUnavailableAnimation(ct), PlayOverlayEffect(std::move(hit), ct));
}

Task<> QuestCardMember::PlayMemberNonDamageEffect(Hit hit, CancelToken ct)
{
    return PlayOverlayEffect(std::move(hit), std::move(ct));
}

Task<> QuestCardMember::PlayMemberMissEffect(Result result, CancelToken ct)
{
    // The same flag goes on to the effect, so a muted miss is muted there too.
    if (!result->muteSe)
        YarboSoundManager::Instance().PlaySe("se_ingame_miss");
    return effectUnit().PlayDamageMissEffect(result->muteSe, std::move(ct));
}

Task<> QuestCardMember::PlayPassiveSkillEffect(bool isAccessory, CancelToken ct)
{
    return cardEffectUnit().PlayPassiveSkillEffect(isAccessory, std::move(ct));
}

void QuestCardMember::OnPointerClick(const PointerEvent& event)
{
    // A tap on an order button moves the card and must not select it as well.
    if (!CheckHit(event, *_orderPrevButton) && !CheckHit(event, *_orderNextButton))
        QuestMember::OnPointerClick(event);
}

void QuestCardMember::MoveInOrder(int offset)
{
    // The group is set in QuestCardMemberGroup::Init, so that has to come before a move.
    if (isSelectEnabled())
        group->MoveAttackOrder(this, offset).Forget();
}
