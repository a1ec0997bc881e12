/*
 * Fills small display units with values handed to them, looking up names, limits and pictures
 * where an id or a rarity is given. The units that answer taps keep what the tap will need, such
 * as the card, the story or the voice id, so their setters have to run first. Several setters
 * return the unit itself so that calls can be chained. Pictures load as tasks, apart from the
 * texts.
 */
#include "card/view/CardFactUnits.h"

#include "api/userdata/UserCard.h"
#include "controls/button/BaseTextButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(CardDetailStatusBox, OnClickCardLevelUpPopup)
COMPONENT(CardElementUnit)
COMPONENT(CardCollectionPhotoUnit)
COMPONENT(StoryCollectionBanner, OnClickStory)
COMPONENT(VoiceCollectionBanner, PlayVoice)
COMPONENT(CardSellIconNumberComponent)
COMPONENT(MemberFilterToggleUnit)
COMPONENT(AutoSkillContent)
COMPONENT(CardDetailCautionUnit)

void CardDetailStatusBox::SetData(Row<UserCardModel> card)
{
    // Kept for the later tap and read at once below, so the row must not be null.
    _card = std::move(card);
    _currentLevelText->SetText(_card->level);
    _maxLevelText->SetText(CardUtil::GetCurrentMaxLevel(*_card));
    // With exceed 2 and four nodes, the nodes 0 and 1 are on and 2 and 3 off; an exceed beyond the
    // list lights them all.
    for (int i = 0; i < std::ssize(_kaikaOnList); i++)
        _kaikaOnList[i]->SetActive(i < _card->exceed);
    const auto status = CardUtil::GetStatus(*_card);
    _statusParamList.at(0)->SetText(status.hp);
    _statusParamList.at(1)->SetText(status.attack);
    _statusParamList.at(2)->SetText(status.defense);
}

void CardDetailStatusBox::OnClickCardLevelUpPopup()
{
    // A tap before SetData, or on a card below its limit, does nothing.
    if (_card && _card->level == CardUtil::GetCurrentMaxLevel(*_card))
        YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::CARD_LEVEL_HIGHEST)).Forget();
}

CardElementUnit& CardElementUnit::Initialize()
{
    // Hides all optional parts, so that a reused unit shows nothing of its former member. Each
    // setter turns its own part on again, which is why this has to run before them.
    for (Node* part : {&_elementIcon->GetNode(), &_memberBase->GetNode(), &_gauge->GetNode(), _particle.Get()})
        part->SetActive(false);
    return *this;
}

CardElementUnit& CardElementUnit::SetMemberName(int memberId, ColorType colorType)
{
    using enum YarboConfig::FontColorType;
    // Color takes parts from 0 to 1, so each byte is divided by 255: 0xF5 is 245, which gives
    // about 0.96.
    constexpr Color pink{0xF5 / 255.f, 0xDB / 255.f, 0xE8 / 255.f, 1};
    constexpr Color blue{0xDF / 255.f, 0xEF / 255.f, 1, 1};
    _memberBase->SetColor(colorType == ColorType::Pink ? pink : blue);
    _memberBase->GetNode().SetActive(true);
    _memberName->SetText(Master<MemberMasterAccessor>().GetMemberName(memberId));
    _memberName->SetFontColor(colorType == ColorType::Pink ? red1 : blue1);
    return *this;
}

CardElementUnit& CardElementUnit::SetGauge(float value)
{
    _gauge->GetNode().SetActive(true);
    _gauge->SetValue(value);
    return *this;
}

Task<> CardElementUnit::SetElementIcon(int memberId, int step, CancelToken token)
{
    co_await SpriteLoader::card.LoadElementImage(memberId, step, _elementIcon, token);
    // Shown only after the load, so that after Initialize no former picture appears while the new
    // one is on its way.
    _elementIcon->GetNode().SetActive(true);
}

void CardCollectionPhotoUnit::ApplyPossess(bool isPossess)
{
    _openObj->SetActive(isPossess);
    _notObj->SetActive(!isPossess);
    // The button goes with possession, so a photo that the player lacks cannot be tapped.
    _button->SetEnable(isPossess);
}

StoryCollectionBanner& StoryCollectionBanner::SetData(CardStoryData data)
{
    _storyData = std::move(data);
    _text->SetText(_storyData.title);
    return *this;
}

StoryCollectionBanner& StoryCollectionBanner::SetOnOff(bool isOn)
{
    _lock->SetActive(isOn);
    return *this;
}

StoryCollectionBanner& StoryCollectionBanner::ClickCallBack(std::function<void(const CardStoryData&)> action)
{
    _callBack = std::move(action);
    return *this;
}

void StoryCollectionBanner::OnClickStory()
{
    // The callback is optional, and gets the data as last set.
    if (_callBack)
        _callBack(_storyData);
}

void VoiceCollectionBanner::SetVoiceText(std::string text, int voiceId)
{
    _text->SetText(std::move(text));
    _voiceId = voiceId;
}

void VoiceCollectionBanner::PlayVoice()
{
    // The lock node itself holds the state; there is no separate flag to keep in step with it.
    if (!_lock->IsActive())
        YarboSoundManager::Instance().PlayVoice(std::to_string(_voiceId));
}

void CardSellIconNumberComponent::SetData(CardRarity rarity, int before, int after)
{
    SpriteLoader::LoadImageFromAssetBundlePath(SpriteLoader::GetMetalAssetBundlePathByRarity(rarity), _icon).Forget();
    _before->SetText(before);
    _after->SetText(after);
}

void MemberFilterToggleUnit::Initialize(InitParam param)
{
    _memberId = param.memberId;
    _toggleButton->SetText(Master<MemberMasterAccessor>().GetMemberName(_memberId));
    SetSelected(param.isSelected);
    // The new subscription takes the place of the one from an earlier Initialize. Without a
    // handler an empty one is stored, so the former handler does not stay on.
    _click = param.onClick ? _toggleButton->onClick.Subscribe(std::move(param.onClick)) : Subscription();
}

bool MemberFilterToggleUnit::IsSelected() const
{
    // The button holds the state, so a tap on it needs no copying back into this unit.
    return _toggleButton->IsOn();
}

void MemberFilterToggleUnit::SetSelected(bool isSelected)
{
    _toggleButton->SetOnOff(isSelected);
}

void AutoSkillContent::SetData(std::string skillName, int skillOpenLv, bool isLocked)
{
    _skillNameText->SetText(std::move(skillName));
    _limitOpenText->SetText(Message(Msg::CARD_SKILL_RELEASE_BY_LEVEL, skillOpenLv));
    // The release text is written for an open skill too; the flag just switches this node.
    _skillNotOpenContent->SetActive(isLocked);
}

void CardDetailCautionUnit::SetData(std::string caution)
{
    _cautionText->SetText(std::move(caution));
}
