#pragma once

#include "controls/button/BaseButton.h"
#include "core/util/YarboConfig.h"

class BaseText;

/// A button with a text that follows its looks.
class BaseTextButton : public BaseButton
{
public:
    MEMBER_ENUM(OnOffTextStyle, int, NONE = 0, ON_WHITE1_OFF_BLACK1 = 1, ON_WHITE1_OFF_PURPLE1 = 2)

    /// A blank text changes nothing.
    void SetText(std::string t);
    const std::string& GetText() const { return text; }
    void SetTextLineSpacing(float spacing);
    Task<> SetTextMaterial(std::string assetBundleName);
    void SetTextColor(YarboConfig::FontColorType color);

    void SetOnOffImage(bool on) override;
    void SetEnable(bool isEnableFlag) override;

    FIELDS(BaseButton, _textObject, _onOffTextStyle, _colorDisableText, text)

protected:
    void WakeUp() override;

private:
    OptionalPtr<BaseText> _textObject;
    OnOffTextStyle _onOffTextStyle = OnOffTextStyle::NONE;
    Color _colorDisableText{0, 0, 0, 0}; // clear: the text keeps its colour
    std::optional<Color> _colorWhileEnabled;
    std::string text;
};
