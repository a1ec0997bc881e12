/*
 * Shows one option and keeps its state twice: in the cell's own copy, from which it draws, and in
 * the list's item, from which a cell is filled again. UpdateContent binds the cell to its item.
 * The setters change the copy, write through to the item only while that still names this cell,
 * and redraw. A tap passes through SetSelect before the callback is told.
 */
#include "controls/input/SelectUnitComponent.h"

#include "controls/button/BaseButton.h"
#include "controls/image/BaseTextureColor.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"

COMPONENT(SelectUnitComponent, OnClick)

void SelectUnitComponent::UpdateContent(const SelectUnitData& item)
{
    // Must come before _itemIndex changes: the item shown until now is found by the old index, and
    // would otherwise go on naming a cell that shows something else.
    if (SelectUnitData* last = OwnItem())
        last->thisComponent = nullptr;
    _itemIndex = Index();
    GetItem().thisComponent = this;
    SetData(item);
}

/// Null outside a list, and when the list has other items by now.
SelectUnitData* SelectUnitComponent::OwnItem() const
{
    SelectUnitData* item = IsInList() ? GetList().FindItem<SelectUnitData>(_itemIndex) : nullptr;
    // An item at the same index counts only if it points back to this cell.
    return item && item->thisComponent.Get() == this ? item : nullptr;
}

void SelectUnitComponent::SetData(SelectUnitData data)
{
    _data = std::move(data);
    // What is handed in may name another cell or none.
    _data.thisComponent = this;
    const bool isBanner = _data.type == Type::EVENT_BANNER;
    const bool isAttribute = _data.type == Type::ATTRIBUTE;

    _label->SetText(_data.label);
    _label->GetNode().SetActive(!isBanner);
    if (_data.fontSize)
        _label->SetFontSize(*_data.fontSize);
    if (_data.fontColorType)
        _label->SetFontColor(*_data.fontColorType);
    _eventBanner->GetNode().SetActive(isBanner);
    _attributeIcon->GetNode().SetActive(isAttribute && !_data.isSpecified);
    if (isAttribute && _data.masterId != 0)
        SpriteLoader::LoadAttributeImage(_data.masterId, _attributeIcon, DestroyToken()).Forget();
    _checkBox->SetVisible(_data.checkType == CheckType::CHECK);
    _radioButton->SetVisible(_data.checkType == CheckType::RADIO);
    ShowState();
}

void SelectUnitComponent::SetSelect(bool select)
{
    _data.isSelect = select;
    if (SelectUnitData* item = OwnItem())
        item->isSelect = select;
    ShowState();
}

void SelectUnitComponent::SetEnable(bool isEnable)
{
    _data.isEnable = isEnable;
    if (SelectUnitData* item = OwnItem())
        item->isEnable = isEnable;
    ShowState();
}

void SelectUnitComponent::SetLabel(std::string label)
{
    _data.label = std::move(label);
    if (SelectUnitData* item = OwnItem())
        item->label = _data.label;
    _label->SetText(_data.label);
}

// Both icons get the state, whichever of them SetData made visible.
void SelectUnitComponent::ShowState()
{
    using Tint = YarboConfig::TextureColorType;
    _selectUnitButton->SetEnable(_data.isEnable);
    for (BaseImageButton* icon : {_checkBox.Get(), _radioButton.Get()})
    {
        icon->SetEnable(_data.isEnable);
        icon->SetOnOff(_data.isSelect);
        if (auto* color = icon->Get<BaseTextureColor>())
            color->SetColor(_data.isEnable ? Tint::white1 : Tint::black_576770);
    }
}

void SelectUnitComponent::OnClick()
{
    SetSelect(!_data.isSelect);
    // The copy also keeps the function itself alive while it runs, should the callback replace
    // _data.
    if (const SelectUnitData told = _data; told.callBack) // which may give this cell another item
        told.callBack(told);
    YarboSoundManager::Instance().PlaySe(_data.isSelect ? "se_main" : "se_close");
}
