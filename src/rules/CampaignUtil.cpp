/*
 * Picks the campaigns that run now and derives from those of type "hsup" by how much quest rewards
 * are raised. GetRaisedNumber walks the list of GetActiveHsupBonus, which follows the order of
 * GetAllActiveCampaigns, so `descsort` decides which of two raises wins.
 */
#include "rules/CampaignUtil.h"

#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignHsupBonus.h"

std::vector<const DTOCampaign*> CampaignUtil::GetAllActiveCampaigns(std::string_view type)
{
    auto active = AllWhere(Master<CampaignMasterAccessor>().All(),
                           [&, now = GameClock::Now()](const DTOCampaign& campaign)
                           {
                               return (type.empty() || campaign.type == type) &&
                                      DateUtil::IsBetween(campaign.startAt, campaign.endAt, now);
                           });
    // Stable, so campaigns with an equal `descsort` keep their order in the table.
    std::ranges::stable_sort(active, {}, &DTOCampaign::descsort);
    return active;
}

std::vector<const DTOCampaignHsupBonus*> CampaignUtil::GetActiveHsupBonus()
{
    std::vector<const DTOCampaignHsupBonus*> raises;
    for (const DTOCampaign* campaign : GetAllActiveCampaigns("hsup"))
        for (const DTOCampaignHsupBonus& raise : Master<CampaignHsupBonusMasterAccessor>().All(campaign->id))
            raises.push_back(&raise);
    return raises;
}

std::optional<int> CampaignUtil::GetRaisedNumber(int masterId, int number)
{
    // The value is a percentage on top: 15 with a value of 50 gives 15 * 150 / 100 = 22, with the
    // fraction dropped. The product is made in 64 bits, so a large number doesn't overflow before
    // the division.
    for (const DTOCampaignHsupBonus* raise : GetActiveHsupBonus())
        if (raise->relationId == masterId)
            return static_cast<int>(std::int64_t{number} * (100 + raise->value) / 100);
    return std::nullopt;
}
