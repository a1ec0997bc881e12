/*
 * Opens a popup by the path of its prefab and fills it from a callback. Title and text are moved
 * into the callback, which thus owns them however late it runs.
 */
#include "popup/ScrollTextPopup.h"

#include "engine/base/ComponentClass.h"
#include "popup/YarboUiPopupManager.h"
#include "ui/BaseText.h"

COMPONENT(ScrollTextPopup)

Task<Ptr<ScrollTextPopup>> ScrollTextPopup::Show(std::string title, std::string text)
{
    return YarboUiPopupManager::Instance()->Show<ScrollTextPopup>(
        "common/prefabs/popup/scrolltextpopup/scrolltextpopup_prefab",
        [title = std::move(title), text = std::move(text)](ScrollTextPopup& popup)
        {
            popup.SetTitle(title);
            popup._text->SetText(text);
        });
}
