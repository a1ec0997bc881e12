/*
 * Decides whether a card list's choices leave anything out, by comparing them with the master
 * tables.
 */
#include "api/localsave/CardFilter.h"

#include "api/localsave/Entries.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardAttribute.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/Member.h"

namespace
{
// Walks the table's rows, not the choices: chosen ids without a row change nothing, and an empty
// table gives true.
template<class Accessor>
bool HasAll(const std::vector<int>& chosen)
{
    return std::ranges::all_of(Master<Accessor>().All(),
                               [&](const auto& row) { return Entries::Contains(chosen, row.id); });
}
} // namespace

bool CardFilter::Narrows(const std::vector<int>& rarities, const std::vector<int>& attributes,
                         const std::vector<int>& members, std::size_t furtherChoices)
{
    if (furtherChoices > 0)
        return true;
    // Has to come before the table check, where an empty list would count as narrowing once the
    // table has rows.
    if (rarities.empty() && attributes.empty() && members.empty())
        return false;
    return !HasAll<CardRarityMasterAccessor>(rarities) || !HasAll<CardAttributeMasterAccessor>(attributes) ||
           !HasAll<MemberMasterAccessor>(members);
}
