/*
 * Opens an SDL window with an OpenGL ES 3.0 context, on a display or in memory, and keeps its size
 * and place within the screen's usable room. Open makes the window, then the context, and after
 * that sets what needs both. The wanted size is kept in _options, from which Create can make the
 * window anew when an offscreen one is resized.
 */
#include "engine/view/draw/Window.h"

#include "engine/base/Log.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

namespace engine
{

// Swaps width and height and shrinks the result to the room. A window of 1600 by 800 in a room of
// 1920 by 1200 becomes 600 by 1200. If it still has that size at the next turn, it gets its 1600
// by 800 back, so turning to and fro does not make it smaller and smaller.
Rect WindowTurn::Turn(const Rect& window, const Rect& room)
{
    const Vec2 now = window.Size();
    const Vec2 wanted = now == _after ? _before : Vec2{now.y, now.x};
    const float shrinks = std::min({1.0f, room.Size().x / wanted.x, room.Size().y / wanted.y});
    _before = now;
    _after = {std::floor(wanted.x * shrinks), std::floor(wanted.y * shrinks)};

    const Vec2 corner = window.Centre() - _after * 0.5f;
    const Vec2 last = room.max - _after;
    // Keeps the centre where it was unless the window would leave the room. The clamp needs last
    // to be no less than room.min, which the shrinking above ensures.
    const Vec2 place{std::floor(std::clamp(corner.x, room.min.x, last.x)),
                     std::floor(std::clamp(corner.y, room.min.y, last.y))};
    return {place, place + _after};
}

std::expected<std::unique_ptr<Window>, std::string> Window::Open(const Options& options)
{
    constexpr std::string_view offscreen = "offscreen";
    if (options.offscreen)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, offscreen.data());
    SDL_SetHint(SDL_HINT_APP_NAME, options.title.c_str()); // beside its volume, too
    // A value that is already in the environment stays.
    setenv("SDL_VIDEO_X11_WMCLASS", options.name.c_str(), false);
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // or some desktops lose their shadows and effects
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return std::unexpected("There is no display to open a window on");
    // Where there is no display, SDL quietly draws into memory. That is right only for those who asked for it.
    const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    const bool isOffscreen = SDL_GetCurrentVideoDriver() == offscreen;
    if (isOffscreen && (!asked || asked != offscreen))
    {
        // No Window exists yet to do this. Once one does, its destructor ends the subsystem on
        // every way out.
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return std::unexpected("There is no display to open a window on");
    }

    // These count for windows made afterwards, so they must come before Create.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, isOffscreen ? 8 : 0);

    std::unique_ptr<Window> window(new Window(options));
    // The environment can choose the offscreen driver without the option, and Resize and Room need
    // to know what is really in use.
    window->_options.offscreen = isOffscreen;
    if (window->Create())
        window->_context = SDL_GL_CreateContext(window->_window);
    // Catches a missing window as well as a missing context. The message is put together before
    // the window is destroyed.
    if (!window->_context)
        return std::unexpected(std::string("The display cannot draw the game's window (") + SDL_GetError() + ")");
    window->SetVsync(options.vsync);
    window->ShowIcon();
    window->Fit();
    return window;
}

bool Window::Create()
{
    _window = SDL_CreateWindow(_options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, _options.width,
                               _options.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    return _window != nullptr;
}

void Window::ShowIcon()
{
    // The 1 lets SDL_image close the memory stream. An icon that cannot be read is passed over,
    // and freeing null does nothing.
    SDL_Surface* icon = IMG_Load_RW(SDL_RWFromConstMem(_options.icon.data(), int(_options.icon.size())), 1);
    if (icon)
        SDL_SetWindowIcon(_window, icon);
    SDL_FreeSurface(icon);
}

// Shrinks both sides by one factor and centres the window, but does not enlarge it: 1600 by 900 in
// a room of 1200 by 900 becomes 1200 by 675.
void Window::Fit()
{
    SDL_PumpEvents(); // one of them brings the frame
    const std::optional<Rect> room = Room();
    const Vec2 size = Size();
    const float shrinks = room ? std::min(room->Size().x / size.x, room->Size().y / size.y) : 1;
    if (shrinks >= 1)
        return;
    const Vec2 half = size * shrinks * 0.5f;
    Place({room->Centre() - half, room->Centre() + half});
}

void Window::Place(const Rect& area)
{
    Resize(int(area.Size().x), int(area.Size().y));
    SDL_SetWindowPosition(_window, int(area.min.x), int(area.min.y));
}

// The context goes before its window, and both before the video subsystem.
Window::~Window()
{
    if (_context)
        SDL_GL_DeleteContext(_context);
    if (_window)
        SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Resize(int width, int height)
{
    // Stored first because Create reads the size from here.
    _options.width = width;
    _options.height = height;
    if (!_options.offscreen)
    {
        SDL_SetWindowSize(_window, width, height);
        return;
    }
    // The memory behind an offscreen window keeps its size, so a new one takes over the context.
    SDL_Window* old = _window;
    if (Create() && SDL_GL_MakeCurrent(_window, _context) == 0)
    {
        SDL_DestroyWindow(old);
        return;
    }
    // The old window is still whole at this point, so it takes its place and the context back and
    // drawing can go on.
    LogError("The offscreen window cannot be resized: {}", SDL_GetError());
    if (_window)
        SDL_DestroyWindow(_window);
    _window = old;
    SDL_GL_MakeCurrent(_window, _context);
}

// Empty when offscreen or when the screen's bounds are unknown. The frame's borders are taken off,
// so a window that fills the room still shows its whole frame.
std::optional<Rect> Window::Room() const
{
    SDL_Rect screen;
    if (_options.offscreen || SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(_window), &screen) != 0 ||
        screen.w <= 0 || screen.h <= 0)
        return {};
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
    return Rect{{float(screen.x + left), float(screen.y + top)},
                {float(screen.x + screen.w - right), float(screen.y + screen.h - bottom)}};
}

void Window::Turn(bool isLying)
{
    const Vec2 size = Size();
    const std::optional<Rect> room = Room();
    if (!room)
        return Resize(int(size.y), int(size.x));

    // In these cases the desktop or the player has settled the size, so the window is left alone.
    // A call that succeeds with no top border is taken for a tile; one that fails is not.
    const bool fillsScreen = SDL_GetWindowFlags(_window) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN) ||
                             (size.x >= room->Size().x && size.y >= room->Size().y);
    int top = 0; // of the frame, of which Wayland tells nothing
    const bool isTile = SDL_GetWindowBordersSize(_window, &top, nullptr, nullptr, nullptr) == 0 && top == 0;
    if (fillsScreen || isTile)
        return;
    // Any lying window is stood up, but an upright one is laid down just when the last turn stood
    // it up. A window that was upright to begin with stays so.
    const bool turns = isLying ? _isTurned && size.x <= size.y : size.x > size.y;
    _isTurned = turns && !isLying;
    if (!turns)
        return;

    int x = 0, y = 0;
    SDL_GetWindowPosition(_window, &x, &y);
    const Vec2 corner{float(x), float(y)};
    Place(_turn.Turn({corner, corner + size}, *room));
}

void Window::SetVsync(bool waits)
{
    SDL_GL_SetSwapInterval(waits ? 1 : 0);
}

void Window::Present()
{
    SDL_GL_SwapWindow(_window);
}

Vec2 Window::Size() const
{
    int width = 0;
    int height = 0;
    SDL_GetWindowSize(_window, &width, &height);
    return {float(width), float(height)};
}

// Can be larger than Size on a dense display, where one unit of the window covers several pixels.
Vec2 Window::PixelSize() const
{
    int width = 0;
    int height = 0;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    return {float(width), float(height)};
}

} // namespace engine
