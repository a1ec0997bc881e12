/*
 * Plays the result as a row of contents, chosen by the stage kind and by whether the stage was
 * cleared. Init has to finish before Execute: it loads and prepares the contents while they are
 * hidden. Execute then shows them in turn, with a tap between one and the next, and stays on the
 * last until a scene change is requested. Taps come in through the page's nextSubject, and the
 * contents call back for prompts and skippable animations. A content that fails is logged and
 * passed over, so that the player can still leave.
 */
#include "result/page/QuestSequenceBehaviour.h"

#include "controls/image/BaseAsyncImage.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/AtExit.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Listen.h"
#include "engine/base/Log.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"
#include "result/content/BaseContent.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/popup/InGameResultRetryPopup.h"
#include "result/view/ResultMemberMovieUnit.h"

COMPONENT(QuestSequenceBehaviour, SkipAnimation, OnClickRetry)

namespace
{
using ContentLayout = LayoutOf<BaseContent>;

const ContentLayout MISSION_CONTENT{"misc/prefabs/page/ingame_result/sequencecontent/content/missioncontent_prefab"};
const ContentLayout REWARD_CONTENT{"misc/prefabs/page/ingame_result/sequencecontent/content/rewardcontent_prefab"};
const ContentLayout TIPS_CONTENT{"misc/prefabs/page/ingame_result/sequencecontent/content/tipscontent_prefab"};

ContentLayout EventContent(std::string_view name)
{
    return ContentLayout::At(fmt::format("misc/prefabs/page/ingame_result/sequencecontent/content/{}_prefab", name));
}

// The list has at least one entry in each case, which Execute relies on. A lost stage shows the
// tips alone, whatever its kind.
std::vector<ContentLayout> ContentsOf(StageKind kind, bool isClear)
{
    if (!isClear)
        return {TIPS_CONTENT};
    switch (kind)
    {
    case StageKind::Love:
    case StageKind::Branch:
    case StageKind::Material:
        return {MISSION_CONTENT, REWARD_CONTENT};
    case StageKind::SmrQuest:
        return {REWARD_CONTENT, EventContent("smr/smreventpointcontent"), EventContent("smr/smrstoryprogresscontent")};
    case StageKind::SmrFlashBattle:
        return {REWARD_CONTENT, EventContent("smr/smreventpointcontent")};
    case StageKind::KrsQuest:
        return {REWARD_CONTENT, EventContent("krs/krseventpointcontent"), EventContent("krs/krsrelationshipcontent")};
    case StageKind::KrsDate:
    case StageKind::KrsSpecialDate:
        return {REWARD_CONTENT, EventContent("krs/krseventpointcontent")};
    case StageKind::Mes:
        return {REWARD_CONTENT, EventContent("mes/meseventpointcontent")};
    // An unknown kind still shows the rewards.
    case StageKind::Unknown:
        break;
    }
    return {REWARD_CONTENT};
}
} // namespace

Task<> QuestSequenceBehaviour::Init(Ptr<InGameResultLayoutSceneController> controller)
{
    _controller = controller;
    const InGameResultModelManager& model = controller->modelManager;
    const bool isClear = controller->context.isClear;

    std::vector<Task<Ptr<BaseContent>>> loadTasks;
    // The load tasks are all created before the first is awaited. Awaiting them in the same order
    // keeps the contents in the order of ContentsOf.
    for (const ContentLayout& layout : ContentsOf(model.stageKind, isClear))
        loadTasks.push_back(layout.Instantiate(*_contentRoot));
    for (auto& loadTask : loadTasks)
        co_await AddContent(loadTask);

    _successHeader->SetActive(isClear);
    _failedHeader->SetActive(!isClear);
    const DTOBattleIngamemember& enemy = model.firstEnemyMember;
    co_await WhenAll(_backgroundImage->Load(fmt::format("misc/textures/101_bg/ingame/{}_jpg", model.stageBg)),
                     movieUnit->Load(enemy.memberid, isClear ? enemy.winCostume : enemy.defeatCostume,
                                     ResultMemberMovieUnit::MemberMoviePosition::Side));
    co_await movieUnit->Play(true);
}

Task<> QuestSequenceBehaviour::AddContent(Task<Ptr<BaseContent>> loadTask)
{
    // Taken before the first co_await, because the component may be gone when the coroutine goes
    // on.
    const CancelToken token = DestroyToken();
    // The place is reserved empty and filled after the content's Init. A failure thus leaves an
    // empty pointer, and the last place still belongs to the last content.
    _contents.emplace_back();
    try
    {
        const Ptr<BaseContent> content = co_await loadTask;
        content->GetNode().SetActive(false);
        // Both links are set before the content's Init, so that it can already use them.
        content->controller = _controller;
        content->sequenceBehaviour = this;
        co_await content->Init();
        _contents.back() = content;
    }
    catch (const std::exception& failure)
    {
        // If the component was destroyed meanwhile, the cancellation is passed on; other failures
        // end here.
        token.ThrowIfCancelled();
        LogError("a content of the result could not be prepared: {}", failure.what());
    }
}

Task<> QuestSequenceBehaviour::Execute()
{
    const InGameResultModelManager& model = _controller->modelManager;
    const DTOBattleIngamemember& enemy = model.firstEnemyMember;
    YarboSoundManager::Instance().PlayVoice(
        std::to_string(_controller->context.isClear ? enemy.winVoice : enemy.defeatVoice));

    // Handles all but the last: of three contents the first two. The subtraction needs a list that
    // is not empty.
    for (const Ptr<BaseContent>& content : std::span(_contents).first(_contents.size() - 1))
    {
        if (!content)
            continue;
        // A content that succeeds is left to show its own prompt. One that failed may not have
        // come that far, so the prompt is shown for it.
        if (!co_await ShowContent(content))
            co_await ShowNextButton(NextButtonType::TapScreen);
        co_await WaitForTap();
        // The wait may end with the page already being left, for instance through the tap's own
        // action. Then nothing more is played or hidden.
        if (model.isSceneChangeRequested)
            co_return;
        YarboSoundManager::Instance().PlaySe("se_main");
        co_await WhenAll(HideNextButton(), content->Hide());
    }

    // An empty or failed last content gets the OK prompt, whose tap leaves the page through End.
    if (!_contents.back() || !co_await ShowContent(_contents.back()))
        co_await ShowNextButton(NextButtonType::OkButton, [this] { _controller->navigator.End(); });
    // A tap need not lead away. The action is not cleared after a tap, so the next one runs it
    // again.
    while (!_controller->modelManager.isSceneChangeRequested)
        co_await WaitForTap();
}

Task<bool> QuestSequenceBehaviour::ShowContent(Ptr<BaseContent> content)
{
    const CancelToken token = DestroyToken();
    try
    {
        co_await content->Show();
        co_return true;
    }
    catch (const Cancelled&)
    {
        // Passed on if the component itself was destroyed. Any other cancellation counts as a
        // failed content, without a log entry.
        token.ThrowIfCancelled();
    }
    catch (const std::exception& failure)
    {
        LogError("a content of the result failed: {}", failure.what());
    }
    co_return false;
}

Task<> QuestSequenceBehaviour::WaitForTap()
{
    _controller->modelManager.isNextButtonActive = true;
    co_await Next(_controller->nextSubject, DestroyToken());
    _controller->modelManager.isNextButtonActive = false;
    // Run after the flag is off. The action stays set until HideNextButton or the next
    // ShowNextButton replaces it.
    if (_onClickNext)
        _onClickNext();
}

CanvasGroup& QuestSequenceBehaviour::GroupOf(NextButtonType type) const
{
    if (type == NextButtonType::OkButton)
        return *_okButtonCanvasGroup;
    return type == NextButtonType::TapScreenRight ? *_tapStartRightCanvasGroup : *_tapStartCenterCanvasGroup;
}

Task<> QuestSequenceBehaviour::ShowNextButton(NextButtonType type, std::function<void()> onClick)
{
    // The old prompt is switched off before the new one is switched on. In the other order, a
    // prompt that follows one of the same type would end up hidden.
    GroupOf(_currentNextButton).GetNode().SetActive(false);
    GroupOf(type).GetNode().SetActive(true);
    _retryButton->SetActive(false);
    _currentNextButton = type;
    _onClickNext = std::move(onClick);
    // This is no coroutine: the steps above are done when the call returns, and the task covers
    // just the fade.
    return FadeNextButton(0, 1);
}

Task<> QuestSequenceBehaviour::HideNextButton()
{
    // Dropped first, so that the action of this content cannot run on a tap meant for the next.
    _onClickNext = {};
    co_await FadeNextButton(1, 0);
    // After the fade, which would not be seen on an inactive node.
    GroupOf(_currentNextButton).GetNode().SetActive(false);
}

Task<> QuestSequenceBehaviour::FadeNextButton(float from, float to)
{
    CanvasGroup& group = GroupOf(_currentNextButton);
    group.SetAlpha(from);
    return Fade(group, to, 0.2).Wait(DestroyToken());
}

Task<> QuestSequenceBehaviour::PlaySkippable(std::function<Task<>(CancelToken)> animation)
{
    const CancelToken token = DestroyToken();
    // Built on the component's own token, so that a fresh source serves each animation and an
    // earlier skip does not cancel this one.
    _skipTokenSource = CancelSource{token};
    _skipButton->SetActive(true);
    try
    {
        co_await animation(_skipTokenSource.Token());
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& failure)
    {
        LogError("an animation of the result failed: {}", failure.what());
    }
    // A skip was swallowed above, but a destroyed component must stop here, before its skip button
    // is touched.
    token.ThrowIfCancelled();
    _skipButton->SetActive(false);
}

void QuestSequenceBehaviour::SkipAnimation()
{
    // Keeps the tap on the skip button from also counting as the tap that leads on.
    _controller->NoteTouchElsewhere();
    _skipTokenSource.Cancel();
}

Task<> QuestSequenceBehaviour::OnClickRetry()
{
    // The flag is exchanged just when the page is not being left. A second press finds it true and
    // returns before AtExit exists, so it cannot reset the flag of the open popup.
    if (_controller->navigator.isDisabled() || std::exchange(_isRetryPopupOpened, true))
        co_return;
    // Resets the flag even when opening the popup throws.
    const AtExit opened([this] { _isRetryPopupOpened = false; });
    const auto popup = co_await OpenPopup<InGameResultRetryPopup>(_controller);
    co_await popup->WaitForClose();
}
