#pragma once

namespace engine
{

/// Smooth chance from 0 to 1: near places have near values, the same place always the same, and whole numbers 0.5.
float PerlinNoise(float x, float y);

} // namespace engine
