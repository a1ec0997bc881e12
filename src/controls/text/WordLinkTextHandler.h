#pragma once

#include "core/util/Door.h"
#include "core/util/YarboConfig.h"
#include "engine/view/ui/Touch.h"

namespace engine
{
class Label;
}

/// Makes the words of a text that the dictionary explains into links. Stands beside the label, and serves one text.
class WordLinkTextHandler final : public Component, public ClickHandler
{
public:
    /// Shows what the dictionary says of a word.
    inline static Door<Task<>(std::string name)> showDictionaryInfoTooltip{"showDictionaryInfoTooltip"};

    /// Shows in the next frame.
    void SetText(std::string text);

    void OnPointerClick(const PointerEvent& event) override;

    Event<> onClickBeside; // on the text, but on no link
    FIELDS(Component, _linkFontColorType, _isSetUnderLine, _text, onClickBeside)

protected:
    void Update() override;

private:
    std::string Linked(std::string text) const;

    YarboConfig::FontColorType _linkFontColorType = YarboConfig::FontColorType::red1;
    bool _isSetUnderLine = true;
    OptionalPtr<Label> _text;
    bool _linkProcessEnd = false; // the text is on the label
    std::string _setText;         // with its links
};
