#pragma once

#include "battle/skills/SkillResult.h"
#include "battleview/units/Pace.h"
#include "engine/base/Task.h"

/// What shows a unit's values. They are its own copies, and lag behind the rules while commands are queued.
class IMemberStatusUnit
{
public:
    virtual int hpDisplayedValue() const = 0;
    virtual void SetHpDisplayedValue(int value) = 0;
    virtual int spDisplayedValue() const = 0;
    virtual void SetSpDisplayedValue(int value) = 0;

    virtual Task<> SetHp(int value, Pace pace, CancelToken ct = {}) = 0;
    virtual Task<> SetSp(int value, Pace pace, CancelToken ct = {}) = 0;
    Task<> ChangeHp(int by, CancelToken ct = {})
    {
        return SetHp(Changed(hpDisplayedValue(), by), Pace::Smooth, std::move(ct));
    }
    Task<> ChangeSp(int by, CancelToken ct = {})
    {
        return SetSp(Changed(spDisplayedValue(), by), Pace::Smooth, std::move(ct));
    }
    /// The gauge follows at the next SetHp.
    virtual void SetMaxHp(int value) = 0;
    virtual Task<> ShowSp(bool visible, Pace pace, float delay, CancelToken ct = {}) = 0;
    virtual Task<> SetAttribute(AttributeType attribute, Pace pace, bool force, CancelToken ct = {}) = 0;

    /// One after the other.
    virtual Task<> AddStatusEffects(StatusEffects effects, CancelToken ct = {}) = 0;
    virtual Task<> RemoveStatusEffects(StatusEffects effects, CancelToken ct = {}) = 0;
    virtual void ClearStatusEffects() = 0;

    /// Makes the icons those of the list, without motion; nothing happens when they are already.
    virtual Task<> UpdateConditions(StatusEffects effects, CancelToken ct = {}) = 0;
    virtual const class StatusEffectUnit& statusEffectUnit() const = 0;

protected:
    ~IMemberStatusUnit() = default;

private:
    static int Changed(int shown, int by)
    {
        using Limits = std::numeric_limits<int>;
        return int(std::clamp<std::int64_t>(std::int64_t(shown) + by, Limits::min(), Limits::max()));
    }
};
