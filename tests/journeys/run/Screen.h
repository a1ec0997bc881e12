#pragma once

#include "engine/base/Node.h"

/// What a player can see and reach.
struct Screen
{
    /// A thing of a journey: "text in quotes" is text on the screen, anything else is a node's name or path.
    struct Thing
    {
        std::string word;
        bool isText = false;
    };

    /// The node that shows it, or null. Of several, the topmost one.
    static Node* Find(const Thing& thing);

    /// Where a finger has to go to reach the node; empty while something lies over it, or it still moves.
    static std::optional<Vec2> Reach(Node& node);

    /// All texts on the screen, for a journey that looked in vain.
    static std::string Texts();
};
