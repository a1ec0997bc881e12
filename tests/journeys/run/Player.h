#pragma once

#include "Script.h"

class Control;
class Watch;
union SDL_Event;

namespace engine
{
class Stage;
}

/// Plays steps as a player would: by mouse and keyboard, while the clock goes as fast as the machine can. What waits in
/// vain throws std::runtime_error.
class Player
{
public:
    static constexpr float frame = 1.f / 60;
    static constexpr double patience = 20; // seconds of the game's time

    struct Setting
    {
        std::string folder;     // for pictures
        std::string dataFolder; // the game's
        std::string content;    // what the packer made
        bool takesPictures = true;
        Control* server = nullptr; // null when it is not ours to command
    };

    Player(Stage& stage, Watch& watch, Setting setting);
    ~Player();

    /// A failure tells the step and what was on the screen instead, and leaves a picture of it.
    void Play(const std::vector<Step>& steps);
    void Play(const Step& step, const std::function<void()>& action);
    /// A step that is part of another one: player.Do("tap Ok").
    void Do(std::string_view line) { Do(Step::Read(line)); }
    void Do(const Step& step);

    // ---- Time ----

    /// Until the condition holds; false when it took too long.
    static bool StepUntil(const std::function<bool()>& condition, double seconds = patience);
    static void StepFor(double seconds);
    Node& WaitFor(const Screen::Thing& thing, double seconds = patience);
    /// Until no page is on its way and nobody is asked to wait.
    void Rest();

    /// A frame waits for workers and the network, so that a journey goes the same way on a busy machine. While the
    /// server stalls on purpose, frames go on beside them at the pace of a real clock.
    inline static bool waitsForOutside = true;
    /// Called after every frame. The frames that it takes itself count for no step's patience.
    std::function<void()> afterFrame;

    // ---- Fingers ----

    /// Where the thing rests once nothing lies over it. "@640,360" is that pixel, at once.
    Vec2 WaitToReach(const Screen::Thing& thing);

    // All this reaches the game as events of the mouse and the keyboard, each in a frame of its own.
    void Tap(Vec2 point, double seconds = 0.05);
    void Press(Vec2 point);
    void MoveTo(Vec2 point, double seconds);
    void Release();
    void Type(std::string_view text);
    void Key(int key, int modifiers = 0);
    void Back();

    // ---- Around the screen ----

    const Setting& GetSetting() const { return _setting; }
    Stage& GetStage() const { return _stage; }
    Control& Server() const;
    Watch& GetWatch() const { return _watch; }
    /// What is on the screen, in words and as failed.png.
    std::string Describe() const;

private:
    static void StepFrame();
    static void Send(SDL_Event event);
    void SendMouse(std::uint32_t type, Vec2 point);

    inline static Player* _current = nullptr;
    inline static bool _isAside = false;

    Stage& _stage;
    Watch& _watch;
    Setting _setting;
    Vec2 _mouse;
};
