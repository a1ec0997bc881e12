/*
 * Looks up the edges that a safe area type names and switches them on, and the others off.
 */
#include "shell/screen/ScreenPadding.h"

#include "engine/view/ui/SafeArea.h"

void SetScreenPadding(SafeArea& area, SceneSafeAreaType type)
{
    struct Edges
    {
        SceneSafeAreaType type;
        bool left, top, right, bottom;
    };
    using enum SceneSafeAreaType;
    // A row reads type, left, top, right, bottom. LEFT_RIGHT, for example, gives Balanced, Off,
    // Balanced, Off.
    static constexpr Edges table[] = {
        {ALL_ZERO, false, false, false, false}, {LEFT, true, false, false, false},
        {LEFT_RIGHT, true, false, true, false}, {LEFT_RIGHT_BOTTOM, true, false, true, true},
        {BOTTOM, false, false, false, true},    {TOP, false, true, false, false},
        {TOP_BOTTOM, false, true, false, true},
    }; // RIGHT has no rule: the padding stays
    const auto edge = [](bool keeps) { return keeps ? SafeEdge::Balanced : SafeEdge::Off; };
    // ALL_ZERO needs its own row to switch every edge off, because a type without a row never
    // reaches SetEdges.
    for (const Edges& edges : table)
        if (edges.type == type)
            area.SetEdges(edge(edges.left), edge(edges.top), edge(edges.right), edge(edges.bottom));
}
