#pragma once

#include "api/userdata/ConvertMedalModel.h"
#include "shell/page/BaseUISceneContext.h"

struct ShopCurrencySceneContext : BaseUISceneContext
{
};

struct ShopItemSceneContext : BaseUISceneContext
{
    int shopId = 0;                               // the exchange to begin with; otherwise the item shop
    std::vector<ConvertMedalModel> convert_medal; // filled while the page is prepared
    FIELDS(BaseUISceneContext, shopId)
};

struct ItemListSceneContext : BaseUISceneContext
{
};
