#pragma once

#include "api/userdata/InformationModel.h"
#include "engine/base/Node.h"

class BadgeUnit;
class CampaignBadgeUnit;
class MaterialQuestBadgeUnit;
struct ChallengeReceivableModel;

/// The badges that my page and the menu both show on their buttons.
class HomeBadges final : public Component
{
public:
    /// Shows them, and keeps the counts up to date from then on.
    void RegisterObserveList();

    /// Asks the server, unless the player is still in the tutorial.
    Task<> FetchNews();
    const std::vector<InformationModel>& GetNews() const { return _informationModels; }

    void UpdateGachaBadge();
    void UpdateMaterialBadge();

    /// Rewards that wait; those of limited missions do not count.
    static int CountChallenges(const ChallengeReceivableModel& receivable);
    /// Unread news; only the important ones count.
    static int CountNews(std::vector<InformationModel> news);

    FIELDS(Component, _presentBadge, _challengeBadge, _newsBadge, _gachaBadge, _materialCampaignBadge,
           _questCampaignBadge)

private:
    void UpdateNewsBadge();

    Ptr<BadgeUnit> _presentBadge;
    Ptr<BadgeUnit> _challengeBadge;
    Ptr<BadgeUnit> _newsBadge;
    Ptr<BadgeUnit> _gachaBadge;
    Ptr<MaterialQuestBadgeUnit> _materialCampaignBadge;
    Ptr<CampaignBadgeUnit> _questCampaignBadge;
    std::vector<InformationModel> _informationModels;
};
