/*
 * Checks how a command is bound to a button and how the text helpers write into a label. The run
 * behind the button is held open by a completion, so the test decides when it ends, and clicks are
 * published directly without touches. The button is enabled only while the command is enabled and
 * no run is open.
 */
#include "controls/extension/BaseTextExtension.h"
#include "controls/extension/YarboReactiveExtension.h"
#include "engine/base/Layout.h"
#include "tests/controls/Sounds.h"

TEST_CASE_FIXTURE(SoundingPage, "A button does what its command says, once at a time")
{
    auto& button = *Layout("test", R"(<image name="Button" size="200 68"><BaseButton/></image>)")
                        .Instantiate(root)
                        .Get<BaseButton>();
    const ReactiveCommand command;
    int runs = 0;
    Completion<> answer;
    auto bound = YarboReactiveExtension::BindToOnClick(command, button,
                                                       [&]
                                                       {
                                                           runs++;
                                                           return answer.Wait();
                                                       });
    CHECK(button.IsEnable());
    button.onClick.Publish();
    // The first run still waits for its answer, so this click is dropped.
    button.onClick.Publish();
    CHECK(runs == 1);
    CHECK_FALSE(button.IsEnable());

    // The command is disabled during the run. The end of the run must not enable the button
    // against it.
    command.SetEnabled(false);
    answer.Set();
    CHECK_FALSE(button.IsEnable());
    command.SetEnabled(true);
    CHECK(button.IsEnable());

    answer = {};
    answer.Cancel(); // a run that fails gives the button back too
    button.onClick.Publish();
    CHECK(runs == 2);
    CHECK(button.IsEnable());

    // Dropping what the binding returned ends it: clicks no longer run anything, and the command
    // no longer disables the button.
    bound.clear();
    button.onClick.Publish();
    command.SetEnabled(false);
    CHECK(runs == 2);
    CHECK(button.IsEnable());
}

TEST_CASE_FIXTURE(SoundingPage, "A label shows a composed text")
{
    auto& text = *Layout("test", R"(<node><BaseText/></node>)").Instantiate(root).Get<BaseText>();
    // Doubled braces stand for one brace, and D2 fills up to two digits, so 3 and 7 give {3/07}.
    BaseTextExtension::SetTextFormat(text, "{{{0}/{1:D2}}}", 3, 7);
    CHECK(text.GetText() == "{3/07}");
    TextExtension::SetZText(text.GetTextComponent(), 42);
    CHECK(text.GetText() == "42");
}
