#pragma once

#include <string>
#include <string_view>

namespace pack
{

/// A gzip stream that says neither when nor where it was made.
std::string GZip(std::string_view content);

} // namespace pack
