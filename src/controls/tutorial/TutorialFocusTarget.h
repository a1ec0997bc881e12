#pragma once

#include "engine/base/Node.h"

/// Marks a control that the tutorial may point at: `<TutorialFocusTarget id="906"/>`. The id is that of the row of
/// /tutorial which does; those that the code knows stand in `TutorialDefine`.
class TutorialFocusTarget final : public Component
{
public:
    int _id = 0;
    float _scale = 1;        // of the icon of a row that only shows the control
    bool _isReverse = false; // the icon stands above the control and points down
    float _posX = 0;         // the icon's place from the control's middle, unless 0
    float _posY = 0;
    float _arrowPadding = 0;
    bool _isShowTapIconObject = false; // a row that only shows the control has the icon too
    Event<> afterFocusEvent;           // where a page moves the mark on to its next row
    FIELDS(Component, _id, _scale, _isReverse, _posX, _posY, _arrowPadding, _isShowTapIconObject, afterFocusEvent)

    int GetId() const { return _id; }
    void SetId(int id) { _id = id; }

    /// Gives the node's mark the id; it gets one if it has none.
    static TutorialFocusTarget& Mark(Node& control, int id);
    /// Those that are on the screen.
    static std::vector<TutorialFocusTarget*> FindAll(int id);
};
