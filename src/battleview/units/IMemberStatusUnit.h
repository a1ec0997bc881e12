#pragma once

#include "battle/skills/SkillResult.h"
#include "engine/base/Task.h"

/// What shows a unit's values. They are its own copies, and lag behind the rules while commands are queued.
/// A `relative` value is a change of what is shown.
class IMemberStatusUnit
{
public:
    virtual int hpDisplayedValue() const = 0;
    virtual void SetHpDisplayedValue(int value) = 0;
    virtual int spDisplayedValue() const = 0;
    virtual void SetSpDisplayedValue(int value) = 0;

    virtual Task<> SetHp(int value, bool immediate, bool relative, CancelToken ct = {}) = 0;
    virtual Task<> SetSp(int value, bool immediate, bool relative, CancelToken ct = {}) = 0;
    /// The gauge follows at the next SetHp.
    virtual void SetMaxHp(int value) = 0;
    virtual Task<> ShowSp(bool visible, bool immediate, float delay, CancelToken ct = {}) = 0;
    virtual Task<> SetAttribute(AttributeType attribute, bool immediate, bool force, CancelToken ct = {}) = 0;

    /// One after the other.
    virtual Task<> AddStatusEffects(StatusEffects effects, CancelToken ct = {}) = 0;
    virtual Task<> RemoveStatusEffects(StatusEffects effects, CancelToken ct = {}) = 0;
    virtual void ClearStatusEffects() = 0;

    /// Makes the icons those of the list, without motion; nothing happens when they are already.
    virtual Task<> UpdateConditions(StatusEffects effects, CancelToken ct = {}) = 0;
    virtual const class StatusEffectUnit& statusEffectUnit() const = 0;

protected:
    ~IMemberStatusUnit() = default;
};
