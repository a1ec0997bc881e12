#pragma once

#include "engine/base/Node.h"

/// Changes what a node's rectangle hangs on. The moves leave it where it is on the screen.
struct UiRectExtension
{
    /// The size beyond the distance of the anchors; Node::SetWidth sets the size that shows.
    static void SetWidth(Node& rect, float width) { rect.SetSizeDelta({width, rect.SizeDelta().y}); }
    static void SetHeight(Node& rect, float height) { rect.SetSizeDelta({rect.SizeDelta().x, height}); }

    static void SetPivotWithKeepingPosition(Node& rect, Vec2 targetPivot);
    static void SetAnchorWithKeepingPosition(Node& rect, Vec2 targetMinAnchor, Vec2 targetMaxAnchor);
    static void SetAnchorWithKeepingPosition(Node& rect, Vec2 targetAnchor)
    {
        SetAnchorWithKeepingPosition(rect, targetAnchor, targetAnchor);
    }
};
