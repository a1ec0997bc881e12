#pragma once

#include <optional>
#include <string_view>
#include <vector>

struct DTOCampaign;
struct DTOCampaignHsupBonus;

struct CampaignUtil
{
    /// Those of a kind, or of all kinds, that run now; by ascending `descsort`.
    static std::vector<const DTOCampaign*> GetAllActiveCampaigns(std::string_view type = {});

    /// The raises of quest rewards that hold now. Of two for the same reward, the first counts.
    static std::vector<const DTOCampaignHsupBonus*> GetActiveHsupBonus();
    /// What a quest gives of a reward while it is raised; nothing while it is not.
    static std::optional<int> GetRaisedNumber(int masterId, int number);
};
