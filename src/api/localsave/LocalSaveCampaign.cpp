/*
 * Remembers the member chosen for each campaign, and the state of a single campaign in lotyData.
 * GetLotyData starts with defaults when another campaign is asked for, so the queries built on it
 * can write. The functions that save lotyData set the campaign id but leave the other fields, so
 * GetLotyData has to run first when the campaign changes.
 */
#include "api/localsave/LocalSaveCampaign.h"

#include "api/localsave/Entries.h"
#include "core/util/GameClock.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignLotyNotation.h"

namespace
{
bool IsClosed(int campaignId)
{
    const DTOCampaign* campaign = Master<CampaignMasterAccessor>().Find(campaignId);
    // A campaign that is not in the master data counts as closed too.
    return !campaign || !DateUtil::IsBetween(campaign->startAt, campaign->endAt, GameClock::Now());
}
} // namespace

void LocalSaveCampaign::RemoveIfClosed()
{
    // Entries with campaign 0 are kept, whatever the master data says.
    const auto isOver = [](const HonoData& data) { return data.campaignId != 0 && IsClosed(data.campaignId); };
    if (std::erase_if(honoData, isOver) > 0)
        Save();
}

void LocalSaveCampaign::SaveLocalHonoMember(int campaignId, int memberId)
{
    Entries::FindOrAdd(honoData, &HonoData::campaignId, campaignId).memberId = memberId;
    Save();
}

int LocalSaveCampaign::GetHonoMember(int campaignId) const
{
    const HonoData* data = Entries::Find(honoData, &HonoData::campaignId, campaignId);
    return data ? data->memberId : 0;
}

const LocalSaveCampaign::LotyData& LocalSaveCampaign::GetLotyData(int campaignId)
{
    if (lotyData.campaignId != campaignId)
    {
        // The id becomes 0, not campaignId: with 5 stored and 7 asked for, further calls for 7
        // reset and save again until a save function writes 7.
        lotyData = {};
        Save();
    }
    return lotyData;
}

void LocalSaveCampaign::SaveLocalLotyNotation(int campaignId, int tosId)
{
    lotyData.campaignId = campaignId;
    lotyData.termsOfServiceId = tosId;
    Save();
}

void LocalSaveCampaign::SaveLotyMemberId(int campaignId, int memberId)
{
    lotyData.campaignId = campaignId;
    lotyData.memberId = memberId;
    Save();
}

void LocalSaveCampaign::SaveLotyOpened(int campaignId)
{
    lotyData.campaignId = campaignId;
    lotyData.isFirstOpen = false;
    Save();
}

void LocalSaveCampaign::SaveLotyEntry(int campaignId)
{
    lotyData.campaignId = campaignId;
    lotyData.isEntried = true;
    Save();
}

void LocalSaveCampaign::SaveLotyLastForceOpenedAt(int campaignId)
{
    lotyData.campaignId = campaignId;
    lotyData.lastForceOpenedAt = GameClock::Now().Format();
    Save();
}

bool LocalSaveCampaign::IsLotyForceOpenedToday(int campaignId)
{
    return DateUtil::IsInGameDay(GetLotyData(campaignId).lastForceOpenedAt);
}

bool LocalSaveCampaign::IsAgreementLotyTermsOfService(int campaignId)
{
    // Terms are compared by id: having accepted 3 is enough while the latest is 3, but not once it
    // is 4. After a reset the accepted id is 0.
    return GetLotyData(campaignId).termsOfServiceId >=
           Master<CampaignLotyNotationMasterAccessor>().GetLastestNotation(campaignId).id;
}
