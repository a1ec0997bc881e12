/*
 * Asks for a store review if the saved state and day allow it, by requesting the platform's review
 * flow and launching it once that is ready.
 */
#include "home/mypage/MypageReviewController.h"

#include "api/localsave/LocalSaveReview.h"
#include "engine/base/Wait.h"
#include "shell/services/PhoneServices.h"

void MypageReviewController::ShowReview()
{
    using enum LocalSaveReview::ReviewState;
    LocalSaveReview& record = LocalSaveReview::Instance();
    const auto state = static_cast<LocalSaveReview::ReviewState>(record.reviewState);
    if ((state != SSR && state != CANCEL) || !record.IsShowReview())
        return;
    // Not awaited, so the day is noted even if the flow turns out not to be ready.
    ShowReviewAndroid().Forget();
    record.UpdateDay();
}

Task<> MypageReviewController::ShowReviewAndroid()
{
    const Completion<bool> ready;
    ReviewService::current->RequestFlow([ready](bool isReady) { ready.Set(isReady); });
    if (!co_await ready.Wait())
        co_return;

    const Completion<> ended;
    ReviewService::current->LaunchFlow([ended] { ended.Set(); });
    co_await ended.Wait();
}
