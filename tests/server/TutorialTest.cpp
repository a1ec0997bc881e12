/*
 * Walks a new account through the numbered tutorial steps and checks their order, their rewards
 * and the draw that may be repeated. Newcomer logs in, Send posts one step and returns the raw
 * reply, and Clear insists on success, so refusals are tested with Send. ClearUpTo brings the
 * account to the step a case begins with, and Info shows what the server has kept.
 */
#include "api/endpoints/GachaRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "api/endpoints/TutorialRequests.h"
#include "tests/support/Running.h"

using server::Code;

namespace
{

struct Newcomer : Running
{
    Newcomer() { LogIn(); }

    Client::Reply Send(int step, const TutorialStepPost& post)
    {
        return client.Post(fmt::format("api/tutorial/step/{}", step), WriteJson(post));
    }

    TutorialStepResponse Clear(int step, const TutorialStepPost& post = Usual())
    {
        const Client::Reply reply = Send(step, post);
        // A failed step ends the case at once and prints the server's error text, since later
        // steps would fail only as a consequence.
        REQUIRE_MESSAGE(reply.common.r == 0, reply.common.ed);
        return reply.As<TutorialStepResponse>();
    }

    void ClearUpTo(int last)
    {
        for (int step = 1; step <= last; ++step)
            Clear(step);
    }

    static TutorialStepPost Usual()
    {
        // One post carries the fields of several steps, so ClearUpTo can send it unchanged at each
        // of them.
        return {.favoriteMemberId = 102, .turn = 3, .gachaId = 10001, .gachaDetailId = 1};
    }
};

} // namespace

TEST_CASE_FIXTURE(Newcomer, "tutorial steps go in order, and one that is sent again gives nothing")
{
    ClearUpTo(7);
    const int gems = Holds("1-101001");
    // After step 7 only 8 is next: 9 leaves out one step and 15 several, and both are refused.
    CHECK(Code(Send(9, Usual()).common.r) == Code::Impossible);
    CHECK(Code(Send(15, Usual()).common.r) == Code::Impossible);
    CHECK(Clear(7).changes->reward.empty());
    // A repeated step is accepted but not carried out again: the favourite stays 102, although 103
    // is sent here.
    Clear(3, {.favoriteMemberId = 103});

    CHECK(Holds("1-101001") == gems);
    CHECK(Info().changes->user.tutorial == 7);
    const UserModel user = Info().changes->user;
    CHECK(user.favoriteMemberId == 102);
    CHECK(user.profileCardImageIds == std::vector{102111});
}

TEST_CASE_FIXTURE(Newcomer, "the tutorial leads through the favourite's first two routes, also past a lost battle")
{
    ClearUpTo(6);
    const TutorialStepResponse story = Clear(7);
    CHECK(!story.changes->reward.empty());
    CHECK(story.releaseBattleId == 102001);
    Clear(8);
    // The battle is reported as lost, yet it is entered as cleared for the first time, so that a
    // newcomer cannot get stuck here.
    const TutorialStepResponse battle = Clear(9, {.isBattleClear = 0});
    REQUIRE(battle.user_battle_love.size() == 1);
    CHECK(battle.user_battle_love[0]->isFirstCleared == 1);
    // Counted after step 9, so that the single key spent by steps 10 and 11 shows by itself.
    const int keys = Holds("4-2102");
    Clear(10);
    const TutorialStepResponse last = Clear(11);

    CHECK(Holds("4-2102") == keys - 1);
    REQUIRE(last.user_love_route.size() == 2); // the other is that of the prologue's member
    CHECK(last.user_love_route[1]->clearedLoveRouteId == 10202);
    // The tutorial passes over this story without marking it as read, so its reward can still be
    // had through the ordinary request.
    StoryMemberReadPost leftOut{.memberId = 102};
    leftOut.storyId = 102001;
    CHECK(!Ask<StoryMemberReadRequest>(leftOut).changes->reward.empty());
}

TEST_CASE_FIXTURE(Newcomer,
                  "the tutorial's draw is repeated at will, outlasts a restart, and only the last one is given")
{
    const GachaRetryDrawPostData again{.gachaId = 10001, .gachaDetailId = 1};
    // There is nothing to repeat before step 12 has made the first draw.
    CHECK(Try<GachaRetryDrawRequest>(again) == Code::Impossible);
    ClearUpTo(11);
    const std::size_t cards = Info().changes->user_card.size();
    const std::string first = Clear(12).transactionId;
    // Unlike the steps before it, step 12 draws anew when it is sent again. This draw and the next
    // replace the one whose id is kept in first.
    Clear(12);
    const auto last = Ask<GachaRetryDrawRequest>(again);
    REQUIRE(last.changes->reward.size() == 10);

    Restart();
    const UserInfoResponseData info = Info();
    // Until step 13 the draw is only a pending offer: it survives the restart as one entry, and no
    // card has been added.
    CHECK(info.changes->user_card.size() == cards);
    REQUIRE(info.user_gacha_retry.size() == 1);
    CHECK(info.user_gacha_retry[0]->transactionId == last.transactionId);

    // The id of a replaced draw is refused, so a player cannot go back to an earlier result.
    CHECK(Code(Send(13, {.transactionId = first}).common.r) == Code::Impossible);
    const auto given = Clear(13, {.transactionId = last.transactionId}).changes->reward;
    CHECK(std::ranges::equal(given, last.changes->reward, {}, &RewardModel::masterId, &RewardModel::masterId));
    CHECK(Info().user_gacha_retry.empty());
    // Once the cards are given, step 12 still succeeds but draws nothing, which its empty
    // transaction id shows.
    CHECK(Clear(12).transactionId.empty());
    CHECK(Try<GachaRetryDrawRequest>(again) == Code::Impossible);

    CHECK(Info().changes->user.tutorialCompletedAt.empty());
    Clear(15); // also when the movie's step never came
    CHECK(!Info().changes->user.tutorialCompletedAt.empty());
}

TEST_CASE_FIXTURE(Newcomer, "a draw that is kept by the gacha's own request is given once, and ends the drawing")
{
    ClearUpTo(11);
    const GachaRetryCommitPostData drawn{.transactionId = Clear(12).transactionId};
    CHECK(Try<GachaRetryCommitRequest>({.transactionId = "another"}) == Code::Impossible);
    CHECK(Ask<GachaRetryCommitRequest>(drawn).changes->reward.size() == 10);

    CHECK(Try<GachaRetryCommitRequest>(drawn) == Code::Impossible);
    CHECK(Clear(12).transactionId.empty());
    // Step 13 must still succeed after the cards were given the other way, or the tutorial could
    // not go on; it just has nothing left to give.
    CHECK(Clear(13, {.transactionId = drawn.transactionId}).changes->reward.empty());
}
