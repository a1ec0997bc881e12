#pragma once

#include "engine/base/Node.h"

/// What a player can see and reach.
struct Screen
{
    /// A thing of a journey: a text on the screen, or a node by its name, the end of its path or its component's class.
    struct Thing
    {
        std::string word;
        bool isText = false;
        bool isWhole = false; // the text is all that its label says
        int nth = 0;          // of several, in the order of reading, from 1

        enum class Relation
        {
            In,
            Beside,
        };
        Relation relation = Relation::In;
        std::shared_ptr<const Thing> other; // to which it stands in that relation

        /// As a journey writes it.
        std::string Text() const;
    };

    /// The nodes that show it, the topmost first.
    static std::vector<Node*> FindAll(const Thing& thing);
    /// The topmost one, or null.
    static Node* Find(const Thing& thing);

    /// Where a finger has to go to reach the node; empty while something lies over it.
    static std::optional<Vec2> Reach(Node& node);
    /// The same for the node that a player would mean: a control before a mere word, a whole text before a part of one.
    static std::optional<Vec2> Reach(const Thing& thing);
    /// The nodes that answer to a finger now, each with a point at which it does.
    static std::vector<std::pair<Node*, Vec2>> Controls();

    /// Calls for every active node, the topmost first.
    static void Each(const std::function<void(Node&)>& visit);
    static bool IsSeen(const Node& node);
    /// What the node's label says, without its tags; empty when nothing can be read there.
    static std::string TextOf(const Node& node);
    /// All texts on the screen, for a journey that looked in vain.
    static std::string Texts();

    /// From pixels of a picture, counted from its upper left corner, to the world, and back.
    static Vec2 FromPixels(Vec2 pixels);
    static Vec2 ToPixels(Vec2 world);
};
