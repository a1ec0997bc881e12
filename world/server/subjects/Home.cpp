#include "api/endpoints/HomeRequests.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/LoginBonus.h"
#include "masterdata/tables/LoginBonusReward.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server::home
{

namespace
{

struct Stamps : Record
{
    int loginBonusId = 0;
    int count = 0; // of days on which he got it
    FIELDS(Record, loginBonusId, count)
};

struct Visits : Record
{
    static constexpr const char* Name = "visits";
    std::string firstDay; // when the day of his first one began
    std::string lastDay;
    std::vector<Stamps> stamps;
    std::vector<MypageNotificationModel> notices; // for him alone
    FIELDS(Record, firstDay, lastDay, stamps, notices)

    /// He has seen enough when the tutorial is over: what can wait greets him tomorrow.
    bool IsFirstDay() const { return firstDay == lastDay; }
};

/// True for the day's first.
bool NoteVisit(Call& call)
{
    Visits& visits = call.State<Visits>();
    const bool isFirst = BeginsNewDay(call, visits.lastDay, Reset::AtResetHour);
    if (visits.firstDay.empty())
        visits.firstDay = visits.lastDay;
    if (isFirst)
        Report(call, {Did::Login});
    return isFirst;
}

/// Each running one moves on by a day, however long he was away.
void GiveLoginBonuses(Call& call, HomeGetResponse& answer)
{
    auto& rewards = Master<LoginBonusRewardMasterAccessor>();
    for (const DTOLoginBonus* bonus : OnSale(Master<LoginBonusMasterAccessor>().All()))
    {
        const int days = rewards.IsExists(bonus->id) ? std::ssize(rewards.All(bonus->id)) : 0;
        int& count = RowOf(call.State<Visits>().stamps, &Stamps::loginBonusId, bonus->id).count;
        if (days == 0 || (count >= days && !bonus->isRepeatable))
            continue;

        const int day = count++ % days + 1;
        const std::string& goods = rewards.Find(bonus->id, day)->rewards;
        Grant(call, goods.substr(0, goods.find(':')), Reason::LoginBonus);
        if (bonus->isRepeatable && day == 2)
            SendPresent(call, "1-101001-100|7-7001-1", Reason::Gift); // each week something waits in his box
        answer.user_login_bonus.push_back(
            MakeRow(UserLoginBonusModel{.userId = call.PlayerId(), .loginBonusId = bonus->id, .day = day}));
    }
}

/// A few of the other players have borrowed his card since yesterday.
void GiveSupportPoints(Call& call)
{
    constexpr int pointsEach = 10;
    const DTOItem* points = FirstWith(Master<ItemMasterAccessor>().All(), &DTOItem::type, "SupportPoint");
    if (points && !call.User().supportUserCardId.empty() && !call.State<Visits>().IsFirstDay())
        Grant(call, Item(points->id, call.chance.Int(2, 6) * pointsEach), Reason::Support);
}

/// The device knows which of them it has shown.
void ListNotices(Call& call, HomeGetResponse& answer)
{
    const DTOGacha& gacha = Master<GachaMasterAccessor>().Require(1002);
    std::vector<MypageNotificationModel> forAll = {
        {.miscMypageNotificationId = "letter",
         .notificationType = "movie",
         .filePath = "letter",
         .startAt = "2026-06-01 00:00:00",
         .endAt = "2026-06-14 23:59:59"},
        {.miscMypageNotificationId = "gacha-1002",
         .title = "期間限定ガチャ開催中",
         .notificationType = "popup",
         .filePath = "info/l/gacha-1002",
         .actionType = "gacha",
         .actionId = gacha.id,
         .startAt = gacha.startAt,
         .endAt = gacha.endAt},
    };
    for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
        if (event.type != "krs") // whose guide tells of the second half
            forAll.push_back({.miscMypageNotificationId = fmt::format("half-{}", event.id),
                              .title = event.name,
                              .notificationType = "event_top_popup",
                              .filePath = fmt::format("event/l/{}", event.id),
                              .startAt = event.secondHalfStartAt,
                              .endAt = event.endAt,
                              .typeRelationId = event.id});
    const auto tell = [&](const std::vector<MypageNotificationModel>& notices)
    {
        for (const MypageNotificationModel& notice : notices)
            if (IsOpen(notice))
                answer.mypage_notification.push_back(MakeRow(notice));
    };
    const Visits& visits = call.State<Visits>();
    tell(visits.notices);
    if (!visits.IsFirstDay())
        tell(forAll);
}

void GetHome(Call& call, HomeGetResponse& answer)
{
    if (NoteVisit(call))
    {
        GiveLoginBonuses(call, answer);
        GiveSupportPoints(call);
    }
    ListNotices(call, answer);
    Subject::Tell(&Subject::Parts::onHome, call, answer);
}

void GetBadge(Call& call, HomeBadgeResponse& answer)
{
    for (const UserPresentModel& present : call.State<Presents>().all)
        answer.presentCount += IsWaiting(call, present);
}

/// today: he has been on my page today, so that nothing greets him there and he gets nothing
void PrepareVisit(Call& call, Words&)
{
    HomeGetResponse unseen;
    NoteVisit(call);
    Subject::Tell(&Subject::Parts::onHome, call, unseen);
}

/// yesterday: that was his first day, so that today also what can wait greets him
void PrepareFirstDay(Call& call, Words&)
{
    Visits& visits = call.State<Visits>();
    visits.firstDay = visits.lastDay = DayBegin(call, Reset::AtResetHour).AddDays(-1).Format();
}

/// One more for him, before all others.
MypageNotificationModel& AddNotice(Call& call, std::string type, std::string file)
{
    return call.State<Visits>().notices.emplace_back(MypageNotificationModel{.miscMypageNotificationId = call.NewId(),
                                                                             .notificationType = std::move(type),
                                                                             .filePath = std::move(file),
                                                                             .startAt = call.now.Format(),
                                                                             .endAt = call.now.AddDays(30).Format()});
}

/// notice ACTION [ID]: my page has one more to tell him, and it leads there
void PrepareNotice(Call& call, Words& words)
{
    MypageNotificationModel& notice = AddNotice(call, "popup", "info/l/gacha-1002");
    notice.title = "あなたへ";
    notice.actionType = words.Word();
    notice.actionId = words.NumberOr(0);
}

/// movie FILE: my page plays him that one of its movies
void PrepareMovie(Call& call, Words& words)
{
    AddNotice(call, "movie", words.Word());
}

const Subject subject({
    .endpoints = {Handles<HomeGetRequest>(GetHome), Handles<HomeBadgeRequest>(GetBadge)},
    .lines =
        {{"today", PrepareVisit}, {"yesterday", PrepareFirstDay}, {"notice", PrepareNotice}, {"movie", PrepareMovie}},
});

} // namespace

} // namespace server::home
