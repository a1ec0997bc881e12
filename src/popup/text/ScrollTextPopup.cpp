#include "popup/text/ScrollTextPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "shell/popup/YarboUiPopupManager.h"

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
