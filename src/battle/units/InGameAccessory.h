#pragma once

#include "battle/skills/Skill.h"

/// An accessory that a card wears in a battle. Its values are part of the card's already.
struct InGameAccessory
{
    int id = 0;
    int level = 0;
    std::string name;
    int hp = 0;
    int attack = 0;
    int guard = 0;
    PassiveSkills passiveSkills; // those of its level

    /// Throws a std::runtime_error when the tables are at fault.
    static InGameAccessory Create(int accessoryId, int level);
};
