/*
 * Checks the event rules: periods, special rates, rank gauges, box gachas, boyfriend ids and
 * campaign bonuses. A kind's function usually builds a Situation, which loads the tables and sends
 * the player's rows through the takers below into the event stores, then calls one rule with
 * numbers from the vector and compares the result. Sorting box rewards works on the vector's own
 * list and needs no Situation.
 */
#include "api/userdata/EventKrsUserStatus.h"
#include "api/userdata/EventSmrUserGachaCount.h"
#include "api/userdata/EventSmrUserStatus.h"
#include "api/userdata/EventUserItem.h"
#include "event/smr/box/BoxGacha.h"
#include "masterdata/tables/CampaignHsupBonus.h"
#include "rules/CampaignUtil.h"
#include "rules/EventCardUtil.h"
#include "rules/EventUtil.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

// The rule is a template argument, so one body gives three plain functions, each of which can
// stand in the table of kinds without a capture.
template<bool (*isPeriod)(int)>
void Period(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectFlag("result", isPeriod(vector.Number("eventId")));
}

void CardRate(Vector& vector)
{
    const Situation situation(vector);
    vector.Expect("rate", EventCardUtil::GetEventUserCardSpecialCardRate(vector.Number("eventId")));
}

void TotalRate(Vector& vector)
{
    const Situation situation(vector);
    vector.Expect("rate", EventCardUtil::GetTotalSpecialRate(vector.Number("eventId"), vector.Number("memberId")));
}

// Both gauge kinds end here, so their vectors name the same four expected values, and a difference
// is reported for the value it concerns.
void ExpectGauge(Vector& vector, const BaseGaugeData& gauge)
{
    vector.Expect("Exp", gauge.Exp);
    vector.Expect("NeedExp", gauge.NeedExp);
    vector.Expect("Level", gauge.Level);
    vector.Expect("MaxLevel", gauge.MaxLevel);
}

void MemoryRankGauge(Vector& vector)
{
    const Situation situation(vector);
    ExpectGauge(vector, EventUtil::GetMemoryRankGaugeData(vector.Number("eventId"), vector.Number("nowRank"),
                                                          vector.Number("nowExp"), vector.Number("maxRank")));
}

void MemoryRankRepeatGauge(Vector& vector)
{
    const Situation situation(vector);
    ExpectGauge(vector, EventUtil::GetRepeatMemoryRankGaugeData(vector.Number("eventId"), vector.Number("nowExp")));
}

void BoxGachaReset(Vector& vector)
{
    const Situation situation(vector);
    vector.ExpectFlag("result", EventUtil::IsBoxGachaReset(vector.Number("eventId"), vector.Number("settingId")));
}

void BoxGachaRewards(Vector& vector)
{
    // DataSort takes the whole list, so the rewards are collected before the call.
    std::vector<RewardModel> drawn;
    for (const auto reward : vector.Input("rewards").get_array())
        drawn.push_back(Situation::Read<RewardModel>(reward));
    std::vector<std::string> rows;
    // Rows are written in the order DataSort returns, which is what this kind is about. Doubled
    // braces are fmt's escape for single ones: type 3, masterId 10 and number 2 give {"type": 3,
    // "masterId": 10, "number": 2}.
    for (const RewardModel& reward : BoxGacha::DataSort(drawn))
        rows.push_back(fmt::format(R"({{"type": {}, "masterId": {}, "number": {}}})", reward.type, reward.masterId,
                                   reward.number));
    vector.ExpectJson("rewards", fmt::format("[{}]", fmt::join(rows, ",")));
}

void BoyfriendTitle(Vector& vector)
{
    const Situation situation(vector);
    // The privilege is passed as a JSON element, which converts itself to the parameter's type and
    // throws if the vector holds another type.
    vector.Expect("id", EventUtil::GetBoyfriendId(vector.Number("eventId"), vector.Number("memberId"),
                                                  vector.Number("rank"), vector.Input("privilege")));
}

void CampaignBoosts(Vector& vector)
{
    const Situation situation(vector);
    std::vector<std::string> rows;
    for (const DTOCampaignHsupBonus* row : CampaignUtil::GetActiveHsupBonus())
        rows.push_back(fmt::format(R"({{"relationId": {}, "value": {}}})", row->relationId, row->value));
    // Without an active bonus the join is empty and the text is [], so a vector can also expect
    // that nothing applies.
    vector.ExpectJson("rows", fmt::format("[{}]", fmt::join(rows, ",")));
}

// Single reads one object, as both status stores hold one; List reads an array. The event items
// have a lambda because their Update is called with the rows alone, while List would also pass
// true.
const Situation::Takers UNNAMED = {
    {"event_smr_user_status", Situation::Single<EventSmrUserStatus, EventSmrUserStatusModel>},
    {"event_krs_user_status", Situation::Single<EventKrsUserStatus, EventKrsUserStatusModel>},
    {"event_user_item",
     [](auto json) { Store<EventUserItem>().Update(Situation::ReadRows<EventUserItemModel>(json)); }},
    {"event_smr_user_gacha_count", Situation::List<EventSmrUserGachaCount, EventSmrUserGachaCountModel>},
};
const Vector::Kinds UNNAMED = {
    {"eventSecondHalf", Period<EventUtil::IsSecondHalfPeriod>},
    {"eventCounting", Period<EventUtil::IsCountingPeriod>},
    {"eventAnnouncement", Period<EventUtil::IsAnnouncementPeriod>},
    {"eventCardRate", CardRate},
    {"eventTotalRate", TotalRate},
    {"memoryRankGauge", MemoryRankGauge},
    {"memoryRankRepeatGauge", MemoryRankRepeatGauge},
    {"boxGachaReset", BoxGachaReset},
    {"boxGachaRewards", BoxGachaRewards},
    {"boyfriendTitle", BoyfriendTitle},
    {"campaignBoosts", CampaignBoosts},
};

} // namespace
