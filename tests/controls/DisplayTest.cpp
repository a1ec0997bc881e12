/*
 * Checks the pictures, texts, gauges, indicators and web views of the controls, built from a few
 * lines of layout or added to a bare node. Time passes by Wait, and a load ends when the test
 * settles its Completion, so the moments in between can be looked at. EndOf turns the end of a
 * task into a word to compare. Tests that fill a static hook put the former function back at their
 * end.
 */
#include "controls/gauge/CommonGauge.h"
#include "controls/image/AspectScaler.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/image/Indicator.h"
#include "controls/text/BaseText.h"
#include "controls/text/WordLinkTextHandler.h"
#include "engine/base/Format.h"
#include "engine/base/Layout.h"
#include "engine/view/draw/TextMarkup.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/Label.h"
#include "tests/controls/Sounds.h"
#include "tests/engine/view/Stage.h"
#include "ui/web/BaseWebView.h"

using namespace YarboConfig;

namespace
{

struct PicturePage : SoundingPage
{
    Node& page = Layout("test", R"(<node name="Card" size="200 200">
        <BaseAsyncImage mainImageCanvas="Group" image="Picture" loadingLayer="Layer" circlesRoot="Ring" loadingCircleList="C0|C1|C2|C3"/>
        <node name="Group" anchor="fill"><CanvasGroup/><image name="Picture" anchor="fill"/></node>
        <node name="Layer" size="208 208" active="false"><node name="Ring" anchor="fill">
            <image name="C0" anchor="center"/><image name="C1" anchor="center"/><image name="C2" anchor="center"/><image name="C3" anchor="center"/>
        </node></node></node>)")
                     .Instantiate(root);
    BaseAsyncImage& image = *page.Get<BaseAsyncImage>();
    const CanvasGroup& group = *page.Find("Group")->Get<CanvasGroup>();
    const Sprite first = OneColor(0xFFFF0000);
    const Sprite second = OneColor(0xFF00FF00);

    // The layer must be on and the picture's own node off; a ring over a visible picture does not
    // count.
    bool ShowsRing() const { return page.Find("Layer")->IsActive() && !image.GetImage()->GetNode().IsActive(); }
    bool Shows(const Sprite& sprite) const { return image.GetImage()->GetSprite().texture == sprite.texture; }
};

/// "ok", "cancelled" or "failed", once the task has ended.
std::shared_ptr<std::string> EndOf(Task<> task)
{
    // Shared, because the task may end long after EndOf has returned; the word stays empty until
    // then.
    auto end = std::make_shared<std::string>();
    // Captures nothing and takes both as parameters: a coroutine keeps its parameters in its
    // frame, but captures would die with the lambda at the end of this statement.
    [](Task<> task, auto end) -> Task<>
    {
        try
        {
            co_await task;
            *end = "ok";
        }
        catch (const Cancelled&)
        {
            *end = "cancelled";
        }
        catch (...)
        {
            *end = "failed";
        }
    }(std::move(task), end)
                                     .Forget();
    return end;
}

} // namespace

TEST_CASE_FIXTURE(PicturePage, "a picture that takes long shows a ring, and fades in")
{
    CHECK(group.GetAlpha() == 0);
    const Completion<Sprite> load;
    const auto end = EndOf(image.Load(load.Wait()));
    // The ring has to come between 0.09 and 0.12 seconds, so a quicker load goes without it.
    Wait(0.09);
    CHECK(!ShowsRing());
    Wait(0.03);
    CHECK(ShowsRing());
    CHECK(page.Find("C1")->Position().y == doctest::Approx(-76.4f)); // clockwise, twice as large
    load.Set(first);
    CHECK(!ShowsRing());
    CHECK(group.GetAlpha() == 0);
    Wait(0.3);
    CHECK(group.GetAlpha() == 1);
    CHECK(Shows(first));
    CHECK(*end == "ok");
}

TEST_CASE_FIXTURE(PicturePage, "only the picture that was asked for last is shown")
{
    const Completion<Sprite> older, newer;
    const auto olderEnd = EndOf(image.Load(older.Wait()));
    Wait(0.05);
    const auto newerEnd = EndOf(image.Load(newer.Wait()));
    // doctest runs the whole case anew for each subcase, on a fresh page, so the checks at the end
    // hold for both orders.
    SUBCASE("the newer one comes first")
    {
        newer.Set(second);
        older.Set(first);
    }
    SUBCASE("the older one comes first")
    {
        older.Set(first);
        CHECK(!Shows(first));
        newer.Set(second);
    }
    Wait(0.3);
    CHECK(Shows(second));
    CHECK(!ShowsRing());
    // Its completion did get a value, but a load that has been replaced ends as cancelled.
    CHECK(*olderEnd == "cancelled");
    CHECK(*newerEnd == "ok");
}

TEST_CASE_FIXTURE(PicturePage, "a picture that cannot be loaded leaves the ring until the next one")
{
    const Completion<Sprite> load;
    const auto end = EndOf(image.Load(load.Wait()));
    load.Fail(std::make_exception_ptr(std::runtime_error("gone")));
    Wait(0.2);
    CHECK(*end == "failed");
    CHECK(ShowsRing());
    const Completion<Sprite> next;
    image.Load(next.Wait()).Forget();
    next.Set(first);
    CHECK(!ShowsRing());
}

TEST_CASE_FIXTURE(SoundingPage, "pictures fill screens of other shapes")
{
    struct Case
    {
        std::string component;
        Vec2 screen;
        float scale;
    };
    // AspectScaler grows on the wider screen and AspectScaleFit on the taller one: 960 / 720 =
    // 1.3333, while extra width leaves it at 1.
    const Case cases[] = {
        {"AspectScaler", {1600, 720}, 1.0256f},
        {"AspectScaler", {1280, 720}, 1},
        {"AspectScaleFit", {1280, 960}, 1.3333f},
        {"AspectScaleFit", {1600, 720}, 1},
    };
    for (const Case& test : cases)
    {
        CAPTURE(test.component);
        Tree::SetScreenSize(test.screen);
        const Node& node = Layout("test", fmt::format("<node><{}/></node>", test.component)).Instantiate(root);
        CHECK(node.Scale().y == doctest::Approx(test.scale).epsilon(0.0001));
    }
}

TEST_CASE_FIXTURE(SoundingPage, "texts take sizes and colours by name")
{
    // BaseText names no size and takes the label's 26 as its custom one, to which CUSTOM leads
    // back after SIZE_36.
    Node& node = Layout("test", R"(<label text="Hello" size="400 40" fontSize="26">
        <BaseText fontColorType="gray1" fontColorCustom="#010203"/></label>)")
                     .Instantiate(root);
    auto& text = *node.Get<BaseText>();
    CHECK(text.GetFontSize() == 26);
    CHECK(node.Get<Label>()->GetFontSize() == 26);
    text.SetFontSize(FontSize::SIZE_36);
    CHECK(text.GetFontSize() == 36);
    text.SetFontSize(FontSize::CUSTOM);
    CHECK(node.Get<Label>()->GetFontSize() == 26);

    text.SetFontColor(FontColorType::red1);
    CHECK(text.GetFontColor() == "B85C78");
    // The type stays what the layout named, though another colour is in use.
    CHECK(text.GetFontColorType() == FontColorType::gray1);
    text.SetFontColor(FontColorType::custom);
    CHECK(text.GetFontColor() == "010203");
    // Eight digits end with the opacity: 0x44 is 68, and 68 / 255 is about 0.27. After a name it
    // is a percentage behind the slash, which GetFontColor leaves out.
    text.SetFontColor("#11223344");
    CHECK(node.Get<Label>()->GetAlpha() == doctest::Approx(0x44 / 255.0));
    text.SetFontColor("rose/50");
    CHECK(text.GetFontColor() == "C93A64");
    CHECK(node.Get<Label>()->GetAlpha() == doctest::Approx(0.5));
    // AsPlainText keeps the tags of the argument as letters, so only the outer bold tag is read as
    // markup.
    text.SetText(FormatText("<b>{0}</b>", AsPlainText("Abc</b><lt><i>d")));
    CHECK(ReadMarkup(text.GetText()).text == "Abc</b><lt><i>d");
    text.SetText(-5);
    CHECK(text.GetText() == "-5");
}

TEST_CASE_FIXTURE(SoundingPage, "words of the dictionary lead to their explanation")
{
    Node& node = Layout("test", R"(<label size="600 60" fontSize="40"><WordLinkTextHandler text="."/></label>)")
                     .Instantiate(root);
    auto& handler = *node.Get<WordLinkTextHandler>();
    const Label& label = *node.Get<Label>();
    static std::string shown;
    // Fill hands back what the door held before; the door is static and outlives this test, so
    // that must return at the end.
    const auto before = WordLinkTextHandler::showDictionaryInfoTooltip.Fill(
        [](std::string name) -> Task<>
        {
            shown += name;
            return {};
        });

    handler.SetText("星と手紙と星");
    Wait(0.05);
    // This second text is not taken: it has 7 letters, and the label keeps the 6 of the first.
    handler.SetText("another");
    Wait(0.05);
    CHECK(label.GetLayout().Length() == 6);
    CHECK(label.GetLayout().Links().size() == 3);
    // With letters 40 wide, 20 hits 星, 60 hits と and adds nothing, 100 and 140 hit the two halves
    // of 手紙 and each give the whole word, and 220 hits the last 星.
    for (const float left : {20, 60, 100, 140, 220}) // the second and fourth letters are no links
        handler.OnPointerClick({.position = Point(left, 20)});
    CHECK(shown == "星手紙手紙星");
    WordLinkTextHandler::showDictionaryInfoTooltip.Fill(before);
}

TEST_CASE_FIXTURE(SoundingPage, "the second bar of a gauge follows the first")
{
    Node& node =
        Layout("test",
               R"(<node><CommonGauge maskImage="A" innerMaskImage="B"/><image name="A"/><image name="B"/></node>)")
            .Instantiate(root);
    auto& gauge = *node.Get<CommonGauge>();
    const auto values = [&] { return fmt::format("{:.1f} {:.1f}", gauge.GetValue(), gauge.GetInnerValue()); };
    gauge.SetValueAndPlayDelayAnimation(0.5f);
    CHECK(gauge.IsAnimating());
    Wait(0.6);
    CHECK(values() == "0.5 0.0");
    gauge.SetValueAndPlayDelayAnimation(1); // the first one ends at its target
    // The second bar, still at 0 a moment ago, is brought to 0.5 at once, and the new run starts
    // from there.
    CHECK(values() == "0.5 0.5");
    Wait(1.3);
    CHECK(values() == "1.0 1.0");
    CHECK(!gauge.IsAnimating());

    CancelSource cancel;
    const auto end = EndOf(gauge.ValueTo(0.2f, 1, cancel.Token()));
    Wait(0.1);
    // Cancelling finishes the change instead of breaking it off: the value jumps to 0.2 and the
    // task ends as ok.
    cancel.Cancel();
    CHECK(values() == "0.2 1.0");
    CHECK(*end == "ok");
}

TEST_CASE_FIXTURE(SoundingPage, "the dots of an indicator are lit one by one")
{
    Node& node =
        Layout("test",
               R"(<node><LoadingIndicator dots="A|B|C"/><node name="A"/><node name="B"/><node name="C"/></node>)")
            .Instantiate(root);
    std::string lit;
    // A small head start, so that the samples at 0.21, 0.41 seconds and so on fall just after a
    // change and not on it. Three lit dots are followed by none.
    Wait(0.01);
    for (int i = 0; i < 5; ++i)
    {
        Wait(0.2);
        lit += std::to_string(std::ranges::count_if(node.Children(), &Node::IsActive));
    }
    CHECK(lit == "12301");
}

TEST_CASE_FIXTURE(SoundingPage, "a web page speaks to whoever shows it")
{
    struct View : WebView
    {
        explicit View(MessageCall tell) : tell(std::move(tell)) {}
        void Load(const std::string& url) override { tell(url, {{"a", "1"}}); }
        void Show(double) override {}
        void Hide(double) override {}
        MessageCall tell;
    };
    // The page makes its view through this static function, so it is replaced before the first
    // Load and put back at the end.
    const auto usual = std::exchange(WebView::create, [](Node&, WebView::MessageCall tell)
                                     { return std::make_unique<View>(std::move(tell)); });
    auto& page = Node::Create("page", root).Add<BaseWebView>();
    // Nobody listens yet, so this message is lost. The load has still made the view, which the
    // next one uses again.
    page.Load("dropped");
    const WebView* view = page.GetWebView();
    std::string told;
    page.OnMessageReceived = [&](const std::string& path, const auto& args) { told += path + args.at("a"); };
    page.Load("heard");
    CHECK(told == "heard1");
    CHECK(page.GetWebView() == view);
    page.Close();
    CHECK(!page.GetWebView());
    WebView::create = usual;
}
