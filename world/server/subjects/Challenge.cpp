/*
 * Follows a player's progress on the daily, beginner, common and limited missions and pays their
 * rewards. Deeds reach Hear and visits NoteTimeOfVisit; both go through Advance, which raises the
 * values and steps of running missions. Receive and Complete pay for what has been achieved, and
 * Settle finishes their answers. The table of kinds lets the same code serve the rows of all four,
 * KeepTime clears what a new day or term ends, and CountReceivable works out the badge's counts
 * anew after changes.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/ChallengeRequests.h"
#include "api/endpoints/HomeRequests.h"
#include "core/util/StringUtil.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Challenges.h"
#include "masterdata/tables/ChallengeContent.h"
#include "masterdata/tables/ChallengeLimitedTerm.h"
#include "world/server/Handler.h"

namespace server::challenge
{

namespace
{

using Achieve = UserChallengeAchieveModel;

struct Missions : Record
{
    static constexpr const char* Name = "missions";
    // In a row achieveValue is the tally, currentStep the last step achieved and receivedStep the
    // last one paid for, which never passes currentStep.
    std::vector<Achieve> user_challenge_achieve_daily;
    std::vector<Achieve> user_challenge_achieve_beginner;
    std::vector<Achieve> user_challenge_achieve_common;
    std::vector<Achieve> user_challenge_achieve_limited;
    UserChallengeCompleteModel user_challenge_complete;
    ChallengeReceivableModel challenge_receivable;
    std::string day; // when that of the daily ones began
    int termId = 0;  // of the limited ones
    FIELDS(Record, user_challenge_achieve_daily, user_challenge_achieve_beginner, user_challenge_achieve_common,
           user_challenge_achieve_limited, user_challenge_complete, challenge_receivable, day, termId)
};

/// Where the records keep one kind. The common one has no reward for completing it.
struct Kind
{
    ChallengeType type;
    std::vector<Achieve> Missions::* achieves;
    int Achieve::* key;
    int ChallengeReceivableModel::* receivable;
    // Null, like completedAt, for a kind without such a reward; test it before using either.
    int ChallengeReceivableModel::* completeReceivable = nullptr;
    std::string UserChallengeCompleteModel::* completedAt = nullptr;

    Achieve& Progress(Call& call, const ChallengeRows& mission) const
    {
        return RowOf(call.State<Missions>().*achieves, key, mission.challenge->id);
    }
};

using Counts = ChallengeReceivableModel;
using Completed = UserChallengeCompleteModel;
constexpr Kind kinds[] = {
    {ChallengeType::DAILY, &Missions::user_challenge_achieve_daily, &Achieve::challengeDailyId, &Counts::daily,
     &Counts::daily_complete, &Completed::dailyCompletedAt},
    {ChallengeType::BEGINNER, &Missions::user_challenge_achieve_beginner, &Achieve::challengeBeginnerId,
     &Counts::beginner, &Counts::beginner_complete, &Completed::beginnerCompletedAt},
    {ChallengeType::COMMON, &Missions::user_challenge_achieve_common, &Achieve::challengeCommonId, &Counts::common},
    {ChallengeType::LIMITED, &Missions::user_challenge_achieve_limited, &Achieve::challengeLimitedId, &Counts::limited,
     &Counts::limited_complete, &Completed::limitedCompletedAt},
};

const Kind& KindNamed(const std::string& name)
{
    // An unknown name gives an empty optional, which equals no kind, and so ends in the refusal.
    const auto kind = std::ranges::find(kinds, StringUtil::StringToEnum<ChallengeType>(name), &Kind::type);
    Require(kind != std::end(kinds), "このミッションは見つかりません");
    return *kind;
}

/// Counts steps, not missions: the game takes one off its badge for each that is received.
void CountReceivable(Call& call)
{
    Missions& missions = call.State<Missions>();
    Counts& counts = missions.challenge_receivable = {};
    for (const Kind& kind : kinds)
    {
        const auto running = ChallengeRows::Running(kind.type);
        // A kind with no running mission is not complete; starting from true, the empty loop would
        // call it so.
        bool isComplete = !running.empty();
        for (const ChallengeRows& mission : running)
        {
            const Achieve& progress = kind.Progress(call, mission);
            // With step 3 achieved and step 1 received, 2 are waiting.
            counts.*kind.receivable += progress.currentStep - progress.receivedStep;
            isComplete &= progress.currentStep == mission.LastStep();
        }
        // The count is 1 until completedAt is filled, then 0. The common kind must have no row
        // here, for its pointers are null.
        if (isComplete && GetChallengeCompleteMaster(kind.type))
            counts.*kind.completeReceivable = (missions.user_challenge_complete.*kind.completedAt).empty();
    }
}

/// A new day and a new term begin from nothing. Rows are emptied and stay, since the game never drops one.
void KeepTime(Call& call)
{
    Missions& missions = call.State<Missions>();
    if (BeginsNewDay(call, missions.day, Reset::AtResetHour))
    {
        for (Achieve& progress : missions.user_challenge_achieve_daily)
            progress = {.challengeDailyId = progress.challengeDailyId};
        missions.user_challenge_complete.dailyCompletedAt.clear();
    }
    const DTOChallengeLimitedTerm* term = Master<ChallengeLimitedTermMasterAccessor>().GetCurrentTerm();
    // The exchange stores the new term and compares it with the former one. No term counts as 0,
    // so both the end of a term and the start of the next clear the date.
    if (const int termId = term ? term->id : 0; std::exchange(missions.termId, termId) != termId)
        missions.user_challenge_complete.limitedCompletedAt.clear();
}

void Refresh(Call& call)
{
    KeepTime(call);
    CountReceivable(call);
}

/// Moves every running mission on by what `countOf` says of it, and lets the answer tell of the steps achieved.
void Advance(Call& call, const std::function<int(const ChallengeRows&)>& countOf)
{
    KeepTime(call);
    for (const Kind& kind : kinds)
        for (const ChallengeRows& mission : ChallengeRows::Running(kind.type))
        {
            const int count = countOf(mission);
            Achieve& progress = kind.Progress(call, mission);
            if (count <= 0 || progress.currentStep == mission.LastStep())
                continue;
            // Counting up, 4 and a count of 3 make 7; otherwise the highest count stands, so 12
            // followed by 10 stays 12.
            progress.achieveValue =
                mission.content->isCountup ? progress.achieveValue + count : std::max(progress.achieveValue, count);
            // One deed can achieve several steps: with steps at 5, 10 and 20, a value of 12 takes
            // currentStep from 0 to 2 and sends two notices. The increment inside the notice moves
            // the loop on, which also ends where Step finds no further one.
            for (const BaseDTOChallengeDetail* step;
                 (step = mission.Step(progress.currentStep + 1)) && step->value <= progress.achieveValue;)
                call.changes->challenge_notice.push_back({.ChallengeType = std::string(NameOf(kind.type)),
                                                          .ChallengeDetailId = step->id,
                                                          .Step = ++progress.currentStep});
        }
    CountReceivable(call);
}

/// A content's type is the name of the deed that it counts, and the condition, if there is one, the id that it must
/// have.
bool Concerns(const Deed& deed, const ChallengeRows& mission)
{
    const std::optional<int> wanted = Cells::TryInt(mission.challenge->condition);
    // Compares the member instead of the id; without a condition it matches nobody, as an empty
    // optional equals no number.
    if (mission.content->type == "MemberStoryRead")
        return deed.what == Did::ReadStory && wanted == deed.memberId;
    // Without a condition the deed's own id is compared with itself, so any id will do.
    return mission.content->type == NameOf(deed.what) && wanted.value_or(deed.id) == deed.id;
}

void Hear(Call& call, const Deed& deed)
{
    Advance(call, [&](const ChallengeRows& mission) { return Concerns(deed, mission) ? deed.count : 0; });
}

/// The first level comes without a deed.
void Begin(Call& call)
{
    Hear(call, {Did::PlayerLevel, call.User().level});
}

/// The condition "17-22" is met from 17:00 until just before 22:00.
void NoteTimeOfVisit(Call& call, HomeGetResponse&)
{
    Advance(call,
            [hour = call.now.Hour()](const ChallengeRows& mission)
            {
                // The bool becomes the count: false is 0, which Advance passes over, and true is
                // 1.
                if (mission.content->type != "LoginTime")
                    return false;
                const std::vector<int> hours = Cells::Ints(mission.challenge->condition, '-', 2);
                // The first hour must be the smaller one, as no hour satisfies a span across
                // midnight such as 22-2.
                return hours[0] <= hour && hour < hours[1];
            });
}

/// The beginner's missions are over when nothing of them is left to do or to receive.
void Settle(Call& call, const Kind& kind, int receivedNum, ChallengeCommonResponse& answer)
{
    // Counted anew first, for the test below must see what has just been received.
    CountReceivable(call);
    const Missions& missions = call.State<Missions>();
    if (!missions.user_challenge_complete.beginnerCompletedAt.empty() && missions.challenge_receivable.beginner == 0)
        call.User().isEndChallengeBeginner = true;
    answer.receivedType = NameOf(kind.type);
    answer.receivedNum = receivedNum;
}

void Receive(Call& call, const ChallengeReceivePost& post, ChallengeCommonResponse& answer)
{
    const Kind& kind = KindNamed(post.challengeType);
    int received = 0;
    for (const ChallengeRows& mission : ChallengeRows::Running(kind.type))
    {
        Achieve& progress = kind.Progress(call, mission);
        // Only the step after the last received one is looked at, so a request gets at most one
        // step of each mission.
        const BaseDTOChallengeDetail* step = mission.Step(progress.receivedStep + 1);
        if (!step || step->step > progress.currentStep || !Contains(post.challengeDetailIds, step->id))
            continue;
        progress.receivedStep = step->step;
        Grant(call, step->rewards, Reason::Mission);
        ++received;
    }
    // Each id asked for must have been paid: one that is unknown, repeated, not yet achieved or
    // already received makes the numbers differ.
    Require(received > 0 && received == std::ssize(post.challengeDetailIds), "この報酬は受け取れません");
    Settle(call, kind, received, answer);
}

void Complete(Call& call, const ChallengeCompletePost& post, ChallengeCommonResponse& answer)
{
    const Kind& kind = KindNamed(post.challengeType);
    Missions& missions = call.State<Missions>();
    // CountReceivable sets this count when every running mission of the kind is at its last step
    // and the reward is not yet taken. A limited one must also name the current term, so a page
    // from an earlier term cannot claim this one's reward.
    Require(kind.completeReceivable && missions.challenge_receivable.*kind.completeReceivable > 0 &&
                (kind.type != ChallengeType::LIMITED || post.termId == missions.termId),
            "この報酬は受け取れません");
    // Filled before Settle counts again, which brings the count to 0 and bars a second claim.
    missions.user_challenge_complete.*kind.completedAt = call.now.Format();
    Grant(call, GetChallengeCompleteMaster(kind.type)->rewards, Reason::Mission);
    Settle(call, kind, 1, answer);
}

void Follow(Call& call)
{
    Report(call, {Did::SnsLine});
}

/// did DEED [COUNT [ID [MEMBER]]]
void PrepareDeed(Call& call, Words& words)
{
    const auto what = StringUtil::StringToEnum<Did>(words.Word());
    Require(what.has_value(), "no such deed");
    // did ReadStory 2 0 7 reports a count of 2 for member 7; left out, the count is 1 and both ids
    // are 0.
    Report(call, {*what, words.NumberOr(1), words.NumberOr(0), words.NumberOr(0)});
}

const Subject subject({
    .endpoints = {Handles<ChallengeInfoRequest>(), Handles<ChallengeReceiveRequest>(Receive),
                  Handles<ChallengeCompleteRequest>(Complete), Handles<SnsLineFollowRequest>(Follow)},
    .onRegister = Begin,
    .onRequest = Refresh,
    .onHome = NoteTimeOfVisit,
    .onDeed = Hear,
    .lines = {{"did", PrepareDeed}},
});

} // namespace

} // namespace server::challenge
