/*
 * Builds the rows of the reward lists by joining the master tables of an event with the player's
 * progress from the stores. Each public table function reads its rows in table order, turns the
 * reward text into a Single or a Multi and marks what has been reached. Where a table sets a
 * position, it is a count of rows the player has reached, and the other tables leave it at its
 * default. Nothing is cached or written back, so a table shows the stores as they were at the call
 * and has to be built again after they change.
 */
#include "event/ranking/RewardTables.h"

#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/EventRankingMyself.h"
#include "api/userdata/EventSmrUserBattleLane.h"
#include "api/userdata/EventSmrUserMemoryrank.h"
#include "api/userdata/EventSmrUserPoint.h"
#include "api/userdata/EventUserStory.h"
#include "core/util/StringUtil.h"
#include "event/common/EventDisplay.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BoyfriendMember.h"
#include "masterdata/tables/EventKrsEmotion.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsRewardEmotion.h"
#include "masterdata/tables/EventKrsRewardPoint.h"
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "masterdata/tables/EventKrsRewardRelationship.h"
#include "masterdata/tables/EventKrsSchedule.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesRewardEndLaneTotal.h"
#include "masterdata/tables/EventMesRewardEndTotal.h"
#include "masterdata/tables/EventMesRewardPoint.h"
#include "masterdata/tables/EventMesRewardRanking.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrRewardLaneclear.h"
#include "masterdata/tables/EventSmrRewardPoint.h"
#include "masterdata/tables/EventSmrRewardRanking.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"

#include <fmt/ranges.h>

using EventUtil::Kind;
using StringUtil::ToPriceFormat;

namespace RewardTables
{

namespace
{

// The kinds that a memory rank's prizeType can have. NoPrize rows are left out of the list, Reward
// keeps the name made from its reward text, and the other kinds get a name of their own in
// PrizeOf.
enum PrizeType
{
    NoPrize = 0,
    Reward = 1,
    Lottery = 2,
    BonusPoints = 3,
    PhotoDraws = 4,
};

/// None for a member who has no table, as before one is chosen.
template<class Accessor, class... Keys>
const std::vector<typename Accessor::Dto>& MemberRows(Keys... keys)
{
    // The function returns a reference, so the empty list must outlive the call. Callers can then
    // loop over the result without asking whether the member has a table.
    static const std::vector<typename Accessor::Dto> none;
    return Master<Accessor>().IsExists(keys...) ? Master<Accessor>().All(keys...) : none;
}

// Works for any row type with id, rankFrom, rankTo and rewards, which lets the rankings of all
// event kinds share one form. The order of the table is kept.
template<class Dto>
std::vector<Band> AsBands(const std::vector<Dto>& rows)
{
    std::vector<Band> bands;
    for (const Dto& row : rows)
        bands.push_back({row.id, row.rankFrom, row.rankTo, row.rewards});
    return bands;
}

std::string Times(std::string_view name, int count)
{
    return fmt::format("{}x{}", name, ToPriceFormat(count));
}

/// Where a table gives more than one reward, the row shows the first and names them all.
Single SingleOf(const std::string& rewardText, int pickUpFlag)
{
    const auto rewards = DataConvertUtil::RewardList(rewardText, true).rewardList;
    std::vector<std::string> names;
    for (const DataConvertUtil::RewardData& reward : rewards)
        names.push_back(Times(reward.name, reward.number));
    // Two rewards give a name of two lines but only the first one's icon. Without rewards, the row
    // gets a default reward and an empty name.
    return {.reward = rewards.empty() ? DataConvertUtil::RewardData() : rewards.front(),
            .name = fmt::format("{}", fmt::join(names, "\n")),
            .isPickup = pickUpFlag == 1};
}

// The caller decides hasGot, because a repeatable row is not marked as received even when its
// points are reached, and this common row type is not asked about that here.
Single PointRow(const BaseDTOEventRewardPoint& row, Kind kind, bool hasGot)
{
    Single single = SingleOf(row.rewards, row.pickUpFlag);
    single.goalLabel = PointLabel(kind);
    single.goal = EventDisplay::GetPointText(row.eventPoint);
    single.hasGot = hasGot;
    return single;
}

// The values are matched to the first fields of Multi by position, so a change to their order
// there must be followed here. Callers set the remaining fields on the row afterwards.
Multi MultiOf(std::string info, const std::string& rewardsText, bool hasGot = false)
{
    return {std::move(info), DataConvertUtil::RewardList(rewardsText, true).rewardList, hasGot};
}

template<class Dto>
Table<Single> PointTable(const std::vector<Dto>& rows, Kind kind, int ownPoints)
{
    Table<Single> table;
    for (const Dto& row : rows)
    {
        table.rows.push_back(PointRow(row, kind, ownPoints >= row.eventPoint));
        // Adds 1 for each reached row. With 500 points and goals of 100, 300 and 1000 the position
        // is 2, which in a table with rising goals is the index of the next goal.
        table.position += table.rows.back().hasGot;
    }
    return table;
}

// Starts from the rank's reward text if it has one, then lays the prize's icon and, depending on
// its type, another name and number over it.
Single PrizeOf(const DTOEventSmrMemoryrank& rank)
{
    const DTOEventMemoryrankprize& prize = Master<EventMemoryrankprizeMasterAccessor>().Require(rank.prizeType);
    // This is the base for prizes without a reward text, such as bonus points. SingleOf below
    // replaces the whole object, so the prize fields must be set after it or they would be lost.
    Single single{.reward = {.rewardType = Constants::RewardType::ITEM}, .isPickup = rank.pickUpFlag == 1};
    if (!rank.reward.empty())
        single = SingleOf(rank.reward, rank.pickUpFlag);
    single.prizeType = rank.prizeType;
    single.prizeIconName = prize.imageId;
    single.lotReward = rank.lotReward;

    if (rank.prizeType == Lottery)
    {
        // The name lists the candidates of the first lot only, as alternatives joined by "or". It
        // stays empty if there is no such lot.
        std::vector<std::string> names;
        if (const auto lot = DataConvertUtil::FirstLotRewardData(rank.lotReward))
            for (const auto& candidate : lot->lotRewardCandidateList)
                names.push_back(Times(candidate.name, candidate.number));
        single.name = fmt::format("{}", fmt::join(names, " or "));
        // The number is not an amount here but the count of candidates over all lots, so it can be
        // greater than the number of names listed.
        single.reward.number =
            static_cast<int>(DataConvertUtil::LotRewardList(rank.lotReward).GetAllLotRewardCandidate().size());
    }
    else if (rank.prizeType == BonusPoints || rank.prizeType == PhotoDraws)
    {
        // The amount comes from the column that belongs to the type. A bonusPoint of 50 gives the
        // number 50 and the prize's name followed by x50.
        single.reward.number = rank.prizeType == BonusPoints ? rank.bonusPoint : rank.drawCollectionPhoto;
        single.name = Times(prize.name, single.reward.number);
    }
    else if (rank.prizeType != Reward)
        single.name.clear();
    return single;
}

struct Ending
{
    int laneId = 0;
    bool isRead = false;
};

// An episode counts as an ending if it has an end category. If the store has no stories for the
// event, every ending counts as unread.
std::vector<Ending> Endings(int eventId)
{
    const auto stories = Store<EventUserStory>().GetById(eventId);
    std::vector<Ending> endings;
    for (const DTOEventMesStoryEpisode& episode : Master<EventMesStoryEpisodeMasterAccessor>().All(eventId))
        if (episode.endCategoryId != 0)
            endings.push_back({episode.laneId, stories && std::ranges::count(stories->readStoryIds, episode.id) > 0});
    return endings;
}

std::string MembersOfLane(int eventId, int laneId)
{
    const DTOEventMesLane* lane = Master<EventMesLaneMasterAccessor>().Find(eventId, laneId);
    return Master<MemberMasterAccessor>().GetMembersName(Cells::Ints(lane->memberIds, '|'));
}

// A band of one rank is written once: 1 to 1 gives "1位", while 2 to 10 gives "2~10位".
std::string RankText(int from, int to)
{
    return from == to ? fmt::format("{}位", from) : fmt::format("{}~{}位", from, to);
}

const EventRankingMyselfModel& Myself()
{
    return Store<EventRankingMyself>().GetEventRankingMyself();
}

// Stops at the first row that fails, so later rows that would pass are not counted. The result is
// also the index of that first failing row, or the table's size if none fails.
template<class Dto, class Condition>
int CountLeading(const std::vector<Dto>& rows, Condition condition)
{
    return static_cast<int>(std::ranges::find_if_not(rows, condition) - rows.begin());
}

} // namespace

// The member matters only for Krs, whose tables are kept per member, so callers for the other
// kinds can pass 0. An event of no known kind has no bands.
std::vector<Band> FinalBands(int eventId, int memberId)
{
    switch (EventUtil::GetKind(eventId))
    {
    case Kind::Krs:
        return AsBands(MemberRows<EventKrsRewardRankingTotalMasterAccessor>(eventId, memberId));
    case Kind::Mes:
        return AsBands(Master<EventMesRewardRankingMasterAccessor>().All(eventId));
    case Kind::Smr:
        return AsBands(Master<EventSmrRewardRankingMasterAccessor>().All(eventId));
    case Kind::None:
        break;
    }
    return {};
}

std::vector<Band> FirstHalfBands(int eventId, int memberId)
{
    return AsBands(MemberRows<EventKrsRewardRankingFirsthalfMasterAccessor>(eventId, memberId));
}

// Any kind other than Krs and Mes gets the Smr label, so a new kind needs a case of its own here.
std::string PointLabel(Kind kind)
{
    return Message(kind == Kind::Krs   ? Msg::EVENT_KRS_POINT
                   : kind == Kind::Mes ? Msg::EVENT_MES_POINT
                                       : Msg::EVENT_SMR_POINT);
}

// Only Smr and Mes are told apart, and whatever is not Smr reads the Mes store. Points in a Krs
// event come from the ranking data instead, as MemberPoints does.
int OwnPoints(int eventId)
{
    return EventUtil::GetKind(eventId) == Kind::Smr ? Store<EventSmrUserPoint>().GetData().point
                                                    : Store<EventMesUserPoint>().GetData().point;
}

Table<Single> EventPoints(int eventId)
{
    if (EventUtil::GetKind(eventId) == Kind::Smr)
        return PointTable(Master<EventSmrRewardPointMasterAccessor>().All(eventId), Kind::Smr, OwnPoints(eventId));
    return PointTable(Master<EventMesRewardPointMasterAccessor>().All(eventId), Kind::Mes, OwnPoints(eventId));
}

Table<Multi> Ranking(int eventId)
{
    // The own rank and points are put together once, since every row of the table repeats the same
    // line.
    const std::string standing = Message(Msg::EVENT_MY_RANKING, EventDisplay::GetRankText(Myself().ranking)) + "　" +
                                 EventDisplay::GetPointText(Myself().point);
    Table<Multi> table;
    for (const Band& band : FinalBands(eventId, 0))
    {
        const std::string ranks = fmt::format("{}~{}位", ToPriceFormat(band.rankFrom), ToPriceFormat(band.rankTo));
        table.rows.emplace_back(MultiOf(ranks, band.rewards)).ownStanding = standing;
    }
    return table;
}

Table<Single> MemoryRanks(int eventId)
{
    const int ownRank = Store<EventSmrUserMemoryrank>().GetData().rank;
    Table<Single> table;
    int memoryRank = 0;
    for (const DTOEventSmrMemoryrank& row : Master<EventSmrMemoryrankMasterAccessor>().All(eventId))
    {
        // A rank is its place in the table, so it is counted before rows without a prize are
        // skipped. If the first row has no prize, the first row shown still has rank 2.
        ++memoryRank;
        if (row.prizeType == NoPrize)
            continue;
        Single& single = table.rows.emplace_back(PrizeOf(row));
        single.goalLabel = Message(Msg::EVENT_SMR_MEMORY_RANK);
        // A repeatable prize has no single rank as its goal and is never marked as received,
        // however high the own rank is.
        single.goal = row.isRepeatable == 1 ? "∞" : std::to_string(memoryRank);
        single.hasGot = ownRank >= memoryRank && row.isRepeatable == 0;
        // Counts only rows that are shown, and repeatable ones too. With own rank 5 and prizes at
        // ranks 2, 4 and 6 the position is 2.
        table.position += ownRank >= memoryRank;
    }
    return table;
}

std::string LaneMaxLevelTitle(int eventId)
{
    const auto& stages = Master<EventSmrQuestStageMasterAccessor>().All(eventId);
    // An empty table must be caught first, because max_element would return its end, which may not
    // be dereferenced. If several stages share the highest level, the first one gives the title.
    return stages.empty() ? "" : std::ranges::max_element(stages, {}, &DTOEventSmrQuestStage::level)->title;
}

Table<Multi> LaneClears(int eventId)
{
    Table<Multi> table;
    for (const DTOEventSmrRewardLaneclear& row : Master<EventSmrRewardLaneclearMasterAccessor>().All(eventId))
    {
        // A lane for which the store has no entry counts as not cleared. The test of lane must
        // stay in front, as it guards the access to clearBattleIds.
        const auto lane = Store<EventSmrUserBattleLane>().GetByLaneId(eventId, row.laneNumber);
        table.rows.push_back(MultiOf(Message(Msg::EVENT_LANE_CLEAR, row.laneNumber, LaneMaxLevelTitle(eventId)),
                                     row.rewards,
                                     lane && EventUtil::IsLaneCleared(eventId, row.laneNumber, lane->clearBattleIds)));
    }
    return table;
}

Table<Multi> EndingCounts(int eventId)
{
    // The endings are counted over all lanes and then compared with each row's number. With 3 read
    // and rows for 1, 3 and 5, the first two are received and the position is 2.
    const auto read = std::ranges::count_if(Endings(eventId), &Ending::isRead);
    Table<Multi> table;
    for (const DTOEventMesRewardEndTotal& row : Master<EventMesRewardEndTotalMasterAccessor>().All(eventId))
    {
        table.rows.push_back(
            MultiOf(Message(Msg::EVENT_MES_ENDING_COUNT, row.number), row.rewards, read >= row.number));
        table.position += table.rows.back().hasGot;
    }
    return table;
}

Table<Multi> LaneEndings(int eventId)
{
    const std::vector<Ending> endings = Endings(eventId);
    Table<Multi> table;
    for (const DTOEventMesRewardEndLaneTotal& row : Master<EventMesRewardEndLaneTotalMasterAccessor>().All(eventId))
    {
        // Endings of other lanes pass at once, so only this lane's own ones decide, and a single
        // unread one is enough to fail. A lane without endings counts as complete.
        const bool isComplete = std::ranges::all_of(endings, [&](const Ending& ending)
                                                    { return ending.laneId != row.laneId || ending.isRead; });
        table.rows.push_back(MultiOf(Message(Msg::EVENT_MES_ALL_ENDINGS_OF, MembersOfLane(eventId, row.laneId)),
                                     row.rewards, isComplete));
    }
    return table;
}

Table<Single> MemberPoints(int eventId, int memberId)
{
    const auto& rows = MemberRows<EventKrsRewardPointMasterAccessor>(eventId, memberId);
    const auto isReached = [](const DTOEventKrsRewardPoint& row)
    { return row.eventPoint <= Myself().totalMemberPoint; };
    // The position uses the plain test of points, while hasGot also asks that the row is not
    // repeatable. A reached repeatable row therefore moves the position on without being greyed
    // out.
    Table<Single> table{.position = CountLeading(rows, isReached)};
    for (const DTOEventKrsRewardPoint& row : rows)
        table.rows.push_back(PointRow(row, Kind::Krs, isReached(row) && row.isRepeatable == 0));
    return table;
}

Table<Multi> TotalRanking(int eventId, int memberId)
{
    const auto& rows = MemberRows<EventKrsRewardRankingTotalMasterAccessor>(eventId, memberId);
    // Counts the bands from the start of the table whose first rank is not beyond the own one. A
    // ranking of 5 with bands starting at 1, 2 and 11 gives 2, and a ranking of 0 gives 0.
    Table<Multi> table{
        .position = CountLeading(rows, [](const auto& row) { return row.rankFrom <= Myself().firstHalfTotalRanking; })};
    for (const DTOEventKrsRewardRankingTotal& row : rows)
    {
        Multi& multi = table.rows.emplace_back(MultiOf(RankText(row.rankFrom, row.rankTo), row.rewards));
        multi.isRealReward = row.realReward == 1;
        // Rows without a member id keep an empty emblem id, which the cell takes as a sign to hide
        // the emblem.
        if (row.boyfriendMemberId != 0)
            multi.emblemImageId =
                Master<BoyfriendMemberMasterAccessor>().Find(memberId, row.boyfriendMemberId)->imageId;
    }
    return table;
}

Table<Multi> FirstHalfRanking(int eventId, int memberId)
{
    Table<Multi> table;
    // The counter is raised before it is stored, so the first band gets icon 1. A row with 0 would
    // show no icon.
    for (int icon = 0; const Band& band : FirstHalfBands(eventId, memberId))
        table.rows.emplace_back(MultiOf(RankText(band.rankFrom, band.rankTo), band.rewards)).rankIcon = ++icon;
    return table;
}

Table<Multi> Relationships(int eventId, int memberId)
{
    // The current schedule's id is used twice: to find the player's own relationship and to pick
    // the rows. Rewards of other schedules do not appear.
    const int today = Master<EventKrsScheduleMasterAccessor>().GetCurrentScheule(eventId).id;
    const auto own = Store<EventKrsUserRelationship>().GetRelationShip(memberId, today);
    Table<Multi> table;
    // A relationship counts as reached when the own id is at least the row's, so the ids have to
    // rise with the stages. Without an own entry, no row is marked.
    for (const auto& row : MemberRows<EventKrsRewardRelationshipMasterAccessor>(eventId, memberId))
        if (row.scheduleId == today)
            table.rows.push_back(
                MultiOf(Master<EventKrsRelationshipMasterAccessor>().Find(eventId, row.relationshipId)->name,
                        row.rewards, own && own->relationshipId >= row.relationshipId));
    return table;
}

Table<Single> Emotions(int eventId, int memberId, int emotionId)
{
    const int today = Master<EventKrsScheduleMasterAccessor>().GetCurrentScheule(eventId).id;
    const auto own = Store<EventKrsUserEmotion>().GetUserEmotion(memberId, today, emotionId);
    Table<Single> table;
    // This table is keyed by emotion before member, unlike the other member tables, so the
    // arguments must keep this order. All of them are ints and the compiler would not notice a
    // swap.
    for (const auto& row : MemberRows<EventKrsRewardEmotionMasterAccessor>(eventId, emotionId, memberId))
        if (row.scheduleId == today)
        {
            Single& single = table.rows.emplace_back(SingleOf(row.rewards, row.pickUpFlag));
            single.goalLabel = Master<EventKrsEmotionMasterAccessor>().Find(eventId, emotionId)->name;
            single.goal = ToPriceFormat(row.emotionPoint);
            // Points equal to the goal are enough: 300 reaches a row of 300. If the store has no
            // entry for this member, schedule and emotion, nothing is marked.
            single.hasGot = own && own->emotionPoint >= row.emotionPoint;
        }
    return table;
}

} // namespace RewardTables
