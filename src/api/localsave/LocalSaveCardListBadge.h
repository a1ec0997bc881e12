#pragma once

#include "api/userdata/Row.h"
#include "core/corelib/LocalSaveSingleton.h"

struct UserCardModel;

/// New cards of today that the player has already looked at.
struct LocalSaveCardListBadge : LocalSaveSingleton<LocalSaveCardListBadge>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveCardListBadge";

    std::vector<int> readCardIds;
    FIELDS(Record, readCardIds)

    /// Forgets the cards that are no longer new.
    void SetCard(const Rows<UserCardModel>& models);
    void UpdateReadCard(int cardId);
    bool isNewCard(int cardId) const;
};
