/*
 * Shows one card's HP, SP, attribute, picture and status icons, and keeps the values displayed
 * apart from the card's data. Init stores the limits first and then sends the starting values
 * through the same setters that later changes use. SP have two looks, one for too few and one for
 * enough to use a skill; SetSp picks _activeSpUnit, and ShowSp fades whichever is active. Status
 * icons are passed on to StatusEffectUnit.
 */
#include "battleview/units/QuestCardStatusUnit.h"

#include "api/userdata/UserCard.h"
#include "battle/units/CardData.h"
#include "battleview/effects/SpChangeEffect.h"
#include "battleview/units/HpBar.h"
#include "battleview/units/StatusEffectUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"

/// A card's SP in one of their two looks.
class QuestCardSpUnit final : public Component
{
public:
    Ptr<BaseText> _spValueText;
    Ptr<CanvasGroup> _canvasGroup;
    FIELDS(Component, _spValueText, _canvasGroup)

    Task<> PlayGrow(CancelToken ct) { return ScaleAndReturn(1.5f, 0.2, std::move(ct)); }
    Task<> PlayShrink(CancelToken ct) { return ScaleAndReturn(0.7f, 0.5, std::move(ct)); }

private:
    // Scales the text and brings it back to 1 in 0.2 s: growing takes 0.4 s in all, shrinking 0.7
    // s.
    Task<> ScaleAndReturn(float scale, double seconds, CancelToken ct)
    {
        Node& text = _spValueText->GetNode();
        return Sequence()
            .Then(Tween::Scale(text, scale, seconds))
            .Then(Tween::Scale(text, 1, 0.2))
            .SetOwner(text)
            .Wait(std::move(ct));
    }
};
COMPONENT(QuestCardSpUnit)
COMPONENT(QuestCardStatusUnit)

Task<> QuestCardStatusUnit::Init(const CardData* card, CancelToken ct)
{
    // Needed before SetSp, which picks the look by it; likewise _maxHpValue before SetHp, which
    // measures the gauge by it.
    _minSkillSp = card->GetMinSkillSp();
    _spRecoveryEffect->Init();
    _spReduceEffect->Init();
    _statusEffectUnit->Init();
    _maxHpValue = card->maxHp;
    // Forced, because no icon is loaded yet even if the stored attribute happens to match.
    return WhenAll(SetAttribute(card->attribute(), Pace::Smooth, true, ct), SetHp(card->hp(), Pace::AtOnce, ct),
                   SetSp(card->sp(), Pace::AtOnce, ct),
                   SpriteLoader::card.LoadCardImage(card->userCard->imageId, CardSizeType::M, _cardImage, false, ct),
                   UpdateConditions(card->statusEffects(), ct));
}

void QuestCardStatusUnit::SetIsDead(bool isDead)
{
    _cardDisableOverlay->SetActive(isDead);
    _cardImage->SetSaturation(isDead ? 0 : 1);
}

Task<> QuestCardStatusUnit::SetHp(int value, Pace pace, CancelToken ct)
{
    // Kept before the new value is stored, to tell damage from healing; an unchanged value gets
    // the healing colour.
    const int before = _hpDisplayedValue;
    SetHpDisplayedValue(value);
    _hpGauge->SetInnerGaugeColor(_hpDisplayedValue < before ? _hpGaugeColorDamage : _hpGaugeColorHeal);
    _hpValueText->SetText(_hpDisplayedValue);
    // The frame changes below 30 percent: of 1000 HP, 299 counts as low and 300 does not.
    _hpBar->SetFrame(_hpDisplayedValue < 0.3 * _maxHpValue);
    return ShowHpOnGauge(_hpGauge, _hpDisplayedValue, _maxHpValue, pace, std::move(ct));
}

Task<> QuestCardStatusUnit::SetSp(int value, Pace pace, CancelToken ct)
{
    const int sp = std::clamp(value, 0, InGameBasicStatsBase::maxSp);
    // Taken after the clamp, so the effect shows the real difference: from 50 to 30 gives -20.
    const int change = sp - std::exchange(_spDisplayedValue, sp);

    // The new look takes over visibility and alpha from the old one, so a change of look does not
    // reveal hidden SP or jump in a fade. The first call has no old look and starts visible at
    // alpha 1.
    const bool isShown = !_activeSpUnit || _activeSpUnit->GetNode().IsActive();
    const float alpha = _activeSpUnit ? _activeSpUnit->_canvasGroup->GetAlpha() : 1;
    // Exactly the minimum is already enough for a skill.
    _activeSpUnit = sp < _minSkillSp ? _spUnitShortage : _spUnitSkillAvailable;
    for (const auto& unit : {_spUnitShortage, _spUnitSkillAvailable})
        unit->GetNode().SetActive(isShown && unit == _activeSpUnit);
    _activeSpUnit->_spValueText->SetText(sp);
    _activeSpUnit->_canvasGroup->SetAlpha(alpha);

    if (pace == Pace::AtOnce || change == 0)
        return {};
    // The sign stays, so the reduce effect receives a negative number.
    return change > 0 ? PlaySpRecoveryEffect(change, std::move(ct)) : PlaySpReduceEffect(change, std::move(ct));
}

Task<> QuestCardStatusUnit::PlaySpRecoveryEffect(int change, CancelToken ct)
{
    YarboSoundManager::Instance().PlaySe("se_ingame_spup");
    return WhenAll(_spRecoveryEffect->Play(change), _activeSpUnit->PlayGrow(std::move(ct)));
}

Task<> QuestCardStatusUnit::PlaySpReduceEffect(int change, CancelToken ct)
{
    return WhenAll(_spReduceEffect->Play(change), _activeSpUnit->PlayShrink(std::move(ct)));
}

Task<> QuestCardStatusUnit::ShowSp(bool visible, Pace pace, float delay, CancelToken ct)
{
    // Without a first SetSp there is no look to show. A call for the present visibility does
    // nothing.
    if (!_activeSpUnit || _activeSpUnit->GetNode().IsActive() == visible)
        co_return;
    const float alpha = visible ? 1 : 0;
    if (visible)
    {
        // Set before the node becomes active, so that the SP do not flash up at their old alpha.
        _activeSpUnit->_canvasGroup->SetAlpha(0);
        _activeSpUnit->GetNode().SetActive(true);
    }
    if (pace == Pace::Smooth)
        co_await Fade(*_activeSpUnit->_canvasGroup, alpha, 0.2).SetDelay(delay).Wait(std::move(ct));
    // SetSp may have changed the active look during the fade; the final state goes to the one
    // active now.
    _activeSpUnit->GetNode().SetActive(visible);
    _activeSpUnit->_canvasGroup->SetAlpha(alpha);
}

Task<> QuestCardStatusUnit::SetAttribute(AttributeType attribute, Pace, bool force, CancelToken ct)
{
    if (!force && attribute == _attributeDisplayedValue)
        co_return;
    co_await SpriteLoader::card.LoadCardAttributeImage(std::to_underlying(attribute), _attributeIcon);
    ct.ThrowIfCancelled();
    // Stored after the load and the check, so a cancelled call does not count as displayed and the
    // same attribute can be asked for again.
    _attributeDisplayedValue = attribute;
}

Task<> QuestCardStatusUnit::AddStatusEffects(StatusEffects effects, CancelToken ct)
{
    return _statusEffectUnit->AddStatusEffects(std::move(effects), std::move(ct));
}

Task<> QuestCardStatusUnit::RemoveStatusEffects(StatusEffects effects, CancelToken ct)
{
    return _statusEffectUnit->RemoveStatusEffects(std::move(effects), std::move(ct));
}

void QuestCardStatusUnit::ClearStatusEffects()
{
    _statusEffectUnit->ClearConditions();
}

Task<> QuestCardStatusUnit::UpdateConditions(StatusEffects effects, CancelToken ct)
{
    return _statusEffectUnit->UpdateConditions(std::move(effects), std::move(ct));
}

// Hands on the other card's StatusEffectUnit instead of a list of effects.
Task<> QuestCardStatusUnit::UpdateConditions(const QuestCardStatusUnit& source)
{
    return _statusEffectUnit->UpdateConditions(source._statusEffectUnit);
}
