/*
 * Looks up the shop's refills for stamina and for battle points by their staminaId.
 */
#include "masterdata/tables/ShopStamina.h"

#include "core/util/YarboEnum.h"
#include "masterdata/Rows.h"

DTOShopStamina ShopStaminaMasterAccessor::GetStamina()
{
    return First(StaminaType::STAMINA);
}

DTOShopStamina ShopStaminaMasterAccessor::GetBP()
{
    return First(StaminaType::BP);
}

DTOShopStamina ShopStaminaMasterAccessor::First(StaminaType staminaType)
{
    // Rows are matched by staminaId, not by row id; the caller gets a copy.
    const DTOShopStamina* refill = FirstWith(All(), &DTOShopStamina::staminaId, static_cast<int>(staminaType));
    return refill ? *refill : DTOShopStamina();
}
