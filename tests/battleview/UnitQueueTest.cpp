/*
 * Drives the request queue of QuestMemberBase through a unit whose shows end when the test says
 * so. Requests pile up until SyncChanges drains them; a show adds its word to begun, then waits on
 * the Completion kept under the same word. Setting or failing that Completion moves the queue on,
 * so begun and IsDone of the returned tasks together tell what ran side by side and what was held
 * at a barrier.
 */
#include "battleview/units/QuestMemberBase.h"
#include "engine/base/Engine.h"

#include <doctest/doctest.h>
#include <fmt/ranges.h>

namespace
{

/// Notes what it is told to show. Each of its shows lasts until the test ends it.
class NotingUnit final : public QuestMemberBase
{
public:
    std::vector<std::string> begun;
    // Operator [] makes a missing entry, so a test may set a show before it begins; that show then
    // ends at once.
    std::map<std::string, Completion<>> shows;

    std::string Begun() const { return fmt::format("{}", fmt::join(begun, " ")); }

    QuestMemberEffectUnitBase& effectUnit() const override { throw std::logic_error("no effects"); }
    const InGameBasicStatsBase& stats() const override { throw std::logic_error("no stats"); }
    Node& homingTarget() const override { return GetNode(); }
    // A runtime_error, not a logic_error as above, so the test that expects one after RequestSetHp
    // cannot pass by running into effectUnit() or stats().
    IMemberStatusUnit& statusUnit() const override { throw std::runtime_error("no status"); }

private:
    Task<> Show(const std::string& what)
    {
        begun.push_back(what);
        return shows[what].Wait();
    }

    std::string_view overlayEffectBasePath() const override { return {}; }
    Task<> SetState(QuestMemberViewState, CancelToken) override { return Show("state"); }
    Task<> SetDead(bool, Pace, CancelToken) override { return Show("dead"); }
    // Hands on to the base class instead of Show(), so a hit leaves no word in begun.
    Task<> PlayMemberDamageEffect(Hit hit, CancelToken ct) override { return PlayOverlayEffect(hit, ct); }
    Task<> PlayMemberNonDamageEffect(Hit, CancelToken) override { return {}; }
    Task<> PlayMemberMissEffect(Result, CancelToken) override { return Show("miss"); }
    Task<> PlayPassiveSkillEffect(bool isAccessory, CancelToken) override
    {
        return Show(isAccessory ? "accessory" : "passive");
    }
};

struct OneUnit
{
    NotingUnit& unit = Node::Create("Unit", Tree::Root()).Add<NotingUnit>();
    ~OneUnit() { Tree::Clear(); }

    static void ResultOf(Task<> task)
    {
        // An unfinished task has no result to give, so the test ends here first; await_resume()
        // then rethrows what the task failed with.
        REQUIRE(task.IsDone());
        std::move(task).operator co_await().await_resume();
    }
};

} // namespace

TEST_CASE_FIXTURE(OneUnit, "what stands between two barriers plays together, and what follows waits for all of it")
{
    unit.RequestSync();
    unit.RequestMemberMissEffect({});
    unit.RequestSetState(QuestMemberViewState::Freeze);
    unit.RequestSync();
    // Neither a second barrier in a row nor the one at the start has anything to wait for.
    unit.RequestSync();
    unit.RequestSetDead(true, Pace::Smooth);
    CHECK(unit.Begun() == "");

    const Task<> drain = unit.SyncChanges();
    unit.shows["state"].Set();
    CHECK(unit.Begun() == "miss state");
    unit.RequestPassiveSkillEffect(false); // at a barrier: this drain takes it
    unit.shows["miss"].Set();
    CHECK(unit.Begun() == "miss state dead passive");

    unit.RequestPassiveSkillEffect(true); // during the last wait: the next one does
    // The first drain still runs, so this must not start the accessory itself; it waits until
    // "passive" has ended that drain.
    const Task<> second = unit.SyncChanges();
    unit.shows["dead"].Set();
    CHECK(!drain.IsDone());
    CHECK(unit.Begun() == "miss state dead passive");
    unit.shows["passive"].Set();
    CHECK(drain.IsDone());
    CHECK(!second.IsDone());
    unit.shows["accessory"].Set();
    ResultOf(second);
}

TEST_CASE_FIXTURE(OneUnit, "a command that fails is told once, and what was queued behind it still shows")
{
    SUBCASE("at its start")
    {
        unit.RequestSetHp(1);
    }
    SUBCASE("later")
    {
        unit.RequestMemberMissEffect({});
    }
    unit.RequestSync();
    unit.RequestSetDead(true, Pace::Smooth);
    const Task<> drain = unit.SyncChanges();
    // In the first subcase nothing waits for this; the failure there comes from RequestSetHp.
    unit.shows["miss"].Fail(std::make_exception_ptr(std::runtime_error("no picture")));
    CHECK_THROWS_AS(ResultOf(drain), std::runtime_error);

    unit.shows["dead"].Set();
    CHECK_NOTHROW(ResultOf(unit.SyncChanges()));
    CHECK(unit.Begun().ends_with("dead"));
}

TEST_CASE_FIXTURE(OneUnit, "each kind of passive skill shows once a turn")
{
    unit.shows["passive"].Set();
    unit.shows["accessory"].Set();
    for (const bool isAccessory : {true, true, false, false})
        unit.RequestPassiveSkillEffect(isAccessory);
    ResultOf(unit.SyncChanges());
    CHECK(unit.Begun() == "accessory passive");

    unit.RequestPassiveSkillEffect(false);
    // The flags are cleared after the request and the show still comes, so a repeat is dropped at
    // the drain, not when it is requested.
    unit.ResetEffectFlags();
    ResultOf(unit.SyncChanges());
    CHECK(unit.Begun() == "accessory passive passive");
}

TEST_CASE_FIXTURE(OneUnit, "a hit without an overlay shows nothing and holds nothing up")
{
    bool wasHit = false;
    unit.RequestMemberDamageEffect(10001, std::make_shared<SkillResult>(), 0, {.onHit = [&] { wasHit = true; }});
    ResultOf(unit.SyncChanges());
    CHECK(!wasHit);
}
