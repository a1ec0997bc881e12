/*
 * Shows a title and a text, with an icon where there is one. The static methods pass the layout
 * and the texts to the tooltip manager, and SetData puts such texts into the fields. The
 * dictionary variant looks its word up by name first.
 */
#include "shell/tooltip/InfoTooltip.h"

#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "controls/text/WordLinkTextHandler.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Dictionary.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(InfoTooltip, OnClickClose)
FILL_DOOR(WordLinkTextHandler::showDictionaryInfoTooltip, &InfoTooltip::ShowDictionaryInfoTooltip)

Task<> InfoTooltip::ShowInfoTooltip(std::string title, std::string description)
{
    co_await YarboTooltipManager::Instance()->ShowCustomView(LAYOUT, title, description, "");
}

Task<> InfoTooltip::ShowDictionaryInfoTooltip(std::string name)
{
    if (const DTODictionary* word = Master<DictionaryMasterAccessor>().GetByName(name))
        co_await YarboTooltipManager::Instance()->ShowCustomView(LAYOUT, word->name, word->value, word->image);
}

void InfoTooltip::SetData(const std::string& title, const std::string& desc, const std::string& image)
{
    _title->SetText(title);
    _description->SetText(desc);
    _icon->GetNode().SetActive(!image.empty());
    // ShowInfoTooltip passes an empty image, which leaves the icon's node switched off. Otherwise
    // loading is not awaited, so the texts can be seen before the icon arrives.
    if (!image.empty())
        SpriteLoader::LoadDictionaryIcon(image, _icon).Forget();
}

Task<> InfoTooltip::OnClickClose()
{
    return YarboTooltipManager::Instance()->CloseCustomView(this);
}
