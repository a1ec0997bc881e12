/*
 * Works out which label a badge shows now and keeps the answer until a period starts or ends. Each
 * kind of label has a cache with a validity window: a call first asks whether the window holds,
 * and otherwise reads the tables and sets the window anew. Campaign labels are built all together
 * and then looked up by location and event, while the material term is a single text.
 */
#include "rules/PeriodLabels.h"

#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleMaterialTerm.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignHsupBadge.h"

namespace
{

constexpr int LOVE_BATTLE = 1;
constexpr int EVENT = 2;

/// How long what was worked out from periods holds. A new one never does.
class Validity
{
public:
    // The lower bound makes a clock that was set back end the validity too.
    bool HoldsAt(DateTime now) const { return _lastUpdate <= now && now < _nextUpdate; }

    // Has to come before the calls of EndWithChangeOf, which compare with this time and can only
    // bring the end forward.
    void Begin(DateTime now)
    {
        _lastUpdate = now;
        _nextUpdate = DateTime(9999, 12, 31);
    }
    // Keeps the nearest change that is still ahead. Begun on 10 June, periods of 1 to 20 June and
    // 15 to 30 June give 15 June. An end that is exactly now leaves an empty window, so the next
    // call works everything out again.
    void EndWithChangeOf(std::string_view startAt, std::string_view endAt)
    {
        if (const DateTime start = DateUtil::StringToDateTime(startAt); start > _lastUpdate)
            _nextUpdate = std::min(_nextUpdate, start);
        if (const DateTime end = DateUtil::StringToDateTime(endAt); end >= _lastUpdate) // the end belongs to the period
            _nextUpdate = std::min(_nextUpdate, end);
    }

private:
    DateTime _lastUpdate;
    DateTime _nextUpdate;
};

std::vector<int> Numbers(std::string_view cell)
{
    std::vector<int> numbers;
    for (const std::string_view piece : Cells::Split(cell, '|'))
        if (const auto number = Cells::TryInt(piece))
            numbers.push_back(*number);
    return numbers;
}

// A campaign whose badge row cannot be found loses only its own label; the exception must not stop
// the rebuild for the others.
const DTOCampaignHsupBadge* BadgeOf(int campaignId)
{
    try
    {
        return Master<CampaignHsupBadgeMasterAccessor>().Find(campaignId, campaignId);
    }
    catch (const std::runtime_error& error)
    {
        LogError("a campaign shows no badge: {}", error.what());
        return nullptr;
    }
}

struct CampaignLabels
{
    Validity validity;
    std::map<std::pair<int, int>, std::string> labels; // by location and event

    void Rebuild(DateTime now)
    {
        // Sorted by descsort, so that later campaigns overwrite the labels of earlier ones in
        // Enter. Those with an equal descsort keep the table's order, and the last row wins.
        std::multimap<int, const DTOCampaign*> campaigns;
        for (const DTOCampaign& campaign : Master<CampaignMasterAccessor>().All())
            if (campaign.type == "hsup")
                campaigns.emplace(campaign.descsort, &campaign);

        labels.clear();
        validity.Begin(now);
        for (const auto& [descsort, campaign] : campaigns)
        {
            // Campaigns that do not run now count here as well: the start of a coming one has to
            // end the validity.
            validity.EndWithChangeOf(campaign->startAt, campaign->endAt);
            if (DateUtil::IsBetween(campaign->startAt, campaign->endAt, now))
                if (const DTOCampaignHsupBadge* badge = BadgeOf(campaign->id))
                    Enter(*badge, campaign->name);
        }
    }

    void Enter(const DTOCampaignHsupBadge& badge, const std::string& name)
    {
        const std::vector<int> locations = Numbers(badge.badgeDisplay);
        if (std::ranges::count(locations, LOVE_BATTLE))
            labels[{LOVE_BATTLE, 0}] = name;
        // Locations "1|2" with the events "5|7" fill the keys {1, 0}, {2, 5} and {2, 7}.
        if (std::ranges::count(locations, EVENT))
            for (const int eventId : Numbers(badge.eventId))
                labels[{EVENT, eventId}] = name;
    }
};

struct TermLabel
{
    Validity validity;
    std::string label;
};

} // namespace

std::optional<std::string> PeriodLabels::Campaign(int location, int eventId)
{
    CampaignLabels& known = Master<CampaignLabels>();
    if (const DateTime now = GameClock::Now(); !known.validity.HoldsAt(now))
        known.Rebuild(now);
    // The event's own label goes first, then the one under 0. Love battles are entered under 0
    // alone, so for them any event id leads to the same label.
    for (const int key : {eventId, 0})
        if (const auto found = known.labels.find({location, key}); found != known.labels.end())
            return found->second;
    return std::nullopt;
}

std::optional<std::string> PeriodLabels::MaterialTerm(bool isShortName)
{
    TermLabel& known = Master<TermLabel>();
    const DateTime now = GameClock::Now();
    if (known.validity.HoldsAt(now))
        return known.label;

    auto& terms = Master<BattleMaterialTermMasterAccessor>();
    const DTOBattleMaterialTerm* term = terms.GetActiveTerm();
    // Returns before the window is begun, so nothing is cached and the next call asks for the
    // active term again.
    if (!term || term->IsDefaultTerm())
        return std::nullopt;
    known.validity.Begin(now);
    // Every term's dates go in, not just the active one's, because another term's start can change
    // the answer too.
    for (const DTOBattleMaterialTerm& row : terms.All())
        known.validity.EndWithChangeOf(row.startAt, row.endAt);
    return known.label = isShortName ? term->shortName : term->name;
}
