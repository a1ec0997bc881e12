#pragma once

#include "engine/base/Node.h"

class BaseText;

/// How many of a collection the player has. The template is ui/collection.
class CollectionUnit final : public Component
{
public:
    void SetData(int current, int total);

    FIELDS(Component, _current, _total)

private:
    Ptr<BaseText> _current;
    Ptr<BaseText> _total;
};

/// Says how something is unlocked. The template is ui/unlock_condition.
class UnlockCondition final : public Component
{
public:
    void SetData(std::string unlockConditionStr);

    FIELDS(Component, _unlockConditionText)

private:
    Ptr<BaseText> _unlockConditionText;
};
