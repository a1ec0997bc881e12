#pragma once

#include "battleview/units/IMemberStatusUnit.h"
#include "engine/base/Node.h"

#include <deque>
#include <variant>

class QuestMemberEffectUnitBase;

/// What a unit is about to do, or why it will not.
enum class QuestMemberViewState
{
    Attack = 0,
    Skill = 1,
    Finish = 2, // looks like Freeze
    Freeze = 3,
    Down = 4,
};

struct OverlayEffectOptions
{
    bool hideHpChanges = false;
    bool hideCritical = false;
    bool useEffectSe = false;         // the effect's own sound instead of that of damage or healing
    std::function<void()> onHit = {}; // at every hit, after its sound
};

/// A card or an enemy on the screen. Nobody changes it directly: post commands, then await SyncChanges.
class QuestMemberBase : public Component
{
public:
    using Result = std::shared_ptr<const SkillResult>;

    bool isDirtyTransform = false; // it has moved, and its effect unit has not followed yet

    virtual QuestMemberEffectUnitBase& effectUnit() const = 0;
    virtual const InGameBasicStatsBase& stats() const = 0;
    int targetId() const;
    /// Where flights start and land.
    virtual Node& homingTarget() const = 0;
    virtual IMemberStatusUnit& statusUnit() const = 0;

    /// Starts the commands in the order of posting; those between two barriers play together. Ends when all are over.
    /// One drain runs at a time, and one that fails does not harm the next.
    virtual Task<> SyncChanges(CancelToken ct = {});

    /// A barrier.
    void RequestSync() { AddUpdateRequest(SyncCommand{}); }
    void RequestSetHp(int value) { AddUpdateRequest(HpCommand{value}); }
    void RequestSetSp(int value, Pace pace) { AddUpdateRequest(SpCommand{value, pace}); }
    void RequestChangeSp(int by) { AddUpdateRequest(SpChangeCommand{by}); }
    void RequestSetMaxHp(int value) { AddUpdateRequest(MaxHpCommand{value}); }
    void RequestSetState(QuestMemberViewState state) { AddUpdateRequest(StateCommand{state}); }
    void RequestSetDead(bool isDead, Pace pace) { AddUpdateRequest(DeadCommand{isDead, pace}); }
    void RequestSetAttribute(AttributeType attribute, Pace pace, bool force)
    {
        AddUpdateRequest(AttributeCommand{attribute, pace, force});
    }
    void RequestAddStatusEffect(StatusEffects effects)
    {
        AddUpdateRequest(StatusEffectCommand{std::move(effects), {}});
    }
    void RequestRemoveStatusEffect(StatusEffects effects)
    {
        AddUpdateRequest(StatusEffectCommand{{}, std::move(effects)});
    }
    void RequestDamageValueEffect(int damage) { AddUpdateRequest(DamageValueCommand{damage}); }
    void RequestCriticalEffect(bool muteSe) { AddUpdateRequest(DamageCriticalCommand{muteSe}); }
    void RequestMissEffect(bool muteSe) { AddUpdateRequest(DamageMissCommand{muteSe}); }
    void RequestMemberDamageEffect(int visualEffectId, Result result, int overlayId, OverlayEffectOptions options = {})
    {
        AddUpdateRequest(MemberDamageCommand{{visualEffectId, std::move(result), overlayId, std::move(options)}});
    }
    void RequestMemberNonDamageEffect(int visualEffectId, Result result, int overlayId,
                                      OverlayEffectOptions options = {})
    {
        AddUpdateRequest(MemberNonDamageCommand{{visualEffectId, std::move(result), overlayId, std::move(options)}});
    }
    void RequestMemberMissEffect(Result result) { AddUpdateRequest(MemberMissCommand{std::move(result)}); }
    /// Each of the two kinds shows once until ResetEffectFlags.
    void RequestPassiveSkillEffect(bool isAccessory) { AddUpdateRequest(PassiveSkillCommand{isAccessory}); }

    // These post what the rules hold now.
    void RequestUpdateHp();
    void RequestUpdateSp();
    void RequestUpdateMaxHp();
    void RequestUpdateDead();

    void ResetEffectFlags() { _isPassiveSkillEffectPlayed = _isAccessorySkillEffectPlayed = false; }

    /// Parks the overlay of an effect until a damage or non-damage command plays it, and gives its id. That is 0 when
    /// there is no such overlay; the hit is not shown then.
    Task<int> LoadOverlayEffect(int visualEffectId, CancelToken ct = {});

    /// The mark of the player's target.
    virtual void SetTarget(bool active) {}

    /// Empty for an effect without a sound of its own.
    static std::string_view GetSkillSe(int visualEffectId);

protected:
    /// A result with the overlay that was loaded for it.
    struct Hit
    {
        int visualEffectId = 0;
        Result result;
        int overlayId = 0;
        OverlayEffectOptions options;
    };

    /// "{0}" stands for the effect's id.
    virtual std::string_view overlayEffectBasePath() const = 0;
    virtual Task<> SetState(QuestMemberViewState state, CancelToken ct) = 0;
    virtual Task<> SetDead(bool isDead, Pace pace, CancelToken ct) = 0;
    virtual Task<> PlayMemberDamageEffect(Hit hit, CancelToken ct) = 0;
    virtual Task<> PlayMemberNonDamageEffect(Hit hit, CancelToken ct) = 0;
    virtual Task<> PlayMemberMissEffect(Result result, CancelToken ct) = 0;
    virtual Task<> PlayPassiveSkillEffect(bool isAccessory, CancelToken ct) = 0;

    /// The overlay, and at its "SkillHit" the number, the gauge, the critical mark and the sound.
    Task<> PlayOverlayEffect(Hit hit, CancelToken ct);

private:
    // clang-format off
    struct SyncCommand {};
    struct HpCommand { int value; };
    struct SpCommand { int value; Pace pace; };
    struct SpChangeCommand { int by; };
    struct MaxHpCommand { int value; };
    struct StateCommand { QuestMemberViewState state; };
    struct DeadCommand { bool isDead; Pace pace; };
    struct AttributeCommand { AttributeType attribute; Pace pace; bool force; };
    struct StatusEffectCommand { StatusEffects addEffects; StatusEffects removeEffects; };
    struct MemberDamageCommand { Hit hit; };
    struct MemberNonDamageCommand { Hit hit; };
    struct DamageValueCommand { int value; };
    struct DamageCriticalCommand { bool muteSe; };
    struct DamageMissCommand { bool muteSe; };
    struct MemberMissCommand { Result result; };
    struct PassiveSkillCommand { bool isAccessory; };
    // clang-format on
    using IUpdateCommand = std::variant<SyncCommand, HpCommand, SpCommand, SpChangeCommand, MaxHpCommand, StateCommand,
                                        DeadCommand, AttributeCommand, StatusEffectCommand, MemberDamageCommand,
                                        MemberNonDamageCommand, DamageValueCommand, DamageCriticalCommand,
                                        DamageMissCommand, MemberMissCommand, PassiveSkillCommand>;

    struct OverlayData
    {
        int visualEffectId = 0;
        Ptr<Node> effectObject;
    };

    void AddUpdateRequest(IUpdateCommand command) { _updateQueue.push_back(std::move(command)); }
    Task<> Execute(IUpdateCommand command, CancelToken ct);
    Task<> ChangeStatusEffects(StatusEffectCommand command, CancelToken ct);
    int GenerateOverlayId();
    void OnHitSkill(std::vector<Task<>>& tasks, const Hit& hit, const CancelToken& ct);
    void PlayDamageSe(bool isHealing, DamageEffectiveness effectiveness) const;

    std::deque<IUpdateCommand> _updateQueue;
    std::vector<Task<>> _updateTasks; // started, and not waited for yet
    int _lastOverlayId = 0;
    std::map<int, OverlayData> _overlayEffects;
    Semaphore _syncSemaphore;
    bool _isPassiveSkillEffectPlayed = false;
    bool _isAccessorySkillEffectPlayed = false;
};
