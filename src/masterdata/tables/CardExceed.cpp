/*
 * Finds the rows for opening a card's level limit by rarity, attribute and step, and turns their
 * cost text into items.
 */
#include "masterdata/tables/CardExceed.h"

#include "masterdata/Cells.h"
#include "masterdata/Rows.h"

DTOCardExceed CardExceedMasterAccessor::GetMaxStep(int rarity, int attribute)
{
    DTOCardExceed last;
    // The empty row starts at step 0, so only a row with a step of 1 or more can replace it.
    for (const DTOCardExceed& row : All())
        if (row.rarity == rarity && row.attribute == attribute && row.step > last.step)
            last = row;
    return last;
}

const DTOCardExceed& CardExceedMasterAccessor::RequireStep(int rarity, int attribute, int step)
{
    const DTOCardExceed* opening =
        FirstWhere(All(), [&](const DTOCardExceed& row)
                   { return row.rarity == rarity && row.attribute == attribute && row.step == step; });
    if (!opening)
        throw MissingRow(FilePath, fmt::format("for rarity {}, attribute {}, step {}", rarity, attribute, step));
    return *opening;
}

std::vector<CardExceedMasterAccessor::CardExceedItemData>
CardExceedMasterAccessor::ConvertCardExceedItemData(int cardAttr, int evoLv, int exceed)
{
    std::vector<CardExceedItemData> items;
    // RequireStep takes the rarity first, so evoLv goes before cardAttr.
    const std::string& cost = RequireStep(evoLv, cardAttr, exceed).cost;
    if (cost.empty())
        return items;
    for (const std::string_view entry : Cells::Split(cost, '|'))
    {
        // "4-1001-5" becomes 4, 1001 and 5; the kind 4 is dropped, leaving item 1001 and quantity
        // 5.
        const std::vector<int> numbers = Cells::Ints(entry, '-', 3);
        items.push_back({.itemId = numbers[1], .quantity = numbers[2]});
    }
    return items;
}
