/*
 * Follows failed requests from the error delegate through the popup to the decision that the
 * waiting request receives. The first case runs a table of result codes, taps the popup's button
 * and compares the decision and the page. The second lets several failures meet in one connection
 * popup, whose buttons change with the errors that arrive while it is open. Both need a Player,
 * for the tables and the tutorial state, and a GameScreen whose steps make time pass.
 */
#include "api/client/HttpManager.h"
#include "api/userdata/UserInfo.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "shell/popup/ConnectionErrorPopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "tests/MasterTables.h"
#include "tests/support/GameScreen.h"

using VyxEnum::HttpErrorOperationType;
using VyxEnum::ResourceManagerErrorType;
using ApiErrorObject = VyxServiceErrorDelegate::ApiErrorObject;

namespace
{

/// How a request that waits for its player's decision ends.
std::string Decision(const ApiErrorObject& error)
{
    // Looks before it waits, so that asking about an open decision neither blocks nor moves the
    // game on.
    if (!error.answer.IsDone())
        return "waits";
    try
    {
        const auto answer = GameScreen::Finish(error.answer.Wait());
        // Whatever is not RETRY reads as "ignore" here, so this helper cannot tell the other
        // answers apart.
        return answer == HttpErrorOperationType::RETRY ? "retry" : "ignore";
    }
    catch (const Cancelled&)
    {
        return "ends";
    }
}

/// Somebody who has seen the tutorial, with the game's tables loaded.
struct Player
{
    Player() { Store<UserInfo>().user = MakeRow<UserModel>({.tutorialCompletedAt = "2024-01-01 00:00:00"}); }
    // Clears the shared server data, which would otherwise reach the next test.
    ~Player() { ServerData::Reset(); }

    // Only api/gacha/draw has a row of its own, so a lost connection on another address gets the
    // general connection popup.
    const MasterTables tables{
        {"/message", R"([{"id": 9001001, "message": "error"}])"},
        {"/apierror", R"([{"apiName": "api/gacha/draw", "transitionType": 1, "title": "t", "message": "m"}])"}};
};

std::string CurrentPage()
{
    return YarboUiChangeSceneManager::Instance()->GetController()->GetCurrentSceneName();
}

} // namespace

TEST_CASE("each result code of the server leads to its popup, and the popup on")
{
    // Made before the screen and therefore destroyed after it, so the data are still there while
    // the screen closes.
    const Player player;
    const GameScreen screen;

    struct Case
    {
        int code;
        const char* button; // empty: no popup
        const char* decision;
        std::string page;
        const char* tutorialCompletedAt = "2024-01-01 00:00:00";
    };
    const std::string title = YarboLayoutPathConfig::LayoutSceneName::TOP;
    const Case cases[] = {
        {600001, "", "ignore", "a"},
        {100001, "NegativeButton", "ends", "a"},
        {100001, "NegativeButton", "ends", title, ""}, // the tutorial goes on from there
        {300001, "PositiveButton", "ends", title},
        {500001, "PositiveButton", "ends", title},
        {0, "PositiveButton", "ends", title}, // lost, and the tables know where this request leads
    };
    for (const Case& one : cases)
    {
        CAPTURE(one.code);
        // Set afresh for each case, because the one with the empty date would otherwise make the
        // later ones count as still in the tutorial.
        Store<UserInfo>().user = MakeRow<UserModel>({.tutorialCompletedAt = one.tutorialCompletedAt});
        GameScreen::Open("a");
        // Code 0 in the table stands for a request that got no answer; the other codes are the
        // server's own refusals.
        const ApiErrorObject error{.isNetworkError = one.code == 0,
                                   .resultCode = one.code,
                                   .errorMessage = "refused",
                                   .url = "api/gacha/draw"};
        VyxServiceErrorDelegate::InvokeApiErrorDelegate(error);
        if (*one.button)
        {
            // The popup opens some frames after the error, so wait until it is counted and then
            // let it settle before tapping.
            GameScreen::StepUntil([]
                                  { return YarboUiPopupManager::Instance()->GetController()->popupCount.Get() == 1; });
            GameScreen::Step(0.3);
            // Opening the popup must not decide anything yet; the request hangs until the tap.
            CHECK(Decision(error) == "waits");
            // Among these cases only the lost connection marks the error as having its own popup,
            // owing to its row in the table.
            CHECK(*error.hasOwnPopup == error.isNetworkError);
            GameScreen::Tap(GameScreen::Get(one.button));
            GameScreen::Step(1);
            GameScreen::Finished();
        }
        CHECK(Decision(error) == one.decision);
        // For the refused 600001 this shows that the player stays on page a without any popup.
        CHECK(CurrentPage() == one.page);
        CHECK(!YarboUiPopupManager::Instance()->HasOpen());
    }
}

TEST_CASE("one answer to the lost connection is for all that failed")
{
    const Player player;
    const GameScreen screen;
    GameScreen::Open("a");
    auto& popups = *YarboUiPopupManager::Instance()->GetController();
    const auto post = []
    {
        ApiErrorObject error{.isNetworkError = true, .url = "api/user/info"};
        // The wait is set up before the error is announced, as for a request that already hangs
        // when its popup appears.
        const auto decision = HttpManager::WaitResolveError(error, {});
        VyxServiceErrorDelegate::InvokeApiErrorDelegate(error);
        return decision;
    };
    const auto isShown = [](const char* button) { return GameScreen::Get(button).IsActiveInTree(); };

    // Stands for the wait of the failed requests; the popup has to take the indicator away, which
    // is checked further down.
    YarboIndicatorManager::Instance()->Show(false);
    const auto first = post();
    const auto second = post();
    GameScreen::StepUntil([&] { return popups.IsConnectionErrPopupOpen(); });
    CHECK(isShown("ConnectionErrorPopup/Body/Footer/Buttons/Retry"));
    CHECK(!isShown("ConnectionErrorPopup/Body/Footer/Buttons/Close"));
    // The failed download joins the popup that is already open and adds the Close button to it.
    VyxServiceErrorDelegate::InvokeResourceErrorDelegate({ResourceManagerErrorType::DOWNLOAD_ERROR, "cut"});
    CHECK(isShown("ConnectionErrorPopup/Body/Footer/Buttons/Close"));
    GameScreen::Step(0.4);
    CHECK(!YarboIndicatorManager::Instance()->IsShow());
    CHECK(!first.IsDone());

    // doctest runs the whole case anew for each subcase, so both start with the same two failures
    // and both go through the closing checks at the end.
    SUBCASE("retry")
    {
        GameScreen::Tap(GameScreen::Get("ConnectionErrorPopup/Body/Footer/Buttons/Retry"));
        GameScreen::Step(0.3);
        // One tap answers both requests, and each gets the same decision.
        CHECK(GameScreen::Finish(first) == HttpErrorOperationType::RETRY);
        CHECK(GameScreen::Finish(second) == HttpErrorOperationType::RETRY);
        CHECK(CurrentPage() == "a");
    }
    SUBCASE("after something that cannot be mended there is only the title page")
    {
        // Damaged data would not be mended by trying again, so Retry disappears even though the
        // earlier failures had offered it.
        VyxServiceErrorDelegate::InvokeResourceErrorDelegate({ResourceManagerErrorType::HASH_ERROR, "damaged"});
        CHECK(!isShown("ConnectionErrorPopup/Body/Footer/Buttons/Retry"));
        GameScreen::Tap(GameScreen::Get("ConnectionErrorPopup/Body/Footer/Buttons/Title"));
        GameScreen::Step(1);
        GameScreen::Finished();
        CHECK(GameScreen::Finish(first) == HttpErrorOperationType::GO_TITLE);
        CHECK(GameScreen::Finish(second) == HttpErrorOperationType::GO_TITLE);
        CHECK(CurrentPage() != "a");
    }
    CHECK(!popups.IsConnectionErrPopupOpen());
    CHECK(!GameScreen::Get("ConnectionErrorPopup").IsActive());
}
