#pragma once

#include <string>
#include <string_view>

struct Hex
{
    /// Lower case, two digits a byte, no separators.
    static std::string Encode(std::string_view bytes);
};
