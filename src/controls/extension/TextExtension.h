#pragma once

#include "engine/base/Format.h"
#include "engine/view/ui/Label.h"

/// Composes what a label shows: SetZTextFormat(label, "{0}/{1}", 3, 10). Formats are those of FormatText.
struct TextExtension
{
    static void SetZText(Label& text, const FormatArg& argument) { SetZTextFormat(text, "{0}", argument); }

    template<class... Args>
    static void SetZTextFormat(Label& text, std::string_view format, const Args&... args)
    {
        text.SetText(FormatText(format, args...));
    }
};
