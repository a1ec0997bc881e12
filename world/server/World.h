#pragma once

#include "api/userdata/ClientVersionModel.h"
#include "core/corelib/DateTime.h"

#include <atomic>

namespace server
{

/// What is the same for all players: the packed content, its tables and the calendar.
class World
{
public:
    struct Folders
    {
        std::string data;    // what the server keeps
        std::string content; // what the packer made
        std::string tables;  // sources of the master tables; empty: the packed ones below the content
        std::string sources; // the prepared players and the news
    };

    explicit World(Folders folders);

    const Folders folders;

    /// Puts the tables in force on the calling thread, anew when others were packed meanwhile, and tells the versions
    /// of the content. Nothing when there is none.
    std::optional<ClientVersionModel> LoadContent();

    /// By which the tables' periods open and close. It begins on the calendar's first day and runs on with real time,
    /// also while the server is off. Any thread may ask.
    DateTime Now() const;
    void SetNow(DateTime now);

    /// The machine's clock, in universal time. A test that puts it wrong does so while no server runs.
    static DateTime (*machineTime)();

    /// The calendar's days count from 1.
    static DateTime BeginOfDay(int day) { return DateTime(2026, 6, 1).AddDays(day - 1); }
    static DateTime MorningOfDay(int day) { return BeginOfDay(day).AddHours(10); }
    /// At the hour that it is where the player sits, so that his evenings are evenings in the game.
    static DateTime ThisHourOfDay(int day);
    static int DayOf(DateTime time) { return static_cast<int>((time.Date() - BeginOfDay(0)) / std::chrono::days(1)); }

    static DateTime Universal(DateTime gameTime) { return gameTime.AddHours(-9); }

private:
    std::optional<ClientVersionModel> ReadVersion() const;
    void KeepClock() const;

    std::optional<std::string> _tablesInForce;       // their version and hash
    std::atomic<std::chrono::microseconds> _shift{}; // from the machine's time
};

} // namespace server
