/*
 * Sends the reset mail and keeps the device from asking again too soon. The end of the wait is
 * held in the local save, so IsComplete, the send and the refusal text all go by the same value. A
 * timer checks it again each second, since no typing would.
 */
#include "title/account/DataTransferResetPasswordPopup.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Message.h"
#include "shell/services/AccountService.h"

COMPONENT(DataTransferResetPasswordPopup)

namespace
{
constexpr int secondsOfAnHour = 3600;
constexpr int longestWaitInDays = 3650;
} // namespace

Task<> DataTransferResetPasswordPopup::OnCreate()
{
    // Whole hours, rounded down: 7200 seconds read as 2, and so would 9000.
    _inputLimit->SetText(fmt::format("{}時間", Constant::DATA_TRANSTER_RESET_PASSWORD_TIME_LIMIT() / secondsOfAnHour));
    Attach({inputFieldEmail});
    Every(1, [this] { UpdatePositiveButton(); }); // the wait may end while the popup is open
    return {};
}

bool DataTransferResetPasswordPopup::IsComplete() const
{
    return LocalSaveDataTransfer::Instance().CanReset() && IsFilled(inputFieldEmail);
}

Task<> DataTransferResetPasswordPopup::OnClickPositive()
{
    if (co_await Succeeds(AccountService::current->SendPasswordResetEmail(inputFieldEmail->GetText())))
        co_await FinishSendResetEmail();
}

Task<> DataTransferResetPasswordPopup::FinishSendResetEmail()
{
    // Set only after a successful send, so a failed try costs the player no wait.
    LocalSaveDataTransfer::Instance().SetNextResetTime();
    co_await Tell(Message(Msg::ACCOUNT_RESET_MAIL_SENT));
    Close(true);
}

Task<> DataTransferResetPasswordPopup::OnClickPositiveDisabled()
{
    if (!IsFilled(inputFieldEmail))
        return Tell(Message(Msg::COMMON_TXT_INPUT_MISSING), false);
    // The address is filled in at this point, so what holds the button back is the wait.
    const std::string remaining =
        DateUtil::RemainingTimeStr(LocalSaveDataTransfer::Instance().GetNextResetTime(),
                                   Message(Msg::COMMON_LABEL_REMAINING), "", longestWaitInDays);
    return Tell(Message(Msg::ACCOUNT_RESET_WAIT, remaining), false);
}
