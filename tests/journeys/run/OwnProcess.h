#pragma once

#include <functional>

/// Each start of the game is a process of its own, as it is for a player. False when it failed; the reason is printed.
bool InOwnProcess(const std::function<void()>& play);

/// So many of them, at most `atOnce` side by side.
void InOwnProcesses(std::size_t count, int atOnce, const std::function<void(std::size_t)>& play,
                    const std::function<void(std::size_t, bool isGood)>& ended);

/// Each in a process of its own. What a failed one has printed is shown under its title; returns how many failed.
int RunAll(const std::vector<std::string>& titles, int jobs, const std::string& folder,
           const std::function<bool(std::size_t)>& run);
