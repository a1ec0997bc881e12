/*
 * Picks one of a member's battle texts at random, so repeated calls with the same arguments can
 * give different rows.
 */
#include "masterdata/tables/BattleIngametext.h"

#include "core/util/IListExtensions.h"
#include "masterdata/Rows.h"

const DTOBattleIngametext* BattleIngametextMasterAccessor::Find(int memberId, int hpCondition)
{
    // The condition has to match exactly: a member without texts for 3 does not fall back to those
    // for 2.
    const auto texts = AllWhere(All(), [&](const DTOBattleIngametext& text)
                                { return text.memberId == memberId && text.hpCondition == hpCondition; });
    if (texts.empty())
        throw MissingRow(FilePath, fmt::format("for member {} and condition {}", memberId, hpCondition));
    return IListExtensions::Random(texts);
}
