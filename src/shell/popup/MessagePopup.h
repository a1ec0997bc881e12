#pragma once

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

    void SetMessageByText(const std::string& message);
    void SetWarningByText(const std::string& message);
};

/// A message with up to two buttons:
///     if (co_await Ask<MessagePopup>({.title = ..., .message = ...}))
class MessagePopup : public BasePopup
{
public:
    static inline const LayoutOf<MessagePopup> LAYOUT{LayoutPopupName::SIMPLE_MESSAGE_POPUP};

    MEMBER_ENUM(ShowButtonType, int, NONE = 0, CLOSE_BUTTON = 1, CLOSE_ICON = 2, CLOSE_BUTTON_AND_ICON = 3,
                CONFIRM_BUTTON = 4, CLOSE_AND_CONFIRM = 5, CLOSE_BUTTON_AND_ICON_AND_CONFIRM = 7)

    struct Data
    {
        std::string title; // without one there is no header
        std::string message;
        std::string warning;
        ShowButtonType buttons = ShowButtonType::CLOSE_AND_CONFIRM;
        std::string negativeName; // empty: "キャンセル"
        std::string positiveName; // empty: "OK"
        PopupSizeType size = PopupSizeType::SIZE_S;
        bool isSpaceClickClose = true; // a tap beside it closes it
    };

    Ptr<MessagePopupContent> _messagePopupContent;
    FIELDS(BasePopup, _messagePopupContent)

    static Task<Ptr<MessagePopup>> ShowSimpleMessagePopup(Data data);

    void SetData(const Data& data);

protected:
    Task<> OnCreate() override;

private:
    bool _isSpaceClickClose = true;
};
