#include "Curiosity.h"

namespace
{

/// All popups have the same frame, so its buttons are told apart by what they stand beside.
std::string NameOf(const Node& control, const Curiosity::Controls& controls)
{
    return fmt::format("{} {} of {}", control.Path(), control.SiblingIndex(), controls.size());
}

} // namespace

const std::pair<Node*, Vec2>& Curiosity::Choose(const Controls& controls, RandomGenerator& chance)
{
    const std::pair<Node*, Vec2>* chosen = nullptr;
    int* touches = nullptr;
    float best = -1;
    for (const auto& control : controls)
    {
        int& count = _touches[NameOf(*control.first, controls)];
        if (const float wish = chance.Float() / static_cast<float>(1 + count); wish > best)
        {
            best = wish;
            chosen = &control;
            touches = &count;
        }
    }
    ++*touches;
    return *chosen;
}
