#pragma once

#include "engine/base/Node.h"
#include "engine/base/Task.h"

class BaseButton;
class BaseText;

/// Today's relationship with a member, and the ways to its view and to the history: ui/event/krs/relationship.
class EventKrsRelationShip : public Component
{
public:
    void SetData(int eventId, int memberId);
    void OnClickHistory();
    Task<> OnClickInfo();

    FIELDS(Component, _txtTitle, _txtRelation, _animationChance, _hartBtn, _levelMarks)

private:
    Ptr<BaseText> _txtTitle;
    Ptr<BaseText> _txtRelation;
    Ptr<Node> _animationChance;
    Ptr<BaseButton> _hartBtn;
    std::vector<Ptr<Node>> _levelMarks; // one for each relationship
    int _eventId = 0;
    int _memberId = 0;
};
