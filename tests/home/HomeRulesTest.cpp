/*
 * Checks how the home screen chooses, orders and counts what it shows: notices, login bonuses and
 * their speakers, display members, event banners, badges, news and support points. The cases built
 * on Noon start with reset server data, an empty home page save and a clock that stands still at
 * one noon. Such a case may then fill the global stores, the save or the master tables, and
 * compares the ids that come back, in order. Most rows that should be missing break a single rule,
 * so a failure points at that rule. Other cases call plain functions and need no fixture.
 */
#include "api/localsave/LocalSaveMypage.h"
#include "api/userdata/UserChallenge.h"
#include "api/userdata/UserInfo.h"
#include "core/util/GameClock.h"
#include "home/HomeBadges.h"
#include "home/banner/MypageBanners.h"
#include "home/loginbonus/LoginBonusViewContent.h"
#include "home/loginbonus/LoginbounsTask.h"
#include "home/mypage/DisplayMembers.h"
#include "home/mypage/MypageSupportPointPopup.h"
#include "home/news/NewsPopup.h"
#include "home/notice/NotificationUtil.h"
#include "masterdata/tables/LoginBonus.h"
#include "masterdata/tables/LoginBonusMessage.h"
#include "tests/MasterTables.h"
#include "tests/core/SaveFolder.h"

namespace
{

using Ids = std::vector<std::string>;

// Far enough back to start a period that is open at noon, and too old for a news badge.
constexpr const char* past = "2030-01-01 00:00:00";
constexpr const char* justOver = "2030-05-01 11:59:59";
// The notices below end at this very second, and so do the results of event 1. Both are still
// expected, so the last second belongs to a period.
constexpr const char* now = "2030-05-01 12:00:00";
constexpr const char* soon = "2030-05-01 12:00:01";

// Noon is in 2030, so members 1 and 2 are there and member 3 left years ago. A case that names 3
// tests what happens to somebody who has left.
constexpr const char* members = R"([{"id": 1, "releaseAt": "2020-01-01 00:00:00", "endAt": "2040-01-01 00:00:00"},
                                    {"id": 2, "releaseAt": "2020-01-01 00:00:00", "endAt": "2040-01-01 00:00:00"},
                                    {"id": 3, "releaseAt": "2020-01-01 00:00:00", "endAt": "2021-01-01 00:00:00"}])";

/// A new device and no player, at noon.
struct Noon
{
    // As a member it is built before the constructor's body and destroyed after the destructor's,
    // so it is there for the whole case.
    SaveFolder folder;

    Noon()
    {
        ServerData::Reset();
        // Each call gives the same moment, so a slow run cannot push a row over the edge of its
        // period by a second.
        GameClock::source = [] { return DateTime::Parse(now).value(); };
        // The save is one object for the whole program. Without this, ids that one case marks as
        // notified or seen would hide rows in the next.
        LocalSaveMypage::Instance() = {};
    }
    ~Noon()
    {
        // Cases without this fixture run in the same process and must find neither these rows nor
        // the fixed clock.
        ServerData::Reset();
        GameClock::source = nullptr;
    }

    // Replaces the whole user, so a field that the caller leaves out is back at its default and
    // nothing stays from an earlier call in the same case.
    static void Become(UserModel user) { Store<UserInfo>().user = MakeRow(std::move(user)); }
};

// The field is a pointer to a member of any type that fmt can print: the number 2 becomes "2" and
// a flag becomes "true" or "false". The list's order is kept, so comparing the result checks order
// and content at once.
template<class List, class Field>
Ids IdsOf(const List& list, Field field)
{
    Ids ids;
    for (const auto& one : list)
        ids.push_back(fmt::format("{}", std::invoke(field, one)));
    return ids;
}

} // namespace

TEST_CASE_FIXTURE(Noon, "a notice is offered in its period, where it belongs, in its order, and once")
{
    // Everything ends at noon. By default a notice started long ago and has relation 0, that is,
    // it belongs to no event.
    const auto notice = [](const char* id, const char* type, int sort, int relation = 0, const char* start = past)
    {
        return MakeRow(MypageNotificationModel{.miscMypageNotificationId = id,
                                               .sort = sort,
                                               .notificationType = type,
                                               .startAt = start,
                                               .endAt = now,
                                               .typeRelationId = relation});
    };
    // The rows to be left out have sort 0 and would stand before "first" if they slipped through.
    // "early" begins one second too late and "capital" differs only in the case of its type.
    // "second" and "third" share sort 2 and are expected in the order given here.
    Store<MypageNotification>().Update(
        {notice("second", "popup", 2), notice("third", "popup", 2), notice("first", "popup", 1),
         notice("shown", "popup", 0), notice("early", "popup", 0, 0, soon), notice("capital", "Popup", 0),
         notice("event's", "popup", 0, 12), notice("movie", "movie", 0, 12), notice("story", "story", 0)},
        true);
    LocalSaveMypage::Instance().notifiedIds = {"shown"};

    constexpr auto id = &MypageNotificationModel::miscMypageNotificationId;
    // Asking without a relation does not mean any relation: the popup with relation 12 stays out
    // here and comes only when 12 is asked for.
    CHECK(IdsOf(NotificationUtil::GetAvailableNotification("popup"), id) == Ids{"first", "second", "third"});
    CHECK(IdsOf(NotificationUtil::GetAvailableNotification("popup", 12), id) == Ids{"event's"});
    // The movie has relation 12 and is found although no relation is named, unlike a popup.
    CHECK(IdsOf(NotificationUtil::GetAvailableMovies(), id) == Ids{"movie"});
    CHECK(IdsOf(NotificationUtil::GetAvailableStories(), id) == Ids{"story"});
}

TEST_CASE_FIXTURE(Noon, "login bonuses come by priority, and one without a row comes last")
{
    const MasterTables tables(
        {{"/login/bonus", R"([{"id": 1, "priority": 2}, {"id": 2, "priority": 1}, {"id": 3, "priority": 2}])"}});
    // Bonus 9 is stored first and has no master row, yet it has to come last. 3 is stored before 1
    // and both have priority 2, so they keep that order behind bonus 2 with priority 1.
    for (const int id : {9, 3, 2, 1})
        Store<UserLoginBonus>().Update(MakeRow(UserLoginBonusModel{.loginBonusId = id}));
    CHECK(IdsOf(LoginBonusesInOrder(), &UserLoginBonusModel::loginBonusId) == Ids{"2", "3", "1", "9"});
}

TEST_CASE_FIXTURE(Noon, "who speaks to a login bonus")
{
    const MasterTables tables(
        {{"/member", members}, {"/login/bonus/message/1", R"([{"id": 1, "memberId": 3}, {"id": 2, "memberId": 2}])"}});
    using enum LoginBonusViewContent::DisplayMemberType;
    // Gives the member of the chosen line, or 0 when there is no line; no member in the table has
    // the id 0.
    const auto speaker = [](auto type, int favorite, int day = 1, int bonusId = 1)
    {
        Become({.favoriteMemberId = favorite});
        DTOLoginBonus bonus{.displayMemberType = std::to_underlying(type)};
        bonus.id = bonusId;
        const DTOLoginBonusMessage* line = LoginBonusViewContent::GetMessageMaster(bonus, day);
        return line ? line->memberId : 0;
    };
    // Only member 2 is left to choose from, which gives the random choice a fixed result.
    CHECK(speaker(Random, 1) == 2); // never one who has left
    CHECK(speaker(Favorite, 2) == 2);
    // Member 1 is there but has no line. In the next check member 3 has a line but has left.
    // Neither falls back to somebody else.
    CHECK(speaker(Favorite, 1) == 0);
    CHECK(speaker(Favorite, 3) == 0);
    // The day picks the line by its id, and here it does not matter that member 3 has left. Day 3
    // has no line.
    CHECK(speaker(Day, 1, 1) == 3);
    CHECK(speaker(Day, 1, 3) == 0);
    CHECK(speaker(None, 2) == 0);
    CHECK(speaker(Random, 2, 1, 7) == 0); // no table of lines
}

TEST_CASE_FIXTURE(Noon, "display members who have left give way to the favourite")
{
    const MasterTables tables({{"/member", members}, {"/mypage/character", "[]"}, {"/mypage/term", "[]"}});
    // Member 3 is gone and 1 is already among the others, so the favourite is not shown twice.
    // Dropping 3 would give the same list; the next check, where only 3 was chosen, shows that the
    // favourite really steps in.
    Become({.displayMemberIds = {2, 3, 1}, .favoriteMemberId = 1});
    CHECK(DisplayMembers::Current() == std::vector{2, 1});
    Become({.displayMemberIds = {3}, .favoriteMemberId = 2});
    CHECK(DisplayMembers::Current() == std::vector{2});
    // Both tables of lines are empty, so there is nothing to pick and the answer is null.
    CHECK(DisplayMembers::PickLine(0) == nullptr);
}

TEST_CASE_FIXTURE(Noon, "the event carousel has events before campaigns, each until its results are over")
{
    // Every row has an endAt long past, and the given end goes into completedAt. What keeps a
    // banner is therefore the end of its results. The doubled braces are fmt's way to write a
    // single one.
    const auto row = [](int id, int order, const char* end, const char* type = "")
    {
        return fmt::format(
            R"({{"id": {}, "descsort": {}, "type": "{}", "startAt": "{}", "endAt": "{}", "completedAt": "{}"}})", id,
            order, type, past, past, end);
    };
    // A higher descsort comes first: event 2 with 20 stands before event 1 with 10. Campaign 1 has
    // 99 and still follows both events. Event 3 ended a second ago, and campaign 5 is left out for
    // its type.
    const MasterTables tables(
        {{"/events", fmt::format("[{},{},{}]", row(1, 10, now), row(2, 20, soon), row(3, 30, justOver))},
         {"/campaign",
          fmt::format("[{},{},{}]", row(1, 99, soon, "tour"), row(5, 1, soon, "hsup"), row(6, 2, soon, "loty"))}});
    // The ids in this list are those already seen, so banner 2 is expected without a badge.
    LocalSaveMypage::Instance().newBadgeIds = {"2"};

    const auto banners = MypageEventBannerListComponent::Running();
    // The clicks below use positions 1 and 2 of this list, so the case must stop here if it is
    // different.
    REQUIRE(IdsOf(banners, &BannerData::bannerId) == Ids{"2", "1", "1", "6"});
    // Nobody can join the lottery any more.
    CHECK(IdsOf(banners, &BannerData::newBadge) == Ids{"false", "true", "true", "false"});

    // A campaign with an event's id leads to the campaign. Neither has a page here; only a campaign counts as seen
    // then.
    MypageEventBannerListComponent carousel;
    // The event and the campaign share the id "1", and the save knows only ids. The event has to
    // be clicked first, since the campaign's click marks that id as read.
    carousel.OnClickBanner(banners[1]);
    CHECK(!LocalSaveMypage::Instance().IsReadBadge("1"));
    carousel.OnClickBanner(banners[2]);
    CHECK(LocalSaveMypage::Instance().IsReadBadge("1"));
}

TEST_CASE("a banner's value names an event and a place in it")
{
    using Parts = std::pair<int, std::string>;
    // The text is split at the dash. Without a dash the place is empty, and an event that is not a
    // number becomes 0 while its place is kept.
    CHECK(MypageBannerListComponent::SplitEventPartsValue("12-TOP") == Parts{12, "TOP"});
    CHECK(MypageBannerListComponent::SplitEventPartsValue("12") == Parts{12, ""});
    CHECK(MypageBannerListComponent::SplitEventPartsValue("x-TOP") == Parts{0, "TOP"});
}

TEST_CASE_FIXTURE(Noon, "badges count no limited missions, and only important news")
{
    // The counted fields are different powers of two, so a wrong sum tells which one is missing: 1
    // + 2 + 4 + 8 + 16 = 31. Either field with 100 would show at once.
    CHECK(HomeBadges::CountChallenges({.beginner = 1,
                                       .common = 2,
                                       .daily = 4,
                                       .limited = 100,
                                       .beginner_complete = 8,
                                       .daily_complete = 16,
                                       .limited_complete = 100}) == 31);
    // Only the first counts. The others have another category, a display time months ago, and a
    // time that cannot be read, which must not throw.
    CHECK(HomeBadges::CountNews({{.category = 5, .displayAt = now},
                                 {.category = 4, .displayAt = now},
                                 {.category = 5, .displayAt = past},
                                 {.category = 5, .displayAt = "Today"}}) == 1);
}

TEST_CASE_FIXTURE(Noon, "each tab lists its news within their period, by priority and then the latest first")
{
    const auto item = [](const char* id, InformationModel rest)
    {
        rest.miscInformationId = id;
        // Only an empty end of the period is filled in, so the rows that test the period keep
        // their own times.
        if (rest.startAt.empty())
            rest.startAt = past;
        if (rest.endAt.empty())
            rest.endAt = soon;
        return rest;
    };
    // Times with a Z are moved to the game's clock, nine hours ahead: 03:00:01Z is 12:00:01, the
    // latest display time of all, and the end at 03:00:00Z is noon, which is still inside.
    const NewsPopup::News news = {
        item("old", {.displayAt = past}),
        item("trouble", {.category = 7, .displayAt = justOver}),
        item("mine", {.targetUser = 1, .displayAt = now}),
        item("other phones", {.targetOs = 1}),
        item("this phone", {.targetOs = 2, .displayAt = now}),
        item("first", {.priority = 1, .displayAt = past}),
        // Neither a day early nor a day late, although it ends at an earlier hour than it begins.
        item("tomorrow's", {.startAt = "2030-05-02 10:00:00", .endAt = "2030-05-09 09:00:00"}),
        item("yesterday's", {.startAt = "2030-04-01 15:00:00", .endAt = "2030-04-30 14:59:59"}),
        item("in universal time", {.displayAt = "2030-05-01T03:00:01Z", .endAt = "2030-05-01T03:00:00Z"}),
    };
    const auto listed = [&](NewsPopup::TabType tab)
    {
        return IdsOf(NewsPopup::SortNewsList(NewsPopup::GetTargetInformationEnumerable(news, tab)),
                     &InformationModel::miscInformationId);
    };
    using enum NewsPopup::TabType;
    // "first" leads by its priority although it is old; the rest go from 12:00:01 back to the
    // start of the year. Trouble is listed here as well as in its own tab, while news for one
    // player is not.
    CHECK(listed(UPDATE_INFO) == Ids{"first", "in universal time", "this phone", "trouble", "old"});
    CHECK(listed(TROUBLE_INFO) == Ids{"trouble"});
    CHECK(listed(LIMITED_RELEASE) == Ids{"mine"});
}

TEST_CASE("of several rewards of support points the last one is told")
{
    const auto item = [](int id, int number) { return RewardModel{.type = 4, .masterId = id, .number = number}; };
    // The amounts are not added up, or this would be 40. The last reward has the same type but
    // another id, so the type alone does not make support points.
    CHECK(MypageSupportPointPopup::PointsAmong({item(408001, 10), item(408001, 30), item(1001, 5)}) == 30);
    CHECK(MypageSupportPointPopup::PointsAmong({item(1001, 5)}) == 0);
}

TEST_CASE("the news document has one address, and no articles when it is broken")
{
    // A slash is added only where one is missing, and an empty base gets none.
    CHECK(StaticNewsLoader::AddressIn("https://a/news") == "https://a/news/android.json");
    CHECK(StaticNewsLoader::AddressIn("https://a/news/") == "https://a/news/android.json");
    CHECK(StaticNewsLoader::AddressIn("") == "android.json");

    // An article without any field is still an article.
    CHECK(StaticNewsLoader::Read(R"({"informationList": [{}]})").size() == 1);
    // The last text breaks off after a complete article, and even that one must not be kept. "{}"
    // is sound JSON but has no list.
    for (const char* broken : {"", "[]", "{}", "<html>", R"({"informationList": [{"title": "a"}, {)"})
        CHECK(StaticNewsLoader::Read(broken).empty());
}
