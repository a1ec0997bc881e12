#pragma once

#include <string_view>

/// What the game told services outside of it, a line each: "event_log.txt" in the data folder. Nothing secret goes in.
struct EventLog
{
    static void Write(std::string_view service, std::string_view text);
};
