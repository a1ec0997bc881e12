/*
 * Tries out helpers for rectangles, lists and animations. The rectangle and animation tests hang
 * their nodes under the root that the Page fixture provides, while the list tests need only plain
 * vectors. Rectangles are judged by their corners in world coordinates, and waiting is judged by
 * stepping the engine past the end of an animation.
 */
#include "core/util/CollectionExtensions.h"
#include "core/util/IListExtensions.h"
#include "core/util/ListExtensions.h"
#include "core/util/TimelineExtension.h"
#include "core/util/UiRectExtension.h"
#include "engine/base/Layout.h"
#include "tests/engine/view/ui/Page.h"

TEST_CASE_FIXTURE(Page, "A rectangle stays where it is when it hangs on something else")
{
    struct Case
    {
        const char* name;
        Vec2 anchorMin;
        Vec2 anchorMax;
        Vec2 size;
        float scale;
        float rotation;
    };
    const Case cases[] = {
        {"plain", {0.5f, 0.5f}, {0.5f, 0.5f}, {200, 100}, 1, 0},
        {"scaled and turned", {0, 1}, {0, 1}, {200, 100}, 2, 30},
        {"stretched", {0, 0}, {1, 1}, {0, 0}, 1, 0},
        {"stretched and scaled", {0, 0.25f}, {0.5f, 1}, {-20, 10}, 0.5f, 90},
    };
    // The parent is moved and turned, so a helper that mixes up local and world directions would
    // shift the corners.
    Node& parent = Box("Parent", root, 100, 50, 720, 600);
    parent.SetRotation(45);
    for (const Case& test : cases)
    {
        CAPTURE(test.name);
        Node& rect = Node::Create("Rect", parent);
        rect.SetAnchors(test.anchorMin, test.anchorMax);
        rect.SetSizeDelta(test.size);
        rect.SetScale(test.scale);
        rect.SetRotation(test.rotation);
        // Two opposite corners fix the place, and one decimal hides the rounding of the floats.
        const auto corners = [&]
        {
            const Rect area = rect.Area();
            const Vec2 lower = rect.ToWorld(area.min);
            const Vec2 upper = rect.ToWorld(area.max);
            return fmt::format("{:.1f} {:.1f} {:.1f} {:.1f}", lower.x, lower.y, upper.x, upper.y);
        };
        const std::string before = corners();

        // The changes build on one another, and each result is compared with the corners from
        // before the first.
        UiRectExtension::SetPivotWithKeepingPosition(rect, {0, 0.25f});
        CHECK(rect.Pivot() == Vec2{0, 0.25f});
        CHECK(corners() == before);
        UiRectExtension::SetAnchorWithKeepingPosition(rect, {0, 0.5f}, {1, 1});
        CHECK(rect.AnchorMax() == Vec2{1, 1});
        CHECK(corners() == before);
        UiRectExtension::SetAnchorWithKeepingPosition(rect, {1, 0});
        CHECK(rect.AnchorMin() == Vec2{1, 0});
        CHECK(corners() == before);
    }
}

TEST_CASE("A list is sorted by its keys in turn")
{
    struct Card
    {
        int rarity;
        int level;
        int id;
    };
    std::vector<Card> cards = {{1, 5, 0}, {1, 2, 9}, {0, 9, 9}, {1, 2, 3}};
    // The negated id sorts backwards among equal cards. By rarity, then level, then id the order
    // becomes 9, 9, 3, 0.
    ListExtensions::Sort(cards, &Card::rarity, &Card::level, [](const Card& card) { return -card.id; });
    const auto hasLevel = [](int level) { return [level](const Card& card) { return card.level == level; }; };
    // The card of level 5 was first and has to be last after sorting.
    CHECK(CollectionExtensions::FindIndex(cards, hasLevel(5)) == 3);
    CHECK(CollectionExtensions::FindIndex(cards, hasLevel(6)) == -1);
    std::string ids;
    // Taking from the end reads the sorted ids backwards: 0, 3, 9, 9.
    while (!cards.empty())
        ids += std::to_string(IListExtensions::PopLast(cards).id);
    CHECK(ids == "0399");
}

TEST_CASE_FIXTURE(Page, "Who waits for an animation goes on at its end, or when it is gone")
{
    const Layout layout("test", R"(<node><Animator><states><item name="in" length="0.4"/></states></Animator></node>)");
    for (const bool endsEarly : {false, true})
    {
        CAPTURE(endsEarly);
        auto& animator = *layout.Instantiate(root).Get<Animator>();
        // The task has to be kept, as it is asked twice whether it is done.
        const Task<> wait = TimelineExtension::WaitForDone(&animator);
        Engine::Step(0.2f);
        CHECK_FALSE(wait.IsDone());
        if (endsEarly)
            animator.GetNode().DestroyNow();
        else
            Engine::Step(0.3f);
        // One more short frame lets the waiting task notice the end or the loss of the animator.
        Engine::Step(0.01f);
        CHECK(wait.IsDone());
    }
}

TEST_CASE("taking from an empty list fails, and the program goes on")
{
    std::vector<int> none;
    CHECK_THROWS_WITH(IListExtensions::Random(none), "List needs at least one entry to call Random()");
    CHECK_THROWS(IListExtensions::PopLast(none));
}
