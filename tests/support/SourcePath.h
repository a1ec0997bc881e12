#pragma once

#include <string>
#include <string_view>

/// Where a file of the project lies, wherever the test was started: `SourcePath("world/tables")`.
std::string SourcePath(std::string_view relative);
