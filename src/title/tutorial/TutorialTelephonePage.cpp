/*
 * Plays the tutorial's telephone call. The scheduler refuses a member who does not exist; the
 * scene controller then prepares the telephone and starts the call without waiting for it. The
 * call rings for a fixed time, reports the step to the server, and only with its consent goes on
 * to the member's text and voice. Afterwards the next page from the context opens, or the player
 * goes back if there is none.
 */
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/TutorialCall.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/Stranded.h"

class TutorialTelephonePageScheduler
    : public PageScheduler<TutorialTelephonePageContext, LayoutSceneName::TUTORIAL_TELEPHONE>
{
    Task<> Prepare() override
    {
        recordHistory = false;
        // Checked before the page is built, because `Initialize` requires the member to exist.
        if (!Master<MemberMasterAccessor>().Find(GetContext().memberId))
            Refuse("there is no such member");
        co_return;
    }
};
PAGE(TutorialTelephonePageScheduler)

/// A member calls: it rings, then he speaks, and the call ends with his voice.
class TutorialMemberTelephone final : public Component
{
public:
    // The member's id fills the gap: 7 gives "misc/textures/102_member/tell/7_jpg".
    static constexpr const char* ImagePathFormat = "misc/textures/102_member/tell/{}_jpg";
    static constexpr const char* BgmCallName = "bgm_calling";

    float _dotAnimationInterval = 0.3f;
    int _dotMax = 3;
    float _startAnimationTime = 13; // how long it rings
    std::string _startMessage = "発信中";
    std::string _callingMessage = "通話中";
    Ptr<Image> _memberImage;
    Ptr<BaseText> _nameText;
    Ptr<BaseText> _stateText;
    Ptr<BaseText> _timeText;
    Ptr<Node> _ringing;
    Ptr<Node> _closeIcon;
    Ptr<BaseText> _helloText;
    FIELDS(Component, _dotAnimationInterval, _dotMax, _startAnimationTime, _startMessage, _callingMessage, _memberImage,
           _nameText, _stateText, _timeText, _ringing, _closeIcon, _helloText)

    Task<> Initialize(int memberId)
    {
        _memberId = memberId;
        _stateText->SetText(_startMessage);
        _nameText->SetText(Master<MemberMasterAccessor>().Require(memberId).name);
        ShowCall(false);
        // Texts and icons are set by now; the returned task waits for the picture alone.
        return SpriteLoader::LoadImageFromAssetBundlePath(fmt::format(ImagePathFormat, memberId), _memberImage);
    }

    /// False when the call is none, because the server refuses the tutorial's step.
    Task<bool> PlayAnimation()
    {
        // The server is asked only after the ringing, so a page left before then has not cleared
        // the step.
        co_await Ring();
        if (!co_await UpdateTutorialClearTask(TutorialDefine::TELEPHONE))
            co_return false;
        // The page may have been closed during the request; going on would touch its controls.
        DestroyToken().ThrowIfCancelled();
        co_await Talk();
        co_return true;
    }

private:
    void ShowCall(bool isAnswered)
    {
        _ringing->SetActive(!isAnswered);
        _closeIcon->SetActive(isAnswered);
        _timeText->GetNode().SetActive(isAnswered);
    }

    Task<> Ring()
    {
        YarboSoundManager::Instance().PlayBgm(BgmCallName);
        const double end = Clock::Now() + _startAnimationTime;
        // With `_dotMax` 3 the dots go 0, 1, 2, 3 and back to 0. The time is looked at only
        // between steps, so ringing ends a little late: 13 seconds at 0.3 a step take 44 steps,
        // about 13.2 seconds.
        for (int dots = 0; Clock::Now() < end; dots = (dots + 1) % (_dotMax + 1))
        {
            _stateText->SetText(_startMessage + std::string(static_cast<std::size_t>(dots), '.'));
            // The token ends the wait, and with it the ringing, when the telephone is destroyed.
            co_await Delay(_dotAnimationInterval, TimeKind::Real, DestroyToken());
        }
        YarboSoundManager::Instance().StopBgm();
    }

    /// A voice that cannot be played counts as ended.
    Task<> Talk()
    {
        _stateText->SetText(_callingMessage);
        ShowCall(true);
        ShowTime(0);
        // The lambda is mutable because it carries its own count of seconds; the zero was shown
        // just above.
        Every(1, [this, seconds = 0]() mutable { ShowTime(++seconds); });
        const DTOTutorialCall* call = Master<TutorialCallMasterAccessor>().Find(_memberId);
        _helloText->SetText(call ? call->text : "");
        // The parent is hidden along with the text, so no empty frame is left when there is
        // nothing to say.
        _helloText->GetNode().Parent()->SetActive(call && !call->text.empty());
        // Without a row for the member there is nothing to wait for, and the call ends at once.
        if (call)
            co_await YarboSoundManager::Instance().PlayVoice(std::to_string(call->voice), DestroyToken());
    }

    // Minutes are not padded, seconds are: 65 gives "1：05".
    void ShowTime(int seconds) { _timeText->SetText(fmt::format("{}：{:02}", seconds / 60, seconds % 60)); }

    int _memberId = 0;
};
COMPONENT(TutorialMemberTelephone)

class TutorialTelephoneSceneController final : public BaseLayoutSceneController
{
public:
    Ptr<TutorialMemberTelephone> _telephone;
    FIELDS(BaseLayoutSceneController, _telephone)

private:
    Task<> OnCreate() override
    {
        co_await _telephone->Initialize(GetSceneContext<TutorialTelephonePageContext>().memberId);
        // Not awaited: `OnCreate` is finished once the picture is there, and the call runs on
        // while the page is open.
        Call().Forget();
    }

    void PlayBgm() override {} // the telephone rings instead

    Task<> Call()
    {
        // After a refusal this page opens nothing further.
        if (!co_await _telephone->PlayAnimation())
            co_return;
        if (const SceneSchedulerPtr next = GetSceneContext<TutorialTelephonePageContext>().nextScheduler)
            OpenPage(next);
        else
            GoBack();
        co_await LeaveIfStranded(this);
    }
};
COMPONENT(TutorialTelephoneSceneController)
