/*
 * Runs a state machine from a layout and compares the words its states write down, frame by frame.
 * Phase callbacks append to one shared trace, and Step advances the engine by a frame and takes
 * what was added, so an expected string shows the order of events within that frame. Battle builds
 * the node tree, in which A and B are played by the phases of the nodes First and Second. Tests
 * steer it by asking for transitions by id or by changing the fields of a phase.
 */
#include "core/statemachine/StateMachine.h"

#include "core/statemachine/StateMachineComponent.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Engine.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Wait.h"

#include <doctest/doctest.h>

namespace
{
std::string trace;

std::string Take()
{
    // Emptying the trace while reading it keeps the events of one frame out of the next check.
    return std::exchange(trace, {});
}

// Writes down what happens to it: "+a" entered, "a" updated, "-a" left.
struct Phase : BaseStateComponent
{
    std::string word;
    // Id of a transition that the state asks for as soon as it is entered, before any waiting.
    std::string triggerOnEnter;
    // The wait is not given the cancel token, so an entry in progress does not end early when the
    // machine is stopped.
    int framesToEnter = 0;
    bool failsOnUpdate = false;
    FIELDS(BaseStateComponent, word, triggerOnEnter, framesToEnter, failsOnUpdate)

    Task<> OnEnter(CancelToken) override
    {
        trace += "+" + word + " ";
        baseNode->Machine().TriggerNextTransition(triggerOnEnter);
        if (framesToEnter > 0)
            co_await Frames(framesToEnter);
    }
    Task<> OnUpdate(CancelToken) override
    {
        trace += word + " ";
        // This is a plain function and not a coroutine, so the exception leaves the call itself
        // and is not held in a task.
        if (failsOnUpdate)
            throw std::runtime_error("broken");
        return {};
    }
    Task<> OnExit(CancelToken) override
    {
        trace += "-" + word + " ";
        return {};
    }

    bool IsDone() { return done; }
    // Shared by all phases, so it outlives a test and Battle has to reset it.
    inline static bool done = false;
};
// IsDone is listed for the layout, whose transition Done names it as Phase/IsDone.
COMPONENT(Phase, IsDone)

constexpr const char* layout = R"(
<node name="Battle">
  <Phase word="m"/>
  <StateMachineComponent graph.entryState="A">
    <graph>
      <states>
        <item id="A" stateComponent="First"/>
        <item id="B" stateComponent="Second"/>
        <item id="Through"/>
      </states>
      <transitions>
        <item id="Done" originStateID="A" targetStateID="Through" conditionMethodName="Phase/IsDone"/>
        <item id="ToB" originStateID="A" targetStateID="B" conditionMethodName="None"/>
        <item id="Back" originStateID="B" targetStateID="A"/>
        <item id="On" originStateID="Through" targetStateID="B" conditionMethodName="None" isNegative="true"/>
        <item id="Lost" originStateID="B" targetStateID="Nowhere"/>
      </transitions>
    </graph>
  </StateMachineComponent>
  <node name="First"><Phase word="a"/></node>
  <node name="Second"><Phase word="b"/></node>
</node>)";

struct Battle
{
    std::vector<std::string> errors;
    Ptr<Node> node;

    Battle()
    {
        Phase::done = false;
        const auto read = [](const std::string&) { return std::optional<std::string>(layout); };
        // The entry state is entered during this call: the tests find "+a " in the trace before
        // the first frame.
        node = &Layout("battle", Layout::Flatten("battle", read, errors)).Instantiate(Tree::Root());
        REQUIRE(errors.empty());
    }
    ~Battle()
    {
        // One test destroys the node itself, so it may already be gone here.
        if (node)
            node->DestroyNow();
        // Gives the engine a frame after the destruction; Take then throws away what was written,
        // so the next test starts with an empty trace.
        Engine::Step(0.1f);
        Take();
    }

    Phase& First() { return *node->Find("First")->Get<Phase>(); }
    StateMachine& Machine() { return node->Get<StateMachineComponent>()->GetStateMachine(); }
};

std::string Step()
{
    Engine::Step(0.1f);
    return Take();
}
} // namespace

TEST_CASE("a state is entered, updated once a frame and left by the first satisfied transition")
{
    Battle battle;
    CHECK(Take() == "+a ");
    CHECK(Step() == "a ");
    battle.Machine().TriggerNextTransition("Back"); // which the state does not have
    CHECK(Step() == "a ");

    battle.Machine().TriggerNextTransition("ToB");
    // Update, exit and the next entry share one frame, but the first update of the new state waits
    // for the following one.
    CHECK(Step() == "a -a +b ");
    CHECK(Step() == "b ");

    Phase::done = true; // an earlier transition wins over a forced one
    battle.First().triggerOnEnter = "ToB";
    battle.Machine().TriggerNextTransition("Back");
    // A is entered and left again within the frame without an update. The state Through has no
    // component and writes nothing.
    CHECK(Step() == "b -b +a -a +b ");
    CHECK(battle.Machine().CurrentNode()->Id() == "B");
}

TEST_CASE("a paused machine holds whatever state it is in")
{
    Battle battle;
    Take();
    // The way back to A now takes two frames to enter, so the pause strikes in the middle of the
    // entry.
    battle.First().framesToEnter = 2;
    battle.Machine().TriggerNextTransition("ToB");
    CHECK(Step() == "a -a +b ");
    battle.Machine().TriggerNextTransition("Back");
    CHECK(Step() == "b -b +a ");

    battle.node->SetActive(false);
    battle.Machine().TriggerNextTransition("ToB"); // lost
    CHECK(battle.Machine().CurrentState() == StateMachine::State::PAUSE);
    // Five frames are longer than the entry's wait, yet no update may follow while the node is
    // inactive.
    for (int i = 0; i < 5; i++)
        CHECK(Step() == "");
    battle.node->SetActive(true);
    // The missing "-a" shows that the transition asked for during the pause was not kept.
    CHECK(Step() == "a ");
}

TEST_CASE("a stopped machine begins again at its entry")
{
    Battle battle;
    battle.Machine().TriggerNextTransition("ToB");
    Step();
    battle.Machine().Stop();
    // A stop takes effect with the next frame, and a start before that is ignored.
    battle.Machine().Start(); // too early
    // Stopping does not call OnExit, or "-b" would stand here.
    CHECK(Step() == "");
    CHECK(battle.Machine().CurrentState() == StateMachine::State::STOP);
    battle.Machine().Start();
    CHECK(Take() == "+a ");
}

TEST_CASE("a state that does not heed a stop is the last one")
{
    Battle battle;
    battle.Machine().TriggerNextTransition("ToB");
    Step();
    battle.First().framesToEnter = 2;
    // Were the machine still running after the entry, this request would lead on to B; the empty
    // frames show that it does not.
    battle.First().triggerOnEnter = "ToB";
    battle.Machine().TriggerNextTransition("Back");
    CHECK(Step() == "b -b +a ");
    battle.Machine().Stop();
    for (int i = 0; i < 5; i++)
        CHECK(Step() == "");
    CHECK(battle.Machine().CurrentState() == StateMachine::State::STOP);
}

TEST_CASE("a state that fails stops the machine and says so")
{
    Battle battle;
    std::string log;
    // The receiver holds a reference to the local log, so it has to be taken out before the test
    // ends.
    SetLogReceiver([&](LogLevel, std::string_view line) { log += line; });
    battle.First().failsOnUpdate = true;
    Step();
    SetLogReceiver({});
    CHECK(battle.Machine().CurrentState() == StateMachine::State::STOP);
    // The whole text is compared, so the failure must be reported exactly once.
    CHECK(log == "state A failed: broken");
}

TEST_CASE("a machine may go while a state is at work")
{
    Battle battle;
    battle.First().framesToEnter = 3;
    battle.Machine().TriggerNextTransition("ToB");
    Step();
    battle.Machine().TriggerNextTransition("Back");
    Step();
    // The entry of A is still waiting for its frames. Nothing may run on the destroyed node when
    // they have passed.
    battle.node->DestroyNow();
    for (int i = 0; i < 5; i++)
        CHECK(Step() == "");
}
