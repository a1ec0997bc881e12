/*
 * Fades a message window in and out and types its text by raising the number of visible characters
 * frame by frame. A message counter ties the steps together: each new text raises it, which makes
 * a typing still under way stop. Waits also end when the caller's token or the component's own is
 * cancelled.
 */
#include "controls/text/MessageComponent.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/button/BaseButton.h"
#include "controls/text/BaseText.h"
#include "engine/base/Listen.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Label.h"
#include "rules/StoryText.h"

COMPONENT(MessageComponent)

namespace
{

constexpr double FADE_TIME = 0.25;
constexpr double WHOLE_MESSAGE_DELAY = 0.3;
// Keeps a quotient just below a whole number from losing a character: 0.3 / 0.1 comes out slightly
// under 3 and would be cut to 2.
constexpr double ROUNDING = 1e-5;

// Ends the waits that were started with this source however the scope is left, such as a tap still
// awaited when the typing finishes by itself.
struct CancelAtEnd
{
    CancelSource source;
    ~CancelAtEnd() { source.Cancel(); }
};

} // namespace

const std::string& MessageComponent::GetHeader() const
{
    return _headerText->GetText();
}

void MessageComponent::SetHeader(std::string header)
{
    _headerText->SetText(std::move(header));
}

const std::string& MessageComponent::GetMessage() const
{
    return _messageText->GetText();
}

void MessageComponent::SetMessageAtOnce(std::string message)
{
    ++_messages;
    _messageText->SetText(std::move(message));
    _messageText->GetTextComponent().ShowAllCharacters();
}

Task<> MessageComponent::SetMessage(std::string message, CancelToken token)
{
    SetMessageAtOnce(StoryUtil::ReplaceUserName(message));
    // Taken after SetMessageAtOnce() has raised the counter, so it differs again as soon as
    // another text arrives.
    const int turn = _messages;
    const Ptr label = &_messageText->GetTextComponent();
    label->SetVisibleCharacters(0);

    const MessageSpeedType speed = LocalSaveSetting::Instance().messageSpeedType;
    const bool isWhole = speed == MessageSpeedType::ALL;
    const double interval = isWhole ? WHOLE_MESSAGE_DELAY : StoryUtil::GetMessageSpeed(speed);
    const double start = Clock::Now(TimeKind::Game);
    // At 0.05 seconds a character, 20 characters take 1 second. For ALL, the text stays hidden for
    // 0.3 seconds and then shows whole.
    double length = isWhole ? interval : interval * label->GetLayout().Length();

    const CancelAtEnd typing{{token, DestroyToken()}};
    co_await NextFrame(typing.source.Token()); // the tap that led here does not count
    const Task<> tap = NextTap(typing.source.Token());
    while (turn == _messages)
    {
        const double passed = Clock::Now(TimeKind::Game) - start + ROUNDING;
        // The first tap sets the end to one interval later: seen at 1.0 with an interval of 0.05,
        // it gives 1.05. In later frames the minimum keeps that earlier end.
        if (tap.IsDone())
            length = std::min(length, passed + interval);
        // An interval of 0 makes the length 0 and returns here, before the division below.
        if (passed >= length)
            co_return label->ShowAllCharacters();
        label->SetVisibleCharacters(isWhole ? 0 : static_cast<int>(passed / interval));
        co_await NextFrame(typing.source.Token());
    }
}

Task<> MessageComponent::Show(CancelToken token)
{
    // Made transparent before it becomes active, so the window does not flash up ahead of the
    // fade.
    _canvasGroup->SetAlpha(0);
    GetNode().SetActive(true);
    co_await FadeTo(1, token);
}

Task<> MessageComponent::Hide(CancelToken token)
{
    co_await FadeTo(0, token);
    GetNode().SetActive(false);
    // Cleared only after the fade, so the words do not vanish from a window that can still be
    // seen. Clearing the message also ends a typing under way.
    SetHeader("");
    SetMessageAtOnce("");
}

Task<> MessageComponent::WaitUntilTap(CancelToken token)
{
    SetTapIconEnabled(true);
    const CancelSource either{token, DestroyToken()};
    co_await NextTap(either.Token());
    SetTapIconEnabled(false);
}

Task<> MessageComponent::NextTap(CancelToken token)
{
    if (_tapAreaButton)
        co_await Next(_tapAreaButton->onClick, token);
    else
        co_await Until(Touch::WentUp, token);
}

Task<> MessageComponent::FadeTo(float alpha, CancelToken token)
{
    const CancelSource either{token, DestroyToken()};
    co_await Fade(*_canvasGroup, alpha, FADE_TIME).Wait(either.Token());
}
