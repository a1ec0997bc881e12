#pragma once

#include <functional>

namespace engine
{

/// The frame. One step runs, in this order: input, what other threads have posted, waiting tasks, updates, tweens and
/// animations, layout, the destruction of what was destroyed, drawing.
class Engine
{
public:
    /// Takes the seconds since the last step. Tests step as fast as they like.
    static void Step(float seconds);

    /// The rooms that bring input and drawing put their step here.
    inline static std::function<void()> input;
    inline static std::function<void()> draw;

    /// Ends every task and destroys the tree.
    static void ShutDown();
};

} // namespace engine
