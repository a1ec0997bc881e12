/*
 * Joins the engine's step to an SDL window: the constructor hooks in the reading of events and the
 * drawing, and the destructor takes them out again. An event goes to the focused text field first;
 * what that refuses becomes a touch, a back press or a change of the window. Drawing submits the
 * tree only when its change count differs from the one last drawn, and presents only when the
 * window is out of date. Size and orientation are static and work without a window.
 */
#include "engine/view/ui/Stage.h"

#include "engine/base/Engine.h"
#include "engine/base/Guarded.h"
#include "engine/base/Node.h"
#include "engine/view/draw/Renderer.h"
#include "engine/view/draw/Window.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/PictureCanvas.h"
#include "engine/view/ui/TextInput.h"
#include "engine/view/ui/Touch.h"

#include <SDL2/SDL.h>
#include <thread>

namespace engine
{

std::expected<std::unique_ptr<Stage>, std::string> Stage::Open(const Options& options)
{
    const Vec2 size = DesignSize();
    auto window = Window::Open({.title = options.title,
                                .name = options.name,
                                .icon = options.icon,
                                .width = int(size.x),
                                .height = int(size.y),
                                .offscreen = options.offscreen,
                                .vsync = options.vsync});
    if (!window)
        return std::unexpected(window.error());
    // The constructor is private, so std::make_unique cannot reach it.
    return std::unique_ptr<Stage>(new Stage(options, std::move(*window)));
}

Stage::Stage(const Options& options, std::unique_ptr<Window> window)
    : _background(options.background), _isOffscreen(options.offscreen), _window(std::move(window)),
      _renderer(std::make_unique<Renderer>())
{
    // The static functions find the window through this pointer, so there can be one stage at a
    // time.
    assert(!_current);
    _current = this;
    Fit(_window->PixelSize());
    SDL_StopTextInput(); // until a text field asks for it
    Engine::input = [this] { ReadEvents(); };
    Engine::draw = [this] { Draw(); };
}

Stage::~Stage()
{
    // Both hooks hold this stage's address and must not outlive it.
    Engine::input = nullptr;
    Engine::draw = nullptr;
    _current = nullptr;
}

void Stage::Run()
{
    using Time = std::chrono::steady_clock;
    constexpr float longestStep = 0.1f; // after a pause, things go on where they were
    constexpr auto frame = std::chrono::duration_cast<Time::duration>(std::chrono::duration<double>(1.0 / 60));
    auto last = Time::now();
    auto next = last;
    for (_quits = false; !_quits;)
    {
        const auto now = Time::now();
        // A pause of three seconds moves the game on by 0.1 seconds only.
        Engine::Step(std::min(longestStep, std::chrono::duration<float>(now - last).count()));
        last = now;
        // A frame that took 5 ms sleeps until its 16.7 ms are over. After a late one the schedule
        // starts again from now, so that lost frames are not made up for in a rush.
        next = std::max(next + frame, Time::now()); // not every display makes us wait
        std::this_thread::sleep_until(next);
    }
}

void Stage::Tell(const std::string& text)
{
    if (!_isOffscreen)
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, SDL_GetWindowTitle(_window->Handle()), text.c_str(),
                                 _window->Handle());
}

// ---- The screen ----

Vec2 Stage::Size()
{
    return Tree::Root().Size();
}

void Stage::Fit(Vec2 pixels)
{
    const Vec2 design = DesignSize();
    // The smaller ratio keeps the whole design visible: 1920 x 1200 pixels in landscape give
    // min(1.5, 1.67) = 1.5, and the tree becomes 1280 x 800 units.
    _pixelsPerUnit = std::min(pixels.x / design.x, pixels.y / design.y);
    Tree::SetScreenSize(pixels * (1 / _pixelsPerUnit));
    Canvas::FitAll();
    if (_current)
        _current->_drawnChanges = 0; // texts have another number of pixels, even if the tree kept its size
}

void Stage::SetLandscape(bool isLandscape)
{
    if (_isLandscape == isLandscape)
        return;
    _isLandscape = isLandscape;
    // Fingers are let go while their positions still fit the old size.
    Touch::ReleaseAll();
    if (!_current)
    {
        Fit(DesignSize());
        return;
    }
    _current->_window->Turn(isLandscape);
    Fit(_current->_window->PixelSize());
}

// ---- Drawing ----

void Stage::Draw()
{
    if (SDL_GetWindowFlags(_window->Handle()) & SDL_WINDOW_MINIMIZED)
        return;
    if (_drawnChanges != Tree::Changes())
        Submit();
    // The flag is cleared as it is read, so an unchanged picture is not presented twice.
    if (!std::exchange(_isWindowStale, false))
        return;
    _renderer->Show();
    _window->Present();
}

void Stage::Submit()
{
    // Noted before drawing, so that a change made while drawing is seen as new in the next frame.
    _drawnChanges = Tree::Changes();
    PictureCanvas::DrawAll(*_renderer);
    _list.Clear();
    Canvas::DrawAll(_list);
    // Adds to the flag and never clears it: an exposed window has to be presented even if the
    // renderer finds nothing new.
    _isWindowStale |= _renderer->DrawChanges(_list, _window->PixelSize(), Tree::Root().Area(), _background);
}

Picture Stage::Screenshot()
{
    _isTakingPicture = true;
    Submit();
    _isTakingPicture = false;
    return _renderer->Read();
}

int Stage::DrawCalls() const
{
    return _renderer->Calls();
}

// ---- Fingers and keys ----

Vec2 Stage::ToWorld(float across, float down) const
{
    // From shares of the window, counted from the top left, to units around the centre with y
    // upwards: (0.75, 0.25) on 1280 x 720 gives (320, 180).
    return Size() * Vec2{across - 0.5f, 0.5f - down};
}

void Stage::SetTypingArea(const Rect& area)
{
    if (!_current)
        return;
    // The way back from ToWorld, into the window's own coordinates. The upper edge is area.max.y,
    // because y points up in the world and down in the window.
    const Vec2 scale = _current->_window->Size() * Vec2{1 / Size().x, 1 / Size().y};
    const Vec2 corner = Vec2{area.min.x + Size().x / 2, Size().y / 2 - area.max.y} * scale;
    const Vec2 size = area.Size() * scale;
    const SDL_Rect rect{int(corner.x), int(corner.y), int(size.x), int(size.y)};
    SDL_SetTextInputRect(&rect);
}

void Stage::ReadEvents()
{
    // While this is set, Touch counts presses and releases to the current frame; otherwise they
    // count to the coming one.
    Touch::_isFrameRunning = true;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Guarded("input",
                [&]
                {
                    if (!TextInput::Read(event))
                        Read(event);
                });
    Touch::_isFrameRunning = false;
}

void Stage::Read(const SDL_Event& event)
{
    const auto mouse = [&](float x, float y)
    {
        const Vec2 size = _window->Size();
        return ToWorld(x / size.x, y / size.y);
    };
    const auto finger = [&](const SDL_TouchFingerEvent& touch)
    {
        // Names are stored plus one, because SDL may call a finger 0 and 0 marks a free place.
        // Fingers 7 and 9 get the numbers 0 and 1; once 7 is lifted, the next new finger gets 0
        // again.
        auto known = std::ranges::find(_fingers, touch.fingerId + 1);
        if (known == _fingers.end())
            known = std::ranges::find(_fingers, 0);
        if (known == _fingers.end())
            known = _fingers.insert(known, 0);
        *known = event.type == SDL_FINGERUP ? 0 : touch.fingerId + 1;
        return int(known - _fingers.begin());
    };
    switch (event.type)
    {
    case SDL_QUIT:
        Quit();
        break;
    case SDL_WINDOWEVENT:
        if (_isLandscape && _window->IsTurned()) // it filled the screen when the game lay down again
            _window->Turn(true);
        if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
            Fit(_window->PixelSize());
        else if (event.window.event == SDL_WINDOWEVENT_EXPOSED)
        {
            // Submits the tree again and presents it even if the picture is the same, since the
            // window has lost what it showed.
            _drawnChanges = 0;
            _isWindowStale = true;
        }
        else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
        {
            // The releases may go to another window, which would leave these fingers down.
            Touch::ReleaseAll();
            SDL_EnableScreenSaver(); // who does something else, or has gone to bed, wants the screen to lock
            onFocus.Publish(false);
        }
        else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
        {
            SDL_DisableScreenSaver();
            onFocus.Publish(true);
        }
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        // SDL also reports touches as mouse events; taking both would press twice.
        if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT)
            break;
        if (event.type == SDL_MOUSEBUTTONDOWN)
            Touch::Press(0, mouse(float(event.button.x), float(event.button.y)));
        else
            Touch::Release(0, mouse(float(event.button.x), float(event.button.y)));
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.which != SDL_TOUCH_MOUSEID)
            Touch::Move(0, mouse(float(event.motion.x), float(event.motion.y)));
        break;
    case SDL_MOUSEWHEEL:
        // Turning the wheel up by one notch gives -1, and moving it right by one gives +1.
        Touch::TurnWheel(Touch::Position(), event.wheel.preciseX - event.wheel.preciseY);
        break;
    case SDL_FINGERDOWN:
        Touch::Press(finger(event.tfinger), ToWorld(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERMOTION:
        Touch::Move(finger(event.tfinger), ToWorld(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_FINGERUP:
        Touch::Release(finger(event.tfinger), ToWorld(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        if (event.key.keysym.sym != SDLK_ESCAPE && event.key.keysym.sym != SDLK_AC_BACK)
            break;
        // A held key sends its down event again and again; only the first is a press.
        if (event.type == SDL_KEYUP)
            Touch::ReleaseBack();
        else if (!event.key.repeat)
            Touch::PressBack();
        break;
    }
}

} // namespace engine
