/*
 * Plays draw lists through OpenGL ES, batch by batch, choosing a program, clip, blend and texture
 * for the quads of each. Draw works between Begin and End, on the window or on a texture;
 * DrawChanges opens and closes a frame of its own on a kept surface, redrawing only the parts that
 * differ, and Show copies that surface to the window. Masks and blurs go through surfaces of their
 * own. The program, blend and picture last set are remembered to save calls, so code that binds
 * something past that memory has to reset it.
 */
#include "engine/view/draw/Renderer.h"

#include "engine/base/Log.h"
#include "engine/view/draw/Shaders.h"
#include "engine/view/draw/Surface.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <numbers>

namespace engine
{
namespace
{

constexpr int PictureUnit = 0;
constexpr int MaskUnit = 1;

unsigned Compile(GLenum type, const std::string& source)
{
    const unsigned shader = glCreateShader(type);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (!isFine)
    {
        std::array<char, 2000> message{};
        glGetShaderInfoLog(shader, int(message.size()), nullptr, message.data());
        LogError("A shader does not compile: {}", message.data());
    }
    // A shader that failed is returned all the same; the log is the only sign of it here.
    return shader;
}

} // namespace

Renderer::Program Renderer::Build(const char* vertex, const std::string& fragment)
{
    Program program{.name = glCreateProgram()};
    for (const unsigned shader : {Compile(GL_VERTEX_SHADER, std::string(shaders::Head) + vertex),
                                  Compile(GL_FRAGMENT_SHADER, shaders::Head + fragment)})
    {
        glAttachShader(program.name, shader);
        // This only marks the shader: it lives on until the program it is attached to is deleted.
        glDeleteShader(shader);
    }
    glLinkProgram(program.name);
    glUseProgram(program.name);
    // A name the program does not use gives -1, which glUniform ignores, so all the programs can
    // share this setup.
    const auto find = [&](const char* name) { return glGetUniformLocation(program.name, name); };
    glUniform1i(find("u_picture"), PictureUnit);
    glUniform1i(find("u_mask"), MaskUnit);
    program.view = find("u_view");
    program.size = find("u_size");
    program.up = find("u_up");
    program.area = find("u_area");
    program.change = find("u_change");
    program.colors = find("u_colors");
    program.lift = find("u_lift");
    program.texel = find("u_texel");
    program.alpha = find("u_alpha");
    program.step = find("u_step");
    return program;
}

Renderer::Renderer()
{
    const std::string masked = "#define MASKED\n";
    const std::string effect = "#define EFFECT\n";
    // The first four slots are numbered by flags joined with |, which is how DrawQuads computes
    // the one it needs.
    _programs[Plain] = Build(shaders::QuadVertex, shaders::QuadFragment);
    _programs[Masked] = Build(shaders::QuadVertex, masked + shaders::QuadFragment);
    _programs[Effected] = Build(shaders::QuadVertex, effect + shaders::QuadFragment);
    _programs[Effected | Masked] = Build(shaders::QuadVertex, effect + masked + shaders::QuadFragment);
    _programs[Copy] = Build(shaders::ScreenVertex, shaders::CopyFragment);
    _programs[Blur] = Build(shaders::ScreenVertex, shaders::BlurFragment);

    // This one has no attributes enabled. It serves the screen-wide triangles of blur and copy,
    // which are drawn without vertex data.
    glGenVertexArrays(1, &_noArrays);
    glGenVertexArrays(1, &_quadArrays);
    glBindVertexArray(_quadArrays);
    for (unsigned attribute = 0; attribute < 4; ++attribute)
        glEnableVertexAttribArray(attribute);
    glGenBuffers(1, &_indices);
}

Renderer::~Renderer()
{
    for (const Program& program : _programs)
        glDeleteProgram(program.name);
    glDeleteVertexArrays(1, &_quadArrays);
    glDeleteVertexArrays(1, &_noArrays);
    glDeleteBuffers(1, &_indices);
}

void Renderer::Begin(Vec2 pixels, const Rect& view, Color background)
{
    _target = nullptr;
    _framebuffer = 0;
    _isTopDown = false;
    _width = int(pixels.x);
    _height = int(pixels.y);
    BeginFrame(view);
    Clear(background);
}

void Renderer::Begin(const TexturePtr& target, const Rect& view, Color background)
{
    _target = target;
    target->Restamp();
    _framebuffer = target->_surface->Framebuffer();
    // Row 0 of a texture is the top, as in Picture, while the window's row 0 is the bottom. The
    // vertex shader, SetScissor and Read all depend on this flag.
    _isTopDown = true;
    _width = target->Width();
    _height = target->Height();
    BeginFrame(view);
    Clear(background);
}

void Renderer::BeginFrame(const Rect& view)
{
    assert(!_isDrawing);
    _isDrawing = true;
    _view = view;
    _calls = 0;
    _maskDepth = 0;
    // Nothing is assumed about what happened to the graphics state between frames.
    ForgetState();
    Leftovers::All().Delete();
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glViewport(0, 0, _width, _height);
    glDisable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
}

void Renderer::Clear(Color background)
{
    // Colours in the target are multiplied by alpha, so the background must be too. The clear
    // keeps to the scissor, by which DrawChanges wipes just one part.
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::End()
{
    assert(_isDrawing);
    _isDrawing = false;
    // A scissor left on would also cut the copy made by Show.
    glDisable(GL_SCISSOR_TEST);
}

void Renderer::ForgetState()
{
    // Values that no real program, blend or texture has, so the next use of each sets it. Every
    // program holds its own view uniforms, and all must be sent again for a new view.
    _program = -1;
    _blend = -1;
    _picture = 0;
    _programsWithView = 0;
}

void Renderer::Draw(const DrawList& list)
{
    assert(_isDrawing && list._levels.empty());
    if (list._batches.empty())
        return;
    Send(list);
    for (const DrawList::Batch& batch : list._batches)
        DrawBatch(list, batch);
}

bool Renderer::DrawChanges(const DrawList& list, Vec2 pixels, const Rect& view, Color background)
{
    const bool fits = _kept && _kept->width == int(pixels.x) && _kept->height == int(pixels.y);
    if (!fits)
        _kept = Surface::ForWindow(int(pixels.x), int(pixels.y));
    // After a new surface or another scale nothing on the kept picture can be reused. A view that
    // only moves keeps its size and is left to the comparison.
    if (!fits || view.Size() != _keptView.Size())
        _damage.Forget();
    _keptView = view;
    _target = nullptr;
    _isTopDown = true;
    _width = int(pixels.x);
    _height = int(pixels.y);
    _framebuffer = _kept->Framebuffer();
    // The last argument is design units per pixel: 1920 units across 960 pixels give 2.
    const std::vector<Damage::Part>& parts = _damage.Compare(list, view, view.Size().x / pixels.x);
    if (parts.empty())
        return false;

    BeginFrame(view);
    Send(list);
    for (const Damage::Part& part : parts)
    {
        _part = part.area;
        SetClip(list, -1);
        // The blur that BlurScreen last left is laid at full strength in place of all that was
        // behind it, and the loop below then starts one batch later, as true adds 1.
        if (part.reusesBlur)
            LayBlur(1);
        else if (!part.isCovered)
            Clear(background);
        for (int index = part.firstBatch + part.reusesBlur; index < std::ssize(list._batches); ++index)
            if (_damage.Touches(index, part.area))
                DrawBatch(list, list._batches[index]);
    }
    // Otherwise the clips of a later Draw would still be cut to this part.
    _part.reset();
    End();
    return true;
}

/// Turned over, since the window's first row is the lowest: with the colours in its order too, this is a plain copy.
void Renderer::Show()
{
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _kept->Framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // The swapped ends of the destination do the turning: at a height of 720, row 0 lands in row
    // 719.
    glBlitFramebuffer(0, 0, _kept->width, _kept->height, 0, _kept->height, _kept->width, 0, GL_COLOR_BUFFER_BIT,
                      GL_NEAREST);
}

void Renderer::DrawBatch(const DrawList& list, const DrawList::Batch& batch)
{
    switch (batch.kind)
    {
    case DrawList::Batch::Kind::Quads:
        DrawQuads(list, batch);
        break;
    case DrawList::Batch::Kind::BeginMask:
        BeginMask(list, batch.clip);
        break;
    case DrawList::Batch::Kind::EndMask:
        glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
        // The depth rises only now. While the mask was being drawn it still stood for the
        // surrounding one, which is what the new mask had to be drawn through.
        SetMaskDepth(_maskDepth + 1);
        break;
    case DrawList::Batch::Kind::PopMask:
        SetMaskDepth(_maskDepth - 1);
        break;
    case DrawList::Batch::Kind::Blur:
        BlurScreen();
        LayBlur(batch.amount);
        break;
    }
}

/// Brings pictures and vertices to the graphics card, as far as they are not there yet.
void Renderer::Send(const DrawList& list)
{
    glActiveTexture(GL_TEXTURE0 + PictureUnit);
    // Forgotten so that the first batch binds its own picture, whatever the loop below leaves
    // bound.
    _picture = 0;
    for (const DrawList::Batch& batch : list._batches)
        if (batch.surface)
            batch.surface->Ready();

    using Vertex = DrawList::Vertex;
    if (!list._buffer)
        glGenBuffers(1, &list._buffer);
    glBindVertexArray(_quadArrays);
    glBindBuffer(GL_ARRAY_BUFFER, list._buffer);
    // An unchanged list that is drawn again skips the upload.
    if (!list._isSent)
    {
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list._vertices.size() * sizeof(Vertex)), list._vertices.data(),
                     GL_DYNAMIC_DRAW);
        list._isSent = true;
    }
    // An attribute remembers the buffer bound at the time of this call, so all four are set again
    // for each list, even when nothing was uploaded. Only the colour's bytes are normalised, 255
    // becoming 1.
    const auto point = [](unsigned attribute, int count, GLenum type, std::size_t offset)
    {
        glVertexAttribPointer(attribute, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    point(0, 2, GL_FLOAT, offsetof(Vertex, at));
    point(1, 2, GL_FLOAT, offsetof(Vertex, uv));
    point(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
    point(3, 1, GL_FLOAT, offsetof(Vertex, snaps));

    const int quads = int(list._vertices.size() / 4);
    if (quads <= _indexedQuads)
        return;
    // The indices are the same for every list, so one buffer serves all and only grows. Doubling
    // keeps that rare: with room for 100 quads, a list of 120 makes it 200.
    _indexedQuads = std::max(quads, 2 * _indexedQuads);
    std::vector<std::uint32_t> indices;
    indices.reserve(_indexedQuads * 6);
    // Two triangles share the diagonal of each quad; the second quad gives 4 5 6 4 6 7.
    for (std::uint32_t first = 0; first < std::uint32_t(_indexedQuads) * 4; first += 4)
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3})
            indices.push_back(first + corner);
    // This binding is stored in _quadArrays, which must be the bound array here; DrawQuads relies
    // on it.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(indices[0])), indices.data(),
                 GL_STATIC_DRAW);
}

void Renderer::DrawQuads(const DrawList& list, const DrawList::Batch& batch)
{
    // Darken needs u_lift, which only SetEffect sets, so it takes the effect program even when the
    // batch has no effect.
    const bool hasEffect = batch.effect >= 0 || batch.blend == Blend::Darken;
    Use(ProgramKind((hasEffect ? Effected : Plain) | (_maskDepth > 0 ? Masked : Plain)));
    if (hasEffect)
        SetEffect(list, batch, _programs[_program]);
    SetClip(list, batch.clip);
    SetBlend(batch.blend);
    const unsigned picture = batch.surface->Ready();
    if (_picture != picture)
    {
        glBindTexture(GL_TEXTURE_2D, picture);
        _picture = picture;
    }
    // The offset is in bytes: a batch that starts at quad 10 starts at index 60, byte 240.
    glDrawElements(GL_TRIANGLES, batch.count * 6, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(std::size_t(batch.first) * 6 * sizeof(std::uint32_t)));
    ++_calls;
}

void Renderer::Use(ProgramKind kind)
{
    if (_program != kind)
    {
        glUseProgram(_programs[kind].name);
        _program = kind;
    }
    // Uniforms stay with their program, so one bit for each notes that it has this frame's view.
    // Copy and Blur take no view.
    if (kind >= Copy || (_programsWithView & (1u << kind)))
        return;
    const Program& program = _programs[kind];
    const Vec2 size = _view.Size();
    glUniform4f(program.view, _view.min.x, _view.min.y, float(_width) / size.x, float(_height) / size.y);
    glUniform2f(program.size, float(_width), float(_height));
    glUniform1f(program.up, _isTopDown ? -1 : 1);
    _programsWithView |= 1u << kind;
}

void Renderer::SetEffect(const DrawList& list, const DrawList::Batch& batch, const Program& program)
{
    // Stands in when only the blend needs this program: it changes no colours and its area is the
    // whole surface.
    static constexpr DrawList::PlacedEffect none{{}, {0, 0, 1, 1}};
    const DrawList::PlacedEffect& effect = batch.effect >= 0 ? list._effects[batch.effect] : none;
    glUniform4fv(program.area, 1, effect.area.data());
    // Since a real step is held within 0 to 1, -1 can tell the shader that there is no gradient.
    glUniform4f(program.change, effect.hue * std::numbers::pi_v<float> / 180, effect.saturation, effect.blur,
                effect.gradient ? std::clamp(effect.step, 0.0f, 1.0f) : -1);
    // Sixteen floats are read from the first colour on, so Color must be just its four floats, red
    // first, without padding.
    glUniform4fv(program.colors, 4, &effect.colors[0].r);
    glUniform1f(program.lift, batch.blend == Blend::Darken ? 1 : 0);
}

void Renderer::SetClip(const DrawList& list, int clip)
{
    if (clip < 0)
        return _part ? SetScissor(*_part) : glDisable(GL_SCISSOR_TEST);
    Rect rect = list._clips[clip];
    if (_part)
    {
        // The overlap of clip and part, never turned inside out: a clip of 0 to 100 and a part of
        // 150 to 200 give 150 to 150. A negative width would be an error to glScissor, which would
        // then keep the old rectangle.
        rect.min = {std::max(rect.min.x, _part->min.x), std::max(rect.min.y, _part->min.y)};
        rect.max = {std::clamp(_part->max.x, rect.min.x, std::max(rect.min.x, rect.max.x)),
                    std::clamp(_part->max.y, rect.min.y, std::max(rect.min.y, rect.max.y))};
    }
    SetScissor(rect);
}

void Renderer::SetScissor(const Rect& rect)
{
    const Vec2 size = _view.Size();
    // Edges are rounded, not sizes, so rectangles that share an edge meet without gap or overlap.
    // With 1920 units on 1280 pixels, an edge at 100 falls on pixel 67.
    const auto pixel = [](float at, float from, float length, int pixels)
    { return std::clamp(int(std::lround((at - from) / length * float(pixels))), 0, pixels); };
    const int left = pixel(rect.min.x, _view.min.x, size.x, _width);
    const int right = pixel(rect.max.x, _view.min.x, size.x, _width);
    const int bottom = pixel(rect.min.y, _view.min.y, size.y, _height);
    const int top = pixel(rect.max.y, _view.min.y, size.y, _height);
    glEnable(GL_SCISSOR_TEST);
    // glScissor counts from row 0. When that is the top, a rectangle reaching up to 700 of 720
    // starts at row 20.
    glScissor(left, _isTopDown ? _height - top : bottom, right - left, top - bottom);
}

void Renderer::SetBlend(Blend blend)
{
    if (_blend == int(blend))
        return;
    _blend = int(blend);
    struct Setting
    {
        GLenum operation;
        GLenum source;
        GLenum destination;
    };
    // Indexed by Blend, so the rows must keep its order. The source is already multiplied by
    // alpha, hence GL_ONE for Normal. Multiply keeps what alpha leaves free: 0.5 at alpha 0.5
    // arrives as 0.25, and over 0.8 gives 0.2 + 0.4 = 0.6. GL_MIN and GL_MAX ignore the factors.
    static constexpr Setting settings[] = {
        {GL_FUNC_ADD, GL_ONE, GL_ONE_MINUS_SRC_ALPHA},       // Normal
        {GL_FUNC_ADD, GL_ONE, GL_ONE},                       // Add
        {GL_FUNC_ADD, GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA}, // Multiply
        {GL_FUNC_ADD, GL_ONE, GL_ONE_MINUS_SRC_COLOR},       // Screen
        {GL_MIN, GL_ONE, GL_ONE},                            // Darken
        {GL_MAX, GL_ONE, GL_ONE},                            // Lighten
        {GL_FUNC_REVERSE_SUBTRACT, GL_ONE, GL_ONE},          // Subtract
    };
    const Setting& setting = settings[int(blend)];
    // Alpha is added even where colours are subtracted or compared; with the factors GL_ZERO and
    // GL_ONE it then stays what it was.
    glBlendEquationSeparate(setting.operation, GL_FUNC_ADD);
    // Only plain drawing makes a clear ground more solid; the others change the colours that are there.
    const bool covers = blend == Blend::Normal;
    glBlendFuncSeparate(setting.source, setting.destination, covers ? GL_ONE : GL_ZERO,
                        covers ? GL_ONE_MINUS_SRC_ALPHA : GL_ONE);
}

std::shared_ptr<Surface>& Renderer::Fitting(std::shared_ptr<Surface>& surface, int width, int height)
{
    // A surface of another size is replaced, not stretched, and what it showed is lost.
    if (!surface || surface->width != width || surface->height != height)
        surface = std::make_shared<Surface>(width, height, 1);
    return surface;
}

/// A mask is as large as the screen, so that any number of them can lie in each other: each is drawn through the one
/// around it, and what is inside looks at the innermost alone.
void Renderer::BeginMask(const DrawList& list, int clip)
{
    // The depth grows by one at a time, so one new slot is enough. The mask in use lies at
    // _maskDepth - 1 and is not overwritten.
    if (int(_masks.size()) <= _maskDepth)
        _masks.emplace_back();
    const unsigned framebuffer = Fitting(_masks[_maskDepth], _width, _height)->Framebuffer();
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    _picture = 0;
    // The clip comes before the clear, so only that area is emptied. Outside it the mask keeps old
    // contents, and what is drawn through it must stay within the clip.
    SetClip(list, clip);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::SetMaskDepth(int depth)
{
    _maskDepth = depth;
    if (depth == 0)
        return;
    glActiveTexture(GL_TEXTURE0 + MaskUnit);
    // The other methods bind pictures without choosing a unit, so PictureUnit has to be active
    // again afterwards.
    glBindTexture(GL_TEXTURE_2D, _masks[depth - 1]->Ready());
    glActiveTexture(GL_TEXTURE0 + PictureUnit);
}

/// A copy of the screen is shrunk to a quarter and blurred there.
void Renderer::BlurScreen()
{
    // Halving twice lets the linear filter take in every pixel, where one step to a quarter would
    // skip some: 1280 x 720 goes to 640 x 360, then 320 x 180. A side never falls to 0.
    const auto& half = Fitting(_blurred[0], std::max(1, _width / 2), std::max(1, _height / 2));
    const auto& quarter = Fitting(_blurred[1], std::max(1, _width / 4), std::max(1, _height / 4));
    const auto& other = Fitting(_blurred[2], quarter->width, quarter->height);
    const std::array framebuffers{half->Framebuffer(), quarter->Framebuffer(), other->Framebuffer()};

    // The scissor would cut the copies as well as the passes, and each pass must replace its
    // target, not blend with it.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glBindVertexArray(_noArrays);
    const auto shrink = [](unsigned from, int width, int height, unsigned to, const Surface& target)
    {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
        glBlitFramebuffer(0, 0, width, height, 0, 0, target.width, target.height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
    };
    shrink(_framebuffer, _width, _height, framebuffers[0], *half);
    shrink(framebuffers[0], half->width, half->height, framebuffers[1], *quarter);

    const float texelX = 1 / float(quarter->width);
    const float texelY = 1 / float(quarter->height);
    const auto blur = [&](unsigned picture, unsigned to, float stepX, float stepY)
    {
        glBindFramebuffer(GL_FRAMEBUFFER, to);
        glBindTexture(GL_TEXTURE_2D, picture);
        glUniform2f(_programs[Blur].step, stepX * texelX, stepY * texelY);
        glDrawArrays(GL_TRIANGLES, 0, 3);
    };
    Use(Blur);
    glUniform2f(_programs[Blur].texel, texelX, texelY);
    glViewport(0, 0, quarter->width, quarter->height);
    // Each round blurs across into the third surface and back down into the second, so the result
    // ends where LayBlur looks for it. The doubled step of the second round widens the blur
    // without more samples.
    for (const float reach : {1.0f, 2.0f})
    {
        blur(quarter->Ready(), framebuffers[2], reach, 0);
        blur(other->Ready(), framebuffers[1], 0, reach);
    }

    // Only the target, its viewport and blending are put back. The vertex array and the remembered
    // picture are left to LayBlur, which has to follow before any quads are drawn.
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glViewport(0, 0, _width, _height);
    glEnable(GL_BLEND);
    // Two shrinking copies and four blur passes.
    _calls += 6;
}

/// Lays the last blur over the screen.
void Renderer::LayBlur(float amount)
{
    glBindVertexArray(_noArrays);
    SetBlend(Blend::Normal);
    Use(Copy);
    glUniform2f(_programs[Copy].texel, 1 / float(_width), 1 / float(_height));
    glUniform1f(_programs[Copy].alpha, amount);
    glBindTexture(GL_TEXTURE_2D, _blurred[1]->Ready());
    glDrawArrays(GL_TRIANGLES, 0, 3);
    ++_calls;

    // The texture was bound past the memory. Without these two steps the next quads could show the
    // blur, or be drawn with no vertices at all.
    _picture = 0;
    glBindVertexArray(_quadArrays);
}

Picture Renderer::Read()
{
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    Picture picture(_width, _height);
    // Waits until the graphics card has finished drawing. Rows of four-byte pixels suit the
    // default packing, so no padding appears between them.
    glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // Rows are swapped in pairs from the outside in; with an odd height the middle one stays, as
    // in 5 rows, where 0 and 4, then 1 and 3 change places.
    if (!_isTopDown) // the window's first row is the lowest
        for (int y = 0; y < _height / 2; ++y)
            std::swap_ranges(picture.At(0, y), picture.At(0, y) + _width * 4, picture.At(0, _height - 1 - y));
    return picture;
}

} // namespace engine
