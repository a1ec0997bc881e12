/*
 * Feeds an enemy's HP, attribute and statuses to the gauge, text and icons of his plate. SetHp
 * stores each value through SetHpDisplayedValue, which holds it at the active stopper, and then
 * draws text and gauge from the stored number, so the two agree. Init must run before either, as
 * the limit is read from the enemy data.
 */
#include "battleview/units/QuestEnemyStatusUnit.h"

#include "battle/units/EnemyData.h"
#include "battleview/effects/MemberAttributeIcon.h"
#include "battleview/units/HpBar.h"
#include "battleview/units/StatusEffectUnit.h"
#include "controls/gauge/EnemyGauge.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"

COMPONENT(QuestMemberStatusUnitBase)
COMPONENT(QuestEnemyStatusUnit)

Task<> QuestMemberStatusUnitBase::Init(const EnemyData* enemyData, CancelToken ct)
{
    // Must precede SetHp below, which reads the active stopper through it.
    _enemyData = enemyData;
    _attributeIcon->Init();
    _statusEffectUnit->Init();
    _maxHpValue = enemyData->maxHp;
    const std::vector<EnemyStopper>& stoppers = enemyData->stoppers();
    // Every stopper but the last gets a mark on the gauge: of three, the first two. The list must
    // hold at least one, since size() - 1 is unsigned.
    for (const EnemyStopper& stopper : stoppers | std::views::take(stoppers.size() - 1))
        _hpGauge->AddThreshold(stopper.stopHpPercentage);
    return WhenAll(SetAttribute(enemyData->attribute(), Pace::AtOnce, true, ct),
                   SetHp(enemyData->hp(), Pace::AtOnce, ct));
}

void QuestMemberStatusUnitBase::SetHpDisplayedValue(int value)
{
    // With a stopper at 4000 HP, 5000 is stored as it is, but 2500 becomes 4000.
    _hpDisplayedValue = std::max(value, _enemyData->activeStopper().stopHpValue);
}

Task<> QuestMemberStatusUnitBase::SetHp(int value, Pace pace, CancelToken ct)
{
    // Must come before the new value is stored, as it compares with the old one. An equal value
    // takes the heal colour.
    _hpGauge->SetInnerGaugeColor(value < _hpDisplayedValue ? _hpGaugeColorDamage : _hpGaugeColorHeal);
    SetHpDisplayedValue(value);
    _hpValueText->SetText(_hpDisplayedValue);
    return ShowHpOnGauge(_hpGauge, _hpDisplayedValue, _maxHpValue, pace, std::move(ct));
}

Task<> QuestMemberStatusUnitBase::SetAttribute(AttributeType attribute, Pace pace, bool force, CancelToken ct)
{
    return _attributeIcon->Change(attribute, pace, force, std::move(ct));
}

Task<> QuestMemberStatusUnitBase::AddStatusEffects(StatusEffects effects, CancelToken ct)
{
    return _statusEffectUnit->AddStatusEffects(std::move(effects), std::move(ct));
}

Task<> QuestMemberStatusUnitBase::RemoveStatusEffects(StatusEffects effects, CancelToken ct)
{
    return _statusEffectUnit->RemoveStatusEffects(std::move(effects), std::move(ct));
}

void QuestMemberStatusUnitBase::ClearStatusEffects()
{
    _statusEffectUnit->ClearConditions();
}

Task<> QuestMemberStatusUnitBase::UpdateConditions(StatusEffects effects, CancelToken ct)
{
    return _statusEffectUnit->UpdateConditions(std::move(effects), std::move(ct));
}

// Uses nothing that Init sets, so it may be called before it.
void QuestEnemyStatusUnit::SetMember(int memberId)
{
    _nameText->SetText(Master<MemberMasterAccessor>().Require(memberId).name);
}
