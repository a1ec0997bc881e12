#pragma once

#include "engine/base/Random.h"
#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Graphic.h"

namespace engine
{

/// Small pictures that appear anywhere in the node's rectangle, fly and fade. It begins anew whenever it becomes active
/// or enabled, and shows nothing otherwise. Of a pair "least most" each particle draws a value between the two.
class ParticleEmitter final : public Graphic
{
public:
    /// Those that fly now are gone.
    void Clear();
    /// So many at once.
    void Emit(int count);
    int Count() const { return static_cast<int>(_particles.size()); }

    FIELDS(Graphic, _sprite, _blend, _burst, _rate, _life, _width, _endScale, _speed, _direction, _spread, _gravity,
           _spin, _prewarm, _realTime)

protected:
    void Enabled() override;
    void Disabled() override { Clear(); }
    void Update() override;
    void Draw(DrawList& list) override;

private:
    struct Particle
    {
        Vec2 start;
        Vec2 velocity;
        float width;
        float spin;
        float life;
        float age;
    };

    void Advance(float seconds);
    void Add(float age);

    Sprite _sprite;
    Blend _blend = Blend::Normal;
    int _burst = 0;        // at the beginning
    float _rate = 0;       // a second
    Vec2 _life{1, 1};      // seconds
    Vec2 _width{24, 24};   // at birth
    float _endScale = 1;   // of that, at the end
    Vec2 _speed{40, 80};   // units a second
    float _direction = 90; // degrees: 0 is to the right, 90 upwards
    float _spread = 360;   // degrees around that
    float _gravity = 0;    // downwards, units a second each second
    Vec2 _spin;            // degrees a second
    bool _prewarm = false; // begins as if it had always run
    bool _realTime = false;

    std::vector<Particle> _particles;
    float _due = 0;             // the part of the next particle that time has earned
    RandomGenerator _random{0}; // its own, so that what is shown never changes what the game draws by chance
};

} // namespace engine
