/*
 * Checks what the game tells the player unasked: banners on the page, tooltips about converted
 * rewards, and reminders handed to the device. A shared fixture fills the master tables, stores a
 * user and opens page "a"; the tests then publish messages or change the focus and step the game
 * screen. Results are read from the component tree or from a notification service that records
 * what it is given. The clock source and the current service are global, so they are put back
 * after a test has replaced them.
 */
#include "api/client/Notices.h"
#include "api/localsave/LocalSaveSetting.h"
#include "api/userdata/UserInfo.h"
#include "controls/text/BaseText.h"
#include "core/corelib/DateTimeUtil.h"
#include "core/util/GameClock.h"
#include "engine/base/Worker.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/tables/NotificationPush.h"
#include "shell/notice/ChallengeNotification.h"
#include "shell/notice/NotificationManager.h"
#include "shell/notice/NotificationSettings.h"
#include "shell/notice/YarboNotificationManager.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/services/PhoneServices.h"
#include "shell/tooltip/PopTooltip.h"
#include "tests/MasterTables.h"
#include "tests/support/GameScreen.h"

using Lines = std::vector<std::string>;

namespace
{

/// A player who is through the tutorial, on a page.
struct Playing
{
    Playing()
    {
        // The members declared at the end of the struct are built before this body runs, the
        // tables first and then the screen, so both exist when the page is opened.
        UserModel user;
        user.level = 1;
        // Equals the memberId of the message "come", so a reminder that took the line of another
        // member would read "other".
        user.favoriteMemberId = 102;
        user.tutorialCompletedAt = "2024-01-01 00:00:00";
        Store<UserInfo>().user = MakeRow(user);
        GameScreen::Open("a");
        GameScreen::Finish(YarboNotificationManager::Instance()->Initialize());
    }
    ~Playing()
    {
        // A test's clock may refer to that test's own locals, which are gone by now, so it is
        // dropped before the screen and the tables are torn down.
        GameClock::source = nullptr;
        ServerData::Reset();
    }

    static BaseLayoutSceneController& Page()
    {
        return *YarboUiChangeSceneManager::Instance()->GetController()->GetCurrentController();
    }
    static void Achieve(const char* name) { Messages<ChallengeNotice>().Publish({"daily", name}); }
    static std::string Banner()
    {
        const auto* banner = Tree::FindFirst<ChallengeNotification>();
        return banner ? banner->_descriptionText->GetText() : "";
    }
    /// The banners that stand in their place for more than a second, in so many seconds.
    static Lines Watch(double seconds)
    {
        // Keyed by text, so the result is in alphabetical order and does not tell which banner
        // came first.
        std::map<std::string, double> standing;
        for (double time = 0; time < seconds; time += 0.1)
        {
            GameScreen::Step(0.1);
            const auto* banner = Tree::FindFirst<ChallengeNotification>();
            // Time spent sliding in or out does not count, because the position must equal the
            // resting place exactly.
            if (banner && banner->GetNode().Position() == banner->_showPosition->Position())
                standing[Banner()] += 0.1;
        }
        Lines read;
        // Ten steps of 0.1 do not add up to more than 1, so a banner must be seen at rest in at
        // least eleven steps.
        for (const auto& [text, time] : standing)
            if (time > 1)
                read.push_back(text);
        return read;
    }
    static void Flick(float distance)
    {
        // Press, move and release are kept in separate frames, so that the screen sees a drag and
        // not a single tap. A positive distance is upwards.
        Touch::Press(0, {0, 0});
        GameScreen::Step(0.05);
        Touch::Move(0, {0, distance});
        GameScreen::Step(0.05);
        Touch::Release(0, {0, distance});
    }

    // At 12 points per hour and a maximum of 24, empty stamina is full after two hours, the 7200
    // seconds expected further down.
    const MasterTables tables{{"/item", R"([{"id": 1, "name": "Rose"}, {"id": 2, "name": "Ring"}])"},
                              {"/reward/type", R"([{"id": 4}])"},
                              {"/stamina", R"([{"id": 1, "recoveryPerHour": 12}])"},
                              {"/user/level", R"([{"id": 1, "maxStamina": 24}])"},
                              {"/constant", R"([{"id": 8}, {"id": 9}, {"id": 10}, {"id": 11}])"},
                              {"/notification/push", "[]"},
                              {"/notification/message", R"([{"id": 1, "pushId": 1, "memberId": 101, "message": "other"},
                                      {"id": 2, "pushId": 1, "memberId": 102, "message": "come"}])"}};
    const GameScreen screen;
};

} // namespace

TEST_CASE_FIXTURE(Playing, "banners come one at a time, each long enough to be read")
{
    Achieve("a");
    Achieve("b");
    // Holds for the page change, which leaves it untouched; the other branches set their own
    // result.
    Lines expected{"b"};
    SUBCASE("they wait for a page that allows them")
    {
        Page().SetNotification(false);
        CHECK(Watch(3).empty());
        Page().SetNotification(true);
        expected = {"a", "b"};
    }
    SUBCASE("while the first is there")
    {
        GameScreen::StepUntil([] { return Banner() == "a"; });
        // Less than the second that Watch asks for, so "a" is caught before it has been there long
        // enough to be read.
        GameScreen::Step(0.4);
        SUBCASE("a page change sends it away, and its time does not count against the next")
        {
            GameScreen::Open("b");
        }
        SUBCASE("a flick upwards drops all")
        {
            Flick(120);
            expected = {};
        }
        SUBCASE("a flick downwards does nothing")
        {
            Flick(-120);
            expected = {"a", "b"};
        }
    }
    CHECK(Watch(8) == expected);
    CHECK(Banner().empty());
}

TEST_CASE_FIXTURE(Playing, "conversions are told one after the other, however often the player has logged in")
{
    // The fixture has initialized the manager once already. If this second time added another
    // listener, each conversion would be told twice.
    GameScreen::Finish(YarboNotificationManager::Instance()->Initialize());
    RewardModel reward;
    reward.type = reward.typeConverted = 4;
    // The text names the item of masterIdConverted first and that of masterId second: 1 is Rose, 2
    // is Ring, so Rose has turned into Ring.
    reward.masterId = 2;
    reward.masterIdConverted = 1;
    // The loop counts in the reward itself, so the three notices differ in their number and the
    // first one told must read x1.
    for (reward.number = 1; reward.number <= 3; ++reward.number)
        Messages<RewardConvertedNotice>().Publish({reward});
    const auto told = []
    {
        std::vector<PopTooltip*> all;
        Tree::Root().CollectInChildren(all);
        return all;
    };
    GameScreen::StepUntil(
        [&]
        {
            OutsideWork::WaitForAll(5); // the second between two of them is not to pass while the first one loads
            return !told().empty();
        });
    // Just under the second that lies between two tooltips, so the next one must not have come
    // yet.
    GameScreen::Step(0.9);
    REQUIRE(told().size() == 1);
    CHECK(told()[0]->_description->GetText() == "RoseがRingx1に変換されました");

    // While the page has this flag set, the conversions still waiting are discarded. The flag is
    // lowered again afterwards, and 1.5 seconds would be enough for a leftover one to appear.
    Page()._isClearConvertedRewardNotification = true;
    GameScreen::Step(1);
    Page()._isClearConvertedRewardNotification = false;
    GameScreen::Step(1.5);
    CHECK(told().empty());
}

TEST_CASE_FIXTURE(Playing, "the device reminds a player who is away when the stamina is full")
{
    struct Device : NotificationService
    {
        void RegisterChannel(const std::string&, const std::string&) override {}
        void Register(const std::string&, const std::string& message, int, int seconds) override
        {
            // Appends instead of replacing, so a reminder registered twice shows up as a longer
            // text and fails the comparison.
            scheduled += fmt::format("{} in {}", message, seconds);
        }
        void AllClear() override { scheduled.clear(); }
        std::string scheduled;
    };
    // The service slot owns the object and this pointer only looks at it. It is valid until the
    // former service is moved back at the end of the test.
    auto* device = new Device;
    auto before = std::exchange(NotificationService::current, std::unique_ptr<NotificationService>(device));
    NotificationManager::Instance()->Initialize();

    // What counts is the hour at which the reminder would arrive, two hours after the one given:
    // 19 gives 21 and is allowed, 20 gives 22 and is not, 3 gives 5 and is allowed again. With
    // setting 1 the arrival at 1 in the morning is accepted too.
    const struct
    {
        const char* name;
        int hour, setting, stamina;
        const char* scheduled;
    } cases[] = {
        {"by day", 19, 3, 0, "come in 7200"},
        {"not at ten at night", 20, 3, 0, ""},
        {"from five in the morning", 3, 3, 0, "come in 7200"},
        {"at night for who does not mind", 23, 1, 0, "come in 7200"},
        {"switched off", 12, 2, 0, ""},
        {"it is full", 12, 3, 24, ""},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.name);
        GameClock::source = [&] { return DateTime(2024, 3, 1, one.hour); };
        UserModel user = *Store<UserInfo>().user;
        user.stamina = one.stamina;
        // Taken from the clock set just above, so no stamina has recovered since and the full two
        // hours remain.
        user.staminaRecoveredAt = GameClock::Now().Format();
        Store<UserInfo>().user = MakeRow(user);
        LocalSaveSetting::Instance().notificationType = one.setting;
        // Losing the focus schedules the reminder, and regaining it clears what was scheduled.
        Stage::onFocus.Publish(false);
        CHECK(device->scheduled == one.scheduled);
        Stage::onFocus.Publish(true);
        CHECK(device->scheduled.empty());
    }
    NotificationService::current = std::move(before);
}

TEST_CASE_FIXTURE(Playing, "the call to come back is due at six in the evening")
{
    Store<UserInfo>().Update({.id = "player"});
    const auto before =
        std::exchange(GameClock::source, [] { return DateTimeUtil::StringToDateTime("2026-06-01 19:00:00"); });
    // Two days after 1 June, 19:00, is 3 June, and 18:00 on that day is 47 hours away, one short
    // of 48. Zero days yield no option at all.
    const auto option = NotificationSettings::CreateOptionComeback({}, 2);
    // The inner parentheses are needed because the test macro cannot take apart an expression with
    // &&.
    CHECK((option && option->_firstTime == 47 * 3600));
    CHECK_FALSE(NotificationSettings::CreateOptionComeback({}, 0));
    GameClock::source = before;
}
