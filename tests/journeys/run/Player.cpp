/*
 * Turns script steps into SDL events and advances the game frame by frame until what a step waits
 * for has come. Every wait and every event ends in StepFrame, which lets outside work finish,
 * steps the engine and then calls the watch and the hook of the current player. Time is counted in
 * frames of the game, so patience does not depend on the speed of the machine.
 */
#include "Player.h"

#include "Control.h"
#include "Verb.h"
#include "Watch.h"
#include "engine/base/AtExit.h"
#include "engine/base/Engine.h"
#include "engine/base/Utf8.h"
#include "engine/base/Worker.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Touch.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/page/YarboUiChangeSceneManager.h"

#include <SDL2/SDL.h>

namespace
{

constexpr int framesBetweenLooks = 20;
constexpr double longestOutsideWork = 60; // real seconds; its own time-out has ended a transfer by then

bool IsBusy()
{
    const auto* pages = YarboUiChangeSceneManager::Instance();
    return OutsideWork::IsGoingOn() || YarboIndicatorManager::Instance()->IsShow() ||
           pages->GetChangeSceneStatus() != YarboUiChangeSceneManager::ChangeSceneStatus::FINISH;
}

} // namespace

// The static stepping functions find the watch and the hook through _current, so only one player
// can be in charge at a time.
Player::Player(Stage& stage, Watch& watch, Setting setting) : _stage(stage), _watch(watch), _setting(std::move(setting))
{
    _current = this;
}

Player::~Player()
{
    _current = nullptr;
}

void Player::Play(const std::vector<Step>& steps)
{
    for (const Step& step : steps)
        Play(step, [&] { Do(step); });
}

// The failure is described at once, while the screen still shows what the step has met.
void Player::Play(const Step& step, const std::function<void()>& action)
{
    _watch.At(step.Text());
    try
    {
        action();
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(fmt::format("{}\n  {}\n{}", step.Text(), error.what(), Describe()));
    }
}

void Player::Do(const Step& step)
{
    Verb::Of(step.word)(*this, step);
}

std::string Player::Describe() const
{
    std::string text = "  on the screen:" + Screen::Texts() + "\n";
    if (const std::string path = _setting.folder + "/failed.png"; _stage.Screenshot().SavePng(path))
        text += "  picture: " + path + "\n";
    return text;
}

Control& Player::Server() const
{
    if (!_setting.server)
        throw std::runtime_error("only a journey's own server takes commands");
    return *_setting.server;
}

// ---- Time ----

void Player::StepFrame()
{
    // Work that goes on outside may hold a frame for up to 60 real seconds, but only for a
    // sixtieth of one while the server stalls on purpose.
    OutsideWork::WaitForAll(waitsForOutside ? longestOutsideWork : frame);
    Engine::Step(frame);
    if (!_current)
        return;
    if (Clock::Frame() % framesBetweenLooks == 0)
        _current->_watch.Look(false);
    // The hook may step frames itself; without the flag each of them would call it again without
    // end.
    if (_current->afterFrame && !_isAside)
    {
        _isAside = true;
        const AtExit back([] { _isAside = false; });
        _current->afterFrame();
    }
}

bool Player::StepUntil(const std::function<bool()>& condition, double seconds)
{
    // The condition is tested before the first frame and once more after the last. 20 seconds are
    // 1200 frames, and frames taken by the hook are not subtracted.
    for (long left = std::lround(seconds / frame); !condition(); StepFrame())
        if (left-- <= 0)
            return false;
    return true;
}

void Player::StepFor(double seconds)
{
    StepUntil([] { return false; }, seconds);
}

Node& Player::WaitFor(const Screen::Thing& thing, double seconds)
{
    Node* node = nullptr;
    if (!StepUntil([&] { return (node = Screen::Find(thing)) != nullptr; }, seconds))
        throw std::runtime_error(thing.Text() + " does not appear");
    return *node;
}

// Each busy frame starts the 0.6 seconds anew, so a short gap between two transitions does not
// pass for rest. It gives up after 60 seconds.
void Player::Rest()
{
    constexpr double calm = 0.6; // longer than a transition takes to open
    double since = Clock::Now();
    const auto isCalm = [&]
    {
        if (IsBusy())
            since = Clock::Now();
        return Clock::Now() - since >= calm;
    };
    if (!StepUntil(isCalm, 3 * patience))
        throw std::runtime_error("the game does not come to rest");
}

// ---- Fingers ----

Vec2 Player::WaitToReach(const Screen::Thing& thing)
{
    if (Vec2 pixels; !thing.isText && std::sscanf(thing.word.c_str(), "@%f,%f", &pixels.x, &pixels.y) == 2)
        return Screen::FromPixels(pixels);

    WaitFor(thing);
    constexpr float breathing = 0.5f; // units a frame that still count as rest
    std::optional<Vec2> point;
    // Compares the point with that of the frame before, so at least two looks are needed. A spot
    // where the next press would count as a double tap is waited out too.
    const auto rests = [&]
    {
        const auto before = std::exchange(point, Screen::Reach(thing));
        return before && point && (*point - *before).Length() < breathing && !Touch::IsDoubleTap(*point);
    };
    if (StepUntil(rests))
        return *point;

    // Point still holds the last look, which tells a thing that kept moving from one that could
    // not be touched.
    Node* node = Screen::Find(thing);
    const Node* top = node ? Touch::TopAt(node->ToWorld(node->Area().Centre())) : nullptr;
    throw std::runtime_error(thing.Text() + (!node   ? " went away before it could be reached"
                                             : point ? " does not stand still"
                                             : top   ? " lies under " + top->Path()
                                                     : " takes no touches"));
}

void Player::Tap(Vec2 point, double seconds)
{
    Press(point);
    StepFor(seconds);
    Release();
    StepFor(0.05);
}

void Player::Press(Vec2 point)
{
    SendMouse(SDL_MOUSEBUTTONDOWN, point);
}

// The start is kept aside because SendMouse changes _mouse. Half a second makes 30 events, each a
// thirtieth of the way; even a time of 0 sends one.
void Player::MoveTo(Vec2 point, double seconds)
{
    const Vec2 from = _mouse;
    const long frames = std::max(1L, std::lround(seconds / frame));
    for (long i = 1; i <= frames; ++i)
        SendMouse(SDL_MOUSEMOTION, from + (point - from) * (static_cast<float>(i) / static_cast<float>(frames)));
}

void Player::Release()
{
    SendMouse(SDL_MOUSEBUTTONUP, _mouse);
}

void Player::SendMouse(std::uint32_t type, Vec2 point)
{
    _mouse = point;
    SDL_Point window;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &window.x, &window.y);
    // The stage has its origin in the middle with y upwards, the window at the top left with y
    // downwards. In a window of 1280 by 720 the point 0,0 becomes 640,360.
    const Vec2 size = Stage::Size();
    const int x = static_cast<int>((point.x / size.x + 0.5f) * static_cast<float>(window.x));
    const int y = static_cast<int>((0.5f - point.y / size.y) * static_cast<float>(window.y));
    if (type == SDL_MOUSEMOTION)
        Send({.motion = {.type = type, .x = x, .y = y}});
    else
        Send({.button = {.type = type, .button = SDL_BUTTON_LEFT, .x = x, .y = y}});
}

void Player::Type(std::string_view text)
{
    for (const char32_t character : Utf8::Characters(text))
    {
        std::string typed;
        Utf8::Append(typed, character);
        SDL_Event event{.text = {.type = SDL_TEXTINPUT}};
        // One byte of SDL's fixed buffer stays zero to end the text.
        typed.copy(event.text.text, sizeof event.text.text - 1);
        Send(event);
    }
}

void Player::Key(int key, int modifiers)
{
    for (const SDL_EventType type : {SDL_KEYDOWN, SDL_KEYUP})
        Send({.key = {.type = type, .keysym = {.sym = key, .mod = static_cast<Uint16>(modifiers)}}});
}

void Player::Back()
{
    Key(SDLK_ESCAPE);
}

// One frame for each event, so that a press and its release are never seen together.
void Player::Send(SDL_Event event)
{
    SDL_PushEvent(&event);
    StepFrame();
}
