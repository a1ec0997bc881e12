#pragma once

#include "core/corelib/DateTime.h"

#include <vector>

/// When a lottery can be drawn: once in each of its windows, but not while entries are taken. All goes by the game's
/// clock, and both ends belong to a window.
class LotterySchedule
{
public:
    struct Window
    {
        DateTime startAt;
        DateTime endAt;

        bool Holds(DateTime time) const { return startAt <= time && time <= endAt; }
    };

    LotterySchedule() = default;
    explicit LotterySchedule(int campaignId);

    bool IsEntryTime() const;
    /// `lastCheckedAt` is the time of the player's last draw; empty if he has never drawn.
    bool IsCanSrawnLottery(std::string_view lastCheckedAt) const;

    /// Null when the first window has begun, or there is none.
    const Window* Awaited() const;
    /// The window that holds now, else the next one, else the last. Null when there is none.
    const Window* Nearest() const;
    /// Between two windows: whether the next one begins later on this very day.
    bool BeginsToday() const;
    bool IsOver() const;

private:
    std::optional<Window> _entry;
    std::vector<Window> _windows;
};
