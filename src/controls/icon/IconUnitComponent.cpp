#include "controls/icon/IconUnitComponent.h"

#include "api/userdata/CardUtil.h"
#include "controls/button/BaseButton.h"
#include "controls/icon/CardSUnit.h"
#include "controls/icon/IDisableEffect.h"
#include "controls/icon/IconDoors.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/CampaignItem.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/EventItem.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Medal.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/Ticket.h"
#include "resources/ResourceManager.h"

COMPONENT(IconUnitComponent, OnClick, OnLongTap)

using enum Constants::RewardType;

namespace
{

constexpr double TOOLTIP_DELAY = 0.2;

/// Throws an error that names the table and the id.
void RequireRow(const IconUnitComponent::Reward& data)
{
    const int id = data.masterId;
    switch (data.rewardType)
    {
    case CURRENCY:
    case MOVIE:
    case VOICE:
        return; // all of a kind look the same
    case CARD:
        // The row itself is dropped; the call is made for the error that Require throws.
        return void(Master<CardMasterAccessor>().Require(id));
    case RECOVERY:
        return void(Master<RecoveryMasterAccessor>().Require(id));
    case ITEM:
        return void(Master<ItemMasterAccessor>().Require(id));
    case ACCESSORY:
        return void(Master<AccessoryMasterAccessor>().Require(id));
    case TICKET:
        return void(Master<TicketMasterAccessor>().Require(id));
    case MEDAL:
        return void(Master<MedalMasterAccessor>().Require(id));
    case EVENTITEM:
        // The key consists of two ids, and without an event id the table is not asked at all.
        return void(data.eventId > 0 && Master<EventItemMasterAccessor>().Find(data.eventId, id));
    case CAMPAIGNITEM:
        return void(data.campaignId > 0 && Master<CampaignItemMasterAccessor>().Find(data.campaignId, id));
    }
    // Reached only by a value that the switch does not list.
    throw std::runtime_error(fmt::format("there is no kind of reward {} (id {})", int(data.rewardType), id));
}

bool IsUnknown(const IconUnitComponent::Reward& data)
{
    try
    {
        if (data.masterId != 0) // an empty place, a prize or a pack
            RequireRow(data);
        return false;
    }
    catch (const std::runtime_error& error)
    {
        LogError("an icon shows a stand-in: {}", error.what());
        return true;
    }
}

bool IsCounted(Constants::RewardType type)
{
    // No kind is listed twice, so the count is 0 or 1 and serves as a bool.
    return std::ranges::count(std::array{CURRENCY, RECOVERY, ITEM, TICKET, MEDAL, EVENTITEM, CAMPAIGNITEM}, type);
}

} // namespace

Task<Ptr<IconUnitComponent>> IconUnitComponent::CreateIconUnit(Ptr<Node> parent, Reward reward)
{
    const auto layout =
        co_await ResourceManager::LoadAssetAsync<Layout>(YarboLayoutPathConfig::LayoutComponentName::ICON_UNIT);
    // The parent may have been destroyed during the load, so it is tested after the wait.
    if (!parent)
        co_return nullptr;
    const Ptr icon = layout->Instantiate(*parent).Get<IconUnitComponent>();
    icon->ReSize(parent->Size());
    // For a card this waits until its pictures are loaded; for other kinds the icon is returned
    // while its picture may still be on the way.
    co_await icon->SetData(std::move(reward));
    co_return icon;
}

// ---- What it shows ----

Task<> IconUnitComponent::SetData(Constants::RewardType rewardType, int masterId, int count)
{
    return SetData({.rewardType = rewardType, .masterId = masterId, .number = count});
}

void IconUnitComponent::SetAccessory(int accessoryId, int level, std::string userAccessoryId)
{
    SetData({.rewardType = ACCESSORY, .masterId = accessoryId},
            {.level = level, .userAccessoryId = std::move(userAccessoryId)})
        .Forget();
}

Task<> IconUnitComponent::SetFirstReward(std::string_view rewards)
{
    const auto list = DataConvertUtil::RewardList(rewards).rewardList;
    // An empty list hides the icon and leaves the kept reward as it was.
    GetNode().SetActive(!list.empty());
    return list.empty() ? Task<>() : SetData(list.front());
}

void IconUnitComponent::SetRow(const std::vector<Ptr<IconUnitComponent>>& icons, const std::vector<Reward>& rewards)
{
    // With three icons and two rewards the third icon is hidden; with more rewards than icons the
    // surplus is left out.
    for (std::size_t i = 0; i < icons.size(); ++i)
    {
        icons[i]->GetNode().SetActive(i < rewards.size());
        if (i < rewards.size())
            icons[i]->SetData(rewards[i]).Forget();
    }
}

Task<> IconUnitComponent::SetData(Reward reward, Looks looks)
{
    // A cell that is used again must not go on showing its last reward, least of all when the new one has no picture.
    if (looks.showMainImg && (reward.rewardType != _reward.rewardType || reward.masterId != _reward.masterId))
        _mainImage->GetImage()->SetSprite({});
    // Stored only after the comparison above, which needs the last reward, and before the methods
    // below, which read both fields.
    _reward = std::move(reward);
    _looks = std::move(looks);

    const bool isUnknown = IsUnknown(_reward);
    // A missing row has been logged by IsUnknown, so here it just means rarity 0.
    const DTOAccessory* accessory =
        _reward.rewardType == ACCESSORY ? Master<AccessoryMasterAccessor>().Find(_reward.masterId) : nullptr;
    ShowFrame(accessory ? accessory->rarity : 0);
    if (_limitedIcon)
        _limitedIcon->SetActive(false);
    if (_count)
    {
        // Visibility goes by the number alone: an accessory with the number 1 has an active label
        // without text.
        _count->GetNode().SetActive(_reward.number > 0);
        _count->SetText(IsCounted(_reward.rewardType) ? Message(Msg::COMMON_LABEL_X_COUNT, _reward.number) : "");
    }
    SetLevelText(_looks.level);

    if (isUnknown)
    {
        // The sprite is already at hand. Wrapping it in a finished completion sends it through the
        // same Load as other pictures, and BeginPicture stops an older load that could replace it.
        const Completion<Sprite> standIn;
        standIn.Set(_standIn);
        _mainImage->Load(standIn.Wait(), BeginPicture()).Forget();
    }
    else if (_reward.rewardType == CARD)
        co_await ShowCard();
    else if (_looks.showMainImg)
        ShowPicture();
}

Task<> IconUnitComponent::SetDataForEventPrize(Constants::RewardType rewardType, std::string imageFile, int eventId,
                                               int prizeType, std::string lotReward)
{
    const CancelToken token = BeginPicture();
    _mainImage->GetImage()->SetSprite({});
    _mainImage->Load(SpriteLoader::reward.LoadEventItemImage(imageFile, _mainImage->GetImage(), false, token), token)
        .Forget();
    // The master id stays 0, so no row is required. Without showMainImg, SetData neither clears
    // the sprite nor calls ShowPicture, whose new token would cancel the load started above.
    return SetData({.rewardType = rewardType, .eventId = eventId},
                   {.showMainImg = false, .prizeType = prizeType, .lotReward = std::move(lotReward)});
}

Task<> IconUnitComponent::SetPackage(std::string imageAssetPath)
{
    // Also switches back from the card stamp, if the icon showed one. What a long tap opens is not
    // changed here but in SetPackageInfo.
    ShowFrame(0);
    ShowLevelText(false);
    _mainImage->Load(std::move(imageAssetPath), BeginPicture()).Forget();
    co_return;
}

void IconUnitComponent::SetPackageInfo(std::string name, std::string description, std::string imagePath, bool isPack)
{
    // Replaced even when isPack is false, which makes long taps go by the reward again.
    _pack = {isPack, std::move(name), std::move(description), std::move(imagePath)};
    if (isPack)
    {
        // The id only has to be above 0, or OnLongTap would return before it reaches the tooltip.
        _reward = {.masterId = 1}; // the tooltip must not go by what the icon showed before
        _looks = {};
    }
}

CancelToken IconUnitComponent::BeginPicture()
{
    // The old load is cancelled before its source is replaced. The new source is made from
    // DestroyToken, so that a load also ends with the icon. Each call makes earlier tokens
    // useless, so call it once for each picture.
    _mainImageLoadTaskCancellation.Cancel();
    _mainImageLoadTaskCancellation = CancelSource{DestroyToken()};
    return _mainImageLoadTaskCancellation.Token();
}

/// Only accessories have a rarity.
void IconUnitComponent::ShowFrame(int rarity)
{
    // The same icon may have shown a card before, so the stamp is switched off and the picture and
    // its background on; ShowCard does the reverse.
    _cardSUnit->GetNode().SetActive(false);
    _backImage->GetNode().SetActive(true);
    _mainImage->GetNode().SetActive(true);
    _backImage->Load(sprites::Bases, SpriteLoader::reward.GetIconImageBgPath(rarity)).Forget();
    if (_rarityImage)
    {
        _rarityImage->GetNode().SetActive(rarity > 0);
        SpriteLoader::accessory.LoadRarityImage(rarity, _rarityImage).Forget();
    }
    if (_accessoryEffect)
        _accessoryEffect->SetActive(AccessoryRarity(rarity) == AccessoryRarity::SSR &&
                                    !IDisableEffect::IsAbove(GetNode()));
}

void IconUnitComponent::ShowPicture()
{
    // The exceed level is part of the looks, not of the reward, so it has to be added for the
    // loader.
    sprites::LoaderReward::LoaderRewardData reward(_reward);
    reward.cardExceedLevel = _looks.cardExceedLevel;
    const CancelToken token = BeginPicture();
    _mainImage->Load(SpriteLoader::reward.LoadIconUnitImage(reward, _mainImage->GetImage(), false, token), token)
        .Forget();
}

Task<> IconUnitComponent::ShowCard()
{
    int imageId = _looks.imageId;
    // An image id in the looks wins. Otherwise the card's first image is taken, but only if the
    // table has the card: id 0 passes IsUnknown and has no row to ask for. The image id then stays
    // 0.
    if (imageId == 0 && Master<CardMasterAccessor>().IsExistsId(_reward.masterId))
        imageId = CardUtil::GetFirstImageId(_reward.masterId);
    // Must run after ShowFrame, which switches these three nodes the other way.
    _backImage->GetNode().SetActive(false);
    _mainImage->GetNode().SetActive(false);
    _cardSUnit->GetNode().SetActive(true);
    _cardSUnit->SetCount(_reward.number);
    co_await _cardSUnit->SetData({_reward.masterId, imageId}, BeginPicture());
}

// ---- Its labels ----

void IconUnitComponent::SetCount(int count)
{
    // A count of 0 is shown here, whereas SetData hides the label at 0.
    SetCountData(Message(Msg::COMMON_LABEL_X_COUNT, count));
}

void IconUnitComponent::SetCountData(int count, int totalCount)
{
    SetCountData(fmt::format("{}/{}", count, totalCount));
}

void IconUnitComponent::SetCountData(std::string text)
{
    if (!_count)
        return;
    _count->GetNode().SetActive(true);
    _count->SetText(std::move(text));
}

void IconUnitComponent::SetLevelText(int level)
{
    // A level of 0 or less hides the label; its text is written all the same.
    ShowLevelText(level > 0);
    if (_levelText)
        _levelText->SetText(Message(Msg::COMMON_LABEL_LEVEL, level));
}

void IconUnitComponent::ShowLevelText(bool show)
{
    if (_levelText)
        _levelText->GetNode().SetActive(show);
}

void IconUnitComponent::SetStatusValue(std::string value)
{
    if (!_statusValue)
        return;
    // Tested before the move below, after which the value can no longer be relied on.
    _statusValue->GetNode().SetActive(!value.empty());
    _statusValue->SetText(std::move(value));
}

// ---- Taps ----

void IconUnitComponent::SetClickEnable(bool enable)
{
    _baseButton->SetEnable(enable);
}

void IconUnitComponent::OnClick()
{
    // A copy is called, so that a handler that replaces onClick does not destroy the function
    // while it runs. Without a handler there is no sound either.
    if (const auto call = onClick)
    {
        PlayButtonSe(_tapSe);
        call();
    }
}

Task<> IconUnitComponent::OnLongTap()
{
    // The sound depends on the click handler alone, so it plays even if the long tap then opens
    // nothing.
    if (onClick)
        PlayButtonSe(_tapSe);
    // An event prize has master id 0, so it is its prize type that lets it pass.
    if (!showTooltip || (_reward.masterId <= 0 && _looks.prizeType <= 0))
        co_return;
    // Called before anything opens, and also for movies and voices, which open nothing.
    if (const auto call = onLongTap)
        call();

    switch (_reward.rewardType)
    {
    case MOVIE:
    case VOICE:
        co_return;
    case CARD:
        co_return co_await IconDoors::cardDetail(_reward.masterId, _statusType);
    case ACCESSORY:
    {
        // A sample with the lowest or highest status is requested at level 1, whatever level the
        // icon holds.
        const bool isSample =
            _statusType == DisplayStatusType::MIN_STATUS || _statusType == DisplayStatusType::MAX_STATUS;
        co_return co_await IconDoors::accessoryDetail(_reward.masterId, isSample ? 1 : _looks.level, _statusType,
                                                      _looks.userAccessoryId);
    }
    default:
        break;
    }

    if (!_pack.isPack)
        _baseButton->OnPointerUp({}); // or it would stay pressed under the tooltip
    // The wait carries DestroyToken because the code after it reads fields of this icon.
    co_await Delay(TOOLTIP_DELAY, DestroyToken());
    // A pack comes first, whatever its reward says. Prize types 2 to 4 have a tooltip of their
    // own; others, such as 1 or 5, get the one for rewards.
    if (_pack.isPack)
        co_await ShowPackRewardTooltip();
    else if (_looks.prizeType >= 2 && _looks.prizeType <= 4)
        co_await ShowEventItemTooltip();
    else
        co_await ShowRewardTooltip();
}

Task<> IconUnitComponent::ShowRewardTooltip()
{
    co_await IconDoors::rewardTooltip(this, _reward);
}

Task<> IconUnitComponent::ShowEventItemTooltip()
{
    // The prize type is the id of the row. The tooltip takes its image from there, not from the
    // file that the icon shows, and a type without a row fails.
    const std::string imageId = Master<EventMemoryrankprizeMasterAccessor>().Require(_looks.prizeType).imageId;
    co_await IconDoors::eventItemTooltip(_reward.rewardType, imageId, this, _reward.eventId, _looks.prizeType,
                                         _looks.lotReward);
}

Task<> IconUnitComponent::ShowPackRewardTooltip()
{
    // The image path is the one given to SetPackageInfo, which may differ from the picture that
    // SetPackage loaded.
    co_await IconDoors::packTooltip(this, _pack.name, _pack.description, _pack.imagePath);
}
