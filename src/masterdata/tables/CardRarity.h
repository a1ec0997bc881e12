#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// Its id is the rarity.
struct DTOCardRarity : BaseDto
{
    std::string name;
    std::string exchange; // "8-3001-10": kind, medal and number for selling one
    int evolveItemId = 0; // 0: evolves without items
    FIELDS(BaseDto, name, exchange, evolveItemId)
};

class CardRarityMasterAccessor : public BaseMasterDataAccessor<DTOCardRarity, "/card/rarity">
{
public:
    struct Data
    {
        int metalId = 0;
        int metalCount = 0;
    };

    /// The medals for selling a card of the rarity. Throws a std::runtime_error when the table has none.
    Data GetMetalInfo(int rarity);
};
