#pragma once

// Kinds of data for which the master-data file has no table yet, so nothing asks for them.

struct CampaignsMasterAccessor
{
};

struct ChallengeContentCategoryMasterAccessor
{
};

struct MedalExchangeItemMasterAccessor
{
};

struct TalkMessageMasterAccessor
{
};
