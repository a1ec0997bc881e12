#pragma once

#include "core/util/Constants.h"
#include "core/util/YarboConfig.h"
#include "engine/base/Node.h"

class BaseText;
namespace engine
{
class Image;
struct Sprite;
} // namespace engine

/// The picture of a reward with a word and a number, and a button for more. The template is ui/item_number.
class ItemIconNumberUnit final : public Component
{
public:
    struct Data
    {
        Constants::RewardType rewardType{};
        int itemId = 0;
        int itemNumber = 0;
        std::string label = {};
        int eventId = 0;
    };

    std::function<void(Constants::RewardType rewardType, int itemId)> onClickAddButton;

    void SetData(const Data& data);
    void SetNumber(int number);
    void SetNumber(std::string text);
    void SetIcon(Sprite sprite);
    void SetLabel(std::string label);
    /// Of the number.
    void SetFondColor(YarboConfig::FontColorType fontColorType);
    void EnableAddButton(bool enable) { _addButton->SetActive(enable); }
    void OnClickAdd();

    FIELDS(Component, _icon, _label, _value, _isAmount, _addButton)

private:
    Ptr<Image> _icon;
    Ptr<BaseText> _label;
    Ptr<BaseText> _value;
    bool _isAmount = true; // "1,200"
    Ptr<Node> _addButton;
    Constants::RewardType _rewardType{};
    int _itemId = 0;
};

/// Two of them, such as what is held and what is needed. The template is ui/item_left_right.
class ItemIconNumberLeftRightUnit final : public Component
{
public:
    /// The side that may run out.
    MEMBER_ENUM(LimitType, int, NONE = 0, LEFT = 1, RIGHT = 2)

    void SetLeftData(Constants::RewardType rewardType, int itemId, int number, std::string label = {}, int eventId = 0);
    void SetRightData(Constants::RewardType rewardType, int itemId, int number, std::string label = {},
                      int eventId = 0);
    // Only what is shown; the numbers that count stay.
    void SetLeftNumber(std::string text) { _left->SetNumber(std::move(text)); }
    void SetRightNumber(std::string text) { _right->SetNumber(std::move(text)); }
    void SetLeftValueColor(YarboConfig::FontColorType color) { _left->SetFondColor(color); }
    void SetRightValueColor(YarboConfig::FontColorType color) { _right->SetFondColor(color); }

    /// Marks that side when nothing is left of it, once both sides have their data.
    void SetLimitColor();
    /// That side has less than the other.
    bool IsLimit() const;
    void SetConsumeIcon(Constants::RewardType type, int consumeId);

    FIELDS(Component, _limitType, _limitColor, _limitDefaultColor, _left, _right, _consumeIcon)

private:
    LimitType _limitType = LimitType::NONE;
    YarboConfig::FontColorType _limitColor = YarboConfig::FontColorType::red1;
    YarboConfig::FontColorType _limitDefaultColor = YarboConfig::FontColorType::black1;
    Ptr<ItemIconNumberUnit> _left;
    Ptr<ItemIconNumberUnit> _right;
    OptionalPtr<Image> _consumeIcon;
    std::optional<int> _leftNumber;
    std::optional<int> _rightNumber;
};
