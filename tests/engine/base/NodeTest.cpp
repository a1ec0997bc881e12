/*
 * Pins down the order of life cycle calls, changes to the tree during a walk, rectangles, and
 * layouts with their bindings, templates, copies and error texts. Recorder components write into
 * one shared trace, and Take returns that text and empties it. Entries left behind would spoil the
 * next comparison, even in another test, which is why several tests end with a bare Take().
 */
#include "engine/base/Node.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Engine.h"
#include "engine/base/Layout.h"

#include <doctest/doctest.h>

namespace
{

std::string trace;

std::string Take()
{
    return std::exchange(trace, {});
}

// An entry is the word and a letter for the call: c created, e enabled, s started, u updated, d
// disabled, x destroyed. "ad" thus says that a was disabled.
struct Recorder : Component
{
    std::string word = "x";
    FIELDS(Component, word)

    void Created() override { trace += word + "c "; }
    void Enabled() override { trace += word + "e "; }
    void Started() override { trace += word + "s "; }
    void Update() override { trace += word + "u "; }
    void Disabled() override { trace += word + "d "; }
    void Destroyed() override { trace += word + "x "; }
};

Node& MakeNode(std::string name, Node& parent = Tree::Root())
{
    Node& node = Node::Create(name, parent);
    Recorder& recorder = *new Recorder;
    // The word is set before Attach, because under a parent in the tree Attach already leads to
    // Created and Enabled, which write it.
    recorder.word = std::move(name);
    node.Attach(recorder);
    return node;
}

} // namespace

TEST_CASE("a component lives in order, and is only updated while active")
{
    Node& a = MakeNode("a");
    Node& b = MakeNode("b", a);
    CHECK(Take() == "ac ae bc be ");
    Engine::Step(0.1f);
    // Started waits for the first step and comes directly before the component's own first Update,
    // not before all updates.
    CHECK(Take() == "as au bs bu ");
    a.SetActive(false);
    CHECK(Take() == "ad bd ");
    Engine::Step(0.1f);
    CHECK(Take().empty());
    // b is now switched off on its own account, so bringing its parent back enables a alone.
    // Neither is started a second time.
    b.SetActive(false);
    a.SetActive(true);
    Engine::Step(0.1f);
    CHECK(Take() == "ae au ");

    const Ptr<Node> handle = &a;
    // Destroy takes effect in the next step, so the handle still holds here and a gets one more
    // Update. The child's Destroyed comes before the parent's, and b, already inactive, has no
    // second "bd". Asking twice destroys once.
    a.Destroy();
    a.Destroy();
    CHECK(handle);
    Engine::Step(0.1f);
    CHECK(!handle);
    CHECK(Take() == "au ad bx ax ");
}

TEST_CASE("the tree may be changed while it is walked")
{
    struct Restless : Component
    {
        void Created() override
        {
            // Removes the child "old" before its own Created has been called and puts another in
            // its place, while the parent is still being entered into the tree.
            GetNode().Children().front()->DestroyNow();
            MakeNode("new", GetNode());
        }
        void Update() override
        {
            if (Node* first = GetNode().Find("new"))
                first->DestroyNow();
            MakeNode("late", GetNode());
            // Makes this a single run; otherwise each further step would replace nothing and add
            // another "late".
            SetEnabled(false);
        }
    };
    // Built outside the tree, so no calls come until SetParent. "old" is gone by then without an
    // entry, not even for Destroyed.
    Node& parent = *new Node("parent");
    parent.Attach(*new Restless);
    MakeNode("old", parent);
    parent.SetParent(Tree::Root());
    CHECK(Take() == "newc newe ");
    Engine::Step(0.1f);
    // "new" still gets its start and update before Restless removes it in the same step. "late" is
    // created and enabled at once but has to wait a step for Started.
    CHECK(Take() == "news newu newd newx latec latee ");
    Engine::Step(0.1f);
    CHECK(Take() == "lates lateu ");
    parent.DestroyNow();
    Take();
}

TEST_CASE("a failing component stops nothing else")
{
    struct Faulty : Component
    {
        void Created() override { throw std::runtime_error("no paper"); }
    };
    Node& node = Node::Create("node", Tree::Root());
    // Add has to return although Created throws, and the child attached next still gets its calls.
    node.Add<Faulty>();
    MakeNode("next", node);
    CHECK(Take() == "nextc nexte ");
    node.DestroyNow();
    Take();
}

TEST_CASE("rectangles follow their anchors")
{
    Node& parent = Node::Create("parent", Tree::Root());
    parent.SetSizeDelta({400, 200});
    parent.SetPosition({100, 50});
    Node& child = Node::Create("child", parent);
    // The child now follows the parent's edges, so its size changes with the parent's without a
    // call of its own.
    child.Stretch();
    CHECK(child.Size() == Vec2{400, 200});
    parent.SetSize({600, 200});
    CHECK(child.Size() == Vec2{600, 200});
    CHECK(child.WorldPosition() == Vec2{100, 50});

    child.SetAnchors({1, 0}, {1, 0});
    child.SetSizeDelta({10, 10});
    child.SetPosition({-5, 5});
    // The anchor is the lower right corner, at (300, -100) from the centre of the 600 x 200
    // parent; adding (-5, 5) gives (295, -95).
    CHECK(child.LocalPosition() == Vec2{295, -95});
    parent.SetScale({2, 1, 1});
    // The parent's scale applies to the offset: 100 + 295 * 2 = 690 and 50 - 95 = -45.
    CHECK(child.WorldPosition() == Vec2{690, -45});

    const Vec2 before = child.WorldPosition();
    // With true the child keeps its place in the world, so the scale of 2 it had through its
    // parent becomes its own.
    child.SetParent(Tree::Root(), true);
    CHECK(child.WorldPosition() == before);
    CHECK(child.Scale().x == 2);
    parent.DestroyNow();
    child.DestroyNow();
}

namespace
{

struct Door : Component
{
    MEMBER_ENUM(Mood, int, CALM = 0, MERRY = 3)
    struct Lamp : Record
    {
        std::string name;
        Ptr<Node> node;
        FIELDS(Record, name, node)
    };
    // Layouts fill this as title, without the underscore; the same goes for sign and panes.
    std::string _title;
    Mood mood = Mood::CALM;
    Ptr<Recorder> _sign;
    std::vector<Ptr<Node>> _panes;
    std::vector<Lamp> lamps;
    Event<> onKnock;
    int knocks = 0;
    FIELDS(Component, _title, mood, _sign, _panes, lamps, onKnock)

    void Answer(int times) { knocks += times; }
};

} // namespace

// In the layouts below, a capital tag such as <Door> puts the component on the enclosing node,
// while a small one such as <door> makes a child node that carries it. Answer is listed because
// layouts name it as a handler.
COMPONENT(Recorder)
COMPONENT(Door, Answer)

TEST_CASE("a layout fills fields, binds handles and handlers, and puts templates in")
{
    const std::map<std::string, std::string> files{
        {"house", R"xml(<node name="House" size="300 200">
  <Door title="Home" mood="MERRY" sign="Sign" panes="Left | Right" onKnock="Answer(2); House:Answer(1)">
    <lamps><item name="first" node="Left"/><item name="second" node="."/></lamps>
  </Door>
  <use layout="pane" name="Left" at="10 20"><use layout="pane" name="Inner"/></use>
  <use layout="pane" name="Right" anchor="bottom-right" at="-10 -20" width="50"><recorder word="inner"/></use>
  <recorder name="Sign" word="sign"/>
</node>)xml"},
        {"pane", R"xml(<node size="${width=40} 30"><node name="Slot" slot="yes"/></node>)xml"},
    };
    const auto read = [&](const std::string& path) -> std::optional<std::string>
    {
        const auto file = files.find(path);
        return file == files.end() ? std::nullopt : std::optional(file->second);
    };
    std::vector<std::string> errors;
    const Layout layout("house", Layout::Flatten("house", read, errors));
    CHECK(errors.empty());

    Node& house = layout.Instantiate(Tree::Root());
    CHECK(Take() == "innerc innere signc signe ");
    Door& door = *house.Get<Door>();
    CHECK(door._title == "Home");
    CHECK(door.mood == Door::Mood::MERRY);
    CHECK(door._sign->word == "sign");
    REQUIRE(door._panes.size() == 2);
    // Right passes width="50", which replaces the default in ${width=40}; Left passes none and
    // stays 40 wide.
    CHECK(door._panes[1]->Size() == Vec2{50, 30});
    // Positions run from centre to centre in a house of 300 x 200. Left is placed from the upper
    // left corner: -150 + 10 + 20 = -120 and 100 - 20 - 15 = 65. Right is placed from the lower
    // right one: 150 - 10 - 25 = 115 and -100 + 20 + 15 = -65.
    CHECK(door._panes[0]->LocalPosition() == Vec2{-120, 65});
    CHECK(door._panes[1]->LocalPosition() == Vec2{115, -65});
    REQUIRE(door.lamps.size() == 2);
    // A dot as a name stands for the node that carries the component.
    CHECK(door.lamps[1].node == &house);
    // What is written inside <use> ends up under the pane's node marked slot="yes", here the node
    // made by <recorder>.
    CHECK(house.Find("Right/Slot")->Children().size() == 1);
    CHECK(house.Find("Left/Slot/Inner") != nullptr);
    door.onKnock.Publish();
    // Both handlers reach this door, one directly and one by the name House: 2 + 1 = 3.
    CHECK(door.knocks == 3);
    house.DestroyNow();
    Take();
}

TEST_CASE("templates and copies are made as their layout says, and reach what is around them")
{
    const Layout layout("house", R"xml(<node name="House">
  <Door sign="Sign"/>
  <recorder name="Sign"/>
  <door name="Back" title="back" active="false" sign="Plate" panes="Sign" onKnock="Answer(1); House:Answer(2)">
    <recorder name="Plate"/>
  </door>
  <template name="Unused"><node name="Shed"/></template>
</node>)xml");
    Node& house = layout.Instantiate(Tree::Root());
    CHECK(house.Find("Shed") == nullptr);
    Door& back = *house.Find("Back")->Get<Door>();
    back._title = "changed";

    // The copy is made from the layout and not from the present state: the title is "back" again.
    // It is active, although Back is written as inactive.
    Door& copy = CopyOf(back);
    CHECK(copy.IsActiveAndEnabled());
    CHECK(copy._title == "back");
    // Plate lies inside the copied part, so the copy binds to its own; Sign lies outside, so the
    // copy shares the one of the house.
    CHECK(copy._sign->GetNode().Parent() == &copy.GetNode());
    CHECK(copy._panes.at(0) == house.Find("Sign"));
    copy.onKnock.Publish();
    // Answer(1) goes to the copy itself and House:Answer(2) to the door on House, so the door it
    // was copied from counts nothing.
    CHECK(std::tuple(copy.knocks, back.knocks, house.Get<Door>()->knocks) == std::tuple(1, 0, 2));
    // A node made in code has no layout to be copied from.
    CHECK_THROWS(Node::Create("by hand", house).Copy());
    house.DestroyNow();
    Take();
}

TEST_CASE("a faulty layout is refused with file, line and the nearest name")
{
    struct Case
    {
        const char* text;
        const char* error;
    };
    static constexpr Case cases[] = {
        {"<node>\n<Dor/></node>", "file:2: there is no component Dor, did you mean Door?"},
        {"<node><Door titel='x'/></node>", "file:1: Door has no field titel, did you mean _title?"},
        {"<node>\n\n<Door mood='GRIM'/></node>", "file:3: mood=\"GRIM\" is not of the field's type"},
        {"<node><Door sign='Sign'/></node>", "file:1: there is no node Sign"},
        {"<node name='A'><Door sign='A'/></node>", "file:1: node A has no Recorder"},
        {"<node><Door onKnock='Anser'/></node>", "file:1: nothing here has a method Anser, did you mean Answer?"},
        {"<node><Door onKnock='Answer(x)'/></node>", "file:1: Answer cannot take \"x\""},
        {"<node size='12'/>", "file:1: size=\"12\" should be 2 numbers"},
        {"<node anchor='middle'/>", "file:1: there is no anchor \"middle\""},
        {"<node><use layout='none'/></node>", "file:1: there is no layout none"},
        {"<node><use layout='file'/></node>", "file:1: file uses itself"},
        {"<node>\n<node></node>", "file:2: Start-end tags mismatch"},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.text);
        std::vector<std::string> errors;
        // The reader knows the single path "file", so layout='none' finds nothing and
        // layout='file' finds the text that is already being read.
        const std::string flat = Layout::Flatten(
            "file", [&](const std::string& path)
            { return path == "file" ? std::optional<std::string>(one.text) : std::nullopt; }, errors);
        // Some faults show while the text is flattened and others while it is built; building is
        // tried if the first stage found none.
        if (errors.empty())
            Layout("file", flat).Build(errors).DestroyNow();
        REQUIRE(!errors.empty());
        // Just the first message is compared, so others may follow it.
        CHECK(errors.front() == one.error);
    }
    Take();
}
