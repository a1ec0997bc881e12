#pragma once

#include "engine/base/Format.h"
#include "masterdata/tables/Message.h"
#include "shell/popup/BasePopup.h"

class BaseText;

/// The lines of a message.
class MessagePopupContent : public Component
{
public:
    Ptr<BaseText> _message;
    Ptr<BaseText> _warning;
    Ptr<Node> _warningObj;
    FIELDS(Component, _message, _warning, _warningObj)

    void SetMessageByMessageId(int messageId);
    void SetMessageByText(const std::string& message);
    void SetWarningById(int messageId);
    void SetWarningByText(const std::string& message);
};

/// A message with up to two buttons. What it says and asks is set after it was opened.
class MessagePopup : public BasePopup
{
public:
    MEMBER_ENUM(ShowButtonType, int, NONE = 0, CLOSE_BUTTON = 1, CLOSE_ICON = 2, CLOSE_BUTTON_AND_ICON = 3,
                CONFIRM_BUTTON = 4, CLOSE_AND_CONFIRM = 5, CLOSE_BUTTON_AND_ICON_AND_CONFIRM = 7)

    Ptr<MessagePopupContent> _messagePopupContent;
    FIELDS(BasePopup, _messagePopupContent)

    std::function<void()> callBackClose;
    std::function<void()> callBackCancel;
    std::function<void()> callBackConfirm;

    using BasePopup::SetTitle;
    /// From the message table; without a text there is no header.
    void SetTitle(int titleId);
    void SetButtonType(ShowButtonType showButtonType);

    template<class... Args>
    void SetMessage(int messageId, const std::string& addMessage = {}, const Args&... messageArgs)
    {
        SetMessage(MessageMasterAccessor::GetFormatMessage(messageId, messageArgs...) + addMessage);
    }
    void SetMessage(const std::string& message);
    void SetWarning(const std::string& message);

    Task<> OnClickPositive() override;
    Task<> OnClickNegative() override;
    Task<> OnClickClose() override;
};
