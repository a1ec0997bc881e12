#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/Touch.h"
#include "shell/YarboIndicatorManager.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/RootPopup.h"
#include "shell/popup/YarboPopupController.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "shell/tooltip/PopTooltip.h"
#include "shell/tooltip/YarboTooltipManager.h"
#include "tests/support/GameScreen.h"

using Type = MessagePopup::ShowButtonType;
using CloseType = BasePopup::CloseType;
using Lines = std::vector<std::string>;

namespace
{

YarboUiPopupManager& Popups()
{
    return *YarboUiPopupManager::Instance();
}

/// A message popup that stands open, and tells how it is left.
struct Message
{
    explicit Message(Type buttons = Type::CLOSE_AND_CONFIRM)
        : popup(GameScreen::Finish(Popups().ShowSimpleMessagePopup()))
    {
        popup->SetTitle("title");
        popup->SetButtonType(buttons);
        popup->callBackConfirm = [this] { events.push_back("confirm"); };
        popup->callBackCancel = [this] { events.push_back("cancel"); };
        popup->callBackClose = [this] { events.push_back("close"); };
        popup->SetCallbackClose([this](CloseType type)
                                { events.push_back(type == CloseType::POSITIVE ? "left positive" : "left"); });
        GameScreen::Step(0.2);
    }
    Node& Control(std::string_view name) const { return GameScreen::In(popup->rootPopup->GetNode(), name); }
    bool IsTop() const { return Popups().GetController()->GetTopPopupRoot() == popup->rootPopup; }
    bool Darkens() const { return Control("Filter").IsActive(); }

    Ptr<MessagePopup> popup;
    Lines events;
};

} // namespace

TEST_CASE("every way out of a popup closes it once")
{
    const GameScreen screen;
    Message message;
    Lines expected;
    SUBCASE("yes")
    {
        GameScreen::Tap(message.Control("PositiveButton"));
        expected = {"confirm", "left positive"};
    }
    SUBCASE("no")
    {
        GameScreen::Tap(message.Control("NegativeButton"));
        expected = {"cancel", "close", "left"};
    }
    SUBCASE("the close button")
    {
        GameScreen::Tap(message.Control("Close"));
        GameScreen::Tap(message.Control("Close"));
        expected = {"close", "left"};
    }
    SUBCASE("a tap beside it")
    {
        Touch::Press(0, {-600, 0});
        GameScreen::Step(0.05);
        Touch::Release(0, {-600, 0});
        expected = {"close", "left"};
    }
    SUBCASE("everything is closed, twice")
    {
        Popups().CloseAll();
        GameScreen::Step(0.1);
        Popups().CloseAll();
        expected = {"left"};
    }
    SUBCASE("a positive end while it closes")
    {
        Popups().CloseAll();
        GameScreen::Step(0.1);
        message.popup->Close(true);
        expected = {"left positive"};
    }
    GameScreen::Step(0.05);
    CHECK(Popups().HasOpen());
    GameScreen::Step(0.3);
    CHECK(message.events == expected);
    CHECK(!Popups().HasOpen());
    CHECK(Popups().GetController()->GetPopupList().empty());
}

TEST_CASE("a tap on the sheet itself closes nothing, and no button covers another")
{
    const GameScreen screen;
    const Message message;
    GameScreen::Tap(message.Control("Message/Text"));
    GameScreen::Step(0.3);
    CHECK(message.events.empty());
    const Node& yes = message.Control("PositiveButton");
    const Node& no = message.Control("NegativeButton");
    CHECK(yes.Size() == Vec2{258, 68});
    CHECK(yes.WorldPosition().x - no.WorldPosition().x == 290);
}

TEST_CASE("only the top popup darkens what lies behind it")
{
    const GameScreen screen;
    const Message first;
    CHECK(first.Darkens());
    {
        const Message second;
        CHECK(second.IsTop());
        CHECK(second.Darkens());
        CHECK(!first.Darkens());
        CHECK(second.popup->rootPopup->Get<Canvas>()->GetSortingOrder() >
              first.popup->rootPopup->Get<Canvas>()->GetSortingOrder());
        second.popup->Close(false);
        GameScreen::Step(0.3);
    }
    CHECK(first.IsTop());
    CHECK(first.Darkens());
}

TEST_CASE("the back key closes the top popup unless that or a tooltip holds it")
{
    const GameScreen screen;
    Message message;
    GameScreen::Step(0.5);
    const auto press = []
    {
        Touch::PressBack();
        GameScreen::Step(0.05);
        Touch::ReleaseBack();
        GameScreen::Step(0.6);
    };
    message.popup->_isCloseByEsc = false;
    press();
    CHECK(Popups().GetController()->GetPopupList().size() == 1);
    message.popup->_isCloseByEsc = true;
    const auto tooltip = GameScreen::Finish(YarboTooltipManager::Instance()->ShowPopTooltip("read me first", false));
    press();
    CHECK(Popups().GetController()->GetPopupList().size() == 1);
    tooltip->OnClickCloseArea();
    GameScreen::Step(0.6);
    press();
    CHECK(!Popups().HasOpen());
}

TEST_CASE("a popup that cannot be opened leaves nothing behind")
{
    const GameScreen screen;
    CHECK_THROWS(GameScreen::Finish(Popups().Show<MessagePopup>("a")));
    CHECK_THROWS(GameScreen::Finish(Popups().Show<MessagePopup>("nowhere")));
    CHECK_THROWS(GameScreen::Finish(Popups().Show<MessagePopup>("common/prefabs/popup/simpleerrorpopup_prefab")));
    GameScreen::Step(0.3);
    CHECK(!Popups().HasOpen());
    CHECK(!YarboIndicatorManager::Instance()->IsShow());
    CHECK(GameScreen::Get("Layers/Popups/Preparation").Children().empty());
}
