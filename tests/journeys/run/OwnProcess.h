#pragma once

#include <functional>

/// Each start of the game is a process of its own, as it is for a player. False when it failed; the reason is printed.
bool InOwnProcess(const std::function<void()>& play);
