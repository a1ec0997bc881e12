#pragma once

namespace engine
{

/// Which of the two times something runs on.
enum class TimeKind
{
    Game, // runs with the time scale
    Real, // runs as it does outside
};

/// Time comes from the frame: it moves when the engine steps, and stands still within a step.
class Clock
{
public:
    /// Seconds since the start.
    static double Now(TimeKind kind = TimeKind::Real) { return kind == TimeKind::Real ? _real : _game; }

    /// Seconds that this frame takes.
    static float Delta(TimeKind kind = TimeKind::Game) { return kind == TimeKind::Real ? _delta : _delta * _scale; }

    static long Frame() { return _frame; }

    static float Scale() { return _scale; }
    static void SetScale(float scale) { _scale = scale; }

    /// For the engine's step alone.
    static void Advance(float seconds)
    {
        ++_frame;
        _delta = seconds;
        _real += seconds;
        _game += seconds * _scale;
    }

private:
    inline static double _real = 0;
    inline static double _game = 0;
    inline static float _delta = 0;
    inline static float _scale = 1;
    inline static long _frame = 0;
};

} // namespace engine
