#pragma once

#include "api/localsave/LocalSaveDataTransfer.h"
#include "engine/view/ui/TextInput.h"
#include "shell/popup/BasePopup.h"

/// A popup in which the player writes an e-mail address or a password, and which stays open when that fails.
class AccountForm : public BasePopup
{
public:
    /// Whether the password is of a length that is allowed, and was written the same twice.
    static bool MeetsPasswordRule(const std::string& password, const std::string& confirmation);

    /// Keeps the account of this device's player, for the day on which the player is deleted.
    static void Remember(DataTransferUserInfo account);

    /// Closes positively; ends when the next popup may open.
    static Task<> CloseForNext(BasePopup& popup);

protected:
    /// From now on the positive button follows what stands in these.
    void Attach(std::initializer_list<Ptr<TextInput>> inputs);
    virtual bool IsComplete() const = 0;
    void UpdatePositiveButton() { SetPositiveButtonEnable(IsComplete()); }
    static bool IsFilled(const Ptr<TextInput>& input);

    /// Waits for a call of the account service. False when it failed; the player was told why.
    Task<bool> Succeeds(Task<> call);

    static Task<> Tell(std::string text, bool autoClose = true);
};
