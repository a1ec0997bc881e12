#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// A long text to read: terms, policies, notes.
class ScrollTextPopup : public BasePopup
{
public:
    static inline const LayoutOf<ScrollTextPopup> LAYOUT{LayoutPopupName::SCROLL_TEXT_POPUP};

    Ptr<BaseText> _text;
    FIELDS(BasePopup, _text)

    /// An agreement has both buttons.
    static Task<Ptr<ScrollTextPopup>> ShowScrollTextPopup(std::string title, std::string text,
                                                          bool isAgreement = false);

    void SetData(const std::string& title, const std::string& bodyText, bool isAgreement);
    /// Title and text of a row of the notation table.
    void SetData(int notationId);
};
