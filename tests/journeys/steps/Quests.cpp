// Pieces of the quests that no page opens.

#include "quest/deck/DeckMarks.h"
#include "quest/deck/DeckPopups.h"
#include "quest/map/QuestIngameSkipPtGauge.h"
#include "tests/journeys/run/Verb.h"

namespace
{

Task<> ShowBonus(int photoPercent, int emblemPercent)
{
    // A skip gauge has to be on the page already: the effect is placed beside it, under the
    // gauge's parent.
    Node& parent = Tree::FindFirst<QuestIngameSkipPtGauge>()->GetNode();
    const auto layout = LayoutOf<DeckSpecialEffect>::At("misc/prefabs/page/deck/unit/deckspecialeffect_prefab");
    (co_await layout.Instantiate(*parent.Parent()))->SetData(photoPercent, emblemPercent);
}

// The first word chooses the piece, and any word besides the three named ones fills the gauge.
// With 3 and 5 after such a word, goodPt becomes 3 and greatPt 5. That branch also needs a gauge
// on the page.
void Quest(Player&, const Step& step)
{
    const auto number = [&](int index) { return static_cast<int>(step.Number(index)); };
    if (step.Says(0, "skills"))
        OpenPopup<DeckSkillConfirmPopup>(DeckSkillConfirmPopup::DeckType::QuestDeck, number(1)).Forget();
    else if (step.Says(0, "reset"))
        OpenPopup<DeckResetPopup>().Forget();
    else if (step.Says(0, "bonus"))
        ShowBonus(number(1), number(2)).Forget();
    else
        Tree::FindFirst<QuestIngameSkipPtGauge>()->Init({.goodPt = number(1), .greatPt = number(2)});
}

const Verb UNNAMED[]{{"quest", Quest}};

} // namespace
