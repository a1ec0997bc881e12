/*
 * Pins down how a posted request ends: with data, with a refusal, cancelled, or still waiting.
 * FakeServer supplies the answers and records attempts and errors, and Posted turns the outcome
 * into a short text to compare. Since queued answers arrive at once, a request has usually run as
 * far as it can when Post returns, so no event loop is needed. An error handler either decides on
 * the spot or leaves the request waiting, and the test then decides through HttpManager. The
 * number of item 5 in the store shows whether an answer's changes were applied.
 */
#include "api/client/AnswerChanges.h"
#include "api/client/BaseYarboStandardRequest.h"
#include "api/client/JapanneseConvertApi.h"
#include "api/client/Notices.h"
#include "core/corelib/VyxServiceConnectingDelegate.h"
#include "engine/base/Log.h"
#include "tests/MasterTables.h"
#include "tests/api/FakeServer.h"

#include <doctest/doctest.h>

using VyxEnum::HttpErrorOperationType;

namespace
{
struct TestResponse : BaseYarboResponse
{
    int value = 0;
    FIELDS(BaseYarboResponse, value)
};

struct TestRequest : BaseYarboStandardRequest<"api/test", BaseYarboPostBody, TestResponse>
{
};

/// Says more of the app than others, and keeps what the server wrote.
struct CuriousRequest : TestRequest
{
    // Shared, because Posted works on a copy of the request and the test reads the text through
    // its own original.
    std::shared_ptr<std::string> json = std::make_shared<std::string>();

    void OverrideCommonData(RequestCommonData& common) override { common.market = "another"; }
    void OnYarboReceiveData() override { *json = GetOriginalBodyJson(); }
};

struct BackgroundRequest : BaseStandardRequest<"api/log/test", BaseYarboPostBody, TestResponse>
{
    bool IsBackgroundApi() const override { return true; }
};

// The 7 shows that a request got its data, and the three of item 5 show that the changes also
// reached the stores. The two can differ, as with a refusal.
constexpr const char* body = R"({"value":7,"user_item":[{"userId":"1","itemId":5,"number":3}]})";

/// Posts a request and keeps how it ended: "" while it goes on.
struct Posted
{
    // Shared with the watching coroutine, which may outlive this object, as when a Posted is only
    // a temporary.
    std::shared_ptr<std::string> end = std::make_shared<std::string>();

    template<class Request>
    explicit Posted(Request request)
    {
        Watch(request.Post(), end).Forget();
    }
    operator std::string() const { return *end; }

private:
    // Both parameters are taken by value so that they live in the coroutine's frame after the
    // constructor has returned.
    static Task<> Watch(Task<Answer<TestResponse>> post, std::shared_ptr<std::string> end)
    {
        try
        {
            // The value is printed for refusals too, so "refused 7" proves that the data came
            // along, while "refused 0" means there was none.
            const auto answer = co_await post;
            *end = fmt::format("{} {}", answer.ok ? "ok" : "refused", answer->value);
        }
        catch (const Cancelled&)
        {
            *end = "cancelled";
        }
        catch (const std::exception& error)
        {
            *end = "error";
        }
    }
};

struct RequestFixture : FakeServer
{
    RequestFixture() { ServerData::Reset(); }
    static int Items() { return Store<UserItem>().GetNumberByItemId(5); }
};
} // namespace

TEST_CASE_FIXTURE(RequestFixture, "How a request ends")
{
    // Builds a handler that decides inside the error callback itself, before the request has begun
    // to wait for long, so the whole case is over when Post returns.
    const auto decide = [](HttpErrorOperationType decision)
    { return [decision](const auto&) { HttpManager::NetworkErrorOperationAction(decision); }; };
    const auto ignore = decide(HttpErrorOperationType::IGNORE_ERROR);
    const auto retry = decide(HttpErrorOperationType::RETRY);
    const auto title = decide(HttpErrorOperationType::GO_TITLE);
    const auto close = [](const auto& error) { error.answer.Cancel(); };
    // The status says success, but the body is no envelope that can be opened. It has to be
    // treated like a network failure and not like an answer.
    const HttpResponse damaged{.status = 200, .body = std::string(40, 'A')};
    const HttpResponse down{.status = 503, .body = "down"};

    // The defaults fit a request that fails once and changes nothing. Cases that end in "ok" name
    // their items and, when no retry was needed, 0 errors.
    struct Case
    {
        const char* name;
        std::vector<HttpResponse> answers;
        std::function<void(const VyxServiceErrorDelegate::ApiErrorObject&)> onError;
        std::string end;
        int items = 0;
        std::size_t errors = 1;
    };
    // The borders of the result codes are tried from both sides: -1 still succeeds, 600001 and
    // 699999 can be ignored, and 700000 can't, so ignoring it cancels. Cases without a handler
    // expect 0 errors, since calling an empty function would throw.
    const std::vector<Case> cases = {
        {"success", {Answer(body)}, {}, "ok 7", 3, 0},
        {"result codes below 1 are successes", {Answer(body, -1)}, {}, "ok 7", 3, 0},
        {"an expected refusal comes back with its data and changes nothing",
         {Answer(body, 600001)},
         ignore,
         "refused 7"},
        {"the last expected code", {Answer(body, 699999)}, ignore, "refused 7"},
        {"other codes cannot be ignored", {Answer(body, 700000)}, ignore, "cancelled"},
        {"a popup that closes without an answer", {Answer(body, 700001)}, close, "cancelled"},
        {"network back after a retry", {NoNetwork(), Answer(body)}, retry, "ok 7", 3},
        {"network back after two retries", {NoNetwork(), down, Answer(body)}, retry, "ok 7", 3, 2},
        {"refused after a retry",
         {NoNetwork(), Answer(body, 600001)},
         [](const auto& error)
         {
             // The first error is the lost network and is retried. The second is the refusal that
             // the retry brought, and it is ignored, which makes two errors and no items.
             HttpManager::NetworkErrorOperationAction(error.isNetworkError ? HttpErrorOperationType::RETRY
                                                                           : HttpErrorOperationType::IGNORE_ERROR);
         },
         "refused 7",
         0,
         2},
        {"to the title page", {NoNetwork()}, title, "cancelled"},
        {"a network failure cannot be ignored", {NoNetwork()}, ignore, "cancelled"},
        {"what cannot be read is asked for again", {damaged, Answer(body)}, retry, "ok 7", 3},
        {"also after a retry", {NoNetwork(), damaged, Answer(body)}, retry, "ok 7", 3, 2},
        {"a wrong type changes nothing",
         {Answer(R"({"user_item":[{"itemId":5,"number":3}],"value":[]})")},
         title,
         "cancelled"},
        {"no time", {Answer(body, 0, "soon")}, title, "cancelled"},
        {"no data", {Raw(R"({"c":{"r":0,"t":"2024-01-31 15:00:00"}})")}, title, "cancelled"},
        {"a refusal needs no data", {Raw(R"({"c":{"r":600001},"d":""})")}, ignore, "refused 0"},
        {"empty data", {Answer("null")}, {}, "ok 0", 0, 0},
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.name);
        // Items of the case before would still be counted, so a case that should change nothing
        // would find 3.
        ServerData::Reset();
        attempts.clear();
        errors.clear();
        answers.assign(one.answers.begin(), one.answers.end());
        onError = one.onError;

        CHECK(std::string(Posted(TestRequest())) == one.end);
        CHECK(Items() == one.items);
        CHECK(errors.size() == one.errors);
        // An answer left over would mean that a retry was not sent.
        CHECK(answers.empty());
        // A retry has to repeat the first body exactly and not build a new one.
        for (const HttpRequest& attempt : attempts)
            CHECK(attempt.body == attempts.front().body);
    }
}

TEST_CASE("What any answer may carry stands among the answer's own keys")
{
    TestResponse response;
    // ReadJson gives back the error text, so an empty one means success. The key value is the
    // response's own, while reward and user_item stand beside it and still end up in changes.
    REQUIRE(ReadJson(R"({"reward":[{"masterId":1}],"value":7,"user_item":[{"itemId":5}]})", response) == "");
    CHECK(response.value == 7);
    CHECK(response.changes->reward.at(0).masterId == 1);
    CHECK(response.changes->user_item.at(0)->itemId == 5);

    TestResponse again;
    // Written out and read again, the changes have to land on the same level of keys.
    REQUIRE(ReadJson(WriteJson(response), again) == "");
    CHECK(again.changes->user_item.at(0)->itemId == 5);
}

TEST_CASE_FIXTURE(RequestFixture, "A request can say more than others and sees what the server wrote")
{
    std::vector<std::string> times;
    // Holds a reference to the local list, so it is cleared before the test ends.
    HttpManager::callBackCommonDataAction = [&times](const ResponseCommonData& common) { times.push_back(common.t); };
    answers = {Answer(body), Answer(body, 600001)};
    // Answers this one error directly, without going through HttpManager's decision for requests
    // that wait.
    onError = [](const auto& error) { error.answer.Set(HttpErrorOperationType::IGNORE_ERROR); };
    const CuriousRequest request;
    CHECK(std::string(Posted(request)) == "ok 7");
    CHECK(std::string(Posted(TestRequest())) == "refused 7");
    HttpManager::callBackCommonDataAction = nullptr;

    // The text is compared as a whole, so it has to be what the server sent and not something
    // written anew from the parsed response.
    CHECK(*request.json == body);
    CHECK(RequestEnvelope::Unwrap(attempts[0].body).contains(R"("market":"another")"));
    CHECK(RequestEnvelope::Unwrap(attempts[1].body).contains(R"("market":"Google play")"));
    CHECK(times == std::vector<std::string>{"2024-01-31 15:00:00"}); // refusals don't count
}

TEST_CASE_FIXTURE(RequestFixture, "Failures of requests that run side by side")
{
    // Two requests lose the network and the third is refused. The default handler decides nothing,
    // so all three are waiting when a subcase begins, and doctest runs this setup anew for each
    // subcase.
    answers = {NoNetwork(), NoNetwork(), Answer(body, 700001)};
    const Posted first{TestRequest()};
    const Posted second{TestRequest()};
    const Posted refused{TestRequest()};
    REQUIRE(errors.size() == 3);

    SUBCASE("One retry sends each of those that wait for the network again")
    {
        // The values show the order: the request that failed first is sent first and gets 1. The
        // refused one is no network failure and goes on waiting, so 3 attempts become 5.
        answers = {Answer(R"({"value":1})"), Answer(R"({"value":2})")};
        HttpManager::NetworkErrorOperationAction(HttpErrorOperationType::RETRY);
        CHECK(std::string(first) == "ok 1");
        CHECK(std::string(second) == "ok 2");
        CHECK(std::string(refused) == "");
        REQUIRE(attempts.size() == 5);
        CHECK(attempts[3].body == attempts[0].body);
        CHECK(attempts[4].body == attempts[1].body);
    }
    // The list of errors holds copies, but the flag is reached through a pointer, so setting it
    // here is seen by the waiting request.
    SUBCASE("The retry is not for one that has a popup of its own")
    {
        *errors[0].hasOwnPopup = true;
        answers = {Answer(R"({"value":2})")};
        HttpManager::NetworkErrorOperationAction(HttpErrorOperationType::RETRY);
        CHECK(std::string(first) == "");
        CHECK(std::string(second) == "ok 2");
    }
    // Unlike a retry, this also ends the refused request, which did not wait for the network.
    SUBCASE("Going to the title page ends all that wait")
    {
        HttpManager::NetworkErrorOperationAction(HttpErrorOperationType::GO_TITLE);
        CHECK(std::string(first) == "cancelled");
        CHECK(std::string(second) == "cancelled");
        CHECK(std::string(refused) == "cancelled");
    }
    SUBCASE("A refusal is ignored for the request that it is about")
    {
        answers = {Answer(body, 600001)};
        // Called while the new request's error is being reported, with three older ones still
        // waiting. Only the new one may take the decision.
        onError = [](const auto&) { HttpManager::NetworkErrorOperationAction(HttpErrorOperationType::IGNORE_ERROR); };
        CHECK(std::string(Posted(TestRequest())) == "refused 7");
        CHECK(std::string(first) == "");
    }
}

TEST_CASE_FIXTURE(RequestFixture, "Requests end with what they belong to")
{
    CancelSource page;
    HttpManager::pageToken = [&page] { return page.Token(); };
    // One answer for two requests: the first fails and waits for a decision, and the second finds
    // the queue empty and stays with the server.
    answers = {NoNetwork()};
    const Posted waiting{TestRequest()};
    const Posted underWay{TestRequest()};

    // Ends the wait for a decision, which belongs to the page, but not the request that is already
    // sent.
    page.Cancel();
    CHECK(std::string(waiting) == "cancelled");
    CHECK(std::string(underWay) == ""); // what the server did reaches the stores all the same

    HttpManager::CancelRequests();
    CHECK(std::string(underWay) == "cancelled");

    // The function refers to the cancelled page. With it removed, a new request succeeds, so
    // CancelRequests doesn't stop later ones.
    HttpManager::pageToken = nullptr;
    answers = {Answer(body)};
    CHECK(std::string(Posted(TestRequest())) == "ok 7");
}

TEST_CASE_FIXTURE(RequestFixture, "A request that fails after its page has gone waits with the next page")
{
    CancelSource page;
    HttpManager::pageToken = [&page] { return page.Token(); };
    // Lets the test choose the moment of the answer, which the queue can't do.
    const Completion<HttpResponse> late;
    HttpManager::transport = [&](HttpRequest, CancelToken token) { return late.Wait(token); };
    const Posted underWay{TestRequest()};

    // The new page has to be in place before the old one is cancelled. The token is asked for
    // through page, so a failure from here on finds the new one.
    std::exchange(page, {}).Cancel();
    late.Set(Answer(body, 700001));
    CHECK(errors.size() == 1);
    CHECK(std::string(underWay) == "");
    // That this ends the request shows that it took the page's token when it failed and not when
    // it was posted.
    page.Cancel();
    CHECK(std::string(underWay) == "cancelled");
}

TEST_CASE_FIXTURE(RequestFixture, "Background requests disturb nobody")
{
    int statuses = 0;
    VyxServiceConnectingDelegate::SetDownloadDelegate([&statuses](auto) { statuses++; });
    // A success, a refusal and a lost network, in that order. The last has no data, hence "refused
    // 0", and none of them raises an error that somebody would have to answer.
    answers = {Answer(body), Answer(body, 700001), NoNetwork()};
    CHECK(std::string(Posted(BackgroundRequest())) == "ok 7");
    CHECK(std::string(Posted(BackgroundRequest())) == "refused 7");
    CHECK(std::string(Posted(BackgroundRequest())) == "refused 0");
    CHECK(errors.empty());
    // The first answer did carry three of item 5, but a background request leaves the stores
    // alone.
    CHECK(Items() == 0);
    CHECK(statuses == 0);

    answers = {Answer(body)};
    CHECK(std::string(Posted(TestRequest())) == "ok 7");
    // The one ordinary request calls the delegate twice, and the three background ones don't call
    // it at all.
    CHECK(statuses == 2);
    VyxServiceConnectingDelegate::SetDownloadDelegate(nullptr);
}

TEST_CASE_FIXTURE(RequestFixture, "The game clock follows the server, not the device")
{
    // Stands for the time that passes between answers, so the test needs no waiting.
    double passed = 1000;
    HttpManager::secondsPassed = [&passed] { return passed; };
    answers = {Answer(body), Answer(body, 600001, "2030-01-01 00:00:00")};
    onError = [](const auto& error) { error.answer.Set(HttpErrorOperationType::IGNORE_ERROR); };
    Posted{TestRequest()};
    // The server wrote 15:00 on 31 January, and the game's time is nine hours ahead of that, which
    // makes midnight.
    CHECK(ServerData::Now() == DateTime(2024, 2, 1));
    passed += 90.5;
    Posted{TestRequest()};
    // 90.5 seconds after midnight is 00:01:30, with the half second not shown. The year 2030 came
    // with a refusal and must not set the clock.
    CHECK(ServerData::Now().Format() == "2024-02-01 00:01:30");
    HttpManager::secondsPassed = nullptr;
}

TEST_CASE_FIXTURE(RequestFixture, "Looking at another player leaves the own data alone")
{
    const MasterTables tables({{"/user/level", R"([{"id":1,"maxStamina":10}])"},
                               {"/stamina", R"([{"id":1}])"},
                               {"/constant", R"([{"id":8},{"id":9},{"id":10},{"id":11}])"}});
    UserModel user;
    user.id = "1";
    user.level = 1;
    Store<UserInfo>().Update(user);
    // The own player has id 1. The other player comes first, because items stored for the own one
    // would remain and hide a wrong update.
    for (const auto& [playerId, items] : {std::pair("2", 0), {"1", 3}})
    {
        TestRequest request;
        request.requestBody.playerId = playerId;
        answers = {Answer(body)};
        CHECK(std::string(Posted(request)) == "ok 7");
        CHECK(Items() == items);
    }
}

TEST_CASE_FIXTURE(RequestFixture, "Converted rewards and achieved challenges are told of")
{
    // The text is found by a chain: detail 1 names daily challenge 2, which names content 4. The
    // condition 9-18 is converted to 9〜18 for its time period, and the value 3 comes from the
    // detail.
    const MasterTables tables({
        {"/challenge/daily/detail", R"([{"id":1,"challengeDailyId":2,"value":3}])"},
        {"/challenge/daily", R"([{"id":2,"challengeContentId":4,"condition":"9-18"}])"},
        {"/challenge/content",
         R"([{"id":4,"description":"[:condition]: [:value] times","conditionConvertType":"TIME_PERIOD"}])"},
        {"/challenge/beginner/detail", "[]"},
        {"/message", R"([{"id":32002003,"message":"Daily"}])"},
    });
    std::vector<std::string> notices;
    const auto rewards = Messages<RewardConvertedNotice>().Subscribe(
        [&notices](const RewardConvertedNotice& notice) { notices.push_back(std::to_string(notice.reward.masterId)); });
    const auto challenges =
        Messages<ChallengeNotice>().Subscribe([&notices](const ChallengeNotice& notice)
                                              { notices.push_back(notice.challengeName + " " + notice.description); });
    // Reward 1 has a converted id but no converted type, and only reward 2 is told of. Of the
    // challenges, detail 99 is in no table, the beginner table is empty, and the last type gives
    // no notice, so one of four remains.
    answers = {Answer(R"({"reward":[{"masterId":1,"masterIdConverted":5},{"masterId":2,"typeConverted":4}],
                          "challenge_notice":[{"ChallengeType":"DAILY","ChallengeDetailId":1},
                                              {"ChallengeType":"DAILY","ChallengeDetailId":99},
                                              {"ChallengeType":"BEGINNER","ChallengeDetailId":1},
                                              {"ChallengeType":"EVENT_DAILY","ChallengeDetailId":1}]})")};
    CHECK(std::string(Posted(TestRequest())) == "ok 0");
    CHECK(notices == std::vector<std::string>{"2", "Daily 9〜18: 3 times"});
}

TEST_CASE_FIXTURE(RequestFixture, "A sentence in hiragana, or nothing")
{
    const auto convert = []
    {
        // Queued answers arrive at once, so the task has to be done already, and its result can be
        // taken by hand.
        const auto task = JapanneseConvertApi::RequestConvertHiragana("漢字");
        REQUIRE(task.IsDone());
        return task.operator co_await().await_resume();
    };
    // These bodies are plain JSON without the game's envelope. After the first, each fails in its
    // own way: only spaces, no JSON, an error status with a good body, and no network.
    answers = {{.status = 200, .body = R"({"converted":"かんじ"})"},
               {.status = 200, .body = R"({"converted":"  "})"},
               {.status = 200, .body = "<html>"},
               {.status = 500, .body = R"({"converted":"かんじ"})"},
               NoNetwork()};
    CHECK(convert() == "かんじ");
    // Each call uses up one answer, so the loop ends after the four that are left.
    while (!answers.empty())
        CHECK(convert() == std::nullopt);
}
