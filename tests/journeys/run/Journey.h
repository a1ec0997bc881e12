#pragma once

#include "Arrival.h"
#include "Control.h"
#include "LocalServer.h"

/// From one start of the game to the next.
struct Sitting
{
    std::vector<Step> before; // what is told to the server ahead of the first start
    Step start;
    std::vector<Step> steps;

    /// Throws std::runtime_error for a step that nobody knows, before anything is played.
    static std::vector<Sitting> Divide(const std::vector<Step>& steps);
};

/// A folder with a server and a device of its own, on which the game is played sitting by sitting.
class Journey
{
public:
    struct Options
    {
        std::string settings; // of another server, instead of one of its own
        std::string content = "build/content";
        std::string out = "build/shots";
        std::string after; // the folder that another journey left: its device and server are the beginning
        bool takesPictures = true;
        bool hasWindow = false; // for who wants to measure the drawing there
    };

    Journey(const std::string& name, Options options);

    /// Starts the game in a process of its own, brings the player in and plays the steps, or what is given in their
    /// place. False when anything went wrong; what it was is printed.
    bool Play(const Sitting& sitting, const std::function<void(Player&)>& instead = {});

    const std::string& Folder() const { return _folder; }

private:
    bool RenewDevice(const Arrival& arrival);
    void PlayHere(const Sitting& sitting, const std::function<void(Player&)>& instead);

    Options _options;
    std::string _folder;
    std::string _dataFolder;
    std::optional<LocalServer> _server;
    std::optional<Control> _control;
    std::string _typed; // in the sittings so far
};
