#pragma once

#include "engine/base/Event.h"
#include "engine/view/draw/DrawList.h"
#include "engine/view/draw/Picture.h"

#include <expected>

union SDL_Event;

namespace engine
{

class Renderer;
class Window;

/// The window that shows the tree and brings the player's fingers and keys to it.
///
/// The screen is measured in design units: 1280 x 720, or 720 x 1280 when it is turned, is always to be seen, and a
/// window of another shape shows more at its sides. What is static here holds without a window too.
class Stage
{
public:
    struct Options
    {
        std::string title;
        std::string name;       // as the window's
        std::string icon;       // as the window's
        bool offscreen = false; // draws into memory and needs no display
        bool vsync = true;
        Color background = Color::FromRgb(0x1F2250);
    };

    /// Fails with one sentence for the player, without its full stop, when there is nothing to open a window on. From
    /// then on every step of the engine reads events and draws.
    static std::expected<std::unique_ptr<Stage>, std::string> Open(const Options& options);
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    /// Steps the engine 60 times a second, until Quit or until the window is closed.
    static void Run();
    static void Quit() { _quits = true; }
    static bool IsQuitting() { return _quits; }

    /// Shows a failure in a box of the system's, for when the game cannot; returns when the player has closed it.
    void Tell(const std::string& text);

    /// What the screen shows now.
    Picture Screenshot();
    /// Calls to the graphics card for the last frame that was drawn.
    int DrawCalls() const;
    /// True while a screenshot is drawn: what would otherwise show a little late, such as a movie's frame, is waited
    /// for.
    static bool IsTakingPicture() { return _isTakingPicture; }

    static Vec2 DesignSize() { return _isLandscape ? Vec2{1280, 720} : Vec2{720, 1280}; }
    static Vec2 Size();
    static bool IsLandscape() { return _isLandscape; }
    /// Turns the screen. The tree has its new size at once.
    static void SetLandscape(bool isLandscape);
    static float PixelsPerUnit() { return _pixelsPerUnit; }

    /// Where in the world the player writes: the system shows the letters to choose from beside it.
    static void SetTypingArea(const Rect& area);

    /// False when the player turned to something else, true when he is back.
    inline static Event<bool> onFocus;

private:
    Stage(const Options& options, std::unique_ptr<Window> window);

    static void Fit(Vec2 pixels);
    void ReadEvents();
    void Read(const SDL_Event& event);
    Vec2 ToWorld(float across, float down) const;
    void Draw();
    void Submit();

    inline static Stage* _current = nullptr;
    inline static bool _isLandscape = true;
    inline static float _pixelsPerUnit = 1;
    inline static bool _quits = false;
    inline static bool _isTakingPicture = false;

    Color _background;
    bool _isOffscreen;
    std::unique_ptr<Window> _window;
    std::unique_ptr<Renderer> _renderer;
    DrawList _list;
    long _drawnChanges = 0;
    bool _isWindowStale = false;        // the renderer has a newer picture
    std::vector<std::int64_t> _fingers; // the system's names, by our numbers; 0 is free
};

} // namespace engine
