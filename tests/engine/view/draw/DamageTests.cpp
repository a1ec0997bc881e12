/*
 * Checks that redrawing only what changed gives the picture that a full redraw gives, and that the
 * reported changes are as small as expected. The first test alters one random list over 300
 * frames. One renderer keeps its picture and draws the changes, while the stage's renderer draws
 * the same list afresh into a texture. The second test asks Damage directly about small, chosen
 * changes.
 */
#include "engine/view/draw/Damage.h"

#include "tests/engine/view/Stage.h"

#include <random>

namespace
{

constexpr Rect view{{0, 0}, {Stage::Width, Stage::Height}};

Sprite Plain(int side, std::uint8_t grey, std::uint8_t alpha = 255)
{
    Picture picture(side, side);
    // Every fourth byte is alpha, and the grey is multiplied by it beforehand: 200 at alpha 128 is
    // stored as 100.
    for (std::size_t i = 0; i < picture.pixels.size(); ++i)
        picture.pixels[i] = i % 4 == 3 ? alpha : grey * alpha / 255;
    return Sprite(Texture::Make(std::move(picture)));
}

} // namespace

TEST_CASE("drawing only what changed gives the same picture as drawing everything")
{
    struct Thing
    {
        int kind;
        Rect at;
        Color color;
        Sprite sprite;
    };
    // With a fixed seed the same build draws the same frames, so the frame number captured below
    // is enough to find a failure again.
    std::mt19937 chance(1);
    // Gives quarters from 0 to just below the bound, so edges also fall between pixels. Boxes
    // start as far as 10 outside the view.
    const auto upTo = [&](int most) { return float(chance() % (4 * most)) / 4; };
    const auto any = [&]() -> Thing
    {
        const bool isLarge = chance() % 6 == 0;
        return {int(chance() % 12),
                isLarge ? view : Stage::Box(upTo(110) - 10, upTo(90) - 10, 1 + upTo(40), 1 + upTo(40)),
                {upTo(4) / 4, upTo(4) / 4, upTo(4) / 4, chance() % 2 ? 1 : 0.5f},
                Plain(isLarge ? 260 : 8, std::uint8_t(chance()), chance() % 2 ? 255 : 128)};
    };
    std::vector<Thing> things(10);
    std::ranges::generate(things, any);

    Stage& stage = Stage::Get();
    Renderer sparing;
    const TexturePtr whole = Texture::MakeTarget(Stage::Width, Stage::Height); // its rows run as in the kept picture
    DrawList list;
    for (int frame = 0; frame < 300; ++frame)
    {
        list.Clear(); // a new picture may take the place of an old one in its atlas
        // Frames take turns at replacing a thing, swapping two in the order of drawing, and
        // renewing a sprite. The swap may hit the same thing twice, which gives a frame without
        // change. The last kind empties the sprite first, so that its place is free when the new
        // picture is made.
        Thing& changed = things[chance() % things.size()];
        if (frame % 3 == 0)
            changed = any();
        else if (frame % 3 == 1)
            std::swap(changed, things[chance() % things.size()]);
        else
            changed.sprite = {}, changed.sprite = Plain(8, std::uint8_t(chance()));

        // Clips and masks are filled over the whole view, so what shows is bounded by the cut
        // alone. Kinds 3 to 6 are rectangles, the first of them added to what lies below, and 7 to
        // 11 are pictures.
        for (const Thing& thing : things)
        {
            if (thing.kind == 0)
                list.BlurBehind(thing.color.a);
            else if (thing.kind == 1)
                list.PushClip(thing.at), list.Solid(view, thing.color), list.Pop();
            else if (thing.kind == 2)
                list.PushMask(thing.at, thing.sprite), list.Solid(view, thing.color), list.Pop();
            else if (thing.kind < 7)
                list.Solid(thing.at, thing.color, thing.kind == 3 ? Blend::Add : Blend::Normal);
            else
                list.Image(thing.at, thing.sprite);
        }
        sparing.DrawChanges(list, stage.window->PixelSize(), view, {1, 1, 1, 1});
        const Picture spared = sparing.Read();
        stage.renderer.Begin(whole, view, {1, 1, 1, 1});
        stage.renderer.Draw(list);
        stage.renderer.End();
        CAPTURE(frame);
        REQUIRE(std::ranges::equal(spared.pixels, stage.renderer.Read().pixels,
                                   [](int a, int b) { return std::abs(a - b) <= 2; }));
    }
}

TEST_CASE("what has not changed, is covered or lies under a blur that stands is not drawn again")
{
    Damage damage;
    DrawList list;
    const auto compare = [&](float left, bool isCovered = false)
    {
        list.Clear();
        list.Solid(view, {1, 0, 0, 1});
        list.BlurBehind(1);
        if (isCovered)
            list.Solid(view, {0, 1, 0, 1});
        list.Solid(Stage::Box(left, 10, 5, 5), {0, 0, 1, 0.5f});
        return damage.Compare(list, view, 1);
    };
    CHECK(compare(10).front().area == view);
    CHECK(compare(10).empty());

    const Damage::Part moved = compare(12).at(0);
    // The square covers 10 to 15 and then 12 to 17, together 7 by 5. With 2 more on each side that
    // makes 11 by 9. The change lies above the blur, so the blurred ground can be used again.
    CHECK(moved.area.Size() == Vec2{11, 9});
    CHECK(moved.reusesBlur);

    // Sets the state to compare with: the cover is now there, and the square is off the right edge
    // at 200.
    compare(200, true);
    CHECK(compare(300, true).empty()); // outside the screen
    const Damage::Part covered = compare(10, true).at(0);
    // The opaque cover hides the red and the blur, which are batches 0 and 1, so drawing can begin
    // with the cover and needs no blur.
    CHECK(covered.firstBatch == 2);
    CHECK(!covered.reusesBlur);
}
