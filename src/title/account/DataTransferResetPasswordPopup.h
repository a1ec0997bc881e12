#pragma once

#include "title/account/AccountForm.h"

class BaseText;

/// Has a mail sent by which a forgotten password is replaced. After one, the device waits before the next.
class DataTransferResetPasswordPopup : public AccountForm
{
public:
    static inline const LayoutOf<DataTransferResetPasswordPopup> LAYOUT{
        LayoutPopupName::DATA_TRANSFER_RESET_PASSWORD_POPUP};

    Ptr<TextInput> inputFieldEmail;
    Ptr<BaseText> _inputLimit; // how long that wait is
    FIELDS(BasePopup, inputFieldEmail, _inputLimit)

    Task<> OnCreate() override;
    Task<> OnClickPositive() override;
    Task<> OnClickPositiveDisabled() override;

private:
    bool IsComplete() const override;
    Task<> FinishSendResetEmail();
};
