/*
 * Gives a button a label that changes with it. WakeUp puts the laid-out text in place,
 * SetOnOffImage colours it for on and off, and SetEnable swaps in the colour for a disabled button
 * and later gives the old one back. The label is optional, and without it the text is only stored.
 */
#include "controls/button/BaseTextButton.h"

#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Label.h"

COMPONENT(BaseTextButton)

void BaseTextButton::WakeUp()
{
    FillSprites();
    SetText(text);
    // The layout can hold a disabled button for which SetEnable has not run yet; this call gives
    // the text its disabled colour.
    if (!IsEnable())
        SetEnable(false);
}

void BaseTextButton::SetText(std::string t)
{
    if (StringUtil::IsBlank(t))
        return;
    text = std::move(t);
    if (_textObject)
        _textObject->SetText(text);
}

void BaseTextButton::SetTextLineSpacing(float spacing)
{
    if (_textObject)
        _textObject->SetTextLineSpacing(spacing);
}

Task<> BaseTextButton::SetTextMaterial(std::string assetBundleName)
{
    if (_textObject)
        co_await _textObject->SetMaterial(assetBundleName);
}

void BaseTextButton::SetTextColor(YarboConfig::FontColorType color)
{
    if (_textObject)
        _textObject->SetFontColor(color);
}

void BaseTextButton::SetOnOffImage(bool on)
{
    using Color = YarboConfig::FontColorType;
    BaseButton::SetOnOffImage(on);
    if (_onOffTextStyle == OnOffTextStyle::NONE)
        return;
    const Color off = _onOffTextStyle == OnOffTextStyle::ON_WHITE1_OFF_BLACK1 ? Color::black1 : Color::purple1;
    SetTextColor(on ? Color::white1 : off);
    SetTextMaterial("common/fonts/main/main-w6-style-100_mat").Forget();
}

void BaseTextButton::SetEnable(bool isEnableFlag)
{
    BaseButton::SetEnable(isEnableFlag);
    if (!_textObject || _colorDisableText.a == 0)
        return;
    Label& label = _textObject->GetTextComponent();
    // _colorWhileEnabled is filled only while the disabled colour shows. A second SetEnable(false)
    // therefore cannot store the disabled colour as the one to return to.
    if (!isEnableFlag && !_colorWhileEnabled)
    {
        _colorWhileEnabled = label.GetColor();
        label.SetColor(_colorDisableText);
    }
    else if (isEnableFlag && _colorWhileEnabled)
        label.SetColor(*std::exchange(_colorWhileEnabled, {}));
}
