#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// What the player chose and saw in campaigns.
struct LocalSaveCampaign : LocalSaveSingleton<LocalSaveCampaign>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveCampaign";

    struct HonoData : Record
    {
        int campaignId = 0;
        int memberId = 0;
        FIELDS(Record, campaignId, memberId)
    };

    struct LotyData : Record
    {
        int campaignId = 0;
        int termsOfServiceId = 0; // the terms that the player accepted
        int memberId = 0;
        std::string lastForceOpenedAt; // empty: never
        bool isFirstOpen = true;       // the page has not been opened yet
        bool isEntried = false;
        FIELDS(Record, campaignId, termsOfServiceId, memberId, lastForceOpenedAt, isFirstOpen, isEntried)
    };

    std::vector<HonoData> honoData;
    LotyData lotyData; // of the one campaign in progress
    FIELDS(Record, honoData, lotyData)

    /// Drops the choices of campaigns that are over.
    void RemoveIfClosed();
    void SaveLocalHonoMember(int campaignId, int memberId);
    /// 0 when none is chosen.
    int GetHonoMember(int campaignId) const;

    /// Begins anew for another campaign than the stored one.
    const LotyData& GetLotyData(int campaignId);
    void SaveLocalLotyNotation(int campaignId, int tosId);
    void SaveLotyMemberId(int campaignId, int memberId);
    void SaveLotyOpened(int campaignId);
    void SaveLotyEntry(int campaignId);
    void SaveLotyLastForceOpenedAt(int campaignId);

    bool IsLotyFirstOpen(int campaignId) { return GetLotyData(campaignId).isFirstOpen; }
    bool IsLotyEntried(int campaignId) { return GetLotyData(campaignId).isEntried; }
    bool IsLotyForceOpenedToday(int campaignId);
    /// Throws a std::runtime_error when the campaign has no terms.
    bool IsAgreementLotyTermsOfService(int campaignId);
};
