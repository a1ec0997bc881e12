#pragma once

/// What a level's gauge shows.
struct BaseGaugeData
{
    int Exp = 0;     // gained within this level
    int NeedExp = 0; // from this level to the next
    int Level = 0;
    int MaxLevel = 0;
};
