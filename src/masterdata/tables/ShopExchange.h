#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A shop that takes a reward of some kind as payment.
struct DTOShopExchange : BaseDto
{
    int sort = 0;
    int costType = 0; // a RewardType
    int costMasterId = 0;
    std::string name;
    int isTermHidden = 0; // 1: the period is not shown
    std::string startAt;
    std::string endAt;
    FIELDS(BaseDto, sort, costType, costMasterId, name, isTermHidden, startAt, endAt)
};

class ShopExchangeMasterAccessor : public BaseMasterDataAccessor<DTOShopExchange, "/shop/exchange">
{
public:
    /// Those on sale now, in the table's order.
    std::vector<const DTOShopExchange*> GetAvailableItems();
};
