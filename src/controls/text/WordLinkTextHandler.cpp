/*
 * Wraps each dictionary word in a text in link markup that carries the row's id, and answers
 * clicks on those links. SetText() only prepares the text; Update() hands it to the label once,
 * and a click later reads the id back to find the row.
 */
#include "controls/text/WordLinkTextHandler.h"

#include "controls/sound/YarboSoundManager.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Label.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Dictionary.h"

COMPONENT(WordLinkTextHandler)

void WordLinkTextHandler::SetText(std::string text)
{
    _setText = Linked(std::move(text));
}

void WordLinkTextHandler::Update()
{
    // An empty text does not count as done, so the wait goes on until there is one.
    if (_linkProcessEnd || _setText.empty() || !_text)
        return;
    _text->SetText(_setText);
    _linkProcessEnd = true;
}

std::string WordLinkTextHandler::Linked(std::string text) const
{
    const auto color = static_cast<std::uint32_t>(_linkFontColorType);
    const std::string_view underline = _isSetUnderLine ? "<u>" : "";
    const std::string_view underlineEnd = _isSetUnderLine ? "</u>" : "";
    for (const DTODictionary& row : Master<DictionaryMasterAccessor>().All())
    {
        // An empty name would be found at every position, and the loop below would never end.
        if (row.name.empty() || !text.contains(row.name))
            continue;
        const std::string link = fmt::format("<link=\"{}\"><color=#{:06X}>{}{}{}</color></link>", row.id, color,
                                             underline, row.name, underlineEnd);
        // The link contains the word itself. Moving on by the link's length skips it; otherwise
        // the same word would be wrapped again without end.
        for (std::size_t at = 0; (at = text.find(row.name, at)) != std::string::npos; at += link.size())
            text.replace(at, row.name.size(), link);
    }
    return text;
}

void WordLinkTextHandler::OnPointerClick(const PointerEvent& event)
{
    const std::string* link = _text ? _text->LinkAt(event.position) : nullptr;
    // No label, no link at the point, a link that is not a number and an unknown id all end as a
    // null row, which counts as a click beside the links.
    const auto id = link ? StringUtil::ToNumber<int>(*link) : std::nullopt;
    const DTODictionary* row = id ? Master<DictionaryMasterAccessor>().Find(*id) : nullptr;
    if (!row)
        return onClickBeside.Publish();
    YarboSoundManager::Instance().PlaySe("se_main");
    showDictionaryInfoTooltip(row->name).Forget();
}
