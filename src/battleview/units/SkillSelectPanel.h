#pragma once

#include "engine/base/Node.h"
#include "engine/view/draw/Sprite.h"

#include <deque>

class ActiveSkill;
class BaseButton;
class BaseText;
class InGameBasicStatsBase;
namespace engine
{
class Image;
}

/// One row of the skill panel.
class SkillSelectButton final : public Component
{
public:
    std::function<void()> onClick;
    std::function<void()> onLongTap;

    /// Null leaves the row empty.
    void SetSkill(const ActiveSkill* skill, Sprite attributeIcon = {});
    bool isSelectable() const { return _isSelectable; }
    bool isSelected() const { return _isSelected; }
    void SetMarks(bool isSelectable, bool isSelected);

    void OnClick();
    void OnLongTap();

    FIELDS(Component, _button, _attributeIcon, _skillName, _spText, _spGroup, _selectedOverlay, _disabledOverlay,
           _invalidText, _baseColorValid, _baseColorInvalid)

private:
    void SetValid(bool valid);

    Ptr<BaseButton> _button;
    Ptr<Image> _attributeIcon;
    Ptr<BaseText> _skillName;
    Ptr<BaseText> _spText;
    Ptr<Node> _spGroup;
    Ptr<Node> _selectedOverlay;
    Ptr<Node> _disabledOverlay;
    Ptr<Node> _invalidText;
    Color _baseColorValid;
    Color _baseColorInvalid;
    bool _isValid = false;
    bool _isSelectable = false;
    bool _isSelected = false;
};

/// Where the player chooses a card's skill. A tap on the chosen one closes it; one that cannot be used tells why.
/// Show and Hide are queued, and worked off one slide at a time; of several openings the last counts.
class SkillSelectPanel final : public Component
{
public:
    using Callback = std::function<void(int skillIndex)>;

    /// The player has closed it from within.
    Event<> onDismiss;

    void Init();
    void Show(const InGameBasicStatsBase& unit, int selected, Callback onClose, Callback onSkillChanged);
    void Hide();

    bool isOpen() const { return _openState == OpenState::Opening || _openState == OpenState::Open; }
    /// Whether it will be open once the queue is worked off.
    bool isOpenFinal() const { return _openQueues.empty() ? isOpen() : _openQueues.back().isShow; }
    bool isAnimating() const { return _openState == OpenState::Opening || _openState == OpenState::Closing; }
    /// Of the unit whose skills it shows, or is about to.
    int activeTargetId() const { return _activeTargetId; }
    SkillSelectButton& GetButton(int index) const { return *_skillButtons.at(index); }

    /// A skill of the unit that is shown.
    void OnClickSkill(int index);
    void OnClickCloseButton();

    FIELDS(Component, _basePanel, _title, _attributeIcon, _skillName, _description, _statusMessage, _spInfo,
           _spValueBefore, _spValueAfter, _skillButtons, _attributeIcons)

private:
    enum class OpenState
    {
        Closed,
        Opening,
        Open,
        Closing,
    };
    struct AnimationData
    {
        Vec2 startPosition; // off the screen
        Vec2 endPosition;
    };
    struct OpenCommand
    {
        bool isShow = false;
        const InGameBasicStatsBase* stats = nullptr;
        int selected = 0;
        Callback onClose = {};
        Callback onSkillChanged = {};
    };

    void Update() override;
    Task<> ShowInternal(OpenCommand command);
    Task<> HideInternal();
    Task<> PlayCutInAnimation();
    Task<> PlayCutOutAnimation();
    void UpdateSkillDetails(const ActiveSkill* skill);
    Sprite GetAttributeIcon(const ActiveSkill& skill) const;

    Ptr<Node> _basePanel; // what slides
    Ptr<BaseText> _title;
    Ptr<Image> _attributeIcon;
    Ptr<BaseText> _skillName;
    Ptr<BaseText> _description;
    Ptr<BaseText> _statusMessage;
    Ptr<Node> _spInfo;
    Ptr<BaseText> _spValueBefore;
    Ptr<BaseText> _spValueAfter;
    std::vector<Ptr<SkillSelectButton>> _skillButtons;
    std::vector<Sprite> _attributeIcons; // from Love on

    const InGameBasicStatsBase* _unit = nullptr;
    Callback _onClose;
    Callback _onSkillChanged;
    AnimationData _baseAnimationData;
    std::vector<AnimationData> _buttonAnimationData;
    int _result = 0;
    std::deque<OpenCommand> _openQueues;
    OpenState _openState = OpenState::Closed;
    int _activeTargetId = 0;
};
