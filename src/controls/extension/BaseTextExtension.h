/*
 * Fills a BaseText from a format by handing its inner text component to TextExtension, which
 * composes the string.
 */
#pragma once

#include "controls/extension/TextExtension.h"
#include "controls/text/BaseText.h"

struct BaseTextExtension
{
    /// SetTextFormat(text, "{0}/{1}", 3, 10)
    template<class... Args>
    static void SetTextFormat(BaseText& text, std::string_view format, const Args&... args)
    {
        TextExtension::SetZTextFormat(text.GetTextComponent(), format, args...);
    }
};
