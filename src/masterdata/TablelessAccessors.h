#pragma once

// Kinds of data for which the master-data file has no table. Master<T>() does not know them.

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
