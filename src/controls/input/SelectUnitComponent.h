#pragma once

#include "controls/list/ListCell.h"
#include "core/util/YarboConfig.h"

class BaseImageButton;
class BaseText;
class SelectUnitComponent;
namespace engine
{
class Image;
}

/// One option of a filter or an order.
struct SelectUnitData
{
    enum class Type
    {
        RARITY = 0,
        ATTRIBUTE = 1,
        SKILL = 2,
        MEMBER = 3,
        STATUS = 4,
        EVENT = 5,
        ELEMENTS = 6,
        EVENT_BANNER = 7,
        CENTER = 8,
        OTHER = 9,
        SERIES = 10,
    };
    enum class CheckType
    {
        CHECK = 0,
        RADIO = 1,
    };

    int id = 0;
    int masterId = 0;
    std::string label;
    Type type = Type::RARITY;
    CheckType checkType = CheckType::CHECK;
    bool isSpecified = false;                      // "any": no attribute icon
    std::optional<YarboConfig::FontSize> fontSize; // else the template's
    std::optional<YarboConfig::FontColorType> fontColorType;
    bool isSelect = false;
    bool isEnable = true;
    Ptr<SelectUnitComponent> thisComponent; // the cell that showed it last, until that shows another
    /// After every tap, with the new `isSelect`.
    std::function<void(const SelectUnitData&)> callBack;
};

/// A check box or a radio button with words, as a cell of a grid or by itself: ui/option. In a grid, what it is told is
/// kept in its item too, so that it holds when the cell has been out of view.
class SelectUnitComponent final : public ListCell<SelectUnitData>
{
public:
    using ItemData = SelectUnitData;
    using Type = SelectUnitData::Type;
    using CheckType = SelectUnitData::CheckType;

    void SetData(SelectUnitData data);
    const SelectUnitData& GetData() const { return _data; }

    void SetSelect(bool select);
    void SetEnable(bool isEnable);
    void SetLabel(std::string label);
    /// For the page to fill, in the category EVENT_BANNER.
    Image& EventBanner() const { return *_eventBanner; }

    void OnClick();

    FIELDS(ListCell, _label, _checkBox, _radioButton, _selectUnitButton, _attributeIcon, _eventBanner)

protected:
    void UpdateContent(const SelectUnitData& item) override;

private:
    void ShowState();
    SelectUnitData* OwnItem() const;

    Ptr<BaseText> _label;
    Ptr<BaseImageButton> _checkBox;
    Ptr<BaseImageButton> _radioButton;
    Ptr<BaseImageButton> _selectUnitButton;
    Ptr<Image> _attributeIcon;
    Ptr<Image> _eventBanner;
    SelectUnitData _data;
    int _itemIndex = -1; // from which _data was taken
};
