#pragma once

#include "Player.h"

/// How a journey's player comes into the game, as the line with start or restart says.
struct Arrival
{
    bool hasNewDevice = false;
    std::string prepared;   // who is put on the device, by the name of the file; empty for nobody
    std::string lines;      // added to that file
    bool logsIn = false;    // and waits for my page; else the journey begins with the splash
    bool isGreeted = false; // the day's first visit, with all that pops up on my page

    /// Throws std::runtime_error for what such a line cannot say.
    static Arrival Read(const Step& step);

    /// From the game's start up to the journey's first step.
    void Play(Player& player) const;

    /// Until the title page has its tables and takes a tap.
    static void WaitForTitle();
};

/// What the device of a prepared player remembers beside its identity. A room says so beside its steps:
///     const DeviceMemory news([](const Arrival& arrival) { if (!arrival.isGreeted) LocalSaveNews::... });
/// It is called before the login, when the tables are there.
struct DeviceMemory
{
    explicit DeviceMemory(void (*write)(const Arrival& arrival));
};
