#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

enum class StaminaType : int;

/// Stamina to buy with premium currency.
struct DTOShopStamina : BaseDto
{
    int staminaId = 0; // a StaminaType
    int price = 0;
    int effect = 0;
    std::string description;
    FIELDS(BaseDto, staminaId, price, effect, description)
};

class ShopStaminaMasterAccessor : public BaseMasterDataAccessor<DTOShopStamina, "/shop/stamina">
{
public:
    /// An empty row when there is none on offer.
    DTOShopStamina GetStamina();
    DTOShopStamina GetBP();

private:
    DTOShopStamina First(StaminaType staminaType);
};
