#pragma once

#include "Script.h"

namespace engine
{
class Stage;
}

/// Plays steps as a player would: with fingers on the screen, while the clock goes as fast as the machine can.
class Player
{
public:
    struct Places
    {
        std::string pictures;   // folder
        std::string dataFolder; // the game's
        std::string server;     // its address; empty when it is not ours to command
    };

    Player(Stage& stage, Places places);

    /// Throws std::runtime_error with the step and what was on the screen instead.
    void Play(const std::vector<Step>& steps);

    static bool Knows(std::string_view word);

    /// Until the condition holds; false when it took too long.
    static bool StepUntil(const std::function<bool()>& condition, double seconds = 20);

private:
    using Action = void (Player::*)(const Step& step);
    static const std::map<std::string_view, Action>& Actions();

    void Tap(const Step& step);
    void Hold(const Step& step);
    void Drag(const Step& step);
    void Type(const Step& step);
    void Back(const Step& step);
    void Wait(const Step& step);
    void See(const Step& step);
    void Miss(const Step& step);
    void Picture(const Step& step);
    void Server(const Step& step);
    void Count(const Step& step);
    void Damage(const Step& step);
    void Send(const Step& step);
    void Answered(const Step& step);

    void StepFor(double seconds);
    Node& WaitFor(const Screen::Thing& thing, double seconds = 20);
    Vec2 WaitToReach(const Screen::Thing& thing);

    /// The paths of all requests that the server had.
    std::vector<std::string> Requests() const;

    Stage& _stage;
    Places _places;
    long _requestsBefore = 0; // this start of the game
    std::vector<Task<bool>> _sent;
};
