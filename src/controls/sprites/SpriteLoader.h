#pragma once

#include "controls/sprites/SpriteRule.h"
#include "core/util/YarboEnum.h"
#include "rules/DataConvertUtil.h"

class BaseAsyncImage;

/// How the game's pictures are named. Most are a line here; those that depend on more are methods.
///
/// All put a picture into an image and are done when it stands there; a load asked for later wins. When one fails, the
/// image keeps what it had. `isNotify`: a download is shown to the player.
namespace sprites
{
inline constexpr const char* Icons = "common/textures/02_icon";
inline constexpr const char* Bases = "common/textures/01_base";

using ImagePtr = Ptr<Image>;
using Text = std::string;

struct LoaderCard
{
    /// Empty for an empty name, or an id below 1. Throws a std::runtime_error for an id without a row.
    Text GetCardSpriteAssetBundlePath(Text cardName, CardSizeType type) const;
    Text GetCardSpriteAssetBundlePath(int cardImageId, CardSizeType type) const;

    /// Empty when the catalog has no such card.
    Task<Sprite> LoadCardSprite(Text cardName, CardSizeType type, bool isNotify = true, CancelToken ct = {}) const;

    // A card that the catalog does not list leaves the image empty; without a name or id, it stays as it is.
    Task<> LoadCardImage(Text cardName, CardSizeType type, ImagePtr targetImage, bool isNotify = true,
                         CancelToken ct = {}) const;
    Task<> LoadCardImage(int cardImageId, CardSizeType type, ImagePtr targetImage, bool isNotify = true,
                         CancelToken ct = {}) const;
    void LoadCardImage(Text cardName, CardSizeType type, Ptr<BaseAsyncImage> targetImage) const;

    /// The frame of a rarity, an asset of the bases.
    Text GetCardRarityBgImagePath(int rarity, CardSizeType type) const;
    Task<> LoadCardRarityBgImage(int rarity, CardSizeType type, ImagePtr targetImage, CancelToken ct = {}) const;

    /// Rarities count from 1; for 0 the image stays as it is.
    Task<> LoadRarityImage(int rarity, ImagePtr targetImage, CancelToken ct = {}) const;
    Task<> LoadRaritySmallIconImage(int rarity, ImagePtr targetImage) const
    {
        return LoadRarityImage(rarity, std::move(targetImage));
    }

    SpriteRule<int> LoadCardRarityImage{Icons, "common_icon_rarity_{}"};
    SpriteRule<int> LoadCardAttributeImage{Icons, "common_icon_attribute_{}"};
    SpriteRule<int> LoadCardLSignImage{"misc/textures/card/sign/l/card_sign_l_{}_png"};
    SpriteRule<int> LoadCardMSignImage{"misc/textures/card/sign/m/card_sign_m_{}_png"};
    SpriteRule<int> LoadQuestSkillTypeIcon{"misc/textures/card/quest/passiveskilltypeicon/{}_png"};
    Text GetQuestSkillIconPath(int skillTypeId) const { return LoadQuestSkillTypeIcon.Name(skillTypeId); }
    SpriteRule<int, int> LoadElementImage{"misc/textures/elements/{}_{}_png"}; // member, step
    SpriteRule<Text> LoadImageFromAssetBundlePath{"{}"};
    Task<> LoadCardExceedIcon(bool on, ImagePtr targetImage) const;

    void LoadCardAttributeColor(AttributeType attribute, ImagePtr barImage) const;
};

struct LoaderAccessory
{
    Task<> LoadRarityImage(int rarity, ImagePtr targetImage, CancelToken ct = {}) const;
};

struct LoaderMember
{
    Text GetMemberImagePath(MemberSizeType sizeType, int memberId, MemberLType type = MemberLType::STUDENT) const;
    /// Empty for an id below 1.
    Task<Sprite> GetMemberImage(MemberSizeType sizeType, int memberId, MemberLType type = MemberLType::STUDENT,
                                CancelToken ct = {}) const;
    Task<> LoadMemberImage(ImagePtr targetImage, MemberSizeType sizeType, int memberId,
                           MemberLType type = MemberLType::STUDENT) const;
    Text GetPairImagePath(int eventId, const Text& imageName) const;

    /// As a figure in a story; the name may be "MEMBER/FILE".
    Task<> LoadStoryMemberImage(const Text& assetName, ImagePtr targetImage, CancelToken ct = {}) const;
    Task<> LoadStoryMemberImage(int memberId, const Text& fileName, ImagePtr targetImage) const;

    SpriteRule<int> LoadMemberNameImage{Icons, "common_icon_name_{}"};
    SpriteRule<> LoadMemberMoveIcon{Icons, "common_icon_item_02"};
    SpriteRule<int> SetMemberIconFrame{Icons, "common_icon_member_{:02}"}; // grade
    SpriteRule<int> SetMemberIconFrameRaid = SetMemberIconFrame;
    SpriteRule<int> SetMemberIconBg{Icons, "common_icon_member_{:02}_bg"};
    SpriteRule<int> SetMemberIconBgRaid = SetMemberIconBg;
    Task<> SetMemberLevelTypeImage(MemberLevelType memberLevelType, ImagePtr targetImage) const;
};

struct LoaderCall
{
    SpriteRule<int> LoadMemberImageCall{"misc/textures/page/call/call_base_member_{}_png"};
};

struct LoaderAlbum
{
    SpriteRule<int> LoadAlbumBg{"misc/textures/bg/album/bg_album_{}_jpg"}; // member
    SpriteRule<int> LoadMovieCommonThumbnail{"misc/textures/thumbnail/movie/group/{}_png"};
    SpriteRule<int> LoadMovieMemberThumbnail{"misc/textures/thumbnail/movie/member/{}_png"};
    SpriteRule<int> LoadPhotoCommonThumbanail{"misc/textures/thumbnail/picture/group/{}_png"};
    SpriteRule<int> LoadPhotoCommon{"misc/textures/picture/group/{}_png"};
    Text GetPhotoCommonPath(int photoId) const { return LoadPhotoCommon.Name(photoId); }
};

struct LoaderLive
{
    /// Daily and main lives have one.
    void LoadChapterThumbnail(LiveType liveType, int chapterId, Ptr<BaseAsyncImage> asyncImage) const;
    Task<> LoadRankIcon(LiveScoreRank rank, ImagePtr image) const;
    SpriteRule<int> LoadStageBase{"misc/textures/page/live/live_base_slice_part_{}_png"}; // difficulty
    Task<> LoadJacketImage(int musicId, JacketSizeType sizeType, ImagePtr image, CancelToken ct = {}) const;
};

struct LoaderEvent
{
    // Throw a std::runtime_error for an event without a row.
    Text GetEventTexturePath(int eventId) const;
    Text GetEventTopLogoPath(int eventId) const { return GetEventTexturePath(eventId) + "/event_top_bg"; }
    Text GetEventPhotoLogoPath(int eventId) const
    {
        return GetEventTexturePath(eventId) + "/event_collectionphoto_logo";
    }

    /// A type other than 0 names one of several backgrounds.
    Task<> LoadEventBg(int eventId, ImagePtr targetImage, int type = 0, bool isNotify = true,
                       CancelToken ct = {}) const;
    Task<> LoadEventUnderBg(int eventId, ImagePtr targetImage, int type = 0, bool isNotify = true,
                            CancelToken ct = {}) const;
    Task<> LoadEventLogo(int eventId, ImagePtr targetImage, bool isNotify = true, CancelToken ct = {}) const;
    Task<> LoadEventCollectionLogo(int eventId, ImagePtr targetImage, bool isNotify = true, CancelToken ct = {}) const;
    Task<> LoadEventCollectionPhoto(int eventId, int imageId, ImagePtr targetImage, bool isNotify = true,
                                    CancelToken ct = {}) const;
    Task<> LoadEventLeftImage(int eventId, ImagePtr targetImage, bool isNotify = true, CancelToken ct = {}) const;
    Task<> LoadEventKrsTxtImage(ImagePtr targetImage, Text imageId, bool isNotify = true, CancelToken ct = {}) const;
    Task<> LoadFirstHalfTotalRank(ImagePtr targetImage, int rankId) const;
    SpriteRule<> LoadEventPrivilegeIcon{Icons, "common_icon_privilege_01"};
    /// These tickets have no picture; the image stays as it is.
    Task<> LoadStoryTicket(int, ImagePtr) const { return {}; }

    // Of the story in lanes.
    Task<> LoadMesStoryChapterIcon(int eventId, int episodeId, ImagePtr targetImage) const;
    Task<> LoadMesStoryChapterThumbnail(int eventId, int episodeId, ImagePtr targetImage) const;
    Task<> LoadMesStoryEndingEventBg(int eventId, ImagePtr targetImage, CancelToken ct = {}) const;
    Task<> LoadMesStoryEndingEventTop(int eventId, int laneId, ImagePtr targetImage, CancelToken ct = {}) const;
};

struct LoaderCampaign
{
    /// Throws a std::runtime_error for a campaign without a row.
    Text GetCampaignTexturePath(int campaignId) const;
    Task<> LoadCampaignTopBg(int campaignId, ImagePtr targetImage, bool isNotify = true, CancelToken ct = {}) const;
    SpriteRule<int> LoadCampaignItemImage{"misc/textures/10_cpitem/{}_png"};
    SpriteRule<int, int> LoadAnimationHonoItemImage{"misc/campaign/hono/textures/{}/{}_png"}; // campaign, item
};

struct LoaderGacha
{
    SpriteRule<int> LoadStepGachaImage{Bases, "common_base_step_slice_{:02}"};
};

struct LoaderBg
{
    SpriteRule<int> LoadTopBgImage{"misc/textures/101_bg/top/{}_jpg"};
    SpriteRule<int, Text> LoadChoiceBgImage{"misc/textures/choice/{}/{}_jpg"}; // choice, file
    Text GetChoiceBgImagePath(int choiceId, const Text& fileName) const
    {
        return LoadChoiceBgImage.Name(choiceId, fileName);
    }
};

struct LoaderReward
{
    /// A reward with the card picture to show for it.
    struct LoaderRewardData : DataConvertUtil::RewardData
    {
        int cardExceedLevel = 0;
        int imageId = 0;

        LoaderRewardData() = default;
        LoaderRewardData(const DataConvertUtil::RewardData& data) : BaseRewardData(data) {}
    };

    /// The icon of any reward. Movies have none, and a card only with an image id; the image stays as it is then.
    Task<> LoadIconUnitImage(const LoaderRewardData& data, ImagePtr targetImage, bool isNotify = true,
                             CancelToken ct = {}) const;
    /// The bundle of a reward's picture; empty where there is none.
    Text GetRewardAssetBundleAssetPath(Constants::RewardType rewardType, int masterId) const;

    SpriteRule<int> LoadItemImage = SpriteRule<int>("misc/textures/04_item/{:04}_png").OrKeep();
    SpriteRule<int> LoadCampignItemImage = SpriteRule<int>("misc/textures/10_cpitem/{:04}_png").OrKeep();
    SpriteRule<int> LoadTicketImage = SpriteRule<int>("misc/textures/07_ticket/{:04}_png").OrKeep();
    SpriteRule<int> LoadSelectTicketImage = SpriteRule<int>("misc/textures/select_ticket/{}_png").OrKeep();
    SpriteRule<int> LoadMedalImage = SpriteRule<int>("misc/textures/08_medal/{}_png").OrKeep();
    SpriteRule<int> LoadStoryTicketIconImage{"misc/textures/storyticket/{}_png"};
    SpriteRule<int> LoadAccessoryImage{"misc/textures/06_accessory/{}_png"};
    SpriteRule<int> LoadEmblemImage{"misc/textures/104_emblem/{}_png"};
    SpriteRule<int> LoadEmblemIconImage{Icons, "common_icon_emblem_0{}"}; // rarity
    SpriteRule<> LoadDiaImage{Icons, "common_icon_dia"};
    SpriteRule<> LoadVoiceIconImage{Icons, "common_icon_40_off"};

    Task<> LoadEventItemImage(int itemId, ImagePtr targetImage, bool isNotifyDownload = true,
                              CancelToken ct = {}) const;
    Task<> LoadEventItemImage(const Text& imageFile, ImagePtr targetImage, bool isNotifyDownload = true,
                              CancelToken ct = {}) const;
    Task<> LoadCurrencyImage(ImagePtr targetImage, int currencyId = 101001, bool isNotify = true,
                             CancelToken ct = {}) const;
    /// Below 1: the icon of stamina.
    Task<> LoadRecoveryImage(ImagePtr targetImage, int recoveryId = 0, bool isNotify = true, CancelToken ct = {}) const;

    Text GetEmblemImagePath(int emblemId) const { return LoadEmblemImage.Name(emblemId); }
    /// The frames behind reward icons, assets of the bases.
    Text GetIconImageBgPath(int rarity = 0) const { return fmt::format("common_base_item_{}", rarity); }
    Text GetIconRoomImageBgPath(int rarity = 1) const { return fmt::format("common_base_room_item_{}", rarity); }
    Task<> LoadIconImageBg(ImagePtr targetImage, int rarity = 0) const;
};

struct LoaderQuest
{
    SpriteRule<Text> LoadBgImage{"misc/textures/101_bg/ingame/{}_jpg"};
    SpriteRule<int> LoadSpotButtonImage{"misc/textures/page/quest/quest_btn/{}_png"};
    static constexpr const char* TensionIcons = "misc/textures/page/quest/tension_icon";
    SpriteRule<int> LoadTensionIcon{TensionIcons, "{}"};
    Text GetSpotButtonImagePath(int spotId) const { return LoadSpotButtonImage.Name(spotId); }
    Text GetQuestIconRankPath(QuestClearRank clearRank) const;
    Text GetTensionIconRootPath() const { return TensionIcons; }
    /// Keeps the icons at hand for this page.
    Task<> PreLoadTensionIcon() const;
};

struct LoaderRoom
{
    /// Empty when the catalog has no such item; an image is empty then too.
    Task<Sprite> GetRoomItemSprite(int roomItemId, bool isNotify = true, CancelToken ct = {}) const;
    Task<> LoadRoomItem(int roomItemId, ImagePtr image, bool isNotify = true, CancelToken ct = {}) const;

    SpriteRule<int> LoadRoomMemberIcon{"misc/textures/page/room/room_img_sd_{}_png"};
    SpriteRule<int> LoadResumeName{"misc/textures/page/room/resume/room_resume_name_{}_png"};
    SpriteRule<int> LoadResumePhoto{"misc/textures/page/room/resume/room_resume_photo_{}_png"};
    SpriteRule<int> LoadResumeMemberIllust{"misc/textures/page/room/resume/room_resume_illust_{}_png"};
};

/// The buttons of the board, for the caller to place: potentialBoard.LoadStartIcon.Get()
struct LoaderPotentialBoard
{
    SpriteRule<int> LoadAttributeIcon{"misc/textures/page/card/potentialboard/card_btn_attribute_{}_png"};
    SpriteRule<Text> LoadRewardIcon{"misc/textures/page/card/potentialboard/card_btn_reward_{}_png"};
    SpriteRule<> LoadEvolutionIcon{"misc/textures/page/card/potentialboard/card_btn_evolution_png"};
    SpriteRule<> LoadEvolutionPhotoIcon{"misc/textures/page/card/potentialboard/card_btn_evolution_photo_png"};
    SpriteRule<> LoadEvolutionMovieIcon{"misc/textures/page/card/potentialboard/card_btn_evolution_motionphoto_png"};
    SpriteRule<> LoadStartIcon{"misc/textures/page/card/potentialboard/card_btn_start_png"};
};

struct LoaderShop
{
    /// An entry with one reward shows that, any other one its own picture.
    Text GetShopItemIconPath(ShopType shopType, int shopId, int masterId, int eventId = 0) const;
    /// Puts it into an image; not for events. An entry without rewards leaves the image as it is.
    void LoadShopItemIcon(ImagePtr targetImage, ShopType shopType, int shopId, int masterId) const;

    SpriteRule<int> LoadItemIcon = SpriteRule<int>("misc/textures/04_item/{}_png").OrKeep();
    SpriteRule<int> LoadProductIcon = SpriteRule<int>("misc/textures/105_shop/product/{}_png").OrKeep();
};

struct LoaderSns
{
    SpriteRule<> LoadTalkIcon{Icons, "common_icon_item_04"};
    SpriteRule<int> LoadTalkThemeIcon = SpriteRule<int>("misc/textures/talktheme/{}_png").OrKeep();
    SpriteRule<int> LoadTalkRoomIcon{"misc/textures/talk/talkicon/{}_png"};
    SpriteRule<Text> LoadTalkMovieThumbnail{"misc/textures/thumbnail/movie/talk/{}_png"};
    SpriteRule<Text> LoadTalkMemberImage{"misc/textures/talk/picture/{}_png"};
    SpriteRule<Text> LoadTalkMemberStamp{"misc/textures/talk/stamp/{}_png"};
};

struct LoaderStory
{
    SpriteRule<int> LoadStoryEventMemberBase{"misc/event/common/textures/event_base_story_{}_png"};
};

struct LoaderThumbnail
{
    SpriteRule<int> LoadMovieThumbnail{"misc/textures/thumbnail/movie/card/{}_101_png"};
    SpriteRule<Text> LoadLoginBirthdayBonusThumbnail{"misc/textures/loginbirthdaybonus/thumbnail/{}_png"};
    SpriteRule<int, Text> LoadPromotionThumbnail{"misc/event/krs/textures/{}/promotion/{}_png"}; // event, id
};
} // namespace sprites

class SpriteLoader
{
public:
    using ImagePtr = Ptr<Image>;
    template<class... Args>
    using Rule = SpriteRule<Args...>;

    static const sprites::LoaderCard card;
    static const sprites::LoaderMember member;
    static const sprites::LoaderAccessory accessory;
    static const sprites::LoaderSns sns;
    static const sprites::LoaderShop shop;
    static const sprites::LoaderReward reward;
    static const sprites::LoaderBg bg;
    static const sprites::LoaderEvent events;
    static const sprites::LoaderQuest quest;
    static const sprites::LoaderLive live;
    static const sprites::LoaderRoom room;
    static const sprites::LoaderAlbum album;
    static const sprites::LoaderStory story;
    static const sprites::LoaderGacha gacha;
    static const sprites::LoaderThumbnail thumbnail;
    static const sprites::LoaderPotentialBoard potentialBoard;
    static const sprites::LoaderCampaign campaign;
    static const sprites::LoaderCall call;

    /// The picture of a bundle, for pages that make its name themselves, or one of an atlas.
    static Task<> LoadImageFromAssetBundlePath(std::string bundlePath, ImagePtr targetImage, CancelToken ct = {});
    static Task<> LoadImageFromAssetBundlePath(std::string bundleName, std::string assetName, ImagePtr targetImage);

    static constexpr Rule<int> LoadShopProductImage = Rule<int>("misc/textures/product/{}_png").InItsSize();
    static constexpr Rule<int> LoadMedalIconImage{"misc/textures/08_medal/{}_png"};
    static constexpr Rule<> LoadFriendCoinImage{sprites::Icons, "common_icon_fcoin"};
    static constexpr Rule<std::string> LoadDictionaryIcon{"{}"};
    static constexpr Rule<std::string> LoadBannerImage{"misc/textures/120_bnr/{}_png"};
    static constexpr Rule<int> LoadGachaBannerImage{"misc/textures/120_bnr/gacha/s/{}_png"};
    static constexpr Rule<std::string> LoadMypageBgImage =
        Rule<std::string>("misc/textures/101_bg/mypage/{}_jpg").Or("misc/textures/103_story/bg/{}_jpg");
    static constexpr Rule<std::string> LoadCommonTipsImage{"misc/textures/999_tips/01_common/{}_png"};
    static constexpr Rule<std::string> LoadTensionImage{"misc/textures/page/ingame/{}_png"};
    static constexpr Rule<int> LoadAttributeImage{sprites::Icons, "common_icon_attribute_{}"};
    static constexpr Rule<int> LoadProfilePattern{"misc/textures/page/profile/profile_base_member_{}_png"};
    static constexpr Rule<std::string> LoadNewsImage =
        Rule<std::string>("misc/textures/{}_png").Or("misc/textures/{}_jpg");

    static Task<> LoadEmblemImage(const std::string& imageId, ImagePtr targetImage);
    /// Below 1: a sign for adding an emblem, or for having none.
    static Task<> LoadEmblemImage(int emblemId, ImagePtr targetImage, bool noEmblemIsAddImage = true);

    static std::string GetAttributeImageName(int attributeId) { return LoadAttributeImage.Name(attributeId); }
    static std::string GetMetalIconAssetBundlePath(int medalId) { return LoadMedalIconImage.Name(medalId); }
    /// The medal for which cards of the rarity are sold.
    static std::string GetMetalAssetBundlePathByRarity(CardRarity rarity);
};
