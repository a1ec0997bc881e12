#pragma once

#include "battle/units/InGameBasicStatsBase.h"
#include "engine/base/Node.h"

class BaseText;
class CommonGauge;
namespace engine
{
class Image;
}

/// A card or an enemy on the screen. It lags behind the rules: it follows them result by result, and Sync ends the lag.
class QuestMemberBase : public Component
{
public:
    const InGameBasicStatsBase& stats() const { return *_stats; }
    int hpDisplayedValue() const { return _hp; }
    /// Where blows start and land, in the world.
    Vec2 homingTarget() const { return _homingTarget->WorldPosition(); }

    /// Shows what a result that took hold has changed.
    void Apply(const SkillResult& result);
    /// Shows what the rules hold now.
    virtual void Sync();

    FIELDS(Component, _body, _homingTarget, _hpText, _hpGauge, _attributeIcon, _statusIcon)

protected:
    Task<> Init(const InGameBasicStatsBase& stats);
    Task<> LoadAttribute();

    virtual void SetHp(int hp);
    virtual void AddSp(int) {}
    virtual void SetDead(bool isDead) = 0;
    virtual int LeastHp() const { return 0; }

    Ptr<Node> _body; // what shakes under a blow
    Ptr<CommonGauge> _hpGauge;

private:
    void ShowStatusEffects();

    Ptr<Node> _homingTarget;
    Ptr<BaseText> _hpText;
    Ptr<Image> _attributeIcon;
    Ptr<Image> _statusIcon; // hidden; its copies stand beside it

    const InGameBasicStatsBase* _stats = nullptr;
    int _hp = -1;
    StatusEffects _statusEffects;
    std::vector<int> _shownIcons;
    std::vector<Ptr<Node>> _icons;
};
