#pragma once

#include "shell/popup/BasePopup.h"

class BaseText;

/// A long text to read: terms, policies, notes.
class ScrollTextPopup : public BasePopup
{
public:
    Ptr<BaseText> _text;
    FIELDS(BasePopup, _text)

    static Task<Ptr<ScrollTextPopup>> Show(std::string title, std::string text);
};
