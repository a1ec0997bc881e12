/*
 * Plays battles against a fake server that answers with scripted result codes, then checks which
 * requests went out, what they carried and which page the player lands on. The fixture lays down
 * stages and a party; its Play queues the answers, runs the start, plays on auto and works out the
 * exit. Play empties the list of attempts first, so Paths and Posted, when read after it, speak of
 * that one battle. Tests that need another error handler or an unanswered request drive
 * BattleByRules themselves.
 */
#include "api/endpoints/BattleRequests.h"
#include "battle/BattleExit.h"
#include "battle/BattleRequestTasks.h"
#include "rules/EventCardUtil.h"
#include "tests/api/FakeServer.h"
#include "tests/battle/SmallWorld.h"

namespace
{
using Page = BattleExit::Page;
using BattleStageType::Branch;
using BattleStageType::Material;
using BattleStageType::Normal;

/// A stage of every kind; none has enemies, so each is won in its first turn.
struct Stages : FakeServer
{
    Stages()
    {
        const std::string stage = R"([{"id": 1}, {"id": 2}, {"id": 3}])";
        UseSmallWorld({
            {"/events", R"([{"id": 1, "type": "smr"}, {"id": 2, "type": "krs"}, {"id": 3, "type": "mes"}])"},
            {"/love/route/1", R"([{"id": 4, "branchBattleId": "2|1", "branchStoryId": "20|10"}])"},
            {"/battle/love/member/1", stage},
            {"/battle/love/branch", stage},
            {"/battle/material/quest/stage", stage},
            {"/event/smr/1/quest/stage", stage},
            {"/event/smr/1/flashbattle/stage/1", stage},
            {"/event/krs/2/quest/1", stage},
            {"/event/krs/2/date/1", stage},
            {"/event/krs/2/specialdate/1", stage},
            {"/event/mes/3/quest/stage", stage},
            {"/event/smr/1/special/card", "[]"},
            {"/event/krs/2/special/card", R"([{"id": 1, "pointBonus": "0-5|1-10"}])"},
            {"/event/krs/2/constant", R"([{"id": 1, "name": "BADGE_LIMIT", "value": "10"}])"},
            {"/event/item/2", R"([{"id": 21, "type": "BonusBadge", "memberId": 1}])"},
            {"/event/mes/3/special/card", "[]"},
            {"/constant", R"([{"id": 59, "name": "EVENT_BONUS_MAX_RATE", "value": "BADGE_LIMIT"}])"},
        });
        UseParty({{.cardId = 1}});
        // Both kinds of error are answered on the spot, so a failed request does not leave its
        // battle waiting for the player.
        onError = [](const auto& error)
        {
            if (error.IsExpected())
                error.answer.Set(VyxEnum::HttpErrorOperationType::IGNORE_ERROR);
            else
                error.answer.Cancel(); // its popup was closed
        };
    }

    /// As the page does it, with the server's result codes in their order.
    BattleExit Play(const BattleInfo& stage, std::vector<int> codes, bool retires = false)
    {
        // Answers left over from an earlier battle would be handed out first and shift the codes
        // onto the wrong requests.
        attempts.clear();
        answers.clear();
        for (const int code : codes)
            answers.push_back(Answer(R"({"user_battle_status": {"isPlaying": 1}})", code));
        // The answers above report isPlaying 1, so the stored status is set anew before the
        // battle; with 1 in it, the start gives up the old battle first.
        Store<UserBattleStatus>().Update({.isPlaying = isLeftOpen ? 1 : 0});

        BattleByRules played(stage);
        played.battle->isOfflineMode = false;
        const Task<bool> started = ProcessStartForServer(played.battle);
        Engine::Step(0);
        REQUIRE(started.IsDone());
        // A refused start leaves nothing to play, so the exit is read straight from the battle.
        if (!played.model.isRefused)
        {
            // With 0 turns the battle breaks off and ends in a retire; 1 turn is enough to win
            // where no enemy stands in the way.
            played.PlayOnAuto(retires ? 0 : 1);
            Engine::Step(0);
            REQUIRE(played.isOver);
        }
        // The battle goes away when Play returns, so its responses are kept in the fixture for
        // later checks.
        kept = played.battle->lastApiResponse;
        return BattleExit::Of(*played.battle);
    }

    // Cuts each URL behind "api/", so that ".../api/battle/love/start" becomes
    // "battle/love/start", and joins them in the order sent. Without requests the result is empty.
    std::string Paths() const
    {
        std::vector<std::string> paths;
        for (const HttpRequest& request : attempts)
            paths.push_back(request.url.substr(request.url.find("api/") + 4));
        return fmt::to_string(fmt::join(paths, " "));
    }

    // Gives the plain data of one request, counted from 0; a number beyond the last attempt
    // throws. The 5 skips the marker "d":" itself, and the Base64 text runs to the next quote, a
    // character that Base64 does not use.
    std::string Posted(std::size_t attempt) const
    {
        const std::string sent = RequestEnvelope::Unwrap(attempts.at(attempt).body);
        const std::size_t start = sent.find(R"("d":")") + 5;
        return RequestEnvelope::DecryptData(Base64::Decode(sent.substr(start, sent.find('"', start) - start)),
                                            "device-1");
    }

    // Stays set for the later battles of the same test.
    bool isLeftOpen = false;
    ApiResponseCache kept;
};
} // namespace

TEST_CASE_FIXTURE(Stages, "each kind of stage is started and ended by its own requests")
{
    // The numbers are the member, the event, the kind of stage within the event, and the stage.
    // The event's type comes from the /events table: {Event, 1, 2, 3, 1} is event 2, a krs one,
    // and its kind 3 is the special date.
    const std::pair<BattleInfo, const char*> cases[] = {
        {{Normal, 1, 0, 0, 1}, "battle/love"},
        {{Branch, 1, 0, 0, 1}, "battle/branch"},
        {{Material, 0, 0, 0, 1}, "battle/material"},
        {{BattleStageType::Event, 0, 1, 1, 1}, "event/smr/battle"},
        {{BattleStageType::Event, 1, 1, 2, 1}, "event/smr/battle_flash"},
        {{BattleStageType::Event, 1, 2, 1, 1}, "event/krs/battle/quest"},
        {{BattleStageType::Event, 1, 2, 2, 1}, "event/krs/battle/date"},
        {{BattleStageType::Event, 1, 2, 3, 1}, "event/krs/battle/specialdate"},
        {{BattleStageType::Event, 0, 3, 7, 1}, "event/mes/battle"},
    };
    for (const auto& [stage, path] : cases)
    {
        Play(stage, {0, 0});
        CHECK(Paths() == fmt::format("{0}/start {0}/end", path));
    }
    // Play overwrites kept, so this looks at the last case; the mes stage has to stay at the end
    // of the list.
    CHECK(kept.eventMes);
}

TEST_CASE_FIXTURE(Stages, "what a battle has brought does not raise the rate at which its own points were paid")
{
    // An answer that sets the copies owned of card 1 and the number of badges. The doubled braces
    // are fmt's way to write a single one.
    const auto bring = [](int copies, int badges)
    {
        return fmt::format(R"({{"user_card_storage": [{{"cardId": 1, "number": {}}}],
                                "event_user_item": [{{"eventId": 2, "itemId": 21, "number": {}}}]}})",
                           copies, badges);
    };
    const BattleInfo quest{BattleStageType::Event, 1, 2, 1, 1};
    UseParty({{.cardId = 1, .evolve = 1}});
    BattleByRules played(quest);
    played.battle->isOfflineMode = false;
    // The first answer goes to the start and the second to the end.
    answers = {Answer(bring(1, 3)), Answer(bring(2, 5))};
    ProcessStartForServer(played.battle).Forget();
    played.PlayOnAuto(1);
    Engine::Step(0);

    // The rate is fixed with the start's answer: 10 for the card at evolve 1, 5 for one stored
    // copy and 3 badges make 18.
    CHECK(played.battle->eventBonusRate == 10 + 5 + 3);
    // The end's answer has arrived by now: 10 for the card, 5 for each of two copies and 5 badges
    // make 25, while the battle keeps its 18.
    CHECK(EventCardUtil::GetTotalSpecialRate(2, 1) == 10 + 5 + 5 + 5);
}

TEST_CASE_FIXTURE(Stages, "the start names the stage, the deck and the borrowed card, and the end how it went")
{
    UseParty({{.cardId = 1}, {.cardId = 1, .supporter = true}});
    Play({BattleStageType::Event, 1, 2, 2, 3}, {0, 0});

    for (const char* both : {R"("eventId":2)", R"("memberId":1)", R"("battleId":3)"})
        CHECK((Posted(0).contains(both) && Posted(1).contains(both)));
    for (const char* start : {R"("deckNo":1)", R"("supportUserId":"friend")", R"("supportCardId":1)"})
        CHECK(Posted(0).contains(start));
    // Without enemies nobody is hurt, so both cards survive and the borrowed one still has its
    // 1000 HP.
    for (const char* end : {R"("isBattleClear":1)", R"("turn":1)", R"("survivedNumber":2)", R"("cardHp2":1000)"})
        CHECK(Posted(1).contains(end));
}

TEST_CASE_FIXTURE(Stages, "a battle that was left open is given up first, and the tutorial's is not started at all")
{
    isLeftOpen = true;
    // Three answers are needed: for giving up the old battle, for the start, and for retiring from
    // the new one.
    Play(smallStage, {0, 0, 0}, true);
    CHECK(Paths() == "battle/retire battle/love/start battle/retire");

    // The old battle could not be given up, so no start follows.
    CHECK(Play(smallStage, {600001}).page == Page::Previous);
    CHECK(Paths() == "battle/retire");

    // isLeftOpen is still true here, yet the tutorial sends neither a retire nor a start. Its
    // result page is reached without an answer.
    UseParty({{.cardId = 1}}, true);
    CHECK(Play(smallStage, {}).page == Page::Result);
    CHECK(Paths() == "");
    CHECK(kept.tutorial);
}

TEST_CASE_FIXTURE(Stages, "the player always gets out of a battle, and sees no result that the server has not given")
{
    const BattleInfo event{BattleStageType::Event, 0, 3, 0, 1};
    const struct
    {
        const char* name;
        BattleInfo stage;
        // One code per request in the order sent. A list with a single code is a battle whose
        // start failed, after which nothing more is asked.
        std::vector<int> codes;
        bool retires;
        Page page;
    } cases[] = {
        {"won", smallStage, {0, 0}, false, Page::Result},
        {"retired", smallStage, {0, 0}, true, Page::Previous},
        {"retired from a branch", {Branch, 1, 0, 0, 1}, {0, 0}, true, Page::MemberMain},
        {"the event is over at the start", event, {600301}, false, Page::MyPage},
        {"the event is over at the end", event, {0, 600301}, false, Page::MyPage},
        {"the start is refused", smallStage, {600001}, false, Page::Previous},
        {"the end is refused", smallStage, {0, 600001}, false, Page::Previous},
        {"a branch's end is refused", {Branch, 1, 0, 0, 1}, {0, 600001}, false, Page::Previous},
        {"the retire is refused", smallStage, {0, 600001}, true, Page::Previous},
        {"the event is over at the retire", event, {0, 600301}, true, Page::MyPage},
        {"an error at the start was closed", smallStage, {100001}, false, Page::Previous},
        {"an error at the end was closed", smallStage, {0, 100001}, false, Page::Previous},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.name);
        CHECK(Play(one.stage, one.codes, one.retires).page == one.page);
    }
}

TEST_CASE_FIXTURE(Stages, "a battle does not leave by itself when the answer to an error leads to another page")
{
    // Lets the test say that a change of scene is under way, which the battle asks about through
    // IsSceneChanging.
    struct Overtaken final : BattleByRules
    {
        using BattleByRules::BattleByRules;
        bool IsSceneChanging() const override { return isLeft; }
        bool isLeft = false;
    };
    for (const bool atStart : {true, false})
    {
        CAPTURE(atStart);
        Overtaken played(smallStage);
        played.battle->isOfflineMode = false;
        answers = {Answer("{}", 200001)};
        // Replaces the fixture's handler. It refers to the battle of this round and is therefore
        // set again in the next one.
        onError = [&](const auto& error)
        {
            error.answer.Cancel();
            played.isLeft = true;
        };
        // Without a start the end's request is the first to be sent, so the same single error
        // meets the end instead.
        if (atStart)
            ProcessStartForServer(played.battle).Forget();
        else
            played.PlayOnAuto(1);
        Engine::Step(0);

        // Shows that the handler really ran; otherwise the two checks below would hold for a
        // battle that met no error.
        CHECK(played.isLeft);
        CHECK(!played.model.isRefused);
        CHECK(!played.isOver);
    }
}

TEST_CASE_FIXTURE(Stages, "the end slows down, saves the chosen speed, and waits for the server's answer")
{
    LocalSaveQuestInGame::Forget();
    BattleByRules played(smallStage);
    played.battle->isOfflineMode = false;
    played.model.gameSpeed = InGameSpeed::HighSpeed3X;
    Clock::SetScale(3);
    played.PlayOnAuto(1);
    // No answer has been queued, so the end's request stays open.
    Engine::Step(0);

    CHECK(Paths() == "battle/love/end");
    CHECK(!played.isOver);
    CHECK(Clock::Scale() == 1);
    // Drops the instance in memory, so that the speed checked next has to come from what was
    // saved.
    LocalSaveQuestInGame::Forget();
    CHECK(LocalSaveQuestInGame::Instance().gameSpeed == InGameSpeed::HighSpeed3X);
}

TEST_CASE_FIXTURE(Stages, "a won branch battle leads to its story on the route")
{
    // Route 4 is the row in the fixture's tables that pairs the branch battles "2|1" with the
    // stories "20|10" by position.
    Store<UserLoveRoute>().Update({MakeRow(UserLoveRouteModel{.memberId = 1, .releasedLoveRouteId = 4})}, true);
    const auto exitOf = [this](int battleId)
    {
        const BattleExit exit = Play({Branch, 1, 0, 0, battleId}, {0, 0});
        return std::tuple(exit.page, exit.storyId, exit.isSuccess);
    };
    // Battle 2 stands first in its list, which gives the first story, 20, and counts as the
    // success. Battle 1 stands second and gives story 10 without success.
    CHECK(exitOf(2) == std::tuple(Page::Story, 20, true));
    CHECK(exitOf(1) == std::tuple(Page::Story, 10, false));
    // Battle 3 is not in the list, so there is no story and the player goes back to the member's
    // page.
    CHECK(exitOf(3) == std::tuple(Page::MemberMain, 0, false));
}
