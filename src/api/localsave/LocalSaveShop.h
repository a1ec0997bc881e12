#pragma once

#include "core/corelib/DateTime.h"
#include "core/corelib/LocalSaveSingleton.h"

/// When the player last looked at the lineups.
struct LocalSaveShop : LocalSaveSingleton<LocalSaveShop>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveShop";

    std::string productShow; // empty: never
    std::string itemShow;
    FIELDS(Record, productShow, itemShow)

    /// The zero date for never.
    DateTime productShowAt() const;
    DateTime itemShowAt() const;
    void SetShowAt(DateTime date, bool isProduct);
};
