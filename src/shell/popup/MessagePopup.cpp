/*
 * Fills a message popup from a Data value. SetData runs before the frame exists and relies on the
 * setters of BasePopup to keep the values; the tap-beside flag has no such setter, so it waits in
 * a member until OnCreate.
 */
#include "shell/popup/MessagePopup.h"

#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "shell/popup/RootPopup.h"

COMPONENT(MessagePopupContent)
COMPONENT(MessagePopup)

void MessagePopupContent::SetMessageByText(const std::string& message)
{
    _message->SetText(message);
}

void MessagePopupContent::SetWarningByText(const std::string& message)
{
    _warningObj->SetActive(!StringUtil::IsBlank(message));
    _warning->SetText(message);
}

Task<Ptr<MessagePopup>> MessagePopup::ShowSimpleMessagePopup(Data data)
{
    return OpenPopup<MessagePopup>(std::move(data));
}

void MessagePopup::SetData(const Data& data)
{
    SetHeader(!StringUtil::IsBlank(data.title));
    SetTitle(data.title);
    _messagePopupContent->SetMessageByText(data.message);
    _messagePopupContent->SetWarningByText(data.warning);
    // ShowButtonType shares its bits with PopupButtonType: CLOSE_AND_CONFIRM is 5, so 1 and 4.
    SetButtonType(static_cast<int>(data.buttons));
    // An empty name keeps the one already set.
    if (!data.negativeName.empty())
        SetNegativeButtonName(data.negativeName);
    if (!data.positiveName.empty())
        SetPositiveButtonName(data.positiveName);
    Resize(data.size);
    _isSpaceClickClose = data.isSpaceClickClose;
}

Task<> MessagePopup::OnCreate()
{
    // Only ever switches it off, so a frame that has it off already stays that way.
    if (!_isSpaceClickClose)
        rootPopup->isSpaceClickClose = false;
    return BasePopup::OnCreate();
}
