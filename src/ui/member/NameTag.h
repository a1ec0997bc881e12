#pragma once

#include "engine/base/Node.h"

class BaseText;
namespace engine
{
class Image;
}

/// Who speaks, <use layout="ui/name_tag"/>: a member on his own colour, anybody else on grey.
class NameTag final : public Component
{
public:
    /// May hold the placeholders of the player's names. Without a name it hides.
    void SetName(const std::string& name);

    FIELDS(Component, _plate, _memberIds, _name)

private:
    Ptr<Image> _plate;
    std::vector<int> _memberIds; // of the plate's frames after the first
    Ptr<BaseText> _name;
};
