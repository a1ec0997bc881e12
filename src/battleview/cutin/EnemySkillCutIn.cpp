/*
 * Shows an enemy's skill in a frame view opened over the battle. Init sets the text, chooses the
 * voice and loads the picture while all is invisible; StartSequence moves _cutInRoot into the
 * view, and Play runs the animation along with the blur. A tap or the closing of the view counts
 * as a normal end, whereas a cancellation by the caller is passed on.
 */
#include "battle/QuestInGameModelManager.h"
#include "battleview/BattleLayouts.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/cutin/ClickNotifier.h"
#include "battleview/cutin/CutInData.h"
#include "controls/animation/AnimationController.h"
#include "controls/movie/MovieUtil.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/AtExit.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/tables/BattleIngamemember.h"
#include "shell/view/BaseLayoutViewController.h"
#include "shell/view/RootView.h"

/// Shows a node over the blurred battle, and takes it along when it closes.
class QuestInGameCutInFrameView final : public InstantViewController
{
public:
    static inline const LayoutOf<QuestInGameCutInFrameView> LAYOUT{BattleLayouts::cutInFrame};

    // The content leaves the cut-in's own layout, so it goes away with this view and not with the
    // copy of that layout.
    void SetData(Ptr<Node> content) { content->SetParent(GetNode()); }
};
COMPONENT(QuestInGameCutInFrameView)

/// The enemy's picture with what his skill does. A tap ends it.
class EnemySkillCutIn final : public Component, public ICutIn
{
public:
    Ptr<ClickNotifier> _cutInRoot; // goes into the frame view, and takes the taps there
    Ptr<AnimationController> _animationController;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<Image> _memberImage;
    Ptr<BaseText> _descriptionText;
    FIELDS(Component, _cutInRoot, _animationController, _canvasGroup, _memberImage, _descriptionText)

    Task<> Init(Screen screen, Data data, CancelToken ct) override
    {
        // The data hold the enemy by reference. All that is needed of him is read before this
        // function returns, so nothing here depends on him later.
        const auto& own = dynamic_cast<const EnemySkillCutInData&>(*data);
        const EnemyData& enemy = own.enemyData;
        if (!screen->model().noSkillVoice() && own.skill->voice != 0)
            _voiceId = std::to_string(own.skill->voice);
        _canvasGroup->SetAlpha(0);
        _animationController->GetAnimator().SetEnabled(false);
        _descriptionText->SetText(own.skill->description);
        MovieUtil::RaiseMember(_memberImage->GetNode(), enemy.memberId());
        return SpriteLoader::LoadImageFromAssetBundlePath(
            fmt::format("misc/textures/103_story/member/{}/{}_png", enemy.memberId(), enemy.dtoBattleMember().image),
            _memberImage, std::move(ct));
    }

    Task<> StartSequence(CancelToken ct) override
    {
        const auto view = co_await OpenView<QuestInGameCutInFrameView>(Ptr(&_cutInRoot->GetNode()));
        const AtExit leave(
            [&]
            {
                if (view)
                    view->Close();
            });
        // Comes after the guard, so that a view opened for a cut-in cancelled meanwhile is closed
        // again.
        ct.ThrowIfCancelled();

        CancelSource skip{ct, view->DestroyToken()};
        const Subscription tap = _cutInRoot->onClick.Subscribe([&](const PointerEvent&) { skip.Cancel(); });
        try
        {
            co_await Play(&view->rootView->_imageFilter->GetNode().Add<CanvasGroup>(), skip.Token());
        }
        catch (const Cancelled&)
        {
            // Throws only if the caller has cancelled. After a tap or a closed view just `skip` is
            // cancelled, and the sequence ends normally.
            ct.ThrowIfCancelled();
        }
    }

private:
    static constexpr double blurSeconds = 0.4;

    Task<> Play(Ptr<CanvasGroup> blur, CancelToken skip)
    {
        Tween blurring;
        // Subscribed before the animator is enabled, so that an early trigger is not missed.
        const Subscription cutOut = _animationController->customTriggerSubject.Subscribe(
            [&](const std::string& trigger)
            {
                if (trigger == "CutOutStart")
                    blurring = Fade(*blur, 0, blurSeconds);
            });
        const Task<> animation = _animationController->WaitForEnd(skip);

        _canvasGroup->SetAlpha(1);
        _animationController->GetAnimator().SetEnabled(true);
        blur->SetAlpha(0);
        co_await Fade(*blur, 1, blurSeconds).Wait(skip);
        if (!_voiceId.empty())
            YarboSoundManager::Instance().PlayVoice(_voiceId);
        // The wait was set up before the animation started, so an end that came during the blur or
        // the voice still counts.
        co_await animation;
        // The blur may outlast the animation: if "CutOutStart" comes 0.3 seconds before the end,
        // 0.1 of its 0.4 seconds are left, and closing the view now would cut them off.
        co_await blurring.Wait(skip);
    }

    std::string _voiceId; // empty: he is silent
};
COMPONENT(EnemySkillCutIn)
