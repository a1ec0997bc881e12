#pragma once

#include "engine/base/Task.h"

/// Asks for a review in the store: after the first good draw, and then every so many days.
struct MypageReviewController
{
    /// When it is due.
    static void ShowReview();
    static Task<> ShowReviewAndroid();
};
