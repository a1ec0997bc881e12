/*
 * Holds the HP and SP numbers that a card's view shows, and declares the paced changes to them.
 * Whether the card is dead and whether it can pay for a skill are worked out on each call, from
 * the overlay node and the SP on show, so no flag has to be kept in step with them.
 */
#pragma once

#include "battleview/units/IMemberStatusUnit.h"
#include "engine/base/Node.h"

class BaseText;
class CardData;
class CommonGauge;
class QuestCardSpUnit;
class SpChangeEffect;
namespace engine
{
class Image;
}

/// A card's picture, attribute, HP, SP and statuses, in the column and in the menu: <use layout="ui/battle/card_face"/>
class QuestCardStatusUnit final : public Component, public IMemberStatusUnit
{
public:
    Task<> Init(const CardData* card, CancelToken ct = {});

    int hpDisplayedValue() const override { return _hpDisplayedValue; }
    // Held at 0 from below only: -5 is stored as 0, while a value above _maxHpValue is kept as it
    // is.
    void SetHpDisplayedValue(int value) override { _hpDisplayedValue = std::max(0, value); }
    int spDisplayedValue() const override { return _spDisplayedValue; }
    void SetSpDisplayedValue(int value) override { _spDisplayedValue = std::max(0, value); }
    int maxHpValue() const { return _maxHpValue; }
    // Goes by the SP on show: with a _minSkillSp of 300, 299 is too little and 300 is enough. A
    // dead card has no skill, however much SP it shows.
    bool isSkillAvailable() const { return !isDead() && _spDisplayedValue >= _minSkillSp; }
    // The overlay node is itself the record, so switching it on or off for another reason would
    // also change isDead() and isSkillAvailable().
    bool isDead() const { return _cardDisableOverlay->IsActive(); }
    void SetIsDead(bool isDead);

    Task<> SetHp(int value, Pace pace, CancelToken ct = {}) override;
    Task<> SetSp(int value, Pace pace, CancelToken ct = {}) override;
    // Stores the number and redraws nothing, so the gauge keeps its old proportion until something
    // else draws it.
    void SetMaxHp(int value) override { _maxHpValue = value; }
    Task<> ShowSp(bool visible, Pace pace, float delay, CancelToken ct = {}) override;
    Task<> SetAttribute(AttributeType attribute, Pace pace, bool force, CancelToken ct = {}) override;

    Task<> AddStatusEffects(StatusEffects effects, CancelToken ct = {}) override;
    Task<> RemoveStatusEffects(StatusEffects effects, CancelToken ct = {}) override;
    void ClearStatusEffects() override;
    Task<> UpdateConditions(StatusEffects effects, CancelToken ct = {}) override;
    /// Takes over the icons of another.
    Task<> UpdateConditions(const QuestCardStatusUnit& source);
    const StatusEffectUnit& statusEffectUnit() const override { return *_statusEffectUnit; }

    FIELDS(Component, _cardImage, _cardDisableOverlay, _attributeIcon, _statusEffectUnit, _hpGauge, _hpValueText,
           _hpGaugeColorDamage, _hpGaugeColorHeal, _hpBar, _spUnitShortage, _spUnitSkillAvailable, _spRecoveryEffect,
           _spReduceEffect)

private:
    Task<> PlaySpRecoveryEffect(int change, CancelToken ct);
    Task<> PlaySpReduceEffect(int change, CancelToken ct);

    Ptr<Image> _cardImage;
    Ptr<Node> _cardDisableOverlay;
    Ptr<Image> _attributeIcon;
    Ptr<StatusEffectUnit> _statusEffectUnit;
    Ptr<CommonGauge> _hpGauge;
    Ptr<BaseText> _hpValueText;
    Color _hpGaugeColorDamage{1, 0, 0, 1}; // of the bar that follows
    Color _hpGaugeColorHeal{1, 0, 0, 1};
    Ptr<Image> _hpBar;                    // its second frame warns of few HP
    Ptr<QuestCardSpUnit> _spUnitShortage; // while no skill can be paid for
    Ptr<QuestCardSpUnit> _spUnitSkillAvailable;
    Ptr<SpChangeEffect> _spRecoveryEffect;
    Ptr<SpChangeEffect> _spReduceEffect;

    AttributeType _attributeDisplayedValue{};
    int _hpDisplayedValue = 0;
    int _spDisplayedValue = 0;
    int _maxHpValue = 0;
    // While this is 0, a living card counts as able to use a skill even with no SP.
    int _minSkillSp = 0;
    Ptr<QuestCardSpUnit> _activeSpUnit;
};
