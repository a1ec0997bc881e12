#pragma once

#include "engine/base/Engine.h"
#include "engine/base/Node.h"

#include <doctest/doctest.h>

/// An empty screen of 1280 x 720, gone at the end of the test. Places are measured from the upper left corner.
struct Page
{
    Page()
    {
        Tree::SetScreenSize({1280, 720});
        Engine::Step(1); // so that no first tap doubles the last one of the test before
    }
    ~Page()
    {
        Engine::ShutDown();
        Tree::SetScreenSize({1280, 720});
    }

    static Node& Box(std::string name, Node& parent, float left, float top, float width, float height)
    {
        Node& node = Node::Create(std::move(name), parent);
        node.SetAnchors({0, 1}, {0, 1});
        node.SetPivot({0, 1});
        node.SetPosition({left, -top});
        node.SetSizeDelta({width, height});
        return node;
    }
    static Vec2 Point(float left, float top) { return {left - 640, 360 - top}; }

    /// Left, top, width and height on the screen.
    static std::string Place(const Node& node)
    {
        const Rect area = node.Area();
        const Vec2 corner = node.ToWorld({area.min.x, area.max.y});
        return fmt::format("{} {} {} {}", std::round(corner.x + 640), std::round(360 - corner.y),
                           std::round(area.Size().x), std::round(area.Size().y));
    }

    Node& root = Tree::Root();
};
