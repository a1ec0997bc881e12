#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Asks the player to agree to the terms and the privacy policy, or to what is new in them.
class TermsOfServicePopup : public BasePopup
{
public:
    Ptr<Node> _termOfService; // the entries that show the texts
    Ptr<Node> _policy;
    Ptr<BaseText> _message;
    FIELDS(BasePopup, _termOfService, _policy, _message)

    std::function<void()> callBackConfirmed;

    void SetMessage(const std::string& msg);
    void SetButtonDisplay(bool showTermOfService, bool showPolicy);

    Task<> OnClickPositive() override;
    Task<> OnClickTerms();
    Task<> OnClickPolicy();

private:
    static void SaveVersion();
};
