#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What each opening of the level limit costs.
struct DTOCardExceed : BaseDto
{
    int rarity = 0;
    int attribute = 0;
    int step = 0;     // the step that this opens
    std::string cost; // "4-1001-5|4-1002-1": kind, item and number
    int coin = 0;
    FIELDS(BaseDto, rarity, attribute, step, cost, coin)
};

class CardExceedMasterAccessor : public BaseMasterDataAccessor<DTOCardExceed, "/card/exceed">
{
public:
    struct CardExceedItemData
    {
        int itemId = 0;
        int quantity = 0;
    };

    /// Throws a std::runtime_error when there is no such step.
    const DTOCardExceed& RequireStep(int rarity, int attribute, int step);
    /// The last step; an empty row when there is none.
    DTOCardExceed GetMaxStep(int rarity, int attribute);

    /// The items that the opening of step `exceed` costs a card of rarity `evoLv`, beside the coins. Throws a
    /// std::runtime_error when there is no such step.
    std::vector<CardExceedItemData> ConvertCardExceedItemData(int cardAttr, int evoLv, int exceed);
};
