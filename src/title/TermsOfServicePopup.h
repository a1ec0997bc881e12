#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// Asks the player to agree to the terms and the privacy policy, or to what is new in them.
class TermsOfServicePopup : public BasePopup
{
public:
    static inline const LayoutOf<TermsOfServicePopup> LAYOUT{LayoutPopupName::TERMS_OF_SERVICE_POPUP};
    static inline const LayoutOf<TermsOfServicePopup> UPDATE_LAYOUT{LayoutPopupName::TERMS_OF_SERVICE_UPDATE_POPUP};

    Ptr<Node> _termOfService; // the entries that show the texts
    Ptr<Node> _policy;
    Ptr<BaseText> _message;
    FIELDS(BasePopup, _termOfService, _policy, _message)

    /// For an update: which of the two texts are new.
    void SetData(const std::string& message, bool showTermOfService, bool showPolicy);
    void SetData() {} // the first agreement stands in its layout

    Task<> OnClickPositive() override;
    Task<> OnClickTerms();
    Task<> OnClickPolicy();

private:
    static void SaveVersion();
};
