#pragma once

#include <string>

/// Gives a file that has come whole its place, all at once, in place of an older one. False when that failed.
bool MoveReceivedFile(const std::string& from, const std::string& to);
