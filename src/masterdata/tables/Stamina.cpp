/*
 * Answers the upper limit for every kind from the row of StaminaType::STAMINA.
 */
#include "masterdata/tables/Stamina.h"

#include "core/util/YarboEnum.h"

int StaminaMasterAccessor::GetUpperLimit(StaminaType)
{
    const DTOStamina* stamina = Find(static_cast<int>(StaminaType::STAMINA));
    return stamina ? stamina->upperLimit : 0;
}
