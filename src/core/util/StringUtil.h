#pragma once

#include "core/corelib/StringUtil.h"

namespace StringUtil
{
/// Empty, or white space of any script alone.
bool IsBlank(std::string_view value);
} // namespace StringUtil
