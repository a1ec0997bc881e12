/*
 * Draws small pages into a picture and compares single pixels or counts dark ones. Cases set up
 * nodes with coloured squares, sprites or labels, render them through the canvases onto white, and
 * look at points chosen so that a wrong order, fade, clip or alignment changes the colour there.
 * Comparisons allow for rounding, and white means that nothing was drawn.
 */
#include "tests/engine/view/Stage.h"
#include "tests/engine/view/ui/Page.h"

#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/ClipRect.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/SolidColor.h"

namespace
{

struct DrawnPage : Page
{
    /// The upper left corner of the screen, a pixel a unit.
    static Picture Show()
    {
        // A step of no time brings the page up to date without letting anything move on. It has to
        // come before the drawing, which collects what the canvases hold at that moment.
        Engine::Step(0);
        DrawList list;
        Canvas::DrawAll(list);
        return Stage::Get().Show(list, {1, 1, 1, 1}, {Point(0, Stage::Height), Point(Stage::Width, 0)});
    }
    static Node& Solid(Node& parent, float left, float top, float size, std::uint32_t color)
    {
        Node& node = Box("solid", parent, left, top, size, size);
        node.Add<SolidColor>().SetColor(Color::FromRgb(color));
        return node;
    }
};

/// How many pixels of a part are darker than half.
int Ink(const Picture& picture, int left, int top, int right, int bottom)
{
    // Looks at the green channel only, which is enough for dark text on white. The right and
    // bottom edges are not included.
    int count = 0;
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x)
            count += picture.At(x, y)[1] < 128;
    return count;
}

} // namespace

TEST_CASE_FIXTURE(DrawnPage, "a group fades its own node's picture and all below it, whatever was added first")
{
    Node& panel = Solid(root, 0, 0, 40, 0xff0000);
    Solid(panel, 20, 0, 40, 0x0000ff);
    Solid(root, 60, 0, 20, 0x00ff00);
    // Added after the square's colour, yet it has to fade that as well. Half of red on white is
    // ff8080; the points avoid 20 to 40, where blue lies over red.
    auto& outer = panel.Add<CanvasGroup>();
    outer.SetAlpha(0.5f);
    const Picture picture = Show();
    CHECK(IsNear(At(picture, 10, 10), 0xff8080));
    CHECK(IsNear(At(picture, 50, 10), 0x8080ff));
    CHECK(IsNear(At(picture, 70, 10), 0x00ff00));
}

TEST_CASE_FIXTURE(DrawnPage, "canvases are drawn by their order and fade with the groups above them")
{
    Node& group = Box("group", root, 0, 0, 100, 80);
    group.Add<CanvasGroup>().SetAlpha(0.5f);
    Solid(group, 0, 0, 40, 0x000000).Add<Canvas>().SetSortingOrder(3);
    Solid(root, 0, 0, 40, 0xff0000).Add<Canvas>().SetSortingOrder(2);
    Node& top = Solid(root, 20, 0, 10, 0x00ff00);
    top.Add<Canvas>().SetOnTop(true);
    // Added last but without a canvas of its own, so it lies beneath the three that have one. At
    // 10, half of the black with order 3 covers the red with order 2, giving 800000; the green one
    // on top beats both.
    Solid(root, 0, 0, 80, 0x0000ff);
    const Picture picture = Show();
    CHECK(IsNear(At(picture, 10, 10), 0x800000));
    CHECK(IsNear(At(picture, 25, 5), 0x00ff00));
    CHECK(IsNear(At(picture, 60, 10), 0x0000ff));
}

TEST_CASE("a canvas is scaled to its design")
{
    Page page;
    Tree::SetScreenSize({1600, 720});
    Node& node = Node::Create("canvas", page.root);
    auto& canvas = node.Add<Canvas>();
    canvas.SetDesign({1280, 720}, Canvas::Fitting::Cover);
    // The screen is 1.25 times as wide as the design and just as high. Cover takes the larger
    // ratio, which leaves 720 / 1.25 = 576 units of height; Inside takes the smaller and keeps
    // 1600 units of width.
    CHECK(canvas.GetScale() == doctest::Approx(1.25));
    CHECK(node.Size().y == doctest::Approx(576));
    canvas.SetDesign({1280, 720}, Canvas::Fitting::Inside);
    CHECK(canvas.GetScale() == doctest::Approx(1));
    CHECK(node.Size().x == doctest::Approx(1600));

    Tree::SetScreenSize({1280, 960});
    // The ratios are now 1 and 1.33, and the smaller one is still in force.
    Canvas::FitAll();
    CHECK(canvas.GetScale() == doctest::Approx(1));
}

TEST_CASE_FIXTURE(DrawnPage, "a clip cuts off what is inside, not what follows")
{
    Node& window = Box("window", root, 0, 0, 40, 40);
    // The first number is the left side, so only 10 to 40 of the red square can be seen. The green
    // one is the window's sibling and is not cut.
    window.Add<ClipRect>().SetPadding({10, 0, 0, 0});
    Solid(window, 0, 0, 80, 0xff0000);
    Solid(root, 50, 0, 10, 0x00ff00);
    const Picture picture = Show();
    CHECK(IsNear(At(picture, 5, 5), 0xffffff));
    CHECK(IsNear(At(picture, 20, 20), 0xff0000));
    CHECK(IsNear(At(picture, 45, 20), 0xffffff));
    CHECK(IsNear(At(picture, 55, 5), 0x00ff00));
}

TEST_CASE_FIXTURE(DrawnPage, "pictures")
{
    Node& node = Box("picture", root, 0, 0, 80, 40);
    auto& image = node.Add<Image>();
    image.SetSprite(OneColor(0xff0000ff, 20, 20));
    SUBCASE("show the part that their amount says")
    {
        // A quarter of 80 is 20, so the picture ends between the two points.
        image.SetAmount(0.25f);
        const Picture picture = Show();
        CHECK(IsNear(At(picture, 10, 20), 0x0000ff));
        CHECK(IsNear(At(picture, 30, 20), 0xffffff));
    }
    SUBCASE("take their own size")
    {
        image.SetNativeSize();
        CHECK(Place(node) == "0 0 20 20");
    }
    SUBCASE("show nothing while they have no sprite")
    {
        image.SetSprite({});
        CHECK(IsNear(At(Show(), 20, 20), 0xffffff));
    }
}

TEST_CASE_FIXTURE(DrawnPage, "a label follows its text, its node and its number of visible characters")
{
    Node& node = Box("label", root, 0, 0, 100, 36);
    auto& label = node.Add<Label>();
    label.SetBold(true);
    label.SetText("<color=#000>永永</color>永");
    const int whole = Ink(Show(), 0, 0, 100, 36);
    CHECK(whole > 200);

    label.SetVisibleCharacters(1);
    // The first character is 24 wide, and two pixels are left for its soft edge. It has to hold
    // more than a quarter of the ink of all three.
    CHECK(Ink(Show(), 0, 0, 24, 36) > whole / 4);
    CHECK(Ink(Show(), 26, 0, 100, 36) == 0);

    label.ShowAllCharacters();
    label.SetAlign({AlignAcross::Right, AlignDown::Top});
    CHECK(Ink(Show(), 0, 0, 26, 36) == 0);
    // Three characters take 72 of 100 and so start at 28. They move by whole pixels, which keeps
    // the count the same.
    CHECK(Ink(Show(), 28, 0, 100, 36) == whole);

    // Two characters, 48 wide, still fit and the third wraps. The area looked at afterwards is 80
    // high to include that second line.
    node.SetWidth(50);
    CHECK(label.GetLayout().Lines().size() == 2);
    label.SetText({});
    CHECK(Ink(Show(), 0, 0, 100, 80) == 0);
}

TEST_CASE_FIXTURE(DrawnPage, "a link of a label is found under a finger")
{
    auto& label = Box("label", root, 100, 100, 300, 36).Add<Label>();
    label.SetText("永<link=\"help\">永永</link>永");
    // The link covers the second and third characters, 124 to 172. The first point is the middle
    // of the second character, the other that of the first.
    const std::string* link = label.LinkAt(Point(100 + 36, 118));
    REQUIRE(link);
    CHECK(*link == "help");
    CHECK_FALSE(label.LinkAt(Point(100 + 12, 118)));
}

TEST_CASE_FIXTURE(DrawnPage, "the last line of a text higher than any picture can be read")
{
    Node& frame = Box("frame", root, 0, 0, 100, 80);
    frame.Add<ClipRect>();
    constexpr int lines = 400;
    const float height = lines * TextLayout::LineHeight(24);
    std::string text;
    // Each round begins with a break, so 399 rounds make 400 lines. The last but one is left
    // empty: with the label's end at 72, the strip from 0 to 36 must stay blank and the last line
    // show below it, so a shift by one line would be noticed.
    for (int i = 1; i < lines; ++i)
        text += "\n" + std::string(i == lines - 2 ? "" : "■■");
    Box("text", frame, 0, 72 - height, 100, height).Add<Label>().SetText(text);
    const Picture picture = Show();
    CHECK(Ink(picture, 0, 0, 100, 36) == 0);
    CHECK(Ink(picture, 0, 36, 100, 72) > 500);
}

TEST_CASE_FIXTURE(DrawnPage, "a picture can be turned round the colour wheel, and made grey")
{
    Image& image = Box("image", root, 0, 0, 20, 20).Add<Image>();
    image.SetSprite(OneColor(0xFFFF0000));
    image.SetHue(120);
    const Picture turned = Show();
    // A third of the way round, red becomes green; the channels are compared with a margin instead
    // of an exact colour.
    CHECK(turned.At(10, 10)[1] > turned.At(10, 10)[0] + 60);
    image.SetSaturation(0);
    const Picture grey = Show();
    // Without saturation the channels meet whatever the hue, which is still 120; 2 allows for
    // rounding.
    CHECK(std::abs(grey.At(10, 10)[0] - grey.At(10, 10)[1]) <= 2);
}
