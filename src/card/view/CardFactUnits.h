#pragma once

#include "api/userdata/Row.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

// Small units that each tell one thing about a card.

class BaseButton;
class BaseText;
class BaseTextButton;
class CommonGauge;
struct UserCardModel;
namespace engine
{
class Image;
}

/// Level, opened limits and values in little room: ui/card_status_box.
class CardDetailStatusBox final : public Component
{
public:
    void SetData(Row<UserCardModel> card);
    /// Says so when the level is at its limit.
    void OnClickCardLevelUpPopup();

    FIELDS(Component, _currentLevelText, _maxLevelText, _kaikaOnList, _statusParamList)

private:
    Ptr<BaseText> _currentLevelText;
    Ptr<BaseText> _maxLevelText;
    std::vector<Ptr<Node>> _kaikaOnList;         // one for each opened limit
    std::vector<Ptr<BaseText>> _statusParamList; // HP, attack, defense
    Row<UserCardModel> _card;
};

/// A member's element; it shows the parts that were set since Initialize. ui/card_element.
class CardElementUnit final : public Component
{
public:
    enum class ColorType
    {
        Blue = 0,
        Pink = 1,
    };

    CardElementUnit& Initialize();
    CardElementUnit& SetMemberName(int memberId, ColorType colorType);
    CardElementUnit& SetGauge(float value);
    Task<> SetElementIcon(int memberId, int step, CancelToken token = {});
    void ElementEffect() { _particle->SetActive(true); }

    FIELDS(Component, _memberName, _elementIcon, _memberBase, _gauge, _particle)

private:
    Ptr<BaseText> _memberName; // on _memberBase
    Ptr<Image> _elementIcon;
    Ptr<Image> _memberBase;
    Ptr<CommonGauge> _gauge;
    Ptr<Node> _particle;
};

/// The place of a photo that the player has or lacks: ui/card_collection_photo.
class CardCollectionPhotoUnit final : public Component
{
public:
    void ApplyPossess(bool isPossess);
    void SetFrame(bool isOn) { _frameObj->SetActive(isOn); }

    FIELDS(Component, _button, _openObj, _notObj, _frameObj)

private:
    Ptr<BaseButton> _button;
    Ptr<Node> _openObj;
    Ptr<Node> _notObj;
    Ptr<Node> _frameObj;
};

/// ui/card_story_banner
class StoryCollectionBanner final : public Component
{
public:
    struct CardStoryData
    {
        int episordId = 0;
        int memberId = 0;
        std::string title = {};
    };

    StoryCollectionBanner& SetData(CardStoryData data);
    /// On is locked.
    StoryCollectionBanner& SetOnOff(bool isOn);
    StoryCollectionBanner& ClickCallBack(std::function<void(const CardStoryData&)> action);
    void OnClickStory();

    FIELDS(Component, _text, _lock)

private:
    Ptr<BaseText> _text;
    Ptr<Node> _lock;
    CardStoryData _storyData;
    std::function<void(const CardStoryData&)> _callBack;
};

/// ui/card_voice_banner
class VoiceCollectionBanner final : public Component
{
public:
    void SetVoiceText(std::string text, int voiceId);
    /// On is locked.
    void SetOnOff(bool isOn) { _lock->SetActive(isOn); }
    void PlayVoice();

    FIELDS(Component, _text, _lock)

private:
    Ptr<BaseText> _text;
    Ptr<Node> _lock;
    int _voiceId = 0;
};

/// The medal of a rarity with a count before and after: ui/card_sell_row.
class CardSellIconNumberComponent final : public Component
{
public:
    void SetData(CardRarity rarity, int before, int after);

    FIELDS(Component, _icon, _before, _after)

private:
    Ptr<Image> _icon;
    Ptr<BaseText> _before;
    Ptr<BaseText> _after;
};

/// A member's name that is on or off: ui/member_toggle.
class MemberFilterToggleUnit final : public Component
{
public:
    struct InitParam
    {
        int memberId = 0;
        bool isSelected = false;
        std::function<void()> onClick = {};
    };

    void Initialize(InitParam param);
    int MemberId() const { return _memberId; }
    bool IsSelected() const;
    void SetSelected(bool isSelected);

    FIELDS(Component, _toggleButton)

private:
    Ptr<BaseTextButton> _toggleButton;
    int _memberId = 0;
    Subscription _click;
};

/// A skill's name, and the level that releases it: ui/card_auto_skill.
class AutoSkillContent final : public Component
{
public:
    void SetData(std::string skillName, int skillOpenLv, bool isLocked);

    FIELDS(Component, _skillNameText, _limitOpenText, _skillNotOpenContent)

private:
    Ptr<BaseText> _skillNameText;
    Ptr<BaseText> _limitOpenText;
    Ptr<Node> _skillNotOpenContent;
};

/// ui/card_caution
class CardDetailCautionUnit final : public Component
{
public:
    void SetData(std::string caution);

    FIELDS(Component, _cautionText)

private:
    Ptr<BaseText> _cautionText;
};
