#pragma once

#include "battle/units/InGameBasicStatsBase.h"
#include "battleview/units/IMemberStatusUnit.h"
#include "engine/base/Node.h"

class BaseText;
class EnemyData;
class EnemyGauge;
class MemberAttributeIcon;

/// The HP of a unit that has phases and no SP, with its attribute and its statuses. What it shows never falls below the
/// end of the phase in force.
class QuestMemberStatusUnitBase : public Component, public IMemberStatusUnit
{
public:
    Task<> Init(const EnemyData* enemyData, CancelToken ct = {});

    int hpDisplayedValue() const override { return _hpDisplayedValue; }
    void SetHpDisplayedValue(int value) override;
    int spDisplayedValue() const override { return InGameBasicStatsBase::maxSp; }
    void SetSpDisplayedValue(int) override {}

    Task<> SetHp(int value, Pace pace, CancelToken ct = {}) override;
    Task<> SetSp(int, Pace, CancelToken = {}) override { return {}; }
    void SetMaxHp(int value) override { _maxHpValue = value; }
    Task<> ShowSp(bool, Pace, float, CancelToken = {}) override { return {}; }
    Task<> SetAttribute(AttributeType attribute, Pace pace, bool force, CancelToken ct = {}) override;

    Task<> AddStatusEffects(StatusEffects effects, CancelToken ct = {}) override;
    Task<> RemoveStatusEffects(StatusEffects effects, CancelToken ct = {}) override;
    void ClearStatusEffects() override;
    Task<> UpdateConditions(StatusEffects effects, CancelToken ct = {}) override;
    const StatusEffectUnit& statusEffectUnit() const override { return *_statusEffectUnit; }

    FIELDS(Component, _attributeIcon, _hpGauge, _hpValueText, _statusEffectUnit, _hpGaugeColorDamage, _hpGaugeColorHeal)

private:
    Ptr<MemberAttributeIcon> _attributeIcon;
    Ptr<EnemyGauge> _hpGauge;
    Ptr<BaseText> _hpValueText;
    Ptr<StatusEffectUnit> _statusEffectUnit;
    Color _hpGaugeColorDamage = Color::FromRgb(0x926EA1); // of the bar that follows
    Color _hpGaugeColorHeal = Color::FromRgb(0xB6586E);

    const EnemyData* _enemyData = nullptr;
    int _maxHpValue = 0;
    int _hpDisplayedValue = 0;
};

/// An enemy's plate, which also says who he is.
class QuestEnemyStatusUnit final : public QuestMemberStatusUnitBase
{
public:
    void SetMember(int memberId);

    FIELDS(QuestMemberStatusUnitBase, _nameText)

private:
    Ptr<BaseText> _nameText;
};
