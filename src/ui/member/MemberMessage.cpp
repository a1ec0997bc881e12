/*
 * Shows a speaker's name and types the line over time. Play sets the texts and the voice, then
 * cancels the earlier PlayMessage before it starts another, since both would write to the same
 * label. Once the line is whole, PlayMessage goes on publishing until it is cancelled or has no
 * subscribers left.
 */
#include "ui/member/MemberMessage.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/draw/TextLayout.h"
#include "engine/view/ui/Label.h"
#include "rules/StoryText.h"
#include "ui/member/NameTag.h"

COMPONENT(MemberMessage)

namespace
{

constexpr double WHOLE_LINE_DELAY = 0.3;

std::string WithLineBreaks(std::string text)
{
    for (const std::string_view tag : {"<br>", "<BR>"})
        for (std::size_t at; (at = text.find(tag)) != std::string::npos;)
            text.replace(at, tag.size(), "\n");
    return text;
}

} // namespace

void MemberMessage::Play(Data data)
{
    if (!Exists())
        return;
    _name->SetName(data.name);
    _message->SetText(StoryUtil::ReplaceUserName(WithLineBreaks(std::move(data.message))));

    YarboSoundManager& sound = YarboSoundManager::Instance();
    // Stopped even when the new line has no voice, so that the old one does not run on.
    sound.StopVoice();
    if (!data.voiceName.empty())
        sound.PlayVoice(data.voiceName);

    _typing.Cancel();
    _typing = CancelSource{DestroyToken()};
    PlayMessage(_typing.Token()).Forget();
    GetNode().SetActive(true);
}

Task<> MemberMessage::PlayMessage(CancelToken ct)
{
    Label& label = _message->GetTextComponent();
    label.SetVisibleCharacters(0);
    const int length = label.GetLayout().Length();
    if (length == 0)
        co_return;

    const MessageSpeedType speed = LocalSaveSetting::Instance().messageSpeedType;
    // A speed of 0 or less must not reach the division below.
    if (const double perCharacter = StoryUtil::GetMessageSpeed(speed);
        speed == MessageSpeedType::ALL || perCharacter <= 0)
        co_await Delay(WHOLE_LINE_DELAY, ct);
    else
    {
        const double start = Clock::Now(TimeKind::Game);
        for (int shown = 0; shown < length; label.SetVisibleCharacters(shown))
        {
            co_await NextFrame(ct);
            // Counted from the elapsed time, so slow frames do not slow the typing: 0.5 s at 0.1 s
            // each gives 5. The 1e-3 keeps a quotient such as 2.9999999 from being cut to 2.
            shown = static_cast<int>((Clock::Now(TimeKind::Game) - start) / perCharacter + 1e-3);
        }
    }
    label.ShowAllCharacters();

    while (finishPlayObservable.HasSubscribers())
    {
        co_await NextFrame(ct);
        if (IsActiveAndEnabled())
            finishPlayObservable.Publish();
    }
}
