#pragma once

#include "core/corelib/LocalSaveSingleton.h"
#include "core/util/YarboEnum.h"

/// The player's settings. The master data has the first volumes, so it must be there before the first access.
struct LocalSaveSetting : LocalSaveSingleton<LocalSaveSetting>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveSetting";

    int notificationType = 3; // bits of NotificationType
    float bgm = 0;            // volumes from 0 to 1
    float se = 0;
    float voice = 0;
    float movie = 0;
    MessageSpeedType messageSpeedType = MessageSpeedType::NORMAL;
    bool isMovieLightWeight = false;
    int favoriteMemberId = 0;
    FIELDS(Record, notificationType, bgm, se, voice, movie, messageSpeedType, isMovieLightWeight, favoriteMemberId)

    LocalSaveSetting() { ResetSoundSetting(); }

    /// Does not save.
    void ResetSoundSetting();
};
