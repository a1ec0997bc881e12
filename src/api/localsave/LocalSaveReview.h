#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// Whether the player is to be asked for a review in the store.
struct LocalSaveReview : LocalSaveSingleton<LocalSaveReview>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveReview";

    MEMBER_ENUM(ReviewState, int, NONE = 0, SSR = 1, CANCEL = 2, COMPLETE = 9)

    int reviewState = 0;
    std::string recodeDay; // from when on the wait until the next time counts
    FIELDS(Record, reviewState, recodeDay)

    /// Whether the wait is over.
    bool IsShowReview() const;
    /// The first good draw; from then on the player is asked.
    void Register();
    void UpdateState(ReviewState state);
    void UpdateDay();
};
