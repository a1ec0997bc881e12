/*
 * Times the request for a store review by comparing the days since recodeDay with a configured
 * wait. IsShowReview looks at the time alone, so reviewState has to be checked separately.
 */
#include "api/localsave/LocalSaveReview.h"

#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "masterdata/Constant.h"

bool LocalSaveReview::IsShowReview() const
{
    const DateTime since = DateTimeUtil::StringToDateTime(recodeDay);
    return DateTimeUtil::SeccondToDay(DateTimeUtil::TimeDiffForSecond(since, GameClock::Now())) >=
           Constant::STORE_RATING_REDISPLAY_DAY();
}

void LocalSaveReview::Register()
{
    if (reviewState != static_cast<int>(ReviewState::NONE))
        return;
    // A start in 1970 lets the wait count as over at once. UpdateState then saves it together with
    // the state.
    recodeDay = DateTime(1970, 1, 1).Format();
    UpdateState(ReviewState::SSR);
}

void LocalSaveReview::UpdateState(ReviewState state)
{
    reviewState = static_cast<int>(state);
    Save();
}

void LocalSaveReview::UpdateDay()
{
    recodeDay = GameClock::Now().Format();
    Save();
}
