#pragma once

#include "controls/text/FontMaterial.h"
#include "core/util/YarboConfig.h"
#include "engine/base/Node.h"

namespace engine
{
class Label;
}

/// Sets what a label shows and how. Stands on the label's node.
class BaseText final : public Component
{
public:
    using FontSize = YarboConfig::FontSize;
    using FontColorType = YarboConfig::FontColorType;

    const std::string& GetText();
    void SetText(std::string str);
    void SetText(std::int64_t number) { SetText(std::to_string(number)); }

    /// For what is not offered here.
    Label& GetTextComponent();
    /// The same once it was looked for; null before.
    Label* GetTextLabel() const { return _textComponent; }

    void SetFontSize(FontSize size);
    /// Lets a text that is too long shrink down to this size.
    void SetFontSizeMin(FontSize min);
    /// In points.
    int GetFontSize();
    FontSize GetFontSizeType() const { return fontSize; }

    /// Fails, and changes nothing, when the bundle cannot be loaded.
    Task<> SetMaterial(std::string assetBundle);
    const FontMaterial& GetMaterial() const { return _material; }
    void SetTextLineSpacing(float spacing);

    /// "B85C78"
    std::string GetFontColor();
    /// The one that the layout chose.
    FontColorType GetFontColorType() const { return _fontColorType; }
    void SetFontColor(FontColorType cType);
    void SetFontColor(const Color& col);
    /// "#B85C78" or the name of a plain colour; white for any other text.
    void SetFontColor(std::string_view colorCode);

    FIELDS(Component, fontSize, fontSizeCustom, _fontColorType, _fontColorCustom)

protected:
    void Created() override { SetFontSize(fontSize); }

private:
    FontSize fontSize = FontSize::SIZE_20;
    int fontSizeCustom = 0; // counts with FontSize::CUSTOM
    FontColorType _fontColorType = FontColorType::white1;
    Color _fontColorCustom;
    FontMaterial _material;
    Ptr<Label> _textComponent;
};
