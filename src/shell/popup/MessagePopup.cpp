#include "shell/popup/MessagePopup.h"

#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"

COMPONENT(MessagePopupContent)
COMPONENT(MessagePopup)

namespace
{
Task<> Call(const std::function<void()>& callback)
{
    if (callback)
        callback();
    return {};
}
} // namespace

void MessagePopupContent::SetMessageByMessageId(int messageId)
{
    SetMessageByText(MessageMasterAccessor::GetMessage(messageId));
}

void MessagePopupContent::SetMessageByText(const std::string& message)
{
    _message->SetText(message);
}

void MessagePopupContent::SetWarningById(int messageId)
{
    _warning->SetText(MessageMasterAccessor::GetMessage(messageId));
}

void MessagePopupContent::SetWarningByText(const std::string& message)
{
    _warningObj->SetActive(true);
    _warning->SetText(message);
}

void MessagePopup::SetTitle(int titleId)
{
    const std::string title = MessageMasterAccessor::GetMessage(titleId);
    SetHeader(!StringUtil::IsBlank(title));
    SetTitle(title);
}

void MessagePopup::SetButtonType(ShowButtonType showButtonType)
{
    BasePopup::SetButtonType(static_cast<int>(showButtonType));
}

void MessagePopup::SetMessage(const std::string& message)
{
    _messagePopupContent->SetMessageByText(message);
}

void MessagePopup::SetWarning(const std::string& message)
{
    if (!StringUtil::IsBlank(message))
        _messagePopupContent->SetWarningByText(message);
}

Task<> MessagePopup::OnClickPositive()
{
    BasePopup::OnClickPositive().Forget();
    return Call(callBackConfirm);
}

Task<> MessagePopup::OnClickNegative()
{
    BasePopup::OnClickNegative().Forget();
    return Call(callBackCancel);
}

Task<> MessagePopup::OnClickClose()
{
    return Call(callBackClose);
}
