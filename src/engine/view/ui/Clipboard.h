#pragma once

#include <string>

namespace engine
{

/// The system's clipboard.
struct Clipboard
{
    static void Set(const std::string& text);
    static std::string Get();
};

} // namespace engine
