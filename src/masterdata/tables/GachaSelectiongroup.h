#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Members of whom the player chooses to draw.
struct DTOGachaSelectiongroup : BaseDto
{
    std::string name;
    std::string memberIds; // separated by "|"
    FIELDS(BaseDto, name, memberIds)
};

class GachaSelectiongroupMasterAccessor
    : public KeyedMasterDataAccessor<DTOGachaSelectiongroup, "/gacha/selectiongroup/{0}">
{
public:
    /// Whether the player chooses several members at a time. Throws a std::runtime_error for a gacha without groups.
    bool IsGroup(int gachaId);
};
