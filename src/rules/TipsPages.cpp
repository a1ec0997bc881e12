/*
 * Builds lists of help pages from the tips tables. Every public function chooses a table and a
 * condition, and one shared helper filters the rows and turns them into pages, joining folder and
 * image name into the path. Ordinary tips share one folder, while those of events and campaigns
 * have a folder for each type and id.
 */
#include "rules/TipsPages.h"

#include "masterdata/Master.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignHonoTips.h"
#include "masterdata/tables/CampaignLotyTips.h"
#include "masterdata/tables/EventKrsTips.h"
#include "masterdata/tables/EventMesTips.h"
#include "masterdata/tables/EventSmrTips.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Tips.h"

namespace TipsPages
{

namespace
{

constexpr const char* NORMAL_TIP_IMAGE_PATH = "misc/textures/999_tips/01_common";
constexpr const char* EVENT_TIP_IMAGE_PATH = "misc/textures/999_tips/02_event";
constexpr const char* CAMPAIGN_TIP_IMAGE_PATH = "misc/textures/999_tips/03_campaign";

Pages Convert(const auto& rows, const std::string& folder, const auto& isWanted)
{
    Pages pages;
    for (const auto& row : rows)
        if (isWanted(row))
            pages.push_back({row.id, row.title, folder + "/" + row.imageId});
    return pages;
}

// The table has to be named by the caller, the other types are deduced. The content's id serves
// twice: it selects the rows and ends the folder, as in "misc/textures/999_tips/02_event/krs/12"
// for event 12 of the type "krs".
template<class Table>
Pages OfTable(const char* path, const auto& content, const auto& isWanted)
{
    return Convert(Master<Table>().All(content.id), fmt::format("{}/{}/{}", path, content.type, content.id), isWanted);
}

} // namespace

Pages OfCategory(int category)
{
    return Convert(Master<TipsMasterAccessor>().All(), NORMAL_TIP_IMAGE_PATH,
                   [&](const DTOTips& row) { return row.category == category; });
}

Pages OfIds(const std::vector<int>& tipsIds)
{
    // Walks the table and not the ids, so the order of tipsIds has no effect, an id given twice
    // yields one page and an unknown id yields none.
    return Convert(Master<TipsMasterAccessor>().All(), NORMAL_TIP_IMAGE_PATH,
                   [&](const DTOTips& row) { return std::ranges::find(tipsIds, row.id) != tipsIds.end(); });
}

Pages OfContent(int contentId, int category, bool must)
{
    // Generic because each tips table has its own row type; every table used below must therefore
    // have both category fields.
    const auto isWanted = [&](const auto& row) { return (must ? row.mustDisplayCategory : row.category) == category; };
    // Events go first. Once an event has the id, campaigns are not tried, even if the event's type
    // has no tips table and the result is empty.
    if (const DTOEvents* event = Master<EventsMasterAccessor>().Find(contentId))
    {
        if (event->type == "krs")
            return OfTable<EventKrsTipsMasterAccessor>(EVENT_TIP_IMAGE_PATH, *event, isWanted);
        if (event->type == "mes")
            return OfTable<EventMesTipsMasterAccessor>(EVENT_TIP_IMAGE_PATH, *event, isWanted);
        if (event->type == "smr")
            return OfTable<EventSmrTipsMasterAccessor>(EVENT_TIP_IMAGE_PATH, *event, isWanted);
    }
    else if (const DTOCampaign* campaign = Master<CampaignMasterAccessor>().Find(contentId))
    {
        if (campaign->type == "hono")
            return OfTable<CampaignHonoTipsMasterAccessor>(CAMPAIGN_TIP_IMAGE_PATH, *campaign, isWanted);
        if (campaign->type == "loty")
            return OfTable<CampaignLotyTipsMasterAccessor>(CAMPAIGN_TIP_IMAGE_PATH, *campaign, isWanted);
    }
    return {};
}

Pages Daily(int campaignId, int category)
{
    const DTOCampaign* campaign = Master<CampaignMasterAccessor>().Find(campaignId);
    // The type must be checked before the table is read, since the path is built from the
    // campaign's type and only this table's rows are asked for isDaily.
    if (!campaign || campaign->type != "loty")
        return {};
    return OfTable<CampaignLotyTipsMasterAccessor>(CAMPAIGN_TIP_IMAGE_PATH, *campaign,
                                                   [&](const DTOCampaignLotyTips& row)
                                                   { return row.isDaily == 1 && row.category == category; });
}

} // namespace TipsPages
