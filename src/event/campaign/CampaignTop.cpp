/*
 * Finds the campaign's row by the id in the page's scheduler, and puts its background and logo on
 * the page.
 */
#include "event/campaign/CampaignTop.h"

#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Campaign.h"
#include "resources/ResourceManager.h"

const DTOCampaign& CampaignTopLayoutSceneController::Campaign() const
{
    return Master<CampaignMasterAccessor>().Require(GetScheduler()->GetCampaignId());
}

Task<> CampaignTopLayoutSceneController::LoadBgAndLogoImage()
{
    const std::string path = fmt::format("misc/campaign/{}/textures/{}/campaign_top_", Campaign().type, Campaign().id);
    const auto bg = co_await ResourceManager::LoadAssetAsync<Sprite>(path + "bg_jpg");
    // Without a logo node nothing more is loaded; with one, the background waits for it too.
    if (_logo)
    {
        const auto logo = co_await ResourceManager::LoadAssetAsync<Sprite>(path + "logo_png");
        _logo->SetSprite(*logo);
    }
    _bg->SetSprite(*bg);
}
