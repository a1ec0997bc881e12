/*
 * Posts endpoint requests to a fake server that replies with canned JSON, then checks what the
 * answers did to the stores, the local saves and the notices sent out. Every case runs on
 * EndpointFixture, which supplies the master data, a fixed clock and the helper that posts a
 * request and insists on an immediate result. Stores and local saves are reached through shared
 * instances, so within a case each answer builds on what the earlier ones left behind. The order
 * of the posts is therefore part of what is tested.
 */
#include "api/client/AnswerChanges.h"
#include "api/client/Notices.h"
#include "api/endpoints/AccountRequests.h"
#include "api/endpoints/CardRequests.h"
#include "api/endpoints/ChallengeRequests.h"
#include "api/endpoints/EventKrsBattleRequests.h"
#include "api/endpoints/EventKrsRequests.h"
#include "api/endpoints/EventMesRequests.h"
#include "api/endpoints/EventSmrGachaRequests.h"
#include "api/endpoints/GachaRequests.h"
#include "api/endpoints/LogRequests.h"
#include "api/endpoints/Notices.h"
#include "api/endpoints/PresentRequests.h"
#include "api/endpoints/ResourceRequests.h"
#include "api/endpoints/ShopProductRequests.h"
#include "api/endpoints/StoryRequests.h"
#include "api/endpoints/TutorialRequests.h"
#include "api/endpoints/UserInfoRequests.h"
#include "api/localsave/LocalDataCardSkill.h"
#include "api/localsave/LocalSaveEventMes.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveVersionInfo.h"
#include "api/userdata/ClientVersion.h"
#include "api/userdata/UserBadge.h"
#include "core/util/GameClock.h"
#include "masterdata/tables/ShopProduct.h"
#include "tests/MasterTables.h"
#include "tests/api/FakeServer.h"

#include <doctest/doctest.h>

namespace
{
// Holds what the cases have in common. The shared instances outlive a single case, so the
// constructor brings them to a known state before each one.
struct EndpointFixture : FakeServer
{
    // The cases rely on these exact values. Constant 41 makes 15 the tutorial step that completes
    // it, card 7 has skill 101 from level 1 and 102 from level 20, and the two products end one
    // second apart. Changing a row means checking the expected numbers below.
    MasterTables tables{{{"/constant", R"([{"id":8},{"id":9},{"id":10},{"id":11},
                                          {"id":41,"name":"TUTORIAL_COMPLETE_FLAG","value":"15"},
                                          {"id":43,"name":"ATTRIBUTION_TOKEN_TUTORIAL_CLEAR","value":"done"}])"},
                         {"/user/level", R"([{"id":1,"maxStamina":10}])"},
                         {"/stamina", R"([{"id":1}])"},
                         {"/gacha", R"([{"id":3,"type":"Common"}])"},
                         {"/event/smr/3/gacha", "[]"},
                         {"/love/story/101", R"([{"id":11,"episode":0,"number":2},{"id":12,"episode":0,"number":3}])"},
                         {"/shop/product", R"([{"id":1,"startAt":"2024-01-01 00:00:00","endAt":"2024-02-01 00:00:00"},
                               {"id":2,"startAt":"2024-01-01 00:00:00","endAt":"2024-01-31 23:59:59"}])"},
                         {"/card", R"([{"id":7,"activeLevelSkillId":"1-101|20-102"}])"},
                         {"/card/activeskill", R"([{"id":101},{"id":102}])"}}};

    EndpointFixture()
    {
        LocalSaveLove::Forget();
        LocalDataCardSkill::Forget();
        ServerData::Reset();
        Store<UserBadge>().UpdateHomeBadge({});
        Store<UserBadge>().UpdateChallengeReceivable({});
        // Midnight on the first of February is the very second at which product 1 ends, and one
        // second after the end of product 2.
        GameClock::source = [] { return DateTime(2024, 2, 1); };
    }
    // The clock source is static, so the pinned time would otherwise stay in force after the case.
    ~EndpointFixture() { GameClock::source = nullptr; }

    /// Posts a request that is answered at once.
    template<class Request>
    void Get(const Request& request, std::string_view answer)
    {
        // Assigning instead of appending drops any answer left from an earlier call, so this
        // request can only meet its own.
        answers = {Answer(answer)};
        const auto task = request.Post();
        // REQUIRE ends the case here if the task is still waiting, because the next line takes the
        // result by hand and needs it to be there.
        REQUIRE(task.IsDone());
        CHECK(task.operator co_await().await_resume().ok);
    }
};

// Request has to be named by the caller, while Post is deduced from the argument. The request type
// must be default constructible, since its body is only filled in afterwards.
template<class Request, class Post>
Request With(Post post)
{
    Request request;
    request.requestBody = std::move(post);
    return request;
}
} // namespace

TEST_CASE_FIXTURE(EndpointFixture, "After the login only what the server lists is there")
{
    Get(UserInfoRequest(), R"({"user_item":[{"itemId":5,"number":3}],"user_deck":[{"deckNo":1}],
                               "user_voice":[{"voiceId":8}]})");
    // This answer lists neither item 5 nor a deck, and leaving them out is enough to remove them:
    // the item's number reads as 0 and the decks are empty.
    Get(UserInfoRequest(), R"({"user_item":[{"itemId":6,"number":1}]})");
    CHECK(Store<UserItem>().GetNumberByItemId(5) == 0);
    CHECK(Store<UserItem>().GetNumberByItemId(6) == 1);
    CHECK(Store<UserDeck>().All().empty());
    CHECK(Store<UserVoice>().GetUserVoice() == std::vector{8}); // voices are never taken away
}

TEST_CASE_FIXTURE(EndpointFixture, "The versions that the server wants go along from then on")
{
    int told = 0;
    // The callback writes to told by reference, so told is declared first and outlives the
    // subscription.
    const auto listening = Messages<ResourceGetEndEvent>().Subscribe([&told](const auto&) { told++; });
    Get(ResourceVersionRequest(), R"({"client_version":[{"masterVersion":"m2","resourceVersion":"r3"},{}]})");
    // The empty list must neither send a second event nor wipe the versions stored from the first
    // answer. This second request is also the one whose body is examined below.
    Get(ResourceVersionRequest(), R"({"client_version":[]})");
    CHECK(told == 1);
    CHECK(Store<ClientVersion>().clientVersion.masterVersion == "m2");
    CHECK(LocalSaveVersionInfo::Instance().GetVersionInfo().masterDataVersion == "m2");
    CHECK(LocalSaveVersionInfo::Instance().GetVersionInfo().resourceVersion == "r3");

    const std::string sent = RequestEnvelope::Unwrap(attempts.back().body);
    CHECK(sent.contains(R"("masterVersion":"m2")"));
    CHECK(sent.contains(R"("resourceVersion":"r3")"));
}

TEST_CASE_FIXTURE(EndpointFixture, "What was received leaves the present badge")
{
    // Reads the count from the observed badge instead of the store, so the checks cover what
    // listeners get to see.
    const auto badge = [] { return ServerObverver::UserBadge::Badge.Get()->presentCount; };
    Store<UserBadge>().UpdateHomeBadge({.presentCount = 5});
    // Three rewards take the count from 5 to 2. The last answer brings three more against a count
    // of 2, which must stop at 0 and not go to -1.
    Get(UserPresentReceiveRequest(), R"({"reward":[{},{},{}]})");
    CHECK(badge() == 2);
    Get(UserPresentReceiveRequest(), R"({"reward":[]})");
    CHECK(badge() == 2);
    Get(UserPresentReceiveRequest(), R"({"reward":[{},{},{}]})");
    CHECK(badge() == 0);
}

TEST_CASE_FIXTURE(EndpointFixture, "Received challenge rewards leave the badge of their kind")
{
    const auto counts = []
    {
        const auto badge = ServerObverver::UserBadge::ChallengeReceivable.Get();
        // Each reading also checks that the published badge and the stored counts agree. Comparing
        // them as JSON covers every field that is written out, not just the four returned.
        CHECK(WriteJson(*badge) == WriteJson(Store<UserChallenge>().challenge_receivable));
        return std::vector{badge->beginner, badge->common, badge->daily, badge->daily_complete};
    };
    Get(ChallengeInfoRequest(), R"({"challenge_receivable":{"beginner":1,"common":2,"daily":3,"daily_complete":3}})");

    Get(ChallengeReceiveRequest(), R"({"receivedType":"COMMON","receivedNum":1})");
    CHECK(counts() == std::vector{1, 1, 3, 3});
    // DAILY means a different counter here than in a receive request: daily_complete falls from 3
    // to 1 while daily stays at 3.
    Get(ChallengeCompleteRequest(), R"({"receivedType":"DAILY","receivedNum":2})");
    CHECK(counts() == std::vector{1, 1, 3, 1});
    Get(ChallengeReceiveRequest(), R"({"receivedType":"EVENT_DAILY","receivedNum":1})");
    // Neither EVENT_DAILY in the receive request nor COMMON in the complete request may touch any
    // of the four counts.
    Get(ChallengeCompleteRequest(), R"({"receivedType":"COMMON","receivedNum":1})");
    CHECK(counts() == std::vector{1, 1, 3, 1});

    // doctest runs the case again from the top for each subcase, so both start from 1, 1, 3, 1.
    SUBCASE("A kind that the game does not know counts as nothing left")
    {
        Get(ChallengeReceiveRequest(), R"({"receivedType":"WEEKLY","receivedNum":1})");
        // WEEKLY took daily from 3 to 0. The receipt that follows starts from that 0 and must not
        // push it below.
        CHECK(Store<UserChallenge>().challenge_receivable.daily == 0);
        Get(ChallengeReceiveRequest(), R"({"receivedType":"DAILY","receivedNum":1})");
        CHECK(counts() == std::vector{1, 1, 0, 1});
    }
    SUBCASE("Linking an account is one more challenge than the answer lists")
    {
        Get(LinkSocialConnectRequest(), R"({"user_challenge_achieve_beginner":[{},{}]})");
        CHECK(counts() == std::vector{3, 1, 3, 1});
        // Without the list nothing is counted, not even the link itself, so beginner stays at 3.
        Get(LinkSocialConnectRequest(), "{}");
        CHECK(counts() == std::vector{3, 1, 3, 1});
    }
}

TEST_CASE_FIXTURE(EndpointFixture, "Links stay as they are when an answer does not speak of them")
{
    Get(LinkSocialConnectRequest(), R"({"user_link":[{"socialId":"a"}]})");
    Get(LinkSocialConnectRequest(), "{}");
    CHECK(Store<UserSocialLink>().GetSocialId() == "a");
    // A list that is present but empty does remove the link, unlike the answer before it, which
    // had no list at all.
    Get(LinkSocialConnectRequest(), R"({"user_link":[]})");
    CHECK(Store<UserSocialLink>().GetSocialId() == "");
}

TEST_CASE_FIXTURE(EndpointFixture, "What a story gave is kept until the member page has shown it")
{
    const LocalSaveLove& love = LocalSaveLove::Instance();
    const auto read = With<StoryMemberReadRequest>(StoryMemberReadPost{.memberId = 101, .storyId = 4});
    // An empty reward list and a battle id of 0 both mean that there is nothing to show, so
    // neither list gets an entry.
    Get(read, R"({"reward":[],"releaseBattleId":0})");
    CHECK(love.readStoryDataList.empty());
    CHECK(love.releaseBattleDataList.empty());

    Get(read, R"({"reward":[{"type":1,"number":5}],"releaseBattleId":9})");
    // Loading again makes the checks look at what was saved, not merely at what was still in
    // memory. The reference love sees the reloaded lists because it refers to the same instance.
    LocalSaveLove::Instance().Load();
    REQUIRE(love.readStoryDataList.size() == 1);
    CHECK(love.readStoryDataList[0].stroyId == 4);
    CHECK(love.readStoryDataList[0].reward.at(0).number == 5);
    REQUIRE(love.releaseBattleDataList.size() == 1);
    CHECK(love.releaseBattleDataList[0].battleId == 9);
}

TEST_CASE_FIXTURE(EndpointFixture, "Steps of the tutorial that do more than others")
{
    std::vector<std::string> events;
    const auto listening =
        Messages<AttributionEvent>().Subscribe([&events](const auto& event) { events.push_back(event.eventName); });
    // All three steps get the same answer, so any difference between them comes from the step
    // number.
    const char* answer = R"({"user":{"id":"1","level":1,"favoriteMemberId":101},"reward":[{"type":1}]})";

    Get(TutorialStepRequest(6), answer);
    CHECK(LocalSaveLove::Instance().readStoryDataList.empty());
    // Step 7 stores a reward under story 12, one of the rows given for member 101, who is the
    // favorite in the answer. Step 6 stored nothing although its answer held the same reward.
    Get(TutorialStepRequest(7), answer);
    REQUIRE(LocalSaveLove::Instance().readStoryDataList.size() == 1);
    CHECK(LocalSaveLove::Instance().readStoryDataList[0].stroyId == 12);
    CHECK(events.empty());
    // Step 15 matches the value of constant 41, and the event name is the value of constant 43.
    Get(TutorialStepRequest(15), answer);
    CHECK(events == std::vector<std::string>{"done"});
}

TEST_CASE_FIXTURE(EndpointFixture, "A level up marks the skills that it brought")
{
    const auto levelUp = With<UserCardLevelUpRequest>(UserCardLevelUpPostData{.userCardId = "c"});
    Get(levelUp, R"({"user_card":[{"userCardId":"c","cardId":7,"level":19,"activeSkillIds":[101]}]})");
    CHECK_FALSE(LocalDataCardSkill::Instance().HasNewOwnSkills(7));
    // An answer without a card must leave the marks alone.
    Get(levelUp, "{}");
    CHECK_FALSE(LocalDataCardSkill::Instance().HasNewOwnSkills(7));
    // Level 20 is where 102 begins in the master data. It is marked as new even though the answer
    // still lists only 101 as active.
    Get(levelUp, R"({"user_card":[{"userCardId":"c","cardId":7,"level":20,"activeSkillIds":[101]}]})");
    CHECK(LocalDataCardSkill::Instance().IsNewOwnSkill(7, 102));
}

TEST_CASE_FIXTURE(EndpointFixture, "Products are offered up to the last second of their period")
{
    std::vector<int> ids;
    const auto listening = Messages<ServerProductNotice>().Subscribe(
        [&ids](const ServerProductNotice& notice)
        {
            for (const DTOShopProduct* product : notice.products)
                ids.push_back(product->id);
        });
    Get(UserShopProductInfoRequest(), R"({"birthdayMasterId":2})");
    // Product 1 is still offered in the second equal to its endAt, so the end counts as part of
    // the period. Product 2 is over by one second.
    CHECK(ids == std::vector{1});
    CHECK(Store<UserCurrency>().purchaseBirthdayMasterId == 2);
}

TEST_CASE_FIXTURE(EndpointFixture, "Only draws for currency count as paid")
{
    std::vector<std::string> draws;
    const auto listening = Messages<GachaDrawNotice>().Subscribe(
        [&draws](const GachaDrawNotice& draw) { draws.push_back(fmt::format("{} {}", draw.gachaType, draw.isPaid)); });
    // Both draws use the same gacha and an empty answer, so only consumeRewardTypeId decides
    // between paid and not paid.
    for (const int payment : {1, 7})
        Get(With<GachaDrawRequest>(GachaDrawPostData{.gachaId = 3, .consumeRewardTypeId = payment}), "{}");
    CHECK(draws == std::vector<std::string>{"Common true", "Common false"});
}

TEST_CASE_FIXTURE(EndpointFixture, "Only registered players are logged")
{
    LocalSavePlayerInfo::Instance().playerId = "";
    // Posted without the helper, because the helper demands a finished request and here none may
    // be sent at all.
    LogBehaviorRequestFactory::PostLog("login");
    CHECK(attempts.empty());
    LocalSavePlayerInfo::Instance().playerId = "1";
    LogBehaviorRequestFactory::PostLog("login");
    CHECK(attempts.size() == 1);
    // Put back by hand, so that later cases do not start with a registered player.
    LocalSavePlayerInfo::Instance().playerId = "";
}

TEST_CASE_FIXTURE(EndpointFixture, "Battles and draws add to what an event's complete lists told")
{
    const auto members = [] { return Store<EventKrsUserMember>().All().size(); };
    const auto duoChance = [] { return Store<EventKrsUserDuoChance>().Get(101, 1) != nullptr; };
    Get(EventKrsUserInfoRequest(), R"({"event_krs_user_member":[{"memberId":101},{"memberId":102}],
                                       "event_krs_user_duo_chance":[{"memberId":101,"scheduleId":1}]})");
    // The battle's answer adds member 103 to the two already known, and the duo chance it does not
    // mention survives.
    Get(EventKrsBattleQuestEndRequest(), R"({"event_krs_user_member":[{"memberId":103}]})");
    CHECK(members() == 3);
    CHECK(duoChance());
    // The info answer is a complete list again: only 103 remains, and the duo chance goes because
    // it is left out.
    Get(EventKrsUserInfoRequest(), R"({"event_krs_user_member":[{"memberId":103}]})");
    CHECK(members() == 1);
    CHECK_FALSE(duoChance());

    const auto draws = [] { return Store<EventSmrUserGachaCount>().All().size(); };
    Get(EventSmrGachaInfoRequest(), R"({"event_smr_user_gacha":{"eventId":3},
                                        "event_smr_user_gacha_count":[{"settingId":1,"rewardId":1}]})");
    // The setting is the same but the reward differs, so this is a second entry and not an update
    // of the first.
    Get(EventSmrGachaDrawRequest(), R"({"event_smr_user_gacha_count":[{"settingId":1,"rewardId":2}]})");
    CHECK(draws() == 2);
    Get(EventSmrGachaInfoRequest(), R"({"event_smr_user_gacha":{"eventId":3}})");
    CHECK(draws() == 0);
}

TEST_CASE_FIXTURE(EndpointFixture, "On a new lane the last chapter opens to be seen again")
{
    // Set beforehand, so that the check proves the request cleared the flag and not that it was
    // never set.
    LocalSaveEventMes::Instance().SaveSawLastChapterUnlockDirection();
    Get(EventMesLaneChoiceRequest(), "{}");
    CHECK_FALSE(LocalSaveEventMes::Instance().IsSawLastChapterUnlockDirection());
}
