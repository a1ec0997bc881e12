/*
 * Brings the volumes to their configured defaults; the constructor uses this too, so a new record
 * starts the same way.
 */
#include "api/localsave/LocalSaveSetting.h"

#include "masterdata/Constant.h"

void LocalSaveSetting::ResetSoundSetting()
{
    bgm = Constant::DEFAULT_BG_VOLUME();
    se = Constant::DEFAULT_SE_VOLUME();
    voice = Constant::DEFAULT_VOICE_VOLUME();
    movie = Constant::DEFAULT_MOVIE_VOLUME();
    isMovieLightWeight = false;
}
