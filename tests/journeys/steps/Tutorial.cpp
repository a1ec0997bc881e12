// The pieces of the tutorial that the local game's rows do not use.

#include "masterdata/tables/Tutorial.h"
#include "engine/base/Json.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Canvas.h"
#include "masterdata/Master.h"
#include "resources/ResourceManager.h"
#include "rules/TutorialManager.h"
#include "tests/journeys/run/Verb.h"
#include "title/tutorial/TutorialUnits.h"
#include "title/tutorial/TutorialViews.h"

namespace
{

void AddRow(Player&, const Step& step)
{
    DTOTutorial row;
    if (const std::string fault = ReadJson(step.Word(0), row); !fault.empty())
        throw std::runtime_error(fault);
    // The accessor gives its rows out as const, so the cast is what allows a row to be added to
    // the table in memory. The vector may move its rows when it grows, so references to rows taken
    // before this step must not be used after it.
    const_cast<std::vector<DTOTutorial>&>(Master<TutorialMasterAccessor>().All()).push_back(row);
}

void Guide(Player&, const Step& step)
{
    TutorialManager::PlayTutorial(std::stoi(step.Word(0)), true).Forget();
}

// The name is taken by value, because the coroutine still needs it after its caller's temporary
// string is gone.
Task<> ShowUnit(std::string name)
{
    // Static, so that the row outlives this coroutine and the unit can go on using it while it is
    // shown.
    static const DTOTutorial row{.text = "[:firstName]さん、ようこそ。", .tips = "love-member"};
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>("misc/prefabs/page/tutorial/unit/" + name);
    Node& node = layout->Instantiate(Tree::Root());
    // With a canvas of its own on top, the unit stands above the page that is open.
    node.Add<Canvas>().SetOnTop(true);
    auto& unit = *node.Get<TutorialBaseUnit>();
    unit.SetData(row, true);
    unit.Show(true);
    // The answer removes the whole node, and the unit goes with it.
    unit.onAnswer = [&node] { node.Destroy(); };
}

// Any word besides "members" and "cards" shows a message unit. "member-tips" picks the layout with
// tips, and the row behind both layouts is the same.
void GuideSample(Player&, const Step& step)
{
    if (step.Says(0, "members"))
        OpenView<TutorialMemberSelectViewController>(103).Forget();
    else if (step.Says(0, "cards"))
        OpenView<TutorialCardListViewController>().Forget();
    else
        ShowUnit(step.Says(0, "member-tips") ? "tutorialmembermessagetipsunit_prefab"
                                             : "tutorialmembermessageunit_prefab")
            .Forget();
}

const Verb UNNAMED[]{{"guide-row", AddRow}, {"guide", Guide}, {"guide-sample", GuideSample}};

} // namespace
