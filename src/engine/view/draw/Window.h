#pragma once

#include "engine/base/Geometry.h"

#include <expected>
#include <memory>
#include <optional>
#include <string>

struct SDL_Window;

namespace engine
{

/// Turns a window about its middle, and keeps it on the screen.
class WindowTurn
{
public:
    /// The place of the turned window. One that had to shrink for it is as large as before when it is turned back.
    Rect Turn(const Rect& window, const Rect& room);

private:
    Vec2 _before;
    Vec2 _after;
};

/// The program's window with its drawing context. Events come from SDL as usual.
class Window
{
public:
    struct Options
    {
        std::string title;
        std::string name; // in Latin letters, by which the desktop tells programs apart
        std::string icon; // an SVG drawing
        int width = 1280;
        int height = 720;
        bool offscreen = false; // draws into memory and needs no display
        bool vsync = true;
    };

    /// Fails with one sentence for the player, without its full stop, when there is nothing to open a window on.
    static std::expected<std::unique_ptr<Window>, std::string> Open(const Options& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    void Resize(int width, int height);
    /// Sets the window upright, or lays it down again. One that fills the screen or its tile stays as it is.
    void Turn(bool isLying);
    bool IsTurned() const { return _isTurned; }
    void SetVsync(bool waits);
    /// Shows what was drawn.
    void Present();

    /// The unit of pointer events.
    Vec2 Size() const;
    /// More than Size on dense screens.
    Vec2 PixelSize() const;
    SDL_Window* Handle() const { return _window; }

private:
    explicit Window(const Options& options) : _options(options) {}
    bool Create();
    void ShowIcon();
    /// Makes the window smaller where the screen has no room for it.
    void Fit();
    void Place(const Rect& area);
    /// Where the window may stand with its frame; nothing when that is not known.
    std::optional<Rect> Room() const;

    Options _options;
    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    WindowTurn _turn;
    bool _isTurned = false; // set upright, and not by the player
};

} // namespace engine
