#pragma once

#include "api/localsave/Entries.h"
#include "masterdata/tables/Card.h"

/// What a list of cards is narrowed to. A card has to be in every list that is not empty.
struct CardRefine
{
    std::vector<int> rarityList = {};
    std::vector<int> attributeList = {};
    std::vector<int> memberList = {};
    std::vector<int> seriesSelectedList = {};

    bool operator==(const CardRefine&) const = default;

    bool Lets(const DTOCard& card) const
    {
        const auto lets = [](const std::vector<int>& list, int id)
        { return list.empty() || Entries::Contains(list, id); };
        return lets(rarityList, card.rarity) && lets(attributeList, card.attribute) &&
               lets(memberList, card.memberId) && lets(seriesSelectedList, card.seriesId);
    }

    /// What a LocalSaveCardList or LocalSaveCardStorage lets a list begin with.
    template<class Saved>
    static CardRefine KeptIn(const Saved& saved)
    {
        if (!saved.isDefaultWhereOn)
            return {};
        return {saved.selectedRarityList, saved.selectedAttributeList, saved.selectedMemberList,
                saved.selectedSeriesList};
    }

    /// Does not save.
    template<class Saved>
    void WriteTo(Saved& saved, bool isKeep) const
    {
        saved.isDefaultWhereOn = isKeep;
        saved.selectedRarityList = rarityList;
        saved.selectedAttributeList = attributeList;
        saved.selectedMemberList = memberList;
        saved.selectedSeriesList = seriesSelectedList;
    }
};
