/*
 * Joins the challenge tables into one bundle of rows for each running challenge, and finds the
 * reward for completing a kind. Running picks the tables and the test for a kind, and Gather does
 * the joining. Limited challenges depend on the current term in both. The results point into the
 * master tables and do not own their rows.
 */
#include "masterdata/Challenges.h"

#include "core/util/GameClock.h"
#include "core/util/YarboEnum.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/ChallengeBeginner.h"
#include "masterdata/tables/ChallengeBeginnerComplete.h"
#include "masterdata/tables/ChallengeBeginnerDetail.h"
#include "masterdata/tables/ChallengeCommon.h"
#include "masterdata/tables/ChallengeCommonDetail.h"
#include "masterdata/tables/ChallengeContent.h"
#include "masterdata/tables/ChallengeDaily.h"
#include "masterdata/tables/ChallengeDailyComplete.h"
#include "masterdata/tables/ChallengeDailyDetail.h"
#include "masterdata/tables/ChallengeLimited.h"
#include "masterdata/tables/ChallengeLimitedComplete.h"
#include "masterdata/tables/ChallengeLimitedDetail.h"
#include "masterdata/tables/ChallengeLimitedTerm.h"

namespace
{

int CurrentTermId()
{
    auto& terms = Master<ChallengeLimitedTermMasterAccessor>();
    const DTOChallengeLimitedTerm* term = terms.IsExists() ? terms.GetCurrentTerm() : nullptr;
    // 0 stands for no current term, be it that the table is missing or that no term runs.
    return term ? term->id : 0;
}

template<class Challenges, class Details, class Condition>
std::vector<ChallengeRows> Gather(Condition isRunning)
{
    auto& contents = Master<ChallengeContentMasterAccessor>();
    // Asked first because All and Find throw while a table is missing; a kind without its tables
    // simply has no challenges.
    if (!Master<Challenges>().IsExists() || !Master<Details>().IsExists() || !contents.IsExists())
        return {};

    // Grouped once by challenge, so that the details need not be searched again for each one.
    std::unordered_map<int, std::vector<const BaseDTOChallengeDetail*>> steps;
    for (const BaseDTOChallengeDetail& step : Master<Details>().All())
        steps[step.GetChallengeId()].push_back(&step);

    std::vector<ChallengeRows> running;
    for (const auto& challenge : Master<Challenges>().All())
    {
        // The list is moved out, which relies on each challenge id occurring once. A challenge
        // without details gets an empty list from the map and is dropped below.
        ChallengeRows rows{&challenge, contents.Find(challenge.challengeContentId), std::move(steps[challenge.id])};
        if (rows.content && rows.Step(1) && isRunning(challenge))
            running.push_back(std::move(rows));
    }
    return running;
}

template<class Table>
const BaseDTOChallengeComplete* Rewarded(int id)
{
    const BaseDTOChallengeComplete* row = Master<Table>().IsExists() ? Master<Table>().Find(id) : nullptr;
    // A row without rewards counts as no row, so callers need to test for null alone.
    return row && !row->rewards.empty() ? row : nullptr;
}

} // namespace

const BaseDTOChallengeDetail* ChallengeRows::Step(int step) const
{
    const auto found = std::ranges::find(steps, step, &BaseDTOChallengeDetail::step);
    return found == steps.end() ? nullptr : *found;
}

int ChallengeRows::LastStep() const
{
    // Needs at least one step, as the maximum of an empty list is undefined; what Running returns
    // has step 1. It is the highest number and not the count: steps 1, 2 and 5 give 5.
    return std::ranges::max(steps, {}, &BaseDTOChallengeDetail::step)->step;
}

std::vector<ChallengeRows> ChallengeRows::Running(ChallengeType type)
{
    // The time is taken once, so all rows are judged by the same moment.
    const auto isInPeriod = [now = GameClock::Now()](const auto& row)
    { return DateUtil::IsBetween(row.startAt, row.endAt, now); };

    switch (type)
    {
    case ChallengeType::DAILY:
        return Gather<ChallengeDailyMasterAccessor, ChallengeDailyDetailMasterAccessor>(isInPeriod);
    case ChallengeType::COMMON:
        return Gather<ChallengeCommonMasterAccessor, ChallengeCommonDetailMasterAccessor>(isInPeriod);
    case ChallengeType::BEGINNER:
        return Gather<ChallengeBeginnerMasterAccessor, ChallengeBeginnerDetailMasterAccessor>([](const auto&)
                                                                                              { return true; });
    case ChallengeType::LIMITED:
        return Gather<ChallengeLimitedMasterAccessor, ChallengeLimitedDetailMasterAccessor>(
            [termId = CurrentTermId()](const DTOChallengeLimited& row)
            { return termId != 0 && row.limitedTermId == termId; });
    // The test for 0 keeps a row whose own term id is 0 from running while there is no term.
    default:
        return {};
    }
}

const BaseDTOChallengeComplete* GetChallengeCompleteMaster(ChallengeType type)
{
    switch (type)
    {
    case ChallengeType::DAILY:
        return Rewarded<ChallengeDailyCompleteMasterAccessor>(1);
    case ChallengeType::BEGINNER:
        return Rewarded<ChallengeBeginnerCompleteMasterAccessor>(1);
    case ChallengeType::LIMITED:
        // Here the term's id is also the id of the reward row, whereas the daily and beginner
        // tables are asked for row 1.
        return Rewarded<ChallengeLimitedCompleteMasterAccessor>(CurrentTermId());
    default:
        return nullptr;
    }
}
