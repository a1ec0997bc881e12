#pragma once

#include <string>

/// New random GUIDs in lower case.
struct Guid
{
    /// 36 characters: 8-4-4-4-12 digits with hyphens.
    static std::string Create();

    /// 32 digits.
    static std::string CreateWithoutHyphens();
};
