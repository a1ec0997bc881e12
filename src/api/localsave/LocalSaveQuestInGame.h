/*
 * Keeps the chosen battle speed on the device, and setting it saves at once. The enum's numbers
 * are not the factors: HighSpeed2X is stored as 1.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// How fast a battle runs.
NAMED_ENUM(InGameSpeed, int, Normal = 0, HighSpeed2X = 1, HighSpeed3X = 2)

struct LocalSaveQuestInGame : LocalSaveSingleton<LocalSaveQuestInGame>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveQuestInGame";

    InGameSpeed gameSpeed = InGameSpeed::Normal;
    FIELDS(Record, gameSpeed)

    void SetGameSpeed(InGameSpeed speed)
    {
        gameSpeed = speed;
        Save();
    }
};
