#pragma once

#include "engine/base/Node.h"

class BaseText;

/// The name of an item with up to two lines about it. The template is ui/item_possession.
class ItemPossessionUnit final : public Component
{
public:
    void SetName(std::string name);
    // Each shows its line.
    void SetInfo1(std::string value);
    void SetInfo2(std::string value);

    FIELDS(Component, _name, _info1, _info1Value, _info2, _info2Value)

private:
    Ptr<BaseText> _name;
    Ptr<Node> _info1;
    Ptr<BaseText> _info1Value;
    Ptr<Node> _info2;
    Ptr<BaseText> _info2Value;
};
