/*
 * Draws lists on a small offscreen window, or into a texture, and compares the pixels with
 * expected colours. The usual path is to fill a DrawList, show it on the Stage and hand single
 * pixels to Check. The cases share one window and one renderer, so the case that resizes the
 * window has to end at the size the others expect. Boxes made by Stage::Box and pixels count from
 * the upper left, while plain rectangles count upwards from the bottom.
 */
#include "tests/engine/view/Stage.h"

#include "engine/view/draw/TextLayout.h"

#include <malloc.h>

namespace
{

constexpr std::uint32_t White = 0xFFFFFF;
constexpr std::uint32_t Red = 0xFF0000;
constexpr std::uint32_t Green = 0x00FF00;
constexpr std::uint32_t Blue = 0x0000FF;
// The alpha bits that MakePicture reads from the top byte. A colour without them would come out
// fully transparent.
constexpr std::uint32_t Solid = 0xFF000000;

/// 20 x 20: a grey shadow of 2 around a face with red corners of 4, green edges and a blue middle.
Sprite Frame()
{
    Sprite frame(Texture::Make(
        MakePicture(20, 20,
                    [](int x, int y)
                    {
                        // Sorts a coordinate into shadow (0), border (1) or middle (2). The sum
                        // over x and y then tells the part: 2 is a corner, 3 an edge, 4 the
                        // middle. At (4, 10) it is 1 + 2, so green.
                        const auto zone = [](int at) { return at < 2 || at >= 18 ? 0 : at < 6 || at >= 14 ? 1 : 2; };
                        if (zone(x) == 0 || zone(y) == 0)
                            return Solid | 0x808080;
                        return Solid | (zone(x) + zone(y) == 2 ? Red : zone(x) + zone(y) == 3 ? Green : Blue);
                    })));
    // The border counts from the outer edge of the picture, so it is the 2 of the shadow plus the
    // 4 of the corner.
    frame.border = {6, 6, 6, 6};
    frame.margin = {2, 2, 2, 2};
    return frame;
}

struct Expected
{
    int x;
    int y;
    std::uint32_t color;
};

void Check(const Picture& picture, std::initializer_list<Expected> pixels, int tolerance = 2)
{
    for (const Expected& pixel : pixels)
    {
        CAPTURE(pixel.x);
        CAPTURE(pixel.y);
        CAPTURE(At(picture, pixel.x, pixel.y));
        CHECK(IsNear(At(picture, pixel.x, pixel.y), pixel.color, tolerance));
    }
}

} // namespace

TEST_CASE("A sliced picture keeps its corners at any size, with the shadow outside")
{
    DrawList list;
    SUBCASE("larger")
    {
        // The box describes the face alone. It spans 10 to 70 across, and the shadow lies outside
        // it from 8 to 72, which is why pixels 7 and 72 are still white.
        list.Image(Stage::Box(10, 10, 60, 40), Frame());
        Check(Stage::Get().Show(list), {{7, 20, White},
                                        {8, 20, 0x808080},
                                        {10, 10, Red},
                                        {13, 13, Red},
                                        {40, 11, Green},
                                        {11, 30, Green},
                                        {40, 30, Blue},
                                        {69, 49, Red},
                                        {71, 51, 0x808080},
                                        {72, 52, White}});
    }
    SUBCASE("smaller than its corners: the whole frame shrinks")
    {
        // Two corners of 4 need a height of 8 but have 4, so everything is halved: the corners
        // become 2 and the shadow 1, which ends at 15. No blue is left in between. Shrinking mixes
        // neighbouring colours, hence the wide tolerance.
        list.Image(Stage::Box(10, 10, 40, 4), Frame());
        Check(Stage::Get().Show(list),
              {{10, 10, Red}, {30, 10, Green}, {30, 13, Green}, {49, 13, Red}, {30, 16, White}}, 40);
    }
}

TEST_CASE("A repeated column is shown a whole number of times, a little squeezed")
{
    Sprite stripe(Texture::Make(MakePicture(20, 6, [](int x, int) { return Solid | (x < 10 ? Red : Blue); })));
    stripe.repeats = true;
    DrawList list;
    // The box would hold 3.8 columns of 20, so four are squeezed in instead of one being cut off.
    // The pixels checked lie near the middle of the red and blue halves, which are 9.5 wide.
    list.Image(Stage::Box(0, 0, 76, 6), stripe); // four times 19
    const Picture shown = Stage::Get().Show(list);
    for (const int start : {0, 19, 38, 57})
        Check(shown, {{start + 4, 3, Red}, {start + 14, 3, Blue}});
}

TEST_CASE("Only the filled part of a picture shows")
{
    struct Case
    {
        Fill fill;
        float amount;
        std::array<bool, 4> shown; // upper left, upper right, lower right, lower left
    };
    // One pixel is looked at in each quarter of the box. The clockwise fill starts at the top: a
    // quarter shows the upper right, and three quarters leave out just the upper left.
    for (const Case& the :
         {Case{Fill::FromLeft, 0.5f, {true, false, false, true}},
          Case{Fill::FromRight, 0.5f, {false, true, true, false}},
          Case{Fill::FromTop, 0.5f, {true, true, false, false}},
          Case{Fill::FromBottom, 0.5f, {false, false, true, true}},
          Case{Fill::Clockwise, 0.25f, {false, true, false, false}},
          Case{Fill::Clockwise, 0.75f, {false, true, true, true}}, Case{Fill::Clockwise, 1, {true, true, true, true}},
          Case{Fill::FromLeft, 0, {false, false, false, false}}})
    {
        CAPTURE(int(the.fill));
        CAPTURE(the.amount);
        DrawList list;
        list.Image(Stage::Box(20, 10, 60, 40), OneColor(Solid | Red), {.fill = the.fill, .amount = the.amount});
        const auto color = [&](int corner) { return the.shown[corner] ? Red : White; };
        Check(Stage::Get().Show(list),
              {{30, 20, color(0)}, {70, 20, color(1)}, {70, 40, color(2)}, {30, 40, color(3)}});
    }
}

TEST_CASE("Clips and masks cut what lies in them, and nest")
{
    DrawList list;
    SUBCASE("a clip in a clip shows what both cover")
    {
        // The clips span 10 to 50 and 30 to 70, so red shows from 30 to 50. The first Pop brings
        // back the outer clip for the blue square, and after the second nothing cuts the green
        // one.
        list.PushClip(Stage::Box(10, 10, 40, 40));
        list.PushClip(Stage::Box(30, 30, 40, 40));
        list.Solid(Stage::Box(0, 0, 100, 80), Color::FromRgb(Red));
        list.Pop();
        list.Solid(Stage::Box(10, 10, 5, 5), Color::FromRgb(Blue));
        list.Pop();
        list.Solid(Stage::Box(90, 0, 10, 10), Color::FromRgb(Green));
        Check(Stage::Get().Show(list),
              {{29, 29, White}, {30, 30, Red}, {49, 49, Red}, {50, 50, White}, {12, 12, Blue}, {95, 5, Green}});
    }
    SUBCASE("a turned clip is a diamond, not the box around it")
    {
        // The root of one half is both sine and cosine of 45 degrees. The square of 40 becomes a
        // diamond that reaches 28.3 from its centre, so a pixel 25 above is inside, while one 18
        // to the left and 18 up is outside, though the box around the diamond holds it.
        const float half = std::sqrt(0.5f);
        list.transform = {half, half, -half, half, 50, 40};
        list.PushClip({{-20, -20}, {20, 20}});
        // The clip keeps the transform it was pushed with, so the rectangle that follows can be
        // drawn unturned.
        list.transform = {};
        list.Solid(Stage::Box(0, 0, 100, 80), Color::FromRgb(Red));
        list.Pop();
        Check(Stage::Get().Show(list), {{50, 40, Red}, {50, 15, Red}, {32, 22, White}, {68, 58, White}, {24, 40, Red}});
    }
    SUBCASE("a mask's alpha thins out what is in it, also within another mask")
    {
        const Sprite half = OneColor(0x80000000);
        list.alpha = 0.5f; // fades the contents once, not the masks as well
        list.PushMask(Stage::Box(0, 0, 60, 80), half);
        list.Solid(Stage::Box(0, 0, 100, 40), {0, 0, 0, 1});
        list.PushMask(Stage::Box(30, 0, 60, 80), half);
        list.Solid(Stage::Box(0, 40, 100, 40), {0, 0, 0, 1});
        list.Pop();
        list.Pop();
        // Black at half alpha within one half mask covers a quarter, which leaves 0xBF of white.
        // Within both it covers an eighth and leaves 0xDF. A pixel that lies in the inner mask but
        // not in the outer stays white.
        Check(Stage::Get().Show(list),
              {{10, 10, 0xBFBFBF}, {70, 10, White}, {10, 60, White}, {40, 60, 0xDFDFDF}, {70, 60, White}});
    }
}

TEST_CASE("Blend modes")
{
    struct Case
    {
        Blend blend;
        std::uint32_t solid;       // 0xC04020 over 0x8080C0
        std::uint32_t transparent; // the same at half alpha
    };
    // Normal, Multiply and Screen at half alpha lie half way between the ground and the full
    // effect: Multiply takes red from 80 to 60, so 70. Add and Subtract use half the source, so 80
    // + 60 gives E0. Darken first moves the source half way to white and takes the smaller: blue
    // 20 becomes 90, below C0. Lighten moves it half way to black: red C0 becomes 60, and the
    // ground's 80 stays.
    for (const Case& the : {Case{Blend::Normal, 0xC04020, 0xA06070}, Case{Blend::Add, 0xFFC0E0, 0xE0A0D0},
                            Case{Blend::Multiply, 0x602018, 0x70506C}, Case{Blend::Screen, 0xE0A0C8, 0xB090C4},
                            Case{Blend::Darken, 0x804020, 0x808090}, Case{Blend::Lighten, 0xC080C0, 0x8080C0},
                            Case{Blend::Subtract, 0x0040A0, 0x2060B0}})
    {
        CAPTURE(int(the.blend));
        DrawList list;
        list.Solid(Stage::Box(0, 0, 50, 80), Color::FromRgb(0xC04020), the.blend);
        list.Solid(Stage::Box(50, 0, 50, 80), Color::FromRgb(0xC04020, 0.5f), the.blend);
        Check(Stage::Get().Show(list, Color::FromRgb(0x8080C0)), {{20, 40, the.solid}, {70, 40, the.transparent}}, 3);
    }
}

TEST_CASE("Effects change a picture's colours")
{
    const Effect grey{.saturation = 0};
    const Effect turned{.hue = 120};
    const Effect steps{
        .gradient = true,
        .step = 0.5f,
        .colors = {Color::FromRgb(Red), Color::FromRgb(Red), Color::FromRgb(Blue), Color::FromRgb(Blue)}};
    DrawList list;
    list.Image(Stage::Box(0, 0, 20, 20), OneColor(Solid | Red), {.effect = &grey});
    list.Image(Stage::Box(20, 0, 20, 20), OneColor(Solid | Red), {.effect = &turned});
    list.Image(Stage::Box(40, 0, 20, 20), OneColor(Solid | White), {.effect = &steps});
    // Pure red weighs 0.299 in the grey, which is 0x4C. The last square is checked a quarter from
    // its top and bottom, where a smooth gradient would show a mixture; the step makes it change
    // in one jump.
    Check(Stage::Get().Show(list), {{10, 10, 0x4C4C4C}, {30, 10, Green}, {50, 5, Red}, {50, 15, Blue}});
}

TEST_CASE("Blurring behind softens what is there and leaves what comes after")
{
    DrawList list;
    list.Solid(Stage::Box(0, 0, 50, 80), {0, 0, 0, 1});
    list.BlurBehind(1);
    list.Solid(Stage::Box(0, 0, 10, 10), Color::FromRgb(Red));
    const Picture shown = Stage::Get().Show(list);
    CHECK(At(shown, 5, 5) == Red);
    // Both pixels lie some five from the edge of the black half, and one channel is enough as the
    // picture is grey there. Each must have taken something from the other side without the two
    // changing places.
    const int dark = At(shown, 44, 40) & 255;
    const int light = At(shown, 55, 40) & 255;
    CHECK(dark > 20);
    CHECK(light < 235);
    CHECK(dark < light);
}

TEST_CASE("Small pictures share a page without shining into each other")
{
    const Sprite red = OneColor(Solid | Red, 15, 15);
    const Sprite blue = OneColor(Solid | Blue, 15, 15);
    DrawList list;
    SUBCASE("enlarged")
    {
        list.Image(Stage::Box(0, 0, 50, 80), red);
        list.Image(Stage::Box(50, 0, 50, 80), blue);
        // No tolerance is allowed, because even a small share of the neighbour on the page would
        // show at these outermost pixels.
        Check(Stage::Get().Show(list), {{0, 0, Red}, {49, 79, Red}, {50, 0, Blue}, {99, 79, Blue}}, 0);
    }
    SUBCASE("made smaller")
    {
        list.Image(Stage::Box(0, 0, 4, 4), red);
        list.Image(Stage::Box(4, 0, 4, 4), blue);
        Check(Stage::Get().Show(list), {{0, 0, Red}, {3, 3, Red}, {4, 0, Blue}, {7, 3, Blue}}, 0);
    }
}

TEST_CASE("The place of a picture is given to another only when no list needs it")
{
    DrawList list;
    // The sprite is gone right after this call, so the list alone keeps its place in use. If it
    // did not, one of the fifty blue pictures of the same size could take that place and show up
    // instead of red.
    list.Image(Stage::Box(0, 0, 50, 80), OneColor(Solid | Red));
    std::vector<Sprite> others;
    for (int i = 0; i < 50; ++i)
        others.push_back(OneColor(Solid | Blue));
    CHECK(At(Stage::Get().Show(list), 25, 40) == Red);
}

TEST_CASE("Pictures that go before anything is drawn leave no pixels behind")
{
    const Sprite stays = OneColor(Solid | Red); // and their page with it
    const std::size_t before = mallinfo2().uordblks;
    // Nothing is drawn in between that could clear up. The pictures hold 40,000 bytes each, so
    // keeping them would add about 4 MB to the heap, well over the limit of 1 MB.
    for (int i = 0; i < 100; ++i)
        std::ignore = OneColor(Solid | Blue, 100, 100);
    CHECK(mallinfo2().uordblks < before + 1'000'000);
}

TEST_CASE("Clear pixels leave no dark rim around an enlarged picture")
{
    const Sprite dot(Texture::Make(MakePicture(8, 8, [](int x, int) { return x < 4 ? 0xFFFFFFFF : 0x00000000; })));
    DrawList list;
    list.Image(Stage::Box(0, 0, 100, 80), dot);
    const Picture shown = Stage::Get().Show(list);
    // Between the halves, white fades into clear pixels that are stored as zero. With colours
    // multiplied by alpha the mixture still gives white on white; otherwise the black of the clear
    // pixels would show as grey.
    for (int x = 0; x < Stage::Width; ++x)
        CHECK(IsNear(At(shown, x, 40), White));
}

TEST_CASE("Pictures, words and plain rectangles go out in one call, again and again")
{
    DrawList list;
    for (int i = 0; i < 20; ++i)
    {
        list.Image(Stage::Box(float(i), 0, 10, 10), Frame());
        list.Solid(Stage::Box(float(i), 20, 10, 10), {0, 0, 0, 0.5f});
        list.Text({float(i), 40}, TextLayout("あいう", {}).Draw(1));
    }
    const Picture first = Stage::Get().Show(list);
    // Sixty items of three kinds overlap and still need a single call. The list is then shown once
    // more, as what the first drawing prepared must serve again without changing a pixel.
    CHECK(Stage::Get().renderer.Calls() == 1);
    CHECK(Stage::Get().Show(list).pixels == first.pixels);
}

TEST_CASE("What is drawn into a texture stands upright, clips and masks included")
{
    const TexturePtr target = Texture::MakeTarget(40, 40);
    DrawList inner;
    inner.Solid({{0, 20}, {40, 40}}, Color::FromRgb(Red)); // the upper half
    inner.PushClip({{0, 0}, {20, 10}});
    inner.Solid({{0, 0}, {40, 40}}, Color::FromRgb(Blue));
    inner.Pop();
    inner.PushMask({{20, 0}, {40, 10}}, OneColor(Solid));
    inner.Solid({{0, 0}, {40, 40}}, Color::FromRgb(Green));
    inner.Pop();
    Stage& stage = Stage::Get();
    stage.renderer.Begin(target, {{0, 0}, {40, 40}}, {0, 0, 0, 0});
    stage.renderer.Draw(inner);
    stage.renderer.End();
    const std::initializer_list<Expected> expected{{10, 5, Red}, {10, 35, Blue}, {30, 35, Green}};
    // The target is checked as it is read and again as a picture on the window. An upside-down
    // result in either way would put blue and green at the top.
    Check(stage.renderer.Read(), expected);

    DrawList list;
    list.Image(Stage::Box(0, 0, 40, 40), Sprite(target));
    const Picture shown = stage.Show(list);
    Check(shown, expected);
    // This spot lies above the clip and below the red half, so nothing was drawn there. It has
    // stayed clear and lets the white ground through.
    Check(shown, {{10, 25, White}});
}

TEST_CASE("The window turns from landscape to portrait and back")
{
    Stage& stage = Stage::Get();
    DrawList list;
    list.Solid({{0, 0}, {40, 5}}, Color::FromRgb(Red)); // along the bottom
    // The second size is the one the stage was opened with, so cases that run later find the
    // window as they expect it.
    for (const Vec2 size : {Vec2{80, 100}, Vec2{100, 80}})
    {
        stage.window->Resize(int(size.x), int(size.y));
        CHECK(stage.window->PixelSize() == size);
        stage.renderer.Begin(size, {{0, 0}, size}, {1, 1, 1, 1});
        stage.renderer.Draw(list);
        stage.renderer.End();
        const Picture shown = stage.renderer.Read();
        stage.window->Present();
        Check(shown, {{20, int(size.y) - 3, Red}, {20, int(size.y) - 8, White}, {int(size.x) - 1, 0, White}});
    }
}

TEST_CASE("A window that is turned stays on the screen, and comes back as large as it was")
{
    const Rect screen{{0, 30}, {1600, 1030}};
    const Rect lying{{160, 170}, {1440, 890}};
    WindowTurn turn;
    // 1280 by 720 becomes 720 by 1280, which is too high for a screen of 1000. It is scaled to 562
    // by 1000 around the same centre, 800 across. Turning back restores the remembered rectangle
    // instead of this smaller size.
    const Rect upright = turn.Turn(lying, screen);
    CHECK(upright == Rect{{519, 30}, {1081, 1030}});
    CHECK(turn.Turn(upright, screen) == lying);

    turn.Turn(lying, screen);
    const Rect resized{{1300, 30}, {1600, 530}}; // by the player, at the right edge
    // The window is no longer where the turn put it, so its own 300 by 500 counts. Turned around
    // its centre it would reach from 1200 to 1700, and is moved left by 100 to stay on the screen.
    CHECK(turn.Turn(resized, screen) == Rect{{1100, 130}, {1600, 430}});
}

TEST_CASE("Words shown in part stand where they stand in the whole")
{
    const TextLayout layout("漢字かな", {.size = 20, .color = {0, 0, 0, 1}});
    const TextPicture text = layout.Draw(1);
    DrawList whole;
    whole.Text({3.4f, 60.3f}, text);
    DrawList half;
    half.Text({3.4f, 60.3f}, text, layout.Parts(0, 2));
    const Picture all = Stage::Get().Show(whole);
    const Picture some = Stage::Get().Show(half);
    int inkLeft = 0;
    for (int y = 0; y < Stage::Height; ++y)
        for (int x = 0; x < Stage::Width; ++x)
        {
            // Two characters of size 20 starting at 3.4 end at 43.4. Up to there both pictures
            // have to agree exactly, which fails if the part is rounded to other pixels than the
            // whole.
            const bool isShown = x < 43;
            CHECK(At(some, x, y) == (isShown ? At(all, x, y) : White));
            inkLeft += isShown && At(some, x, y) != White;
        }
    // Without this the test would also pass if no words were drawn in either picture.
    CHECK(inkLeft > 100);
}
