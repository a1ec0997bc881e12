#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;
class MemberSUnit;

/// Asks whether this is the member that the player means.
class MemberSelectConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<MemberSelectConfirmPopup> LAYOUT{LayoutPopupName::MEMBER_SELECT_CONFIRM_POPUP};

    struct Data
    {
        int memberId = 0;
        std::string title; // empty: that of the layout
        std::string message;
        std::string notice;
    };

    Ptr<BaseText> _textMessage;
    Ptr<BaseText> _notice;
    Ptr<MemberSUnit> _memberSUnit;
    Ptr<BaseText> _memberName;
    FIELDS(BasePopup, _textMessage, _notice, _memberSUnit, _memberName)

    void SetData(const Data& data);

    Task<> OnCreate() override;
};
