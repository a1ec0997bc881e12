/*
 * Checks when the visual effects of skills start and end, using effects that show nothing and note
 * their frame instead. Hit makes a skill result, PrepareVisualEffects queues a skill's results,
 * and Play steps the engine until the service is done and returns a transcript such as "1@0, 3@2;
 * over at 4". NotedService is what puts the noted effects in place of real ones. The last test
 * leaves the clock aside and looks at which results are muted.
 */
#include "battle/units/InGameBasicStatsBase.h"
#include "battleview/effects/SkillVisualEffectService.h"
#include "engine/base/Engine.h"
#include "engine/base/Wait.h"

#include <doctest/doctest.h>

namespace
{
// A target and nothing more. Asking for its skills throws, so a test notices if the service begins
// to depend on them.
class Unit final : public InGameBasicStatsBase
{
public:
    explicit Unit(int id) : InGameBasicStatsBase(1, id) { targetId = id; }
    int memberId() const override { return 0; }
    AttributeType attribute() const override { return {}; }
    const ActiveSkills& activeSkills() const override { throw std::logic_error("not asked for"); }
    const PassiveSkills& passiveSkills() const override { throw std::logic_error("not asked for"); }
    int sp() const override { return 0; }
    void SetSp(int) override {}
    void OnDead() override {}
};

// An effect with this id fails in Prepare, before it could write a note.
constexpr int unloadable = 99;

/// Takes two frames and hits after the first. It writes down in which frame it began.
struct NotedEffect final : ISkillVisualEffect
{
    // Static, because the service creates the effects itself and the test holds no pointer to
    // them. Play resets both values before it starts.
    inline static std::vector<std::string> notes;
    inline static long firstFrame = 0;

    Task<> Prepare(Result, CancelToken) override
    {
        if (visualEffectId == unloadable)
            throw std::runtime_error("no such overlay");
        // Keeps Prepare a coroutine, so the exception above is stored in the task and comes out
        // where it is awaited.
        co_return;
    }

    Task<> Play(CancelToken) override
    {
        notes.push_back(fmt::format("{}@{}{}{}", visualEffectId, Clock::Frame() - firstFrame,
                                    forceHideHpChanges ? " no number" : "", forceHideHoming ? " no flight" : ""));
        co_await NextFrame();
        if (onHit)
            onHit();
        co_await NextFrame();
    }
};

struct NotedService final : SkillVisualEffectService
{
    std::shared_ptr<ISkillVisualEffect> CreateVisualEffect(int id, SkillEffectType,
                                                           SkillVisualEffectType) const override
    {
        const auto effect = std::make_shared<NotedEffect>();
        effect->visualEffectId = id;
        return effect;
    }
};

struct Effects
{
    // Takes the node with the service out of the tree while the units, to which queued results
    // point, still exist.
    ~Effects() { Tree::Clear(); }

    // Results with the same executeId belong to one skill, and repeatNo tells its hits apart. The
    // owner is unit 0 throughout; the target may be that unit too.
    std::shared_ptr<SkillResult> Hit(int visualEffectId, int target, int executeId, int repeatNo = 1)
    {
        const auto result = SkillResult::Of(
            {.executeId = executeId,
             .repeatNo = repeatNo,
             .owner = &units[0],
             .target = &units[target],
             .skill = std::make_shared<ActiveSkill>(),
             .skillEffect = std::make_shared<SkillEffect>(SkillEffect{.visualEffectId = visualEffectId})});
        result->result = true;
        return result;
    }

    std::string Play()
    {
        NotedEffect::notes.clear();
        NotedEffect::firstFrame = Clock::Frame();
        const Task<> play = service.PlayVisualEffects();
        while (!play.IsDone())
            Engine::Step(1 / 60.0f);
        // A plain function cannot co_await, so the finished task is asked for its outcome
        // directly. This rethrows an exception from the effects, which would otherwise go
        // unnoticed.
        play.operator co_await().await_resume();
        return fmt::format("{}; over at {}", fmt::join(NotedEffect::notes, ", "),
                           Clock::Frame() - NotedEffect::firstFrame);
    }

    std::array<Unit, 3> units{Unit(0), Unit(1), Unit(2)};
    NotedService& service = Node::Create("Effects", Tree::Root()).Add<NotedService>();
};
} // namespace

TEST_CASE_FIXTURE(Effects, "one hit shows on all its targets at once, and the next after it")
{
    // Hit 2 comes before the last result of hit 1 in the list, yet 1 and 2 start together. With
    // two frames per effect the three hits begin at 0, 2 and 4.
    service.PrepareVisualEffects({Hit(1, 1, 2), Hit(3, 1, 2, 2), Hit(2, 2, 2), Hit(4, 0, 2, 3)}, true);
    CHECK(Play() == "1@0, 2@0, 3@2, 4@4; over at 6");
}

TEST_CASE_FIXTURE(Effects, "passive skills show side by side unless they have a target in common")
{
    service.PrepareVisualEffects({Hit(1, 1, 2)}, false);
    // Unit 1 is still busy with effect 1, so this whole skill waits until frame 2, even its part
    // on unit 0. Effect 4 has unit 2 to itself and starts at once, although it was queued last.
    service.PrepareVisualEffects({Hit(2, 0, 3), Hit(3, 1, 3)}, false);
    service.PrepareVisualEffects({Hit(4, 2, 4)}, false);
    CHECK(Play() == "1@0, 4@0, 2@2, 3@2; over at 4");
}

TEST_CASE_FIXTURE(Effects, "a status that meets the blow starts at the hit, shows the number, and is waited for")
{
    const auto guarded = Hit(1, 1, 2);
    guarded->postAction = {.visualEffectId = 7};
    service.PrepareVisualEffects({guarded}, true);
    // The blow hits after one frame, which starts effect 7 at 1. That one ends at 3, a frame after
    // the blow, and playback lasts until then.
    CHECK(Play() == "1@0 no number, 7@1 no flight; over at 3");
}

TEST_CASE_FIXTURE(Effects, "an effect that cannot be loaded does not spoil the next skill")
{
    service.PrepareVisualEffects({Hit(unloadable, 1, 2), Hit(1, 2, 2)}, true);
    CHECK_THROWS(Play());
    service.PrepareVisualEffects({Hit(2, 1, 3)}, true);
    // Neither the failed effect nor effect 1 from the same skill turns up here, so nothing of the
    // broken skill is still queued.
    CHECK(Play() == "2@0; over at 2");
}

TEST_CASE_FIXTURE(Effects, "of one hit on several targets only the most striking is heard")
{
    // The first three results are one hit on three targets; the fourth is the second hit and,
    // being alone, is heard in each check.
    const SkillResults results{Hit(1, 0, 2), Hit(1, 1, 2), Hit(1, 2, 2), Hit(1, 1, 2, 2)};
    const auto heard = [&]
    {
        // The marks are worked out afresh on each call: a result muted before can be heard again.
        SkillVisualEffectService::LimitSePlayback(results, 1);
        std::string marks;
        for (const auto& result : results)
            marks += result->muteSe ? '.' : 'x';
        return marks;
    };
    // Among equals the first in the list is heard.
    CHECK(heard() == "x..x");
    results[0]->effectiveness = DamageEffectiveness::Low;
    CHECK(heard() == ".x.x");
    results[2]->effectiveness = DamageEffectiveness::High;
    CHECK(heard() == "..xx");
    // A critical hit outranks effectiveness: result 0 is still Low, yet it beats the High of
    // result 2.
    results[0]->isCritical = true;
    CHECK(heard() == "x..x");
}
