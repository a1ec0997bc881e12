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
    /// That would show a message's number: say Message(Msg::...).
    template<class E>
        requires std::is_enum_v<E>
    void SetText(E) = delete;

    /// For what is not offered here.
    Label& GetTextComponent();
    /// The same once it was looked for; null before.
    Label* GetTextLabel() const { return _textComponent; }

    /// CUSTOM is the size that the layout gave the label.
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

    FIELDS(Component, _fontColorType, _fontColorCustom)

private:
    FontSize fontSize = FontSize::CUSTOM;
    int fontSizeCustom = 0; // the label's own, once another was set
    FontColorType _fontColorType = FontColorType::white1;
    Color _fontColorCustom;
    FontMaterial _material;
    Ptr<Label> _textComponent;
};
