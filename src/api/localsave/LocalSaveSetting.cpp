#include "api/localsave/LocalSaveSetting.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"

void LocalSaveSetting::ResetSoundSetting()
{
    auto& constants = Master<ConstantMasterAccessor>();
    bgm = constants.GetFloatValue(8);
    se = constants.GetFloatValue(9);
    voice = constants.GetFloatValue(10);
    movie = constants.GetFloatValue(11);
    isMovieLightWeight = false;
}
