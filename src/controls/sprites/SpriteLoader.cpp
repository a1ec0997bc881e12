/*
 * Turns game ids, such as those of cards, members, events and shop entries, into bundle and asset
 * names and passes them on, mostly to SpriteLoad. The loaders are constant objects reached through
 * SpriteLoader, and they use one another's paths and methods. Some paths follow from the id alone,
 * others need a row of a master table. Where there is no picture, a method either keeps what the
 * image shows or empties it, and callers depend on which. The list of open card bundles is the
 * state that changes here.
 */
#include "controls/sprites/SpriteLoader.h"

#include "api/userdata/CardUtil.h"
#include "controls/image/BaseAsyncImage.h"
#include "core/util/StringUtil.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Campaign.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardImage.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/EventShopItem.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/ShopExchangeItem.h"
#include "masterdata/tables/ShopItem.h"
#include "resources/AssetBundleHolder.h"
#include "resources/ResourceManager.h"

using IfMissing = SpriteSource::IfMissing;

const sprites::LoaderCard SpriteLoader::card{};
const sprites::LoaderMember SpriteLoader::member{};
const sprites::LoaderAccessory SpriteLoader::accessory{};
const sprites::LoaderSns SpriteLoader::sns{};
const sprites::LoaderShop SpriteLoader::shop{};
const sprites::LoaderReward SpriteLoader::reward{};
const sprites::LoaderBg SpriteLoader::bg{};
const sprites::LoaderEvent SpriteLoader::events{};
const sprites::LoaderQuest SpriteLoader::quest{};
const sprites::LoaderLive SpriteLoader::live{};
const sprites::LoaderRoom SpriteLoader::room{};
const sprites::LoaderAlbum SpriteLoader::album{};
const sprites::LoaderStory SpriteLoader::story{};
const sprites::LoaderGacha SpriteLoader::gacha{};
const sprites::LoaderThumbnail SpriteLoader::thumbnail{};
const sprites::LoaderPotentialBoard SpriteLoader::potentialBoard{};
const sprites::LoaderCampaign SpriteLoader::campaign{};
const sprites::LoaderCall SpriteLoader::call{};

// Leaves ifMissing at Fail, so the catalog is not asked first and a path it does not list is still
// requested. An empty path loads nothing and empties the image.
Task<> SpriteLoader::LoadImageFromAssetBundlePath(std::string bundlePath, ImagePtr targetImage, CancelToken ct)
{
    return SpriteLoad::Into(std::move(targetImage), {.bundle = std::move(bundlePath), .ct = std::move(ct)});
}

// Takes no token, so the load cannot be cancelled from outside; a later load into the same image
// still outdates it.
Task<> SpriteLoader::LoadImageFromAssetBundlePath(std::string bundleName, std::string assetName, ImagePtr targetImage)
{
    return SpriteLoad::Into(std::move(targetImage), {.bundle = std::move(bundleName), .asset = std::move(assetName)});
}

Task<> SpriteLoader::LoadEmblemImage(const std::string& imageId, ImagePtr targetImage)
{
    return LoadImageFromAssetBundlePath("misc/textures/104_emblem/" + imageId + "_png", std::move(targetImage));
}

// Ids from 1 have a bundle of their own: 7 gives misc/textures/emblem/7_png. For 0 and below the
// flag chooses between two atlas pictures, so the image is never left with an earlier emblem's
// request pending.
Task<> SpriteLoader::LoadEmblemImage(int emblemId, ImagePtr targetImage, bool noEmblemIsAddImage)
{
    if (emblemId >= 1)
        return LoadImageFromAssetBundlePath(fmt::format("misc/textures/emblem/{}_png", emblemId),
                                            std::move(targetImage));
    if (noEmblemIsAddImage)
        return LoadImageFromAssetBundlePath(sprites::Bases, "common_base_addemblem", std::move(targetImage));
    return LoadImageFromAssetBundlePath(sprites::Icons, "common_icon_57", std::move(targetImage));
}

// The rarity's number finds its metal in the rarity table, so which metal belongs to a rarity is
// decided by data and not here.
std::string SpriteLoader::GetMetalAssetBundlePathByRarity(CardRarity rarity)
{
    return GetMetalIconAssetBundlePath(
        Master<CardRarityMasterAccessor>().GetMetalInfo(static_cast<int>(rarity)).metalId);
}

// Methods that read a table are coroutines, so that a missing row fails the task and not its caller.
namespace sprites
{
namespace
{
// The letter is part of both card paths and atlas names, so it has to match the files. Any size
// other than L and M counts as small.
const char* Letter(CardSizeType size)
{
    return size == CardSizeType::L ? "l" : size == CardSizeType::M ? "m" : "s";
}

/// An image that is to keep its picture also forgets what was on its way to it.
Task<> Keep(ImagePtr image)
{
    // No bundle is named, which counts as absent. Into therefore takes its turn, which outdates
    // the earlier loads, and returns before it touches the sprite.
    return SpriteLoad::Into(std::move(image), {.ifMissing = IfMissing::Keep});
}

Task<> LoadIcon(std::string name, ImagePtr image)
{
    return SpriteLoader::LoadImageFromAssetBundlePath(Icons, std::move(name), std::move(image));
}
} // namespace

// ---- Cards ----

Text LoaderCard::GetCardSpriteAssetBundlePath(Text cardName, CardSizeType type) const
{
    // The empty result tells callers that there is no picture. Without this check a blank name
    // would become a path that looks usable, such as misc/textures/02_card/s/_jpg.
    if (StringUtil::IsBlank(cardName))
        return {};
    return fmt::format("misc/textures/02_card/{}/{}_jpg", Letter(type), cardName);
}

// Goes from the image's id to its name in the table and then through the overload above. Ids below
// 1 mean no picture and are answered without a lookup, while an id from 1 up has to have a row.
Text LoaderCard::GetCardSpriteAssetBundlePath(int cardImageId, CardSizeType type) const
{
    if (cardImageId < 1)
        return {};
    return GetCardSpriteAssetBundlePath(Master<CardImageMasterAccessor>().Require(cardImageId).image, type);
}

// A blank name or a card that the catalog does not list gives an empty sprite and not a failed
// task. This way does not pass through CloseOldCards, so it neither counts towards its limit nor
// renews a bundle's place.
Task<Sprite> LoaderCard::LoadCardSprite(Text cardName, CardSizeType type, bool isNotify, CancelToken ct) const
{
    return SpriteLoad::Get({.bundle = GetCardSpriteAssetBundlePath(std::move(cardName), type),
                            .ifMissing = IfMissing::Clear,
                            .isNotify = isNotify,
                            .ct = std::move(ct)});
}

namespace
{
/// Bundles go with the page, but a list may pass thousands of cards: only the latest stay open, about what a screen can
/// show. A picture that is still shown stays in its image.
void CloseOldCards(const Text& opened)
{
    constexpr std::size_t mostOpen = 40;
    // Shared by all card images for the whole run, ordered from the longest unused to the latest.
    static std::vector<Text> open;
    // Removing the name before appending it moves a bundle that is asked for again to the end.
    // Otherwise it would be listed twice, and its old entry could later close a bundle that was
    // only just used.
    std::erase(open, opened);
    open.push_back(opened);
    if (open.size() <= mostOpen)
        return;
    // Each call adds at most one name, so closing one is enough: a new card on top of 40 makes 41,
    // the front goes and 40 remain. The name is needed for unloading, so it is erased afterwards.
    AssetBundleHolder::Unload(open.front(), ResourceManager::GetCurrentResourceLoadType());
    open.erase(open.begin());
}

Task<> LoadCard(Text bundle, ImagePtr image, bool isNotify, CancelToken ct)
{
    // Has to come before the load, because the name is moved into the source there.
    CloseOldCards(bundle);
    return SpriteLoad::Into(
        std::move(image),
        {.bundle = std::move(bundle), .ifMissing = IfMissing::Clear, .isNotify = isNotify, .ct = std::move(ct)});
}
} // namespace

// A blank name and an unlisted card end differently: the first keeps the image's picture, the
// second empties the image, since LoadCard uses Clear.
Task<> LoaderCard::LoadCardImage(Text cardName, CardSizeType type, ImagePtr targetImage, bool isNotify,
                                 CancelToken ct) const
{
    Text bundle = GetCardSpriteAssetBundlePath(std::move(cardName), type);
    if (bundle.empty())
        return Keep(std::move(targetImage));
    return LoadCard(std::move(bundle), std::move(targetImage), isNotify, std::move(ct));
}

Task<> LoaderCard::LoadCardImage(int cardImageId, CardSizeType type, ImagePtr targetImage, bool isNotify,
                                 CancelToken ct) const
{
    // An id below 1 stands for no card and keeps the picture. It is sorted out here because the
    // path would be empty for it too, and LoadCard would then empty the image.
    if (cardImageId < 1)
        co_return co_await Keep(std::move(targetImage));
    // A row without a picture empties the image.
    co_await LoadCard(GetCardSpriteAssetBundlePath(cardImageId, type), std::move(targetImage), isNotify, std::move(ct));
}

// The image does its own loading here, so the turns of SpriteLoad do not apply. A blank name or a
// null image leaves everything as it is, and the caller is not told when the picture arrives.
void LoaderCard::LoadCardImage(Text cardName, CardSizeType type, Ptr<BaseAsyncImage> targetImage) const
{
    const Text bundle = GetCardSpriteAssetBundlePath(std::move(cardName), type);
    if (!bundle.empty() && targetImage)
        targetImage->Load(bundle).Forget();
}

// The result is an asset name inside the Bases atlas and not a bundle path: rarity 3 in size L
// gives common_base_rarity_3_l.
Text LoaderCard::GetCardRarityBgImagePath(int rarity, CardSizeType type) const
{
    return fmt::format("common_base_rarity_{}_{}", rarity, Letter(type));
}

// Rarities start at 1; anything lower keeps the background that is shown, and no asset name is
// built for it.
Task<> LoaderCard::LoadCardRarityBgImage(int rarity, CardSizeType type, ImagePtr targetImage, CancelToken ct) const
{
    if (rarity < 1)
        return Keep(std::move(targetImage));
    return SpriteLoad::Into(std::move(targetImage),
                            {.bundle = Bases, .asset = GetCardRarityBgImagePath(rarity, type), .ct = std::move(ct)});
}

Task<> LoaderCard::LoadRarityImage(int rarity, ImagePtr targetImage, CancelToken ct) const
{
    if (rarity < 1)
        return Keep(std::move(targetImage));
    // LoadCardRarityImage is a callable member that also tells its asset name, which is used here
    // to add the native size. The image's own size is overwritten once the picture is set.
    return SpriteLoad::Into(
        std::move(targetImage),
        {.bundle = Icons, .asset = LoadCardRarityImage.Name(rarity), .isNativeSize = true, .ct = std::move(ct)});
}

Task<> LoaderCard::LoadCardExceedIcon(bool on, ImagePtr targetImage) const
{
    return LoadIcon(on ? "common_icon_13_on" : "common_icon_13_off", std::move(targetImage));
}

// Tints the bar and loads nothing, so the colour is there when the call returns. The bar has to
// exist, as it is used without a check.
void LoaderCard::LoadCardAttributeColor(AttributeType attribute, ImagePtr barImage) const
{
    const auto color = [attribute]
    {
        switch (attribute)
        {
        case AttributeType::Love:
            return Color::FromRgb(0xFFA8D1);
        case AttributeType::Intelligent:
            return Color::FromRgb(0x5BDAC5);
        // These three attributes share one colour, so the bar alone does not tell them apart.
        case AttributeType::Casual:
        case AttributeType::Happy:
        case AttributeType::Mysterious:
            return Color::FromRgb(0xB9A4FF);
        // Values without a colour of their own still set one, the default Color, so that a reused
        // bar does not keep the tint of its last attribute.
        default:
            return Color();
        }
    };
    barImage->SetColor(color());
}

Task<> LoaderAccessory::LoadRarityImage(int rarity, ImagePtr targetImage, CancelToken ct) const
{
    // Accessories show the same rarity pictures as cards. The check comes first so that a rarity
    // below 1 keeps the image and never reaches the card loader.
    if (rarity < 1)
        return Keep(std::move(targetImage));
    return SpriteLoader::card.LoadCardRarityImage(rarity, std::move(targetImage), std::move(ct));
}

// ---- Members ----

Text LoaderMember::GetMemberImagePath(MemberSizeType sizeType, int memberId, MemberLType type) const
{
    // The fallback is medium here, unlike Letter, where it is small.
    const char* size = sizeType == MemberSizeType::S ? "s" : sizeType == MemberSizeType::L ? "l" : "m";
    // The number of the type is part of the file name, so renumbering MemberLType would change the
    // paths. Size L, member 12 and a type of value 1 give misc/textures/102_member/l/12_1_png.
    return fmt::format("misc/textures/102_member/{}/{}_{}_png", size, memberId, static_cast<int>(type));
}

// An id below 1 becomes an empty bundle, for which Get returns an empty sprite without loading.
Task<Sprite> LoaderMember::GetMemberImage(MemberSizeType sizeType, int memberId, MemberLType type, CancelToken ct) const
{
    return SpriteLoad::Get(
        {.bundle = memberId < 1 ? Text() : GetMemberImagePath(sizeType, memberId, type), .ct = std::move(ct)});
}

// An id below 1 empties the image, whereas the card methods keep the picture. Lists that reuse
// their images thus show no member from an earlier entry.
Task<> LoaderMember::LoadMemberImage(ImagePtr targetImage, MemberSizeType sizeType, int memberId,
                                     MemberLType type) const
{
    return SpriteLoad::Into(std::move(targetImage),
                            {.bundle = memberId < 1 ? Text() : GetMemberImagePath(sizeType, memberId, type)});
}

// Builds the path and loads nothing. The event's id is a folder in it, so the same image name can
// stand for different pictures in two events.
Text LoaderMember::GetPairImagePath(int eventId, const Text& imageName) const
{
    return fmt::format("misc/event/mes/textures/{}/capture_icon/{}_png", eventId, imageName);
}

Task<> LoaderMember::LoadStoryMemberImage(const Text& assetName, ImagePtr targetImage, CancelToken ct) const
{
    return SpriteLoader::LoadImageFromAssetBundlePath("misc/textures/103_story/member/" + assetName + "_png",
                                                      std::move(targetImage), std::move(ct));
}

// The member's id becomes a folder in the asset name: member 12 and file a give 12/a, which the
// overload above completes to misc/textures/103_story/member/12/a_png.
Task<> LoaderMember::LoadStoryMemberImage(int memberId, const Text& fileName, ImagePtr targetImage) const
{
    return LoadStoryMemberImage(fmt::format("{}/{}", memberId, fileName), std::move(targetImage));
}

// There is no third icon: every type other than MEMBER_LEVEL shows common_icon_08.
Task<> LoaderMember::SetMemberLevelTypeImage(MemberLevelType memberLevelType, ImagePtr targetImage) const
{
    return LoadIcon(memberLevelType == MemberLevelType::MEMBER_LEVEL ? "common_icon_07" : "common_icon_08",
                    std::move(targetImage));
}

void LoaderLive::LoadChapterThumbnail(LiveType liveType, int chapterId, Ptr<BaseAsyncImage> asyncImage) const
{
    Text bundle;
    // Chapter numbers are padded to two digits, so daily chapter 3 gives live_btn_daily_03_png.
    // Live types other than the two named here leave the path empty, and the image is still told
    // to load it.
    if (liveType == LiveType::DAILY)
        bundle = fmt::format("misc/textures/page/live/live_btn_daily_{:02}_png", chapterId);
    else if (liveType == LiveType::MAIN)
        bundle = fmt::format("misc/textures/page/live/live_btn_main_{:02}_png", chapterId);
    asyncImage->Load(bundle).Forget();
}

Task<> LoaderLive::LoadRankIcon(LiveScoreRank rank, ImagePtr image) const
{
    static const std::map<LiveScoreRank, const char*> letters = {
        {LiveScoreRank::F, "f"}, {LiveScoreRank::B, "b"}, {LiveScoreRank::A, "a"}, {LiveScoreRank::S, "s"}};
    const auto letter = letters.find(rank);
    // A rank without a letter gets a source without a bundle. Its ifMissing is Fail and not Keep,
    // so the image is emptied and does not go on showing an earlier rank.
    if (letter == letters.end())
        return SpriteLoad::Into(std::move(image), SpriteSource());
    return LoadIcon(fmt::format("common_icon_rank_{}", letter->second), std::move(image));
}

// Any size other than L uses the small jacket. Music 25 in size L gives
// misc/textures/page/live/jacket/l/25_png.
Task<> LoaderLive::LoadJacketImage(int musicId, JacketSizeType sizeType, ImagePtr image, CancelToken ct) const
{
    const char* size = sizeType == JacketSizeType::L ? "l" : "s";
    return SpriteLoader::LoadImageFromAssetBundlePath(
        fmt::format("misc/textures/page/live/jacket/{}/{}_png", size, musicId), std::move(image), std::move(ct));
}

// ---- Events and campaigns ----

Text LoaderEvent::GetEventTexturePath(int eventId) const
{
    // The row is needed because the event's type is a folder in the path. The result has no slash
    // at its end; callers add one before the file name.
    const DTOEvents& event = Master<EventsMasterAccessor>().Require(eventId);
    return fmt::format("misc/event/{}/textures/{}", event.type, event.id);
}

namespace
{
// The table is read inside this coroutine, so the methods that merely return its task need not be
// coroutines themselves. The file name is relative to the event's texture folder and may contain
// folders of its own.
Task<> LoadOfEvent(int eventId, Text file, ImagePtr image, bool isNotify, CancelToken ct)
{
    co_await SpriteLoad::Into(std::move(image),
                              {.bundle = SpriteLoader::events.GetEventTexturePath(eventId) + "/" + file,
                               .isNotify = isNotify,
                               .ct = std::move(ct)});
}

/// A lane's chapters are numbered by love rank; its endings share the last number.
int ChapterNumber(const DTOEventMesStoryEpisode& episode)
{
    constexpr int ending = 5;
    // A category other than 0 marks an ending and outweighs the love rank: rank 2 gives chapter 2,
    // but an ending with rank 2 gives 5.
    return episode.endCategoryId != 0 ? ending : episode.conditionLoveRankId;
}
} // namespace

Task<> LoaderEvent::LoadEventBg(int eventId, ImagePtr targetImage, int type, bool isNotify, CancelToken ct) const
{
    // Type 0 is the file without a number, while type 2 gives event_top_bg_2_jpg.
    Text file = type == 0 ? "event_top_bg_jpg" : fmt::format("event_top_bg_{}_jpg", type);
    return LoadOfEvent(eventId, std::move(file), std::move(targetImage), isNotify, std::move(ct));
}

Task<> LoaderEvent::LoadEventUnderBg(int eventId, ImagePtr targetImage, int type, bool isNotify, CancelToken ct) const
{
    // Unlike the top background, this one has a number in every file name, so type 0 is read as 1
    // and both show the same picture.
    return LoadOfEvent(eventId, fmt::format("event_under_bg_{}_jpg", type == 0 ? 1 : type), std::move(targetImage),
                       isNotify, std::move(ct));
}

Task<> LoaderEvent::LoadEventLogo(int eventId, ImagePtr targetImage, bool isNotify, CancelToken ct) const
{
    return LoadOfEvent(eventId, "event_top_logo_png", std::move(targetImage), isNotify, std::move(ct));
}

Task<> LoaderEvent::LoadEventCollectionLogo(int eventId, ImagePtr targetImage, bool isNotify, CancelToken ct) const
{
    return LoadOfEvent(eventId, "event_collectionphoto_logo_png", std::move(targetImage), isNotify, std::move(ct));
}

Task<> LoaderEvent::LoadEventCollectionPhoto(int eventId, int imageId, ImagePtr targetImage, bool isNotify,
                                             CancelToken ct) const
{
    // The photos lie in a subfolder of the event: photo 5 is collection/5_jpg below the event's
    // texture path.
    return LoadOfEvent(eventId, fmt::format("collection/{}_jpg", imageId), std::move(targetImage), isNotify,
                       std::move(ct));
}

Task<> LoaderEvent::LoadEventLeftImage(int eventId, ImagePtr targetImage, bool isNotify, CancelToken ct) const
{
    return LoadOfEvent(eventId, "event_left_img_png", std::move(targetImage), isNotify, std::move(ct));
}

Task<> LoaderEvent::LoadEventKrsTxtImage(ImagePtr targetImage, Text imageId, bool isNotify, CancelToken ct) const
{
    // Lies in a folder shared by all events, so no event id and no table are needed.
    return SpriteLoad::Into(
        std::move(targetImage),
        {.bundle = "misc/textures/100_page/event/" + imageId + "_png", .isNotify = isNotify, .ct = std::move(ct)});
}

Task<> LoaderEvent::LoadFirstHalfTotalRank(ImagePtr targetImage, int rankId) const
{
    // Ranks are padded to two digits: 3 becomes common_icon_totalrank_03 and 12 stays 12.
    return LoadIcon(fmt::format("common_icon_totalrank_{:02}", rankId), std::move(targetImage));
}

Task<> LoaderEvent::LoadMesStoryChapterIcon(int eventId, int episodeId, ImagePtr targetImage) const
{
    // An episode is looked up by event and episode id together. A chapter with love rank 3 gives
    // common_icon_chapter_03, and an ending gives common_icon_chapter_05.
    const int chapter = ChapterNumber(*Master<EventMesStoryEpisodeMasterAccessor>().Find(eventId, episodeId));
    co_await LoadIcon(fmt::format("common_icon_chapter_{:02}", chapter), std::move(targetImage));
}

Task<> LoaderEvent::LoadMesStoryChapterThumbnail(int eventId, int episodeId, ImagePtr targetImage) const
{
    const DTOEventMesStoryEpisode& episode = *Master<EventMesStoryEpisodeMasterAccessor>().Find(eventId, episodeId);
    // The lane is padded and the chapter is not: an ending in lane 2 gives chapter_thum/02_5_png.
    // The download is shown to the player, and no token can cancel it.
    co_await LoadOfEvent(eventId, fmt::format("chapter_thum/{:02}_{}_png", episode.laneId, ChapterNumber(episode)),
                         std::move(targetImage), true, {});
}

Task<> LoaderEvent::LoadMesStoryEndingEventBg(int eventId, ImagePtr targetImage, CancelToken ct) const
{
    // The false keeps the download from being shown to the player; callers have no say in it,
    // unlike with the event's other backgrounds.
    return LoadOfEvent(eventId, "event_memberenddetail_bg_png", std::move(targetImage), false, std::move(ct));
}

Task<> LoaderEvent::LoadMesStoryEndingEventTop(int eventId, int laneId, ImagePtr targetImage, CancelToken ct) const
{
    // Each lane has its own picture, numbered with two digits: lane 4 gives event_top_img_04_png.
    // Here too the download is not shown.
    return LoadOfEvent(eventId, fmt::format("event_top_img_{:02}_png", laneId), std::move(targetImage), false,
                       std::move(ct));
}

// Follows the layout of the event paths, with the type from the row as a folder and no slash at
// the end.
Text LoaderCampaign::GetCampaignTexturePath(int campaignId) const
{
    const DTOCampaign& campaign = Master<CampaignMasterAccessor>().Require(campaignId);
    return fmt::format("misc/campaign/{}/textures/{}", campaign.type, campaign.id);
}

// Is a coroutine because the path is put together here from a table row, which for events happens
// in LoadOfEvent.
Task<> LoaderCampaign::LoadCampaignTopBg(int campaignId, ImagePtr targetImage, bool isNotify, CancelToken ct) const
{
    co_await SpriteLoad::Into(std::move(targetImage),
                              {.bundle = GetCampaignTexturePath(campaignId) + "/campaign_top_bg_jpg",
                               .isNotify = isNotify,
                               .ct = std::move(ct)});
}

// ---- Rewards ----

Task<> LoaderReward::LoadIconUnitImage(const LoaderRewardData& data, ImagePtr targetImage, bool isNotify,
                                       CancelToken ct) const
{
    using enum Constants::RewardType;
    // Sends each kind of reward to its own loader. Most go by the master id, but a card goes by
    // the image id that the data carries, and a voice needs no id as its icon is the same for all.
    switch (data.rewardType)
    {
    case CURRENCY:
        // The picture is fixed: whichever currency the reward names, its master id is not read
        // here.
        return LoadCurrencyImage(std::move(targetImage), 101001, isNotify, std::move(ct));
    case CARD:
        return SpriteLoader::card.LoadCardImage(data.imageId, CardSizeType::S, std::move(targetImage), isNotify,
                                                std::move(ct));
    case RECOVERY:
        return LoadRecoveryImage(std::move(targetImage), data.masterId, isNotify, std::move(ct));
    case ITEM:
        return LoadItemImage(data.masterId, std::move(targetImage), isNotify, std::move(ct));
    case ACCESSORY:
        return LoadAccessoryImage(data.masterId, std::move(targetImage), isNotify, std::move(ct));
    case TICKET:
        return LoadTicketImage(data.masterId, std::move(targetImage), isNotify, std::move(ct));
    case MEDAL:
        return LoadMedalImage(data.masterId, std::move(targetImage), isNotify, std::move(ct));
    case EVENTITEM:
        return LoadEventItemImage(data.masterId, std::move(targetImage), isNotify, std::move(ct));
    case CAMPAIGNITEM:
        return LoadCampignItemImage(data.masterId, std::move(targetImage), isNotify, std::move(ct));
    case VOICE:
        return LoadVoiceIconImage(std::move(targetImage), isNotify, std::move(ct));
    default:
        // Kinds without a picture leave the image as it is, so a caller that reuses images has to
        // clear them itself.
        return Keep(std::move(targetImage));
    }
}

// Gives the path without loading. It differs from LoadIconUnitImage in its inputs: a currency uses
// its own master id, and a card's image is looked up from the card. Kinds without a case, such as
// voices and campaign items, give an empty path.
Text LoaderReward::GetRewardAssetBundleAssetPath(Constants::RewardType rewardType, int masterId) const
{
    using enum Constants::RewardType;
    switch (rewardType)
    {
    case CURRENCY:
        return fmt::format("misc/textures/01_currency/{}_png", masterId);
    case CARD:
    {
        const int imageId = CardUtil::GetFirstImageId(masterId);
        // An id of 0 means that the card has no image. It throws because an empty path already
        // stands for a kind of reward without a path.
        if (imageId == 0)
            throw std::runtime_error(fmt::format("card {} has no picture", masterId));
        return SpriteLoader::card.GetCardSpriteAssetBundlePath(imageId, CardSizeType::S);
    }
    case RECOVERY:
        return fmt::format("misc/textures/03_recovery/{}_png", masterId);
    case ITEM:
        return LoadItemImage.Name(masterId);
    case ACCESSORY:
        return LoadAccessoryImage.Name(masterId);
    case TICKET:
        return LoadTicketImage.Name(masterId);
    case MEDAL:
        return LoadMedalImage.Name(masterId);
    case EVENTITEM:
        return fmt::format("misc/textures/09_eventitem/{}_png", masterId);
    default:
        return {};
    }
}

Task<> LoaderReward::LoadEventItemImage(int itemId, ImagePtr targetImage, bool isNotifyDownload, CancelToken ct) const
{
    // Pads the id to four digits: 42 becomes 0042 and the path
    // misc/textures/09_eventitem/0042_png.
    return LoadEventItemImage(fmt::format("{:04}", itemId), std::move(targetImage), isNotifyDownload, std::move(ct));
}

Task<> LoaderReward::LoadEventItemImage(const Text& imageFile, ImagePtr targetImage, bool isNotifyDownload,
                                        CancelToken ct) const
{
    // With Keep, a picture that the catalog does not list leaves the image unchanged and the task
    // does not fail.
    return SpriteLoad::Into(std::move(targetImage), {.bundle = "misc/textures/09_eventitem/" + imageFile + "_png",
                                                     .ifMissing = IfMissing::Keep,
                                                     .isNotify = isNotifyDownload,
                                                     .ct = std::move(ct)});
}

// The id is not checked for its range; one without a listed picture ends like any missing one and
// keeps the image.
Task<> LoaderReward::LoadCurrencyImage(ImagePtr targetImage, int currencyId, bool isNotify, CancelToken ct) const
{
    return SpriteLoad::Into(std::move(targetImage),
                            {.bundle = fmt::format("misc/textures/01_currency/{}_png", currencyId),
                             .ifMissing = IfMissing::Keep,
                             .isNotify = isNotify,
                             .ct = std::move(ct)});
}

Task<> LoaderReward::LoadRecoveryImage(ImagePtr targetImage, int recoveryId, bool isNotify, CancelToken ct) const
{
    // Keep and the token hold for both branches below, so they are set once and the branches add
    // just the place of the picture.
    SpriteSource source{.ifMissing = IfMissing::Keep, .isNotify = isNotify, .ct = std::move(ct)};
    if (recoveryId >= 1)
        source.bundle = fmt::format("misc/textures/03_recovery/{}_png", recoveryId);
    else
    {
        // An id below 1 stands for no particular item, so a general icon from the atlas is shown,
        // and no bundle is built from the id.
        source.bundle = Icons;
        source.asset = "common_icon_other_04_on";
    }
    return SpriteLoad::Into(std::move(targetImage), std::move(source));
}

Task<> LoaderReward::LoadIconImageBg(ImagePtr targetImage, int rarity) const
{
    // GetIconImageBgPath supplies the asset name within Bases and not the path of a bundle.
    return SpriteLoader::LoadImageFromAssetBundlePath(Bases, GetIconImageBgPath(rarity), std::move(targetImage));
}

// ---- Quests, rooms and shops ----

Text LoaderQuest::GetQuestIconRankPath(QuestClearRank clearRank) const
{
    switch (clearRank)
    {
    case QuestClearRank::FAILED:
        return "misc/textures/page/quest/quest_icon_rank_f_png";
    case QuestClearRank::GOOD:
        return "misc/textures/page/quest/quest_icon_rank_good_png";
    case QuestClearRank::GREAT:
        return "misc/textures/page/quest/quest_icon_rank_great_png";
    default:
        // Other ranks have no icon. SpriteLoad takes the empty path as no picture.
        return {};
    }
}

Task<> LoaderQuest::PreLoadTensionIcon() const
{
    // Brings in the whole atlas and sets no image. Awaiting it before the icons are shown spares
    // them the wait for the bundle.
    co_await ResourceManager::LoadAssetBundleAsync(TensionIcons);
}

namespace
{
// Both room methods take their source from here, so path and handling stay the same. With Clear,
// an unlisted item gives an empty sprite in one and an emptied image in the other.
SpriteSource RoomItem(int roomItemId, bool isNotify, CancelToken ct)
{
    return {.bundle = fmt::format("misc/textures/room/item/{}_png", roomItemId),
            .ifMissing = IfMissing::Clear,
            .isNotify = isNotify,
            .ct = std::move(ct)};
}
} // namespace

Task<Sprite> LoaderRoom::GetRoomItemSprite(int roomItemId, bool isNotify, CancelToken ct) const
{
    return SpriteLoad::Get(RoomItem(roomItemId, isNotify, std::move(ct)));
}

Task<> LoaderRoom::LoadRoomItem(int roomItemId, ImagePtr image, bool isNotify, CancelToken ct) const
{
    return SpriteLoad::Into(std::move(image), RoomItem(roomItemId, isNotify, std::move(ct)));
}

namespace
{
/// What an entry gives. Only event shops need the event.
std::vector<DataConvertUtil::RewardData> RewardsOf(ShopType shopType, int shopId, int masterId, int eventId)
{
    // The tables hold the rewards as text, which is parsed at the end. The keys differ by shop: an
    // item shop needs the master id alone, an exchange also the shop's id, and an event shop the
    // event's id.
    const auto rewards = [&]() -> Text
    {
        switch (shopType)
        {
        case ShopType::ITEM_SHOP:
            return Master<ShopItemMasterAccessor>().Require(masterId).rewards;
        case ShopType::EXCHANGE:
            return Master<ShopExchangeItemMasterAccessor>().Find(shopId, masterId)->rewards;
        case ShopType::EVENT:
            return Master<EventShopItemMasterAccessor>().Find(eventId, masterId)->rewards;
        default:
            // Products come here too: no table is read for them, and callers find their icon by
            // the master id.
            return {};
        }
    };
    return DataConvertUtil::RewardList(rewards()).rewardList;
}
} // namespace

Text LoaderShop::GetShopItemIconPath(ShopType shopType, int shopId, int masterId, int eventId) const
{
    const auto rewards = RewardsOf(shopType, shopId, masterId, eventId);
    // False both for several rewards and for none, so either case takes the pack's picture below.
    const bool isOne = rewards.size() == 1;
    switch (shopType)
    {
    case ShopType::ITEM_SHOP:
        return isOne ? LoadItemIcon.Name(rewards[0].masterId)
                     : fmt::format("misc/textures/105_shop/item_pack/{}_png", masterId);
    // Exchange entries are found by shop and entry together, so the pack's picture carries both:
    // entry 12 of shop 3 gives exchange_pack/3_12_png. An item shop's pack needs just its master
    // id.
    case ShopType::EXCHANGE:
        return isOne ? LoadItemIcon.Name(rewards[0].masterId)
                     : fmt::format("misc/textures/105_shop/exchange_pack/{}_{}_png", shopId, masterId);
    // Does not depend on the rewards; the product's own id names its icon.
    case ShopType::PRODUCT:
        return LoadProductIcon.Name(masterId);
    case ShopType::EVENT:
        // A single reward is taken for an event item and shown by its id. Packs lie in a folder
        // for each event, so entry 4 of event 7 gives misc/event/shop/pack/7/4_png.
        return isOne ? fmt::format("misc/textures/09_eventitem/{}_png", rewards[0].masterId)
                     : fmt::format("misc/event/shop/pack/{}/{}_png", eventId, masterId);
    default:
        return {};
    }
}

// Starts the load and returns without waiting, so callers cannot tell when the icon is there or
// cancel it.
void LoaderShop::LoadShopItemIcon(ImagePtr targetImage, ShopType shopType, int shopId, int masterId) const
{
    std::vector<DataConvertUtil::RewardData> rewards;
    // No event id is passed in, so an event shop's rewards are not read; the list stays empty and
    // the image is kept. The 0 does no harm for the other shops, which do not use it.
    if (shopType != ShopType::EVENT)
        rewards = RewardsOf(shopType, shopId, masterId, 0);
    // One reward shows its own icon and several show the pack. A product goes the second way even
    // with an empty list, since its path needs no rewards. Whatever is left has nothing to show
    // and keeps the picture.
    if (rewards.size() == 1)
        LoadItemIcon(rewards[0].masterId, std::move(targetImage)).Forget();
    else if (!rewards.empty() || shopType == ShopType::PRODUCT)
        SpriteLoader::LoadImageFromAssetBundlePath(GetShopItemIconPath(shopType, shopId, masterId),
                                                   std::move(targetImage))
            .Forget();
    else
        Keep(std::move(targetImage)).Forget();
}
} // namespace sprites
