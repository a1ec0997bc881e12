#include "battleview/effects/SkillVisualEffectService.h"

#include "battle/QuestInGameModelManager.h"
#include "battleview/units/QuestMemberBase.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Format.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"

COMPONENT(SkillVisualEffectService)

namespace
{
constexpr double stepSeconds = 0.45;
constexpr double lifeSeconds = 1.1;

constexpr Color harm = Color::FromRgb(0xFF9DB8);
constexpr Color heal = Color::FromRgb(0x9BF0C8);
constexpr Color gold = Color::FromRgb(0xFFE7A8);
constexpr Color pale = Color::FromRgb(0xC5CCF0);

struct Look
{
    int firstId; // of the effect ids that look so
    const char* overlay;
    const char* sound;
};
constexpr Look looks[]{
    {10401, "Ailment", "se_ingame_abnormalstatus"},
    {10303, "Special", "se_ingame_enhanceguard"},
    {10302, "Special", "se_ingame_enhanceattack"},
    {10301, "Special", "se_ingame_specialguard"},
    {10201, "Debuff", "se_ingame_debuff"},
    {10101, "Buff", "se_ingame_buff"},
    {10091, "Heal", "se_ingame_healabnormalstatus"},
    {10071, "Heal", "se_ingame_healhp"},
    {1, "Hit", ""},
};

void PlaySe(const std::string& name)
{
    if (!name.empty())
        YarboSoundManager::Instance().PlaySe(name);
}

std::string DamageSe(const SkillResult& result)
{
    using enum DamageEffectiveness;
    return fmt::format("se_ingame_{}{}damage", result.target->isCard() ? "card" : "enemy",
                       result.effectiveness == High  ? "weak"
                       : result.effectiveness == Low ? "resist"
                                                     : "");
}

std::string DamageNote(const SkillResult& result)
{
    using enum DamageEffectiveness;
    const std::string note = result.effectiveness == High ? "WEAK" : result.effectiveness == Low ? "RESIST" : "";
    return !result.isCritical ? note : note.empty() ? "CRITICAL!" : note + " CRITICAL!";
}

bool IsSameHit(const SkillResult& a, const SkillResult& b)
{
    const auto hit = [](const SkillCommand& c) { return std::tuple(c.executeId, c.effectNo, c.repeatNo, c.counterNo); };
    return a.command && b.command && a.target != b.target && hit(*a.command) == hit(*b.command);
}

/// A skill flies to the other side with its first hit, and so does every counter-attack.
bool Flies(const SkillResult& result)
{
    const auto& command = result.command;
    return command && result.owner->groupId != result.target->groupId &&
           ((command->effectNo == 1 && command->repeatNo == 1) || command->counterNo != 0);
}
} // namespace

void SkillVisualEffectService::Init(const QuestInGameModelManager& model, std::vector<Ptr<QuestMemberBase>> views)
{
    _model = &model;
    _views = std::move(views);
}

QuestMemberBase& SkillVisualEffectService::GetTargetView(const InGameBasicStatsBase& unit) const
{
    return *_views.at(unit.targetId - 1);
}

void SkillVisualEffectService::PrepareVisualEffects(const SkillResults& results, bool isActiveSkill)
{
    for (const auto& result : results)
    {
        if (_steps.empty() || !IsSameHit(*_steps.back().results.front(), *result))
            _steps.push_back({{}, isActiveSkill});
        _steps.back().results.push_back(result);
    }
}

Task<> SkillVisualEffectService::PlayVisualEffects()
{
    const std::vector<Step> steps = std::exchange(_steps, {});
    const ICommonSkill* announced = nullptr;
    for (const Step& step : steps)
    {
        const SkillResult& first = *step.results.front();
        if (!step.isActiveSkill && first.skill && std::exchange(announced, first.skill.get()) != first.skill.get())
            ShowNumber(GetTargetView(*first.owner).homingTarget() + Vec2{330, -20}, "", first.skill->name, gold);

        std::vector<Task<>> flights;
        for (const auto& result : step.results)
            if (_model->homingMode() && Flies(*result))
                flights.push_back(PlayHoming(*result));
        co_await WhenAll(std::move(flights));
        DestroyToken().ThrowIfCancelled();

        for (const auto& result : step.results)
            ShowResult(*result, result->skillEffect ? result->skillEffect->visualEffectId : 0, result.get() == &first);
        co_await Delay(stepSeconds, DestroyToken());
    }
}

Task<> SkillVisualEffectService::PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit)
{
    PlaySe("se_ingame_miss");
    ShowNumber(GetTargetView(*unit).homingTarget(), "MISS", "", pale);
    co_await Delay(stepSeconds, DestroyToken());
}

Task<> SkillVisualEffectService::PlayTurnEndEffect(VisualEffectQueueData effect)
{
    if (effect.visualEffectId == 0)
        co_return GetTargetView(*effect.result->target).Apply(*effect.result);
    ShowResult(*effect.result, effect.visualEffectId, true);
    co_await Delay(stepSeconds, DestroyToken());
}

Task<> SkillVisualEffectService::PlayHoming(const SkillResult& result)
{
    Node& heart = Spawn(*_homing, GetTargetView(*result.owner).homingTarget());
    return Tween::WorldPosition(heart, GetTargetView(*result.target).homingTarget(), 0.28)
        .SetEase(Ease::InQuad)
        .OnComplete([&heart] { heart.Destroy(); })
        .Wait(DestroyToken());
}

void SkillVisualEffectService::ShowResult(const SkillResult& result, int visualEffectId, bool sounds)
{
    QuestMemberBase& view = GetTargetView(*result.target);
    view.Apply(result);
    const Vec2 at = view.homingTarget();
    const Vec2 numberAt = at + Vec2{result.target->isCard() ? 280.f : 0.f, 0}; // clear of a card's own numbers
    const Look* look = std::ranges::find_if(looks, [&](const Look& one) { return visualEffectId >= one.firstId; });
    std::string sound = "se_ingame_miss";
    if (result.result)
    {
        const bool hasLook = look != std::end(looks);
        sound = result.hpChanges < 0 ? DamageSe(result) : hasLook ? look->sound : "";
        if (hasLook)
            Spawn(*_overlays->Find(look->overlay), at);
    }

    if (!result.result)
        ShowNumber(numberAt, "MISS", "", pale, 0.8f);
    else if (result.hpChanges < 0)
        ShowNumber(numberAt, FormatText("{0:#,0}", -std::int64_t(result.hpChanges)), DamageNote(result),
                   result.isCritical         ? gold
                   : result.target->isCard() ? harm
                                             : Color(),
                   result.isCritical ? 1.3f : 1);
    else if (result.hpChanges > 0)
        ShowNumber(numberAt, FormatText("+{0:#,0}", result.hpChanges), "", heal);
    else if (result.spChanges != 0)
        ShowNumber(numberAt, fmt::format("SP{:+}", result.spChanges), "", gold, 0.7f);

    if (sounds)
        PlaySe(sound);
    if (sounds && result.result && result.isCritical)
        PlaySe("se_ingame_critical");
}

void SkillVisualEffectService::ShowNumber(Vec2 at, std::string text, std::string note, Color color, float scale)
{
    Node& node = Spawn(*_number, at);
    node.SetScale(scale);
    auto& value = *node.Find("Value")->Get<BaseText>();
    value.SetText(std::move(text));
    value.SetFontColor(color);
    node.Find("Note")->Get<BaseText>()->SetText(std::move(note));
}

Node& SkillVisualEffectService::Spawn(const Node& model, Vec2 at)
{
    Node& node = model.Copy(GetNode());
    node.SetWorldPosition(at);
    Tween::Value<float>(node, 0, 1, lifeSeconds, [](float) {}).OnComplete([&node] { node.Destroy(); });
    return node;
}
