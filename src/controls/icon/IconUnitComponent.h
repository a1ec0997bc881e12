#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"
#include "engine/view/draw/Sprite.h"
#include "rules/DataConvertUtil.h"

class BaseAsyncImage;
class BaseButton;
class BaseText;
class CardSUnit;
namespace engine
{
class Image;
}

/// What an icon shows beside the reward itself.
struct IconLooks
{
    int cardExceedLevel = 0;
    int level = 0;   // shown above 0
    int imageId = 0; // of a card; 0: its usual one
    bool showMainImg = true;
    int prizeType = 0; // of a memory rank
    std::string lotReward = {};
    std::string userAccessoryId = {};
};

/// The square icon of any reward, item, card or accessory; a long tap tells more about it. The template is ui/icon.
///     _icon->SetData(RewardType::ITEM, itemId, count).Forget();
class IconUnitComponent final : public Component
{
public:
    using Reward = DataConvertUtil::RewardData; // its number is shown above 0
    using Looks = IconLooks;
    struct Pack
    {
        bool isPack = false;
        std::string name;
        std::string description;
        std::string imagePath;
    };

    /// An icon without it is silent.
    std::function<void()> onClick;
    /// Before the details open.
    std::function<void()> onLongTap;
    bool showTooltip = true;

    /// An icon that fills the parent; empty when the parent is gone.
    static Task<Ptr<IconUnitComponent>> CreateIconUnit(Ptr<Node> parent, Reward reward);

    /// Waits for the pictures of a card, and for no others. What the tables lack is logged and shown as a stand-in.
    Task<> SetData(Reward reward, Looks looks = {});
    Task<> SetData(Constants::RewardType rewardType, int masterId, int count = 0);
    /// With the player's own accessory, its details can lead to where it is raised.
    void SetAccessory(int accessoryId, int level, std::string userAccessoryId = {});
    /// The first reward of a table's cell. Without one the icon is hidden.
    Task<> SetFirstReward(std::string_view rewards);
    /// One reward for each icon; those left over are hidden.
    static void SetRow(const std::vector<Ptr<IconUnitComponent>>& icons, const std::vector<Reward>& rewards);
    /// A prize whose picture is that of an event item. It shows no count.
    Task<> SetDataForEventPrize(Constants::RewardType rewardType, std::string imageFile, int eventId = 0,
                                int prizeType = 0, std::string lotReward = {});
    /// Shows the picture of a pack, and keeps the count.
    Task<> SetPackage(std::string imageAssetPath);
    /// For its tooltip. It stays until it is set again.
    void SetPackageInfo(std::string name, std::string description, std::string imagePath, bool isPack = true);

    const Reward& GetReward() const { return _reward; }
    const Looks& GetLooks() const { return _looks; }

    void SetCount(int count);
    void SetCountData(int count, int totalCount);
    void SetCountData(std::string text);
    void SetLevelText(int level);
    void ShowLevelText(bool show);
    /// Any words along the upper edge; hidden when empty.
    void SetStatusValue(std::string value);
    /// Which values the details of a card or an accessory show.
    void SetStatusType(DisplayStatusType statusType) { _statusType = statusType; }
    void SetClickEnable(bool enable);
    void ReSize(Vec2 size) { GetNode().SetSize(size); }
    bool IsGrayMaskEnabled() const { return _grayMaskLayer->IsActive(); }
    void SetGrayMaskEnabled(bool enabled) { _grayMaskLayer->SetActive(enabled); }

    // What its button calls.
    void OnClick();
    Task<> OnLongTap();

    Task<> ShowRewardTooltip();
    Task<> ShowEventItemTooltip();
    Task<> ShowPackRewardTooltip();

    FIELDS(Component, _backImage, _mainImage, _count, _cardSUnit, showTooltip, _baseButton, _tapSe, _grayMaskLayer,
           _limitedIcon, _rarityImage, _levelText, _statusType, _statusValue, _accessoryEffect, _standIn)

private:
    /// Ends the load before.
    CancelToken BeginPicture();
    void ShowFrame(int rarity);
    void ShowPicture();
    Task<> ShowCard();

    Ptr<BaseAsyncImage> _backImage;
    Ptr<BaseAsyncImage> _mainImage;
    OptionalPtr<BaseText> _count;
    Ptr<CardSUnit> _cardSUnit;
    Ptr<BaseButton> _baseButton; // silent itself
    ButtonSeList _tapSe = ButtonSeList::MAIN;
    Ptr<Node> _grayMaskLayer;
    OptionalPtr<Node> _limitedIcon;
    OptionalPtr<Image> _rarityImage;
    OptionalPtr<BaseText> _levelText;
    DisplayStatusType _statusType = DisplayStatusType::USER;
    OptionalPtr<BaseText> _statusValue;
    OptionalPtr<Node> _accessoryEffect;
    Sprite _standIn;

    Reward _reward;
    Looks _looks;
    Pack _pack;
    CancelSource _mainImageLoadTaskCancellation;
};
