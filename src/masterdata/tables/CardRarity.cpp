/*
 * Reads the medals for a sold card from its rarity's exchange text: "8-3001-10" gives medal 3001,
 * count 10.
 */
#include "masterdata/tables/CardRarity.h"

#include "masterdata/Cells.h"

CardRarityMasterAccessor::Data CardRarityMasterAccessor::GetMetalInfo(int rarity)
{
    const std::vector<int> numbers = Cells::Ints(Require(rarity).exchange, '-', 3);
    return {.metalId = numbers[1], .metalCount = numbers[2]};
}
