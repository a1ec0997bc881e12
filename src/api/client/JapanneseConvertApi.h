#pragma once

#include "engine/base/Task.h"

/// An outside service that writes Japanese sentences in hiragana. Its address and the app's id there are settings.
struct JapanneseConvertApi
{
    /// Nothing when the service gave no text, whatever the reason.
    static Task<std::optional<std::string>> RequestConvertHiragana(std::string str);
};
