#pragma once

#include <string>
#include <vector>

namespace engine
{

/// What a component derives from when its fields have consequences that an animation must not pass by.
class Animated
{
public:
    /// An animator has given the member at this address another value.
    virtual void FieldAnimated(const void* field) = 0;

protected:
    ~Animated() = default;
};

/// What a component derives from when its fields must fit each other, so that the packer refuses those that do not.
class SelfChecking
{
public:
    /// Called when the whole layout is built, before anything in it lives.
    virtual void Check(std::vector<std::string>& problems) const = 0;

protected:
    ~SelfChecking() = default;
};

} // namespace engine
