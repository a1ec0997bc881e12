/*
 * Checks missions of the common, beginner, daily and limited kinds, and the rules for profile
 * texts. Progress is made either by real requests or by lines that report a deed directly, and
 * then the counters of receivable steps are read back. Completing a kind is a request of its own,
 * apart from receiving its single steps.
 */
#include "api/endpoints/ChallengeRequests.h"
#include "api/endpoints/HomeRequests.h"
#include "api/endpoints/ProfileRequests.h"
#include "tests/support/Running.h"

namespace
{

// Code 0 means accepted. The refusals below are compared only as not equal to it, so the cases do
// not fix which refusal it is.
constexpr server::Code fine{};

struct Missions : Running
{
    ChallengeReceivableModel Counts() { return Ask<ChallengeInfoRequest>().challenge_receivable; }
    server::Code Receive(const char* kind, std::vector<int> stepIds)
    {
        return Try<ChallengeReceiveRequest>({.challengeType = kind, .challengeDetailIds = stepIds});
    }
    // The term is given only for the limited kind, which has several.
    server::Code Complete(const char* kind, int termId = 0)
    {
        return Try<ChallengeCompleteRequest>({.challengeType = kind, .termId = termId});
    }
};

} // namespace

TEST_CASE_FIXTURE(Missions, "a mission's steps are received in their order, once, and only when achieved")
{
    LogIn();
    Prepare("did LoveBattleClear 50");
    CHECK(Counts().common == 2);
    const int before = Holds("4-1002");
    // Steps 4 and 5 are both achieved, but 5 cannot come before 4, and even both together in order
    // are refused. A repeated step and an empty list fail too.
    for (const std::vector<int>& stepIds : {std::vector{5}, {4, 5}, {4, 4}, {4, 1}, std::vector<int>()})
        CHECK(Receive("COMMON", stepIds) != fine);
    CHECK(Receive("COMMON", {4}) == fine);
    CHECK(Receive("COMMON", {4}) != fine);
    CHECK(Receive("COMMON", {5}) == fine);
    // Step 6 is the next in order but not achieved yet.
    CHECK(Receive("COMMON", {6}) != fine);
    CHECK(Holds("4-1002") == before + 5);
    CHECK(Counts().common == 0);
}

TEST_CASE_FIXTURE(Missions, "the answer to a deed tells of the step that it achieved, and no later one does")
{
    LogIn();
    const auto told = Ask<ProfileEditIntroductionRequest>({.introduction = "こんばんは"}).changes->challenge_notice;
    REQUIRE(told.size() == 1);
    CHECK((told[0].ChallengeType == "COMMON" && told[0].ChallengeDetailId == 22));
    CHECK(Ask<ProfileEditIntroductionRequest>({.introduction = "またね"}).changes->challenge_notice.empty());
}

TEST_CASE_FIXTURE(Missions,
                  "a story counts for a beginner whoever's it is, else for its own member, and a level is not added up")
{
    LogIn();
    // Reads the progress of beginner mission 5 from a new answer each time, with 0 if it is not
    // listed.
    const auto level = [&]
    {
        const ChallengeCommonResponse answer = Ask<ChallengeInfoRequest>();
        for (const auto& mission : answer.user_challenge_achieve_beginner)
            if (mission->challengeBeginnerId == 5)
                return mission->achieveValue;
        return 0;
    };
    CHECK(level() == 1);
    // A line gives the count, the story and its member. Three stories reach no step yet: two
    // belong to member 102 and one to 103.
    Prepare("did ReadStory 1 102101 102\ndid ReadStory 1 102102 102\ndid ReadStory 1 103101 103");
    Prepare("did PlayerLevel 3\ndid PlayerLevel 4");
    // The highest level stands, not the sum of the reports.
    CHECK(level() == 4);
    CHECK(Counts().beginner + Counts().common == 0);
    // These make five stories for the beginner's mission and a third one for member 102.
    Prepare("did ReadStory 1 102103 102\ndid ReadStory 1 101101 101");
    CHECK(Counts().beginner == 1);
    CHECK(Counts().common == 1);
}

TEST_CASE_FIXTURE(Missions, "the day's missions need the evening visit to be complete, and begin anew the next day")
{
    LogIn();
    Prepare("did LoveBattleClear\ndid CardLevelUp");
    // The check at 17:00 follows a refusal at 16:59, and the visit home is the request that brings
    // the fourth step.
    for (const auto& [time, receivable] : {std::pair{"16:59", 3}, {"17:00", 4}})
    {
        CHECK(Complete("DAILY") != fine);
        SetClock(1, time);
        CHECK(Ask<HomeGetRequest>().challenge_receivable.daily == receivable);
    }
    CHECK(Complete("DAILY") == fine);
    CHECK(Complete("DAILY") != fine);

    SetClock(2, "22:00");
    // What was achieved but not received yesterday is lost.
    CHECK(Receive("DAILY", {2}) != fine);
    CHECK(Ask<HomeGetRequest>().challenge_receivable.daily == 1);
    CHECK(Ask<ChallengeInfoRequest>().user_challenge_complete.dailyCompletedAt == "");
}

TEST_CASE_FIXTURE(Missions, "the beginner's missions end with their last reward, the limited ones with their term")
{
    LogIn();
    Prepare("did ReadStory 5\ndid LoveBattleClear 20\ndid MaterialBattleClear 20\ndid CardLevelUp 3\n"
            "did GachaDraw 30\ndid PlayerLevel 5");
    CHECK(Complete("BEGINNER") == fine);
    CHECK(Receive("BEGINNER", {1, 2, 3, 4, 5}) == fine);
    // Completing the kind and receiving five steps is not enough. Only the sixth sets the mark.
    CHECK_FALSE(Info().changes->user.isEndChallengeBeginner);
    CHECK(Receive("BEGINNER", {6}) == fine);
    CHECK(Info().changes->user.isEndChallengeBeginner);

    CHECK(Complete("COMMON") != fine);
    CHECK(Complete("LIMITED", 2) != fine);
    CHECK(Counts().limited_complete == 1);
    // By day 15 the term is over, so the completion that was open before is refused.
    SetClock(15);
    CHECK(Counts().limited == 0);
    CHECK(Complete("LIMITED", 1) != fine);
}

TEST_CASE_FIXTURE(Running, "a profile takes no refused word, no line break and no day that the year lacks")
{
    LogIn();
    const auto name = [&](const char* nick, const char* first, const char* last)
    { return Try<ProfileEditNameRequest>({.nickName = nick, .firstName = first, .lastName = last}); };
    CHECK(name("運営です", "花", "山田") != fine);
    // Neither name holds the refused word, but last and first name joined do, so the two are
    // checked together.
    CHECK(name("はな", "営", "運") != fine);
    CHECK(name("は\nな", "花", "山田") != fine);
    // Markup and placeholders are ordinary text in a name.
    CHECK(name("<b>{0}", "花", "山田") == fine);
    // Links are found in capital letters too.
    CHECK(Try<ProfileEditIntroductionRequest>({.introduction = "見て HTTPS://a.example"}) != fine);
    CHECK(Try<ProfileEditIntroductionRequest>({.introduction = "公式の絵が好き"}) == fine);
    for (const char* day : {"02-30", "13-01", "1-1", ""})
        CHECK(Try<ProfileEditBirthdayRequest>({.birthday = day}) != fine);
    // No year is given, so the leap day is a valid birthday. Month and day need two digits each.
    CHECK(Try<ProfileEditBirthdayRequest>({.birthday = "02-29"}) == fine);
}
