/*
 * Checks that the loading indicator counts its waits: each Show adds one, each Hide takes one
 * away, and it goes out a moment after the last. The connection statuses feed the same count.
 */
#include "core/corelib/VyxServiceConnectingDelegate.h"
#include "shell/YarboIndicatorManager.h"
#include "tests/support/GameScreen.h"

namespace
{

/// Shown or hidden 0.3 seconds later.
bool StaysShown()
{
    // Long enough for a pending hide to take effect; looking at once would still find the
    // indicator shown.
    GameScreen::Step(0.3);
    return YarboIndicatorManager::Instance()->IsShow();
}

} // namespace

TEST_CASE("the loading indicator stays as long as somebody waits")
{
    const GameScreen screen;
    auto& indicator = *YarboIndicatorManager::Instance();
    GameScreen::Step(0.3);
    REQUIRE(!indicator.IsShow());

    indicator.Show(false);
    indicator.Show(false);
    indicator.Hide(false);
    CHECK(StaysShown());
    indicator.Hide(false);
    CHECK(indicator.IsShow());
    GameScreen::Step(0.1);
    indicator.Show(false); // the next wait begins before it went
    CHECK(StaysShown());
    indicator.Show(false);
    // Two waits are open here, and Hide(true) ends both of them at once.
    indicator.Hide(true);
    CHECK(!StaysShown());

    using Status = VyxServiceConnectingDelegate::DownloadStatus;
    const auto report = [](Status status) { VyxServiceConnectingDelegate::Invoke(status); };
    report(Status::API_REQUEST_SEND);
    report(Status::DOWNLOAD_START);
    // The download is still running, so the end of the API request takes away only its own wait. A
    // download error then ends the other like a normal finish.
    report(Status::API_REQUEST_END);
    CHECK(StaysShown());
    report(Status::DOWNLOAD_ERROR);
    CHECK(!StaysShown());
    // The count must not fall below zero, or the Show that follows would only bring it back to
    // zero and nothing would appear.
    indicator.Hide(false); // whoever says it twice takes nothing from others
    indicator.Show(false);
    CHECK(StaysShown());
}
