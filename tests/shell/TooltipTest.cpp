/*
 * Checks where a tooltip is placed, how the tooltip layer recovers after a view has left it, and
 * how a prize drawn from lots is worded. The first and the last are plain calculations on given
 * values. The one in the middle steps a real layer over an open popup, lets the view fail, be
 * destroyed or be closed twice, and expects the same state of rest each time.
 */
#include "engine/view/ui/CanvasGroup.h"
#include "masterdata/tables/EventMemoryrankprize.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/RootPopup.h"
#include "shell/tooltip/RewardTooltip.h"
#include "shell/tooltip/TooltipPlace.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "tests/MasterTables.h"
#include "tests/support/GameScreen.h"

TEST_CASE("a tooltip stands beside its icon and on the screen")
{
    // Places are centres. In the first row half the icon and half the tooltip are added to the
    // icon's centre: 100 + 50 + 200 = 350 and 100 + 50 + 100 = 250. The second row subtracts them:
    // 650 and 450. In the third, 630 would put the upper edge at 730, beyond the height of 720.
    const struct
    {
        const char* name;
        Vec2 icon, size, place;
    } cases[] = {
        {"low on the left: above and to the right", {100, 100}, {400, 200}, {350, 250}},
        {"high on the right: below and to the left", {900, 600}, {400, 200}, {650, 450}},
        {"it would touch the top", {100, 480}, {400, 200}, {350, 520}},
        {"too broad for both sides: the left edge decides", {500, 100}, {800, 200}, {800, 250}},
    };
    for (const auto& one : cases)
    {
        CAPTURE(one.name);
        CHECK(TooltipPlace(one.icon, {100, 100}, one.size, {1080, 720}) == one.place);
    }
}

TEST_CASE("however a view leaves the tooltips' layer, the layer is at rest and the popup below darkens again")
{
    const GameScreen screen;
    auto& layer = *YarboTooltipManager::Instance();
    const auto popup = GameScreen::Finish(OpenPopup<MessagePopup>({.message = "below"}));
    const auto popupDarkens = [&] { return popup->rootPopup->_imageFilter->GetNode().IsActive(); };
    const auto show = [&](Completion<> filling)
    {
        // The view hangs below the popup's node, while the layer is asked to show it.
        const Ptr<CanvasGroup> view = &Node::Create("View", popup->GetNode()).Add<CanvasGroup>();
        return std::pair(view, layer.ShowCustomView(&view->GetNode(), [filling] { return filling.Wait(); }));
    };
    const Completion<> filling;
    const auto [view, shown] = show(filling);
    // The layer counts the view from the moment it is asked for, although its filling is still
    // pending.
    CHECK(layer.HasToolTip());

    SUBCASE("its filling fails")
    {
        filling.Fail(std::make_exception_ptr(std::runtime_error("no such row")));
        CHECK_THROWS(GameScreen::Finish(shown));
    }
    SUBCASE("it is shown")
    {
        filling.Set();
        GameScreen::Finish(shown);
        CHECK(!popupDarkens());
        SUBCASE("and destroyed")
        {
            // The layer is not told, so it has to notice by itself that its view is gone.
            view->GetNode().Destroy();
        }
        SUBCASE("and closed twice, while the next one comes")
        {
            layer.CloseCustomView(view).Forget();
            GameScreen::Step(0.1);
            // The first closing is still fading here. Neither it nor this repetition may touch the
            // view shown next, which must end up fully visible.
            layer.CloseCustomView(view).Forget();
            const auto [next, nextShown] = show(filling);
            GameScreen::Finish(nextShown);
            CHECK(!view);
            CHECK(layer.imageFilter->IsActive());
            CHECK(CanvasGroup::Over(&next->GetNode()).alpha == 1);
            layer.CloseCustomView(next).Forget();
        }
    }
    GameScreen::Step(0.3);
    CHECK(!layer.HasToolTip());
    CHECK(!layer.imageFilter->IsActive());
    CHECK(layer._canvasGroup->GetAlpha() == 1);
    CHECK(popupDarkens());
}

TEST_CASE("a prize that is drawn from a lot names the candidates of the first lot")
{
    const MasterTables tables{{"/item", R"([{"id": 1, "name": "Rose"}, {"id": 2, "name": "Ring"}])"},
                              {"/reward/type", R"([{"id": 4}])"}};
    DTOEventMemoryrankprize prize;
    prize.id = 2;
    prize.name = "Surprise";
    prize.itemEffect = "{0} / {1}";
    // A bar separates lots and an ampersand candidates. In 4-1-3-10 the 4 is the reward type, 1
    // the item Rose and 3 the number, giving Rosex3. The Ringx5 of the second lot must not appear.
    const char* lots = "4-1-3-10&4-2-1-90|4-2-5-100";
    using Texts = std::pair<std::string, std::string>;
    CHECK(RewardTooltip::GetStringData(prize, lots) == Texts{"Rosex3 or Ringx1", "Rosex3 / Ringx1"});
    // The id decides: with this one the prize keeps its own name, and its effect text is returned
    // with the placeholders unfilled.
    prize.id = 1;
    CHECK(RewardTooltip::GetStringData(prize, lots) == Texts{"Surprise", "{0} / {1}"});
}
