/*
 * Checks which picture and time line a banner gets, and what it reports when it is tapped or runs
 * out. The fixture supplies small tables and a clock that a test moves by assigning a date. The
 * first test asks the plain functions with one row per case, the second drives a banner on a page
 * through time.
 */
#include "ui/banner/Banner.h"
#include "core/util/GameClock.h"
#include "tests/controls/Templates.h"

using enum BannerType;

namespace
{

struct BannerPage : TemplatePage
{
    BannerPage()
    {
        // The clock reads the fixture's own member, so the destructor has to take the function
        // away again before that member is gone.
        GameClock::source = [this] { return now; };
    }
    ~BannerPage() { GameClock::source = nullptr; }

    DateTime now{2024, 3, 1};
    MasterTables rows{
        {"/banner", R"([{"id": 1, "banner": "spring", "endAt": "2024-03-10 00:00:00"}])"},
        {"/events", R"([
            {"id": 901, "type": "krs", "endAt": "2024-03-10 00:00:00", "resultStartAt": "2024-03-12 00:00:00", "completedAt": "2024-03-20 00:00:00"},
            {"id": 902, "type": "mes", "endAt": "2024-03-10 00:00:00", "resultStartAt": "2024-03-12 00:00:00", "completedAt": "2024-03-20 00:00:00"}])"},
        {"/campaign",
         R"([{"id": 7, "type": "loty", "endAt": "2024-03-10 00:00:00", "completedAt": "2024-03-20 00:00:00"}])"},
        {"/message", R"([{"id": 2001003, "message": "残り"}, {"id": 31000029, "message": "results"},
                         {"id": 31000041, "message": "counting"}, {"id": 36000013, "message": "drawn"}])"}};
};

} // namespace

TEST_CASE_FIXTURE(BannerPage, "a banner's picture and time line follow what it advertises")
{
    // The day is one of March 2024, at midnight. Banner and events end on the 10th, so the 7th is
    // before the end and the 11th after it. Event 901 still counts at the very moment its results
    // are due and shows them a day later, while 902 has them on the 11th already. Ids 2 and 8 have
    // no row.
    const struct
    {
        BannerData banner;
        int day;
        const char* shown;
    } cases[] = {
        {{"1", PRODUCT_SHOP, BannerSize::M}, 7, "shop/m/spring 残り"},
        {{"1", GACHA}, 11, "gacha/s/spring  over"},
        {{"1", NEWS, BannerSize::SNS}, 11, "info/sns/spring "},
        {{"2", ITEM_SHOP}, 7, "none "},
        {{"1", LOGIN_BONUS}, 7, "loginbonus/s/1 "},
        {{"901", EVENT_TOP}, 12, "event/s/901 counting"},
        {{"901", EVENT_TOP}, 13, "event/s/901 results"},
        {{"902", EVENT_TOP}, 11, "event/s/902 results"},
        {{"902", EVENT_TOP}, 21, "event/s/902 results over"},
        {{"7", INFO}, 11, "info/s/campaign_7 drawn"},
        {{"8", INFO}, 21, "info/s/8 "},
    };
    for (const auto& [banner, day, shown] : cases)
    {
        now = {2024, 3, day};
        const auto [text, isOver] = BannerUtil::TimeLineOf(banner);
        // The remaining time is cut down to its first word, so that the table need not spell out
        // the days. An empty text followed by "over" leaves two spaces.
        CHECK(fmt::format("{} {}{}", BannerUtil::PictureName(banner).value_or("none"),
                          text.starts_with("残り") ? "残り" : text, isOver ? " over" : "") == shown);
    }
}

TEST_CASE_FIXTURE(BannerPage, "a banner tells its end once, and one that is unknown is hidden")
{
    auto& banner = Show<Banner>(R"(<use layout="ui/banner"/>)");
    std::string told;
    const auto context = std::make_shared<Banner::BannerContext>();
    context->bannerList = {{"1", GACHA}, {"2", GACHA}, {"3", LOGIN_BONUS}};
    context->endAction = [&](const BannerData& data) { told += "end" + data.bannerId; };
    context->onClickBanner = [&](const BannerData& data) { told += "tap" + data.bannerId; };

    banner.SetData("1", context);
    CHECK(Text(banner, "Text").starts_with("残り"));
    Hold(banner.GetNode());
    // One day past the end of banner 1. The end must be told once, however many steps the wait
    // takes.
    now = {2024, 3, 11};
    Wait(2);
    CHECK(told == "tap1end1");

    banner.SetData("3", context);
    CHECK(Text(banner, "Text") == "-");
    // "2" is in the list but has no row in the table, and "4" is not even in the list. Neither may
    // react to a tap.
    for (const char* unknown : {"2", "4"})
    {
        banner.SetData(unknown, context);
        Hold(banner.GetNode());
        CHECK_FALSE(banner.GetNode().Find("Content")->IsActive());
    }
    CHECK(told == "tap1end1");
}
