/*
 * Changes a node's pivot or anchors, then writes back the place read beforehand.
 */
#include "core/util/UiRectExtension.h"

void UiRectExtension::SetPivotWithKeepingPosition(Node& rect, Vec2 targetPivot)
{
    // Must be read under the old pivot: from 0 to 0.5 at width 100, the new point lies 50 along.
    const Vec2 place = rect.ToWorld((targetPivot - rect.Pivot()) * rect.Size());
    rect.SetPivot(targetPivot);
    rect.SetWorldPosition(place);
}

void UiRectExtension::SetAnchorWithKeepingPosition(Node& rect, Vec2 targetMinAnchor, Vec2 targetMaxAnchor)
{
    const Vec2 size = rect.Size();
    const Vec2 place = rect.LocalPosition();
    rect.SetAnchors(targetMinAnchor, targetMaxAnchor);
    rect.SetSize(size);
    rect.SetLocalPosition(place);
}
