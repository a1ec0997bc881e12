/*
 * Passes text, size, colour and material on to the label of the same node. The setters and getters
 * reach the label through GetTextComponent(), which finds or creates it on first use, so no setup
 * call is needed. Sizes and colours can come as named types or as the custom values that were
 * there before.
 */
#include "controls/text/BaseText.h"

#include "core/util/ColorUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Json.h"
#include "engine/view/ui/Label.h"
#include "resources/ResourceManager.h"

COMPONENT(BaseText)

Label& BaseText::GetTextComponent()
{
    if (!_textComponent)
        _textComponent = Get<Label>();
    if (!_textComponent)
        _textComponent = &GetNode().Add<Label>();
    return *_textComponent;
}

const std::string& BaseText::GetText()
{
    return GetTextComponent().GetText();
}

void BaseText::SetText(std::string str)
{
    GetTextComponent().SetText(std::move(str));
}

void BaseText::SetFontSize(FontSize size)
{
    // Leaving CUSTOM is the last moment at which the label's own size can be read. A label of 30
    // set to another type stores 30 here, and a later CUSTOM brings it back. Going from one named
    // type to another leaves the stored size alone.
    if (fontSize == FontSize::CUSTOM)
        fontSizeCustom = GetFontSize();
    fontSize = size;
    GetTextComponent().SetFontSize(static_cast<float>(size == FontSize::CUSTOM ? fontSizeCustom : int(size)));
}

void BaseText::SetFontSizeMin(FontSize min)
{
    GetTextComponent().SetMinFontSize(static_cast<float>(min));
}

int BaseText::GetFontSize()
{
    // SetFontSize() relies on this branch: it asks while the type is still CUSTOM and gets the
    // size set on the label, not the one its layout reports.
    if (fontSize == FontSize::CUSTOM)
        return static_cast<int>(GetTextComponent().GetFontSize());
    return static_cast<int>(GetTextComponent().GetLayout().FontSize());
}

Task<> BaseText::SetMaterial(std::string assetBundle)
{
    const auto asset = co_await ResourceManager::LoadAssetAsync<TextAsset>(assetBundle);
    FontMaterial material;
    if (const std::string error = ReadJson(asset->text, material); !error.empty())
        throw std::runtime_error(fmt::format("font material {}: {}", assetBundle, error));
    // The component may have been destroyed during the load, so no member is touched before this
    // check.
    if (!Exists())
        co_return;
    _material = std::move(material);
    GetTextComponent().SetBold(_material.bold);
    // An outline text that does not parse falls back to the default colour, and the width applies
    // all the same.
    GetTextComponent().SetOutline(Color::Parse(_material.outline).value_or(Color{}), _material.outlineWidth);
}

void BaseText::SetTextLineSpacing(float spacing)
{
    GetTextComponent().SetLineSpacing(spacing);
}

std::string BaseText::GetFontColor()
{
    const Color& color = GetTextComponent().GetColor();
    // Channels run from 0 to 1: 0.5 gives 127.5, which rounds to 128 and prints as 80. Alpha is
    // left out.
    const auto byte = [](float channel) { return std::lround(channel * 255); };
    return fmt::format("{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b));
}

void BaseText::SetFontColor(FontColorType cType)
{
    // Apart from custom, the enum's number is itself the colour code.
    SetFontColor(cType == FontColorType::custom ? _fontColorCustom
                                                : ColorUtil::GetColorRGBA(static_cast<std::uint32_t>(cType)));
}

void BaseText::SetFontColor(const Color& col)
{
    GetTextComponent().SetColor(col);
}

void BaseText::SetFontColor(std::string_view colorCode)
{
    SetFontColor(Color::Parse(colorCode).value_or(Color{}));
}
