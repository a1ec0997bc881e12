/*
 * Emits, ages and draws short-lived sprites. Enabling seeds the random numbers and emits the
 * burst; each update then ages the particles, adds those that are due and drops the dead. A
 * particle keeps only its starting values and its age, from which drawing works out place, size,
 * turn and tint.
 */
#include "engine/view/ui/ParticleEmitter.h"

#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"

#include <numbers>

namespace engine
{

COMPONENT(ParticleEmitter)

namespace
{

constexpr int MostParticles = 1000;
constexpr float FadeIn = 0.15f; // parts of a particle's life
constexpr float FadeOut = 0.4f;
constexpr float Degree = std::numbers::pi_v<float> / 180;

} // namespace

void ParticleEmitter::Clear()
{
    _particles.clear();
    _due = 0;
    Redraw();
}

void ParticleEmitter::Emit(int count)
{
    for (int i = 0; i < std::min(count, MostParticles); ++i)
        Add(0);
}

void ParticleEmitter::Enabled()
{
    static std::uint64_t starts = 0;
    // Another seed for each start, so that emitters with equal settings do not fly alike.
    _random = RandomGenerator(++starts);
    if (_prewarm)
        Advance(_life.y);
    Emit(_burst);
}

void ParticleEmitter::Update()
{
    if (_rate > 0 || !_particles.empty())
        Advance(Clock::Delta(_realTime ? TimeKind::Real : TimeKind::Game));
}

void ParticleEmitter::Advance(float seconds)
{
    // The old ones age before new ones join, because those already come with their age. At a rate
    // of 10, a step of 0.25 s from nothing due adds particles aged 0.15 and 0.05 and keeps 0.5 for
    // later.
    for (Particle& particle : _particles)
        particle.age += seconds;
    // Each is as old as it would be with endlessly many frames.
    for (_due += _rate * std::min(seconds, _life.y); _due >= 1; --_due)
        Add((_due - 1) / _rate);
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.life; });
    Redraw();
}

void ParticleEmitter::Add(float age)
{
    if (Count() >= MostParticles)
        return;
    const auto within = [this](Vec2 range) { return _random.Float(range.x, range.y); };
    const Rect area = GetNode().Area();
    const float angle = (_direction + within({-_spread / 2, _spread / 2})) * Degree;
    _particles.push_back({.start = {within({area.min.x, area.max.x}), within({area.min.y, area.max.y})},
                          .velocity = Vec2{std::cos(angle), std::sin(angle)} * within(_speed),
                          .width = within(_width),
                          .spin = within(_spin) * Degree,
                          .life = std::max(within(_life), 0.001f),
                          .age = age});
}

void ParticleEmitter::Draw(DrawList& list)
{
    if (!_sprite)
        return;
    const Vec2 native = _sprite.NativeSize();
    for (const auto& [start, velocity, width, spin, life, age] : _particles)
    {
        const float lived = age / life;
        const Vec2 place = start + velocity * age - Vec2{0, _gravity * age * age / 2};
        // Width sets the scale and height follows in proportion: a 64 by 32 sprite at width 24
        // gets half sizes of 12 and 6.
        const Vec2 half = native * (width * std::lerp(1.f, _endScale, lived) / native.x / 2);
        const float cos = std::cos(spin * age);
        const float sin = std::sin(spin * age);
        Color tint = _color;
        // The smallest factor wins: at 0.8 of its life a particle has 0.2 / 0.4, half its alpha.
        tint.a *= std::min({1.f, lived / FadeIn, (1 - lived) / FadeOut});
        list.transform = GetNode().World() * Affine{cos, sin, -sin, cos, place.x, place.y};
        list.Image({half * -1, half}, _sprite, {.tint = tint, .blend = _blend});
    }
}

} // namespace engine
