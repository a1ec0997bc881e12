#pragma once

#include "engine/view/draw/Damage.h"

namespace engine
{

/// Draws lists on the window or into a texture. Needs an open Window; one is enough for the whole program.
///
///     renderer.Begin(window.PixelSize(), {{0, 0}, {1280, 720}}, Color::FromRgb(0x1F2250));
///     renderer.Draw(list);
///     renderer.End();
///     window.Present();
class Renderer
{
public:
    Renderer();
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    /// `view` is the part of the design space that fills the window of so many pixels.
    void Begin(Vec2 pixels, const Rect& view, Color background);
    /// The same into a texture made by Texture::MakeTarget.
    void Begin(const TexturePtr& target, const Rect& view, Color background);
    void Draw(const DrawList& list);
    void End();

    /// In place of these three: keeps a picture of the window, and draws into it only where the list differs from the
    /// one before. False when that is nowhere. Show puts the picture into the window.
    bool DrawChanges(const DrawList& list, Vec2 pixels, const Rect& view, Color background);
    void Show();

    /// What was drawn last. For the window: between End and Present.
    Picture Read();

    /// Calls to the graphics card in the last frame.
    int Calls() const { return _calls; }

private:
    struct Program
    {
        unsigned name = 0;
        int view = -1;
        int size = -1;
        int up = -1;
        int area = -1;
        int change = -1;
        int colors = -1;
        int lift = -1;
        int texel = -1;
        int alpha = -1;
        int step = -1;
    };
    enum ProgramKind
    {
        Plain = 0,
        Masked = 1,
        Effected = 2, // or both
        Copy = 4,
        Blur = 5,
        ProgramCount,
    };

    static Program Build(const char* vertex, const std::string& fragment);
    void BeginFrame(const Rect& view);
    void Clear(Color background);
    void DrawBatch(const DrawList& list, const DrawList::Batch& batch);
    void Send(const DrawList& list);
    void DrawQuads(const DrawList& list, const DrawList::Batch& batch);
    void SetEffect(const DrawList& list, const DrawList::Batch& batch, const Program& program);
    void SetClip(const DrawList& list, int clip);
    void SetScissor(const Rect& rect);
    void SetBlend(Blend blend);
    void BeginMask(const DrawList& list, int clip);
    void SetMaskDepth(int depth);
    void BlurScreen();
    void LayBlur(float amount);
    void Use(ProgramKind kind);
    void ForgetState();
    std::shared_ptr<Surface>& Fitting(std::shared_ptr<Surface>& surface, int width, int height);

    std::array<Program, ProgramCount> _programs;
    unsigned _quadArrays = 0;
    unsigned _noArrays = 0;
    unsigned _indices = 0;
    int _indexedQuads = 0;

    // What is drawn into.
    TexturePtr _target; // null: the window
    unsigned _framebuffer = 0;
    bool _isTopDown = false; // the first row of pixels is the highest, as everywhere but in the window
    int _width = 0;
    int _height = 0;
    Rect _view;
    bool _isDrawing = false;

    std::shared_ptr<Surface> _kept; // the window's picture
    Rect _keptView;
    Damage _damage;
    std::optional<Rect> _part; // nothing outside it is drawn

    std::vector<std::shared_ptr<Surface>> _masks; // by depth
    int _maskDepth = 0;
    std::array<std::shared_ptr<Surface>, 3> _blurred; // half the size, then a quarter twice

    // What the graphics card is set to, so that it is told only of changes.
    int _program = -1;
    int _blend = -1;
    unsigned _picture = 0;
    unsigned _programsWithView = 0; // bits
    int _calls = 0;
};

} // namespace engine
