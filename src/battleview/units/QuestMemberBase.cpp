#include "battleview/units/QuestMemberBase.h"

#include "controls/gauge/CommonGauge.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Format.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Image.h"

namespace
{
constexpr std::size_t mostIcons = 6;
}

Task<> QuestMemberBase::Init(const InGameBasicStatsBase& stats)
{
    _stats = &stats;
    _hpGauge->SetValue(1);
    Sync();
    return LoadAttribute();
}

Task<> QuestMemberBase::LoadAttribute()
{
    return SpriteLoader::LoadAttributeImage(std::to_underlying(_stats->attribute()), _attributeIcon);
}

void QuestMemberBase::Apply(const SkillResult& result)
{
    for (const auto& removed : result.removedStatusEffects)
        std::erase(_statusEffects, removed);
    if (result.result)
    {
        const std::int64_t hp = std::int64_t(_hp) + result.hpChanges;
        SetHp(static_cast<int>(std::clamp<std::int64_t>(hp, std::min(_hp, LeastHp()), std::max(_hp, _stats->maxHp))));
        AddSp(result.spChanges);
        _statusEffects.insert(_statusEffects.end(), result.addedStatusEffects.begin(), result.addedStatusEffects.end());
        if (result.hpChanges < 0)
        {
            Tween::KillAll(*_body);
            _body->SetPosition({});
            Tween::Punch(*_body, {result.isCritical ? 26.f : 14.f, 0}, 0.35, 16);
        }
    }
    if (_hp < 1)
        _statusEffects.clear();
    ShowStatusEffects();
}

void QuestMemberBase::Sync()
{
    SetHp(_stats->hp());
    _statusEffects = _stats->statusEffects();
    ShowStatusEffects();
}

void QuestMemberBase::SetHp(int hp)
{
    if ((hp < 1) != (_hp < 1))
        SetDead(hp < 1);
    _hp = hp;
    _hpText->SetText(FormatText("{0:#,0}", hp));
    const float share = std::min(1.f, static_cast<float>(hp) / static_cast<float>(std::max(1, _stats->maxHp)));
    if (share != _hpGauge->GetValue() || _hpGauge->IsAnimating())
        _hpGauge->SetValueAndPlayDelayAnimation(share);
}

/// One icon for each condition, the newest ones if there are too many.
void QuestMemberBase::ShowStatusEffects()
{
    std::vector<int> conditions;
    for (const auto& effect : _statusEffects | std::views::reverse)
        if (const int condition = std::to_underlying(effect->condition);
            conditions.size() < mostIcons && std::ranges::count(conditions, condition) == 0)
            conditions.push_back(condition);
    if (conditions == _shownIcons)
        return;

    _shownIcons = conditions;
    for (const auto& icon : std::exchange(_icons, {}))
        icon->Destroy();
    for (const int condition : conditions)
    {
        Node& icon = _statusIcon->GetNode().Copy();
        icon.SetX(icon.Position().x + icon.Width() * static_cast<float>(_icons.size()));
        icon.Get<BaseAsyncImage>()
            ->Load(fmt::format("misc/textures/100_page/quest_ingame/icon/{}_png", condition))
            .Forget();
        _icons.emplace_back(&icon);
    }
}
