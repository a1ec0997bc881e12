/*
 * Tells an event's kind and which of its periods holds now from its row in the events table, and
 * sends lookups to the tables of that kind. GetKind steers photos, stories, tips and the skip
 * ticket limit, and a kind without a table gets null, 0 or an empty list. The gauges, the box
 * gacha, the cleared lanes and the titles go straight to one kind's tables without checking it, so
 * the caller must know the kind.
 */
#include "rules/EventUtil.h"

#include "api/userdata/EventSmrUserGachaCount.h"
#include "core/util/CollectionExtensions.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Boyfriend.h"
#include "masterdata/tables/EventKrsCollectionphoto.h"
#include "masterdata/tables/EventKrsConstant.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "masterdata/tables/EventKrsStory.h"
#include "masterdata/tables/EventKrsTips.h"
#include "masterdata/tables/EventMesConstant.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventMesTips.h"
#include "masterdata/tables/EventSmrCollectionphoto.h"
#include "masterdata/tables/EventSmrConstant.h"
#include "masterdata/tables/EventSmrGachaReward.h"
#include "masterdata/tables/EventSmrGachaSetting.h"
#include "masterdata/tables/EventSmrMemoryrank.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrStory.h"
#include "masterdata/tables/EventSmrTips.h"
#include "masterdata/tables/Events.h"

namespace EventUtil
{

namespace
{

bool IsBetween(int eventId, std::string DTOEvents::* from, std::string DTOEvents::* to)
{
    const DTOEvents& event = Master<EventsMasterAccessor>().Require(eventId);
    return DateUtil::IsBetween(event.*from, event.*to, GameClock::Now());
}

/// The rows of the table that the event's kind has.
template<class Row, class KrsTable, class MesTable, class SmrTable>
std::vector<const Row*> RowsOfKind(int eventId)
{
    std::vector<const Row*> rows;
    const auto take = [&](auto& table)
    {
        // The loop variable has to be a reference: its address is kept, and the address of a local
        // copy would dangle. The rows stay owned by their tables.
        for (const Row& row : table.All(eventId))
            rows.push_back(&row);
    };
    const Kind kind = GetKind(eventId);
    if (kind == Kind::Krs)
        take(Master<KrsTable>());
    else if (kind == Kind::Mes)
        take(Master<MesTable>());
    else if (kind == Kind::Smr)
        take(Master<SmrTable>());
    return rows;
}

} // namespace

Kind GetKind(int eventId)
{
    const std::string& type = Master<EventsMasterAccessor>().Require(eventId).type;
    // The type must match exactly; any other text is None, for which RowsOfKind returns an empty
    // list.
    return type == "krs" ? Kind::Krs : type == "mes" ? Kind::Mes : type == "smr" ? Kind::Smr : Kind::None;
}

bool IsOpen(int eventId)
{
    return IsBetween(eventId, &DTOEvents::startAt, &DTOEvents::completedAt);
}

bool IsFirstHalfPeriod(int eventId)
{
    return Master<EventsMasterAccessor>().IsFirstHalfPeriod(eventId);
}

bool IsSecondHalfPeriod(int eventId)
{
    return IsBetween(eventId, &DTOEvents::secondHalfStartAt, &DTOEvents::endAt);
}

// Both ends count, so at the very moment of endAt this and IsSecondHalfPeriod are both true. The
// same goes for resultStartAt and IsAnnouncementPeriod.
bool IsCountingPeriod(int eventId)
{
    return IsBetween(eventId, &DTOEvents::endAt, &DTOEvents::resultStartAt);
}

bool IsAnnouncementPeriod(int eventId)
{
    return IsBetween(eventId, &DTOEvents::resultStartAt, &DTOEvents::completedAt);
}

std::string GetEventTopAnimationBundleName(int eventId)
{
    return fmt::format("misc/animations/event/top/{0}/{0}_prefab", eventId);
}

const BaseDTOEventCollectionPhoto* FindEventCollectionPhoto(int eventId, int id)
{
    const Kind kind = GetKind(eventId);
    if (kind == Kind::Smr)
        return Master<EventSmrCollectionphotoMasterAccessor>().Find(eventId, id);
    if (kind == Kind::Krs)
        return Master<EventKrsCollectionphotoMasterAccessor>().Find(eventId, id);
    return nullptr;
}

int CountEventCollectionPhotos(int eventId)
{
    const Kind kind = GetKind(eventId);
    return static_cast<int>(kind == Kind::Smr   ? Master<EventSmrCollectionphotoMasterAccessor>().All(eventId).size()
                            : kind == Kind::Krs ? Master<EventKrsCollectionphotoMasterAccessor>().All(eventId).size()
                                                : 0);
}

std::vector<const BaseDTOEventStory*> FindEventStory(int eventId)
{
    return RowsOfKind<BaseDTOEventStory, EventKrsStoryMasterAccessor, EventMesStoryEpisodeMasterAccessor,
                      EventSmrStoryMasterAccessor>(eventId);
}

std::vector<const BaseDTOEventTips*> FindEventTips(int eventId, int categoryId, bool must)
{
    auto tips = RowsOfKind<BaseDTOEventTips, EventKrsTipsMasterAccessor, EventMesTipsMasterAccessor,
                           EventSmrTipsMasterAccessor>(eventId);
    std::erase_if(tips, [&](const BaseDTOEventTips* row)
                  { return (must ? row->mustDisplayCategory : row->category) != categoryId; });
    return tips;
}

int GetSpecialSkipTicketLimit(int eventId)
{
    if (GetKind(eventId) == Kind::Krs)
        return StringUtil::StringToInt(
            Master<EventKrsConstantMasterAccessor>().GetStrValue(eventId, "USE_SPECIALSKIPTICKET_LIMIT"));
    constexpr int limitId = 3; // the other kinds know it by its id
    // Krs has returned above, so its table only fills the template's place here. Without a row of
    // that id the limit is 0.
    for (const BaseDTOConstant* constant :
         RowsOfKind<BaseDTOConstant, EventKrsConstantMasterAccessor, EventMesConstantMasterAccessor,
                    EventSmrConstantMasterAccessor>(eventId))
        if (constant->id == limitId)
            return StringUtil::StringToInt(constant->value);
    return 0;
}

// The totals run on from rank to rank, so the gauge takes differences. If rank 4 begins at 300 and
// rank 5 at 450, 360 experience gives Exp 60 of NeedExp 150. Both rows must exist.
BaseGaugeData GetMemoryRankGaugeData(int eventId, int nowRank, int nowExp, int maxRank)
{
    auto& ranks = Master<EventSmrMemoryrankMasterAccessor>();
    const int reachedAt = ranks.Find(eventId, nowRank)->totalExperience;
    return {.Exp = nowExp - reachedAt,
            .NeedExp = ranks.Find(eventId, nowRank + 1)->totalExperience - reachedAt,
            .Level = nowRank,
            .MaxLevel = maxRank};
}

BaseGaugeData GetRepeatMemoryRankGaugeData(int eventId, int nowExp)
{
    auto& ranks = Master<EventSmrMemoryrankMasterAccessor>();
    const DTOEventSmrMemoryrank* repeated = FirstWith(ranks.All(eventId), &DTOEventSmrMemoryrank::isRepeatable, 1);
    // A step of 0 would divide by zero below, so it gives a default gauge, as does a table without
    // a repeatable row.
    if (!repeated || repeated->totalExperience == 0)
        return {};
    // On the repeatable row totalExperience is the cost of a single rank, not a running total.
    // With a step of 200 after rank 50 at 10000, 10500 experience is 500 over: Level 52 with Exp
    // 100 of 200.
    const int step = repeated->totalExperience;
    // The last regular rank has to sit at the id just before the repeatable one.
    const DTOEventSmrMemoryrank* last = ranks.Find(eventId, repeated->id - 1);
    const int over = nowExp - last->totalExperience;
    return {.Exp = over % step, .NeedExp = step, .Level = last->id + over / step, .MaxLevel = INT32_MAX};
}

// Sums the copies in the box and takes away those drawn. With reset items of 1 and 2 copies, 3
// draws of them bring left to 0. Draws of other rewards are passed over, except in a box that
// loops, where every reward counts.
bool IsBoxGachaReset(int eventId, int settingId)
{
    const bool isLoop = Master<EventSmrGachaSettingMasterAccessor>().Find(eventId, settingId)->isLoop != 0;
    std::set<int> needed;
    int left = 0;
    for (const DTOEventSmrGachaReward& reward : Master<EventSmrGachaRewardMasterAccessor>().All(eventId))
        if (reward.settingId == settingId && (isLoop || reward.isResetItem == 1))
        {
            needed.insert(reward.id);
            left += reward.boxCount;
        }
    for (const auto& drawn : Store<EventSmrUserGachaCount>().GetUserGachaCounts(settingId))
        if (isLoop || needed.contains(drawn->rewardId))
            left -= drawn->number;
    return left == 0;
}

bool IsLaneCleared(int eventId, int laneId, const std::vector<int>& clearBattleIds)
{
    const auto stages =
        AllWith(Master<EventSmrQuestStageMasterAccessor>().All(eventId), &DTOEventSmrQuestStage::laneId, laneId);
    // all_of is true for an empty list, so a lane without stages has to be ruled out first.
    return !stages.empty() &&
           std::ranges::all_of(stages, [&](const DTOEventSmrQuestStage* stage)
                               { return CollectionExtensions::Contains(clearBattleIds, stage->id); });
}

int GetBoyfriendId(int eventId, int memberId, int rank, bool privilege)
{
    // The order decides when several apply: a real reward beats the privilege, and the privilege
    // beats a border rank. The privilege needs no band, so it earns its title at any rank.
    const auto* band = Master<EventKrsRewardRankingTotalMasterAccessor>().GetByRank(eventId, memberId, rank);
    const char* type = band && band->realReward == 1 ? "DestinyBoyfriend"
                       : privilege                   ? "LuckyBoyfriend"
                       : band && band->isBorder == 1 ? "Boyfriend"
                                                     : nullptr;
    const DTOBoyfriend* title = type ? Master<BoyfriendMasterAccessor>().GetByType(type) : nullptr;
    return title ? title->id : 0;
}

} // namespace EventUtil
