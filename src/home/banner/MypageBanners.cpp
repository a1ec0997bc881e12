/*
 * Fills the two home page carousels and sends a click on a banner to its destination. Initialize
 * gets the running rows through List and hands them to the snap controller with two callbacks;
 * endAction calls Initialize again, so the tables and the clock are read anew. Ids travel as text:
 * Running writes them with to_string, and OnClickBanner turns them back with NumberIn. A click on
 * a lottery campaign may first wait for the player to agree to its terms.
 */
#include "home/banner/MypageBanners.h"

#include "api/localsave/LocalSaveCampaign.h"
#include "api/localsave/LocalSaveMypage.h"
#include "core/util/GameClock.h"
#include "engine/base/ComponentClass.h"
#include "home/challenge/ChallengePopup.h"
#include "home/news/NewsPopup.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Banner.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/CampaignLotyNotation.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "popup/event/GoToEventTop.h"
#include "popup/text/ScrollTextPopup.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/header/HeaderMoney.h"
#include "shell/page/OpenPage.h"
#include "ui/banner/Banner.h"

COMPONENT(MypageBannerListComponent)
COMPONENT(MypageEventBannerListComponent)

namespace
{

/// The rows between their start and that end, the highest by that order first.
template<class Row>
std::vector<const Row*> RunningRows(const std::vector<Row>& rows, std::string Row::* end, int Row::* order)
{
    // The end column is a parameter because the tables differ: banners run until endAt, events and
    // campaigns until completedAt.
    auto running =
        AllWhere(rows, [&](const Row& row) { return DateUtil::IsBetween(row.startAt, row.*end, GameClock::Now()); });
    // Stable, so rows of equal order keep their table order: orders 1, 3, 3 give the two 3s as
    // they stood, then the 1.
    std::ranges::stable_sort(running, std::greater(), order);
    return running;
}

// Text that cannot be read as a number becomes 0 instead of an error.
int NumberIn(std::string_view value)
{
    return Cells::TryInt(value).value_or(0);
}

// An unknown id or another type opens nothing.
void EventTop(int eventId)
{
    const DTOEvents* event = Master<EventsMasterAccessor>().Find(eventId);
    if (event && event->type == "smr")
        OpenPage(EventSmrTopSceneContext{.eventId = eventId}, {.clearHistory = true});
    else if (event && event->type == "krs")
        OpenPage(EventKrsTopSceneContext{.eventId = eventId}, {.clearHistory = true});
}

void EventDestination(int eventId, std::string_view destination)
{
    if (destination == "PROMOTION")
        OpenPage(EventKrsPromotionSceneContext{.eventId = eventId});
    else if (destination == "TOP")
        EventTop(eventId);
}

/// Its page stays open for the winners, but there is nothing left to join.
bool IsLotteryOver(const DTOCampaign& campaign)
{
    // The banner stays listed until completedAt, so between endAt and then it can still be clicked
    // while this is true.
    return campaign.type == "loty" && DateUtil::StringToDateTime(campaign.endAt) < GameClock::Now();
}

// Asks only when no agreement is saved for the campaign. A refusal saves nothing, so the next
// click asks again.
Task<bool> AgreesToLotteryTerms(int campaignId)
{
    if (LocalSaveCampaign::Instance().IsAgreementLotyTermsOfService(campaignId))
        co_return true;

    const DTOCampaignLotyNotation terms = Master<CampaignLotyNotationMasterAccessor>().GetLastestNotation(campaignId);
    const auto popup = co_await ScrollTextPopup::ShowScrollTextPopup(terms.title, terms.text, true);
    popup->SetPopupButtonName(Message(Msg::COMMON_LABEL_CLOSE), Message(Msg::COMMON_LABEL_AGREE));
    if (!co_await popup->WaitForAnswer())
        co_return false;
    LocalSaveCampaign::Instance().SaveLocalLotyNotation(campaignId, terms.id);
    co_return true;
}

Task<> GoToCampaignTop(int campaignId)
{
    const DTOCampaign& campaign = Master<CampaignMasterAccessor>().Require(campaignId);
    // The order of the conditions matters: once the lottery is over the right side of the || is
    // not run, and the page opens without asking for the terms.
    if (campaign.type == "hono")
        OpenPage(CampaignHonoTopSceneContext{.campaignId = campaignId});
    else if (campaign.type == "loty" && (IsLotteryOver(campaign) || co_await AgreesToLotteryTerms(campaignId)))
        OpenPage(CampaignLotyTopContext{.campaignId = campaignId});
}

} // namespace

void BannerListComponent::Initialize()
{
    const auto context = std::make_shared<Banner::BannerContext>();
    context->bannerList = List();
    for (const BannerData& banner : context->bannerList)
        context->cellIdList.push_back(banner.bannerId);
    context->onClickBanner = [this](const BannerData& data) { OnClickBanner(data); };
    // When a banner's period ends the whole carousel is set up again with a fresh context, which
    // also drops other rows that have ended meanwhile.
    context->endAction = [this](const BannerData&) { Initialize(); };
    _snapController->Initialize(context);
    _nothing->SetActive(context->bannerList.empty());
}

std::vector<BannerData> MypageBannerListComponent::Running()
{
    std::vector<BannerData> banners;
    for (const DTOBanner* row : RunningRows(Master<BannerMasterAccessor>().All(), &DTOBanner::endAt, &DTOBanner::sort))
        banners.push_back({std::to_string(row->id), static_cast<BannerType>(row->type)});
    return banners;
}

// "12-TOP" gives 12 and "TOP". A plain "12" gives 12 and an empty word, for which EventDestination
// opens nothing.
std::pair<int, std::string> MypageBannerListComponent::SplitEventPartsValue(std::string_view value)
{
    const auto parts = Cells::Split(value, '-');
    return {NumberIn(parts[0]), std::string(parts.size() > 1 ? parts[1] : "")};
}

void MypageBannerListComponent::OnClickBanner(const BannerData& data)
{
    // How the text is read depends on the type: a number for gacha and item shop, an id with a
    // word for event parts, an enum name for challenges. News passes it on as it is.
    const std::string& value = Master<BannerMasterAccessor>().Require(NumberIn(data.bannerId)).value;
    switch (data.bannerType)
    {
    case BannerType::PRODUCT_SHOP:
        return showShopProductPopup().Forget();
    case BannerType::GACHA:
        return OpenPage(GachaSceneContext{.initGachaId = NumberIn(value)});
    case BannerType::EVENT_PARTS:
        return std::apply(EventDestination, SplitEventPartsValue(value));
    case BannerType::NEWS:
        return NewsPopup::ShowNewsPopup(NewsPopup::NewsType::API, value).Forget();
    case BannerType::CHALLENGE:
        return ShowChallengePopup(ChallengeType(EnumValue(EnumMembers(ChallengeType()), value).value_or(0))).Forget();
    case BannerType::ITEM_SHOP:
        return OpenPage(ShopItemSceneContext{.shopId = NumberIn(value)});
    default:
        return;
    }
}

std::vector<BannerData> MypageEventBannerListComponent::Running()
{
    std::vector<BannerData> banners;
    const auto add = [&](int id, BannerType type, bool isOver = false)
    {
        const std::string text = std::to_string(id);
        // The new mark needs both: the lottery is not over, and the banner was not marked as read.
        banners.push_back({.bannerId = text,
                           .bannerType = type,
                           .newBadge = !isOver && !LocalSaveMypage::Instance().IsReadBadge(text)});
    };
    for (const DTOEvents* event :
         RunningRows(Master<EventsMasterAccessor>().All(), &DTOEvents::completedAt, &DTOEvents::descsort))
        add(event->id, BannerType::EVENT_TOP);
    for (const DTOCampaign* campaign :
         RunningRows(Master<CampaignMasterAccessor>().All(), &DTOCampaign::completedAt, &DTOCampaign::descsort))
        if (campaign->type != "hsup") // raises rewards, and has no page
            add(campaign->id, BannerType::INFO, IsLotteryOver(*campaign));
    return banners;
}

void MypageEventBannerListComponent::OnClickBanner(const BannerData& data)
{
    const int id = NumberIn(data.bannerId);
    if (data.bannerType == BannerType::EVENT_TOP) // a campaign may have an event's id
        return EventUtil::GoToEventTop(id, true);
    GoToCampaignTop(id).Forget();
    // GoToCampaignTop is not awaited, so the banner counts as read from the click on, whatever the
    // player answers to the terms.
    LocalSaveMypage::Instance().SetReadBadge(data.bannerId);
}
