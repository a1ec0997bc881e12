/*
 * Plays what happens to one unit on the screen, as a queue of commands. SyncChanges drains
 * _updateQueue, starts commands through Execute, gathers their tasks in _updateTasks and waits for
 * them at barriers and at the end. A hit needs one step more: LoadOverlayEffect must first park an
 * overlay under an id, and PlayOverlayEffect later takes it out by that id and lets OnHitSkill add
 * the number, the gauge and the sound.
 */
#include "battleview/units/QuestMemberBase.h"

#include "battle/units/InGameBasicStatsBase.h"
#include "battleview/units/QuestMemberEffectUnitBase.h"
#include "controls/animation/AnimationController.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/AtExit.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Wait.h"
#include "resources/ResourceManager.h"

COMPONENT(QuestMemberBase)

namespace
{
template<class... Cases>
struct Overloaded : Cases...
{
    using Cases::operator()...;
};

Task<> Pause(double seconds, CancelToken ct)
{
    co_await Delay(seconds, std::move(ct));
}

// A change of zero counts only for healing. Healing by a Command executor never counts here: +200
// from it gives false, while -30 from a damage skill gives true.
bool ChangesHpNow(const SkillResult& result)
{
    const bool healsLater = result.executor == SkillExecutor::Command && result.skillType() == SkillEffectType::Healing;
    return (result.hpChanges != 0 || result.isHpHealing()) && !healsLater;
}
} // namespace

int QuestMemberBase::targetId() const
{
    return stats().targetId;
}

void QuestMemberBase::RequestUpdateHp()
{
    RequestSetHp(stats().hp());
}

void QuestMemberBase::RequestUpdateSp()
{
    RequestSetSp(stats().sp(), Pace::Smooth);
}

void QuestMemberBase::RequestUpdateMaxHp()
{
    RequestSetMaxHp(stats().maxHp);
}

void QuestMemberBase::RequestUpdateDead()
{
    RequestSetDead(stats().isDead(), Pace::Smooth);
}

// ---- The queue ----

Task<> QuestMemberBase::SyncChanges(CancelToken ct)
{
    // Callers line up here. The token is checked after the wait, since it may be cancelled
    // meanwhile; the queue is then left untouched.
    const auto turn = co_await _syncSemaphore.Take();
    ct.ThrowIfCancelled();
    while (!_updateQueue.empty())
    {
        DestroyToken().ThrowIfCancelled(); // the battle's units may have gone with the page
        IUpdateCommand command = std::move(_updateQueue.front());
        _updateQueue.pop_front();
        if (std::holds_alternative<SyncCommand>(command))
        {
            // The list is emptied before the wait, so that the next drain does not wait again for
            // a task that failed here.
            co_await WhenAll(std::exchange(_updateTasks, {}));
            continue;
        }
        _updateTasks.push_back(Execute(std::move(command), ct));
        // On a cancel the started tasks and the rest of the queue stay where they are, for the
        // next drain to take up.
        if (ct.IsCancelled())
            co_return;
    }
    co_await WhenAll(std::exchange(_updateTasks, {}));
}

// An arm that returns an empty task does not hold up a barrier. SyncChanges handles SyncCommand
// itself; its arm exists because std::visit needs one for each alternative.
Task<> QuestMemberBase::Execute(IUpdateCommand command, CancelToken ct)
{
    const Overloaded start{
        [](SyncCommand) { return Task<>(); },
        [&](HpCommand c) { return statusUnit().SetHp(c.value, Pace::Smooth, ct); },
        [&](SpCommand c) { return statusUnit().SetSp(c.value, c.pace, ct); },
        [&](SpChangeCommand c) { return statusUnit().ChangeSp(c.by, ct); },
        [&](MaxHpCommand c)
        {
            statusUnit().SetMaxHp(c.value);
            return Task<>();
        },
        [&](StateCommand c) { return SetState(c.state, ct); },
        [&](DeadCommand c) { return SetDead(c.isDead, c.pace, ct); },
        [&](AttributeCommand c) { return statusUnit().SetAttribute(c.attribute, c.pace, c.force, ct); },
        [&](StatusEffectCommand c) { return ChangeStatusEffects(std::move(c), ct); },
        [&](MemberDamageCommand c) { return PlayMemberDamageEffect(std::move(c.hit), ct); },
        [&](MemberNonDamageCommand c) { return PlayMemberNonDamageEffect(std::move(c.hit), ct); },
        [&](DamageValueCommand c)
        { return effectUnit().PlayDamageValueEffect(c.value, DamageEffectiveness::Normal, ct); },
        [&](DamageCriticalCommand c)
        {
            effectUnit().PlayDamageCriticalEffect(c.muteSe);
            return Task<>();
        },
        [&](DamageMissCommand c) { return effectUnit().PlayDamageMissEffect(c.muteSe, ct); },
        [&](MemberMissCommand c) { return PlayMemberMissEffect(std::move(c.result), ct); },
        [&](PassiveSkillCommand c)
        {
            // The flag is set when the effect starts, so a second command of the same kind does
            // nothing even while the first still plays.
            bool& isPlayed = c.isAccessory ? _isAccessorySkillEffectPlayed : _isPassiveSkillEffectPlayed;
            return std::exchange(isPlayed, true) ? Task<>() : PlayPassiveSkillEffect(c.isAccessory, ct);
        },
    };
    co_await std::visit(start, std::move(command));
}

Task<> QuestMemberBase::ChangeStatusEffects(StatusEffectCommand command, CancelToken ct)
{
    if (!command.removeEffects.empty())
        co_await statusUnit().RemoveStatusEffects(std::move(command.removeEffects), ct);
    if (!command.addEffects.empty())
        co_await statusUnit().AddStatusEffects(std::move(command.addEffects), ct);
}

// ---- Overlays and their hits ----

Task<int> QuestMemberBase::LoadOverlayEffect(int visualEffectId, CancelToken ct)
{
    const std::string path = fmt::format(fmt::runtime(overlayEffectBasePath()), visualEffectId);
    if (!ResourceManager::IsAssetBundleExists(path))
        co_return 0;
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(path, true, std::move(ct));
    Node& effectObject = layout->Instantiate(effectUnit().effectRoot());
    effectObject.SetPosition({});
    effectObject.SetActive(false);
    const int overlayId = GenerateOverlayId();
    _overlayEffects[overlayId] = {visualEffectId, &effectObject};
    co_return overlayId;
}

// Runs from 1 to one below the largest int, then starts over: 7 gives 8, and with a 32-bit int
// 2147483646 gives 1. The sum cannot overflow, and 0 stays free to mean no overlay.
int QuestMemberBase::GenerateOverlayId()
{
    return _lastOverlayId = _lastOverlayId % (std::numeric_limits<int>::max() - 1) + 1;
}

Task<> QuestMemberBase::PlayOverlayEffect(Hit hit, CancelToken ct)
{
    // Taking the entry out makes an id good for one playing. With 0 or an unknown id the method
    // ends here, and onHit is not called.
    const auto parked = _overlayEffects.extract(hit.overlayId);
    if (!parked)
        co_return;
    const Ptr<Node> overlay = parked.mapped().effectObject;
    const AtExit destroy(
        [overlay]
        {
            if (overlay)
                overlay->Destroy();
        });
    hit.visualEffectId = parked.mapped().visualEffectId;
    // The caller can hide the HP change but not force it: for a result that changes nothing now,
    // false becomes true.
    hit.options.hideHpChanges |= !ChangesHpNow(*hit.result);
    overlay->SetActive(true);

    const CancelSource either{ct, DestroyToken()};
    std::vector<Task<>> tasks;
    if (auto* animation = overlay->GetInChildren<AnimationController>())
    {
        // Listening must begin before the wait, or triggers would be missed. Each "SkillHit" adds
        // tasks to the list, which the WhenAll below lets finish after the animation has ended.
        const Subscription hits = animation->customTriggerSubject.Subscribe(
            [&](const std::string& trigger)
            {
                if (trigger == "SkillHit")
                    OnHitSkill(tasks, hit, ct);
            });
        co_await animation->WaitForEnd(ct);
    }
    else
    {
        // Without an animation the overlay stays for at least a second. The hit comes at 0.5
        // seconds, or at once if no HP change is shown. The number takes about 0.9, which makes
        // about 1.4 in all.
        tasks.push_back(Pause(1, either.Token()));
        if (!hit.options.hideHpChanges)
            co_await Delay(0.5, either.Token());
        OnHitSkill(tasks, hit, ct);
    }
    co_await WhenAll(std::move(tasks));
}

void QuestMemberBase::OnHitSkill(std::vector<Task<>>& tasks, const Hit& hit, const CancelToken& ct)
{
    const SkillResult& result = *hit.result;
    const OverlayEffectOptions& options = hit.options;
    if (!options.hideHpChanges)
    {
        tasks.push_back(effectUnit().PlayDamageValueEffect(result.hpChanges, result.effectiveness, ct));
        tasks.push_back(statusUnit().ChangeHp(result.hpChanges, ct));
    }
    if (result.isCritical && !options.hideCritical)
        effectUnit().PlayDamageCriticalEffect(result.muteSe || options.useEffectSe);

    // This method plays at most one sound per hit. muteSe silences all of them, useEffectSe
    // replaces the critical and damage sounds even if the effect has none, and a critical hit
    // leaves out the damage sound.
    if (!result.muteSe && options.useEffectSe)
    {
        if (const std::string_view sound = GetSkillSe(hit.visualEffectId); !sound.empty())
            YarboSoundManager::Instance().PlaySe(std::string(sound));
    }
    else if (!result.muteSe && !result.isCritical)
        PlayDamageSe(result.isHpHealing(), result.effectiveness);

    if (options.onHit)
        options.onHit();
}

// The views point at string literals, so the result stays valid. 10102 gives "se_ingame_buff";
// 10104 is not in the table and gives an empty view.
std::string_view QuestMemberBase::GetSkillSe(int visualEffectId)
{
    static constexpr std::pair<int, std::string_view> sounds[]{
        {10071, "se_ingame_healhp"},
        {10081, "se_ingame_healhp"},
        {10091, "se_ingame_healabnormalstatus"},
        {10101, "se_ingame_buff"},
        {10102, "se_ingame_buff"},
        {10103, "se_ingame_buff"},
        {10201, "se_ingame_debuff"},
        {10202, "se_ingame_debuff"},
        {10203, "se_ingame_debuff"},
        {10301, "se_ingame_specialguard"},
        {10302, "se_ingame_enhanceattack"},
        {10303, "se_ingame_enhanceguard"},
        {10401, "se_ingame_abnormalstatus"},
    };
    const auto* found = std::ranges::find(sounds, visualEffectId, &std::pair<int, std::string_view>::first);
    return found == std::end(sounds) ? std::string_view() : found->second;
}

void QuestMemberBase::PlayDamageSe(bool isHealing, DamageEffectiveness effectiveness) const
{
    static constexpr const char* onCard[]{"se_ingame_cardresistdamage", "se_ingame_carddamage",
                                          "se_ingame_cardweakdamage"};
    static constexpr const char* onEnemy[]{"se_ingame_enemyresistdamage", "se_ingame_enemydamage",
                                           "se_ingame_enemyweakdamage"};
    // The effectiveness must lie between -1 and 1, which picks the first, second or third name.
    // The array is read for healing too, so the range must hold there as well.
    const char* damage = (stats().isCard() ? onCard : onEnemy)[std::to_underlying(effectiveness) + 1];
    YarboSoundManager::Instance().PlaySe(isHealing ? "se_ingame_healhp" : damage);
}
