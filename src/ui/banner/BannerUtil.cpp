/*
 * Turns a banner's type, size and id into the path of its picture and the text about its remaining
 * time. The type decides whether the id is looked up among the banners, events or campaigns; for a
 * login bonus the id itself names the picture. A null row is checked at each use and gives no name
 * or an empty time line, except that an info banner without a campaign row still gets a path from
 * its plain id.
 */
#include "ui/banner/BannerUtil.h"

#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Banner.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"

using enum BannerType;

namespace
{

constexpr int ENDLESS_FROM_DAYS = 3650;

template<class Accessor>
auto* RowOf(const BannerData& data)
{
    // An id that is not a number is looked up as -1.
    return Master<Accessor>().Find(Cells::TryInt(data.bannerId).value_or(-1));
}

bool IsOfBannerTable(BannerType type)
{
    // For these types the picture's name comes from the banner row, not from the id.
    return std::ranges::count(std::array{PRODUCT_SHOP, GACHA, EVENT_PARTS, NEWS, CHALLENGE, ITEM_SHOP}, type);
}

std::string_view Folder(BannerType type)
{
    static const std::map<BannerType, std::string_view> folders{{PRODUCT_SHOP, "shop"},
                                                                {GACHA, "gacha"},
                                                                {EVENT_PARTS, "event_parts"},
                                                                {EVENT_TOP, "event"},
                                                                {LOGIN_BONUS, "loginbonus"},
                                                                {INFO, "info"},
                                                                {NEWS, "info"},
                                                                {CHALLENGE, "challenge"},
                                                                {ITEM_SHOP, "item_shop"}};
    // A type without an entry gives an empty folder instead of an exception from at().
    return folders.contains(type) ? folders.at(type) : "";
}

std::string_view Folder(BannerSize size)
{
    return size == BannerSize::S ? "s" : size == BannerSize::M ? "m" : size == BannerSize::SNS ? "sns" : "";
}

bool IsPast(std::string_view time)
{
    // Strictly later: at the very instant given, the time is not yet past.
    return GameClock::Now() > DateUtil::StringToDateTime(time);
}

std::string Remaining(std::string_view endAt)
{
    return DateUtil::RemainingTimeStr(DateUtil::StringToDateTime(endAt), Message(Msg::COMMON_LABEL_REMAINING), "",
                                      ENDLESS_FROM_DAYS);
}

std::string TextOf(const DTOEvents& event)
{
    if (!IsPast(event.endAt))
        return Remaining(event.endAt);
    // After endAt a "krs" event shows the counting text until resultStartAt is past, then the
    // reward text. Other types go straight to the reward text.
    const bool isCounting = event.type == "krs" && !IsPast(event.resultStartAt);
    return isCounting ? Message(Msg::EVENT_COUNTING) : Message(Msg::COMMON_TXT_PERIOD_REWARD_RECEIVE);
}

std::string TextOf(const DTOCampaign& campaign)
{
    if (!IsPast(campaign.endAt))
        return Remaining(campaign.endAt);
    return campaign.type == "loty" ? Message(Msg::CAMPAIGN_LOTY_CLOSED)
                                   : Message(Msg::COMMON_TXT_PERIOD_REWARD_RECEIVE);
}

template<class Row>
BannerUtil::TimeLine UntilCompleted(const Row* row)
{
    // The text changes at endAt but isOver turns true only after completedAt, so in between the
    // banner has a new text and its period still counts as running.
    return row ? BannerUtil::TimeLine{TextOf(*row), IsPast(row->completedAt)} : BannerUtil::TimeLine();
}

} // namespace

std::optional<std::string> BannerUtil::PictureName(const BannerData& data)
{
    std::string name = data.bannerId;
    if (IsOfBannerTable(data.bannerType))
    {
        const DTOBanner* row = RowOf<BannerMasterAccessor>(data);
        if (!row)
            return std::nullopt;
        name = row->banner;
    }
    else if (data.bannerType == INFO && RowOf<CampaignMasterAccessor>(data))
        name = "campaign_" + name;
    // GACHA in size M whose row has the banner "spring" gives "gacha/m/spring"; INFO in size S
    // with id "7" and a campaign row gives "info/s/campaign_7".
    return fmt::format("{}/{}/{}", Folder(data.bannerType), Folder(data.bannerSize), name);
}

void BannerUtil::LoadBannerImage(const BannerData& data, BaseAsyncImage& asyncImage, CancelToken ct)
{
    if (const auto name = PictureName(data))
        asyncImage.Load(SpriteLoader::LoadBannerImage.Name(*name), std::move(ct)).Forget();
}

BannerUtil::TimeLine BannerUtil::TimeLineOf(const BannerData& data)
{
    if (data.bannerType == EVENT_TOP)
        return UntilCompleted(RowOf<EventsMasterAccessor>(data));
    if (data.bannerType == INFO)
        return UntilCompleted(RowOf<CampaignMasterAccessor>(data));
    const DTOBanner* row = RowOf<BannerMasterAccessor>(data);
    // News gets no time line, even when its row exists.
    if (!row || !IsOfBannerTable(data.bannerType) || data.bannerType == NEWS)
        return {};
    return IsPast(row->endAt) ? TimeLine{"", true} : TimeLine{Remaining(row->endAt)};
}
