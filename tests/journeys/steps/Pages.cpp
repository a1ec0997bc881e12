// Pages and layouts, reached without the way there.

#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/view/ui/ScrollArea.h"
#include "resources/ResourceManager.h"
#include "shell/TransitionUtil.h"
#include "shell/page/OpenPage.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "tests/journeys/run/Notes.h"
#include "tests/journeys/run/Verb.h"
#include "tests/journeys/run/Watch.h"
#include "world/pack/Memory.h"

#include <simdjson.h>

namespace
{

/// The game forgives what does not fit, since jump strings come from outside; a journey should hear of it.
void CheckFields(const PageKind& kind, const std::string& json)
{
    if (const std::string fault = ReadJson(json, json.size(), kind.fields(), &ContextOf(*kind.make())); !fault.empty())
        throw std::runtime_error(fault);
    simdjson::dom::parser parser;
    const simdjson::dom::object object = parser.parse(json);
    for (const auto& member : object)
        if (!kind.fields().Find(member.key))
            throw std::runtime_error(fmt::format("{} has no field {}", kind.contextName, member.key));
}

void Open(Player& player, const Step& step)
{
    const PageKind* kind = PageKind::Find(step.Word(0));
    if (!kind)
        throw std::runtime_error("no page has the context " + step.Word(0));
    const std::string json = step.things.back().word.starts_with('{') ? step.things.back().word : "{}";
    CheckFields(*kind, json);

    const SceneSchedulerPtr page = MakePage(step.Word(0), json, {.force = true, .add = step.Says(1, "on-top")});
    const auto& pages = *YarboUiChangeSceneManager::Instance();
    const SceneSchedulerPtr before = pages.GetController()->GetCurrentScheduler();
    OpenPage(page);
    if (step.Says(1, "in-vain"))
    {
        player.Rest();
        if (pages.GetController()->GetCurrentScheduler() != before)
            throw std::runtime_error("the page opens");
        return;
    }
    if (!player.StepUntil([&] { return pages.GetController()->GetCurrentScheduler() != before; }))
        throw std::runtime_error("the page does not open");
    player.Rest();
}

/// jump SCENE-GACHA {fields}: the two words of a jump string
void Jump(Player& player, const Step& step)
{
    const Task<bool> jump = TransitionUtil::Transition(step.Word(0) + step.Word(1));
    player.StepUntil([&] { return jump.IsDone(); }, 1);
    player.Rest();
}

/// Where two scroll boxes stand in a layout, the second easily moves the first one's bar, and its own stands still.
void CheckBars(const Node& layout)
{
    std::vector<ScrollArea*> areas;
    layout.CollectInChildren(areas);
    std::set<const Node*> bars;
    for (const ScrollArea* area : areas)
        if (const Node* bar = area->GetBar(); bar && !bars.insert(bar).second)
            LogError("{} moves the bar of another", area->GetNode().Path());
}

/// With its real pictures, and alive for a moment.
Task<> Build(std::string bundle, std::string name)
{
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(bundle, name);
    Node& node = layout->Instantiate(Tree::Root());
    CheckBars(node);
    node.ArrangeNow();
    node.DestroyNow();
}

/// Those of the start-up stand in the tree already, and must not be there twice.
void BuildLayouts(Player& player, const Step&)
{
    const std::set<std::string> standing = player.GetWatch().Layouts();
    const auto packed = ReadNotes<pack::Memory>(player.GetSetting().content + "/packed.json");
    int built = 0;
    for (const auto& [name, bundle] : packed.bundles)
    {
        if (standing.contains(name))
            continue;
        for (const std::string& layout : bundle.layouts)
        {
            player.GetWatch().At(fmt::format("layout {}:{}", name, layout));
            const Task<> building = Build(name, layout);
            if (!player.StepUntil([&] { return building.IsDone(); }))
                throw std::runtime_error(name + " does not load");
            ++built;
        }
    }
    if (built == 0)
        throw std::runtime_error("the content names no layouts");
}

const Verb UNNAMED[]{{"open", Open}, {"jump", Jump}, {"build-layouts", BuildLayouts}};

} // namespace
