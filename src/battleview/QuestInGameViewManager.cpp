/*
 * Builds the battle's screen and carries messages both ways between it and the battle. Init stores
 * the controller, through which the other methods reach the model; the cards, enemies and menu are
 * then added to the lists and fields that the rest works on. Calls that show something move the
 * views, while taps go to the controller, its model or its state machine. Two flags link both
 * directions: _isOpenMenu holds back the start button and auto-play, and
 * _isTurnStartButtonAvailable tells whether the turn can be started.
 */
#include "battleview/QuestInGameViewManager.h"

#include "battle/Battle.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "battleview/BattleLayouts.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/cutin/CutInView.h"
#include "battleview/effects/HomingView.h"
#include "battleview/effects/StartTurnEffect.h"
#include "battleview/menu/QuestInGameMenuContent.h"
#include "battleview/units/QuestCardMemberGroup.h"
#include "battleview/units/QuestEnemy.h"
#include "battleview/units/SkillSelectPanel.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "controls/tutorial/TutorialFocusTarget.h"
#include "engine/base/AtExit.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "resources/LayoutOf.h"
#include "resources/ResourceManager.h"

COMPONENT(QuestInGameViewManager, OnClickStartTurn, OnAfterFocusStartTurn, OnAfterFocusSelectSkill1)

namespace
{
const LayoutOf<AnimationController> startLayout{BattleLayouts::start};
const LayoutOf<AnimationController> clearLayout{BattleLayouts::clear};

/// From one of these ids to the next; the last one stays, and so does any other.
void StepFocusId(TutorialFocusTarget& target, std::initializer_list<int> ids)
{
    const auto id = std::ranges::find(ids, target.GetId());
    // With {910, 922}, id 910 lies two before the end and becomes 922. Id 922 lies one before the
    // end and an unlisted id is the end itself, so both stay, and id[1] is never read outside the
    // list.
    if (ids.end() - id > 1)
        target.SetId(id[1]);
}
} // namespace

/// The tutorial points at the enemy's attribute before and after he changes it.
class TutorialEnemyAttribute final : public Component
{
public:
    Ptr<TutorialFocusTarget> _focusTarget;
    FIELDS(Component, _focusTarget)

    void OnAfterFocus() { StepFocusId(*_focusTarget, {910, 922}); }
};
COMPONENT(TutorialEnemyAttribute, OnAfterFocus)

QuestMemberBase& IQuestInGameViewManager::GetTargetView(int targetId) const
{
    // Ids start at 1 and count the members first, then the enemies: with five members, id 5 is
    // members()[4] and id 6 is enemies()[0]. Id 0 wraps round to a huge unsigned index, which at()
    // rejects.
    const std::size_t index = targetId - 1;
    return index < members().size() ? *members()[index] : *enemies().at(index - members().size());
}

const QuestInGameModelManager& QuestInGameViewManager::model() const
{
    return _controller->modelManager();
}

IHomingView& QuestInGameViewManager::homingView() const
{
    return *_homingView;
}

QuestCardMemberGroup& QuestInGameViewManager::memberGroup() const
{
    return *_questMemberGroup;
}

CutInView& QuestInGameViewManager::cutInView() const
{
    return *_cutInView;
}

// Building

Task<> QuestInGameViewManager::Init(Ptr<QuestIngameLayoutSceneController> controller)
{
    // Must be stored before the calls below, which read the model through it.
    _controller = std::move(controller);
    InitUiView();
    InitUiEvents();
    _cutInView->Init(this);
    return WhenAll(InitStage(),
                   _homingView->Init(Ptr(this), static_cast<int>(_controller->modelManager().enemyList.size())));
}

void QuestInGameViewManager::InitUiView()
{
    // At this pace nothing is awaited, so the task can be let go.
    ShowButtons(false, Pace::AtOnce).Forget();
    SetMenuEnable(false);
    _startTurnButtonCanvasGroup->SetAlpha(0);
    _startTurnButtonCanvasGroup->SetBlocksTouches(false);
}

void QuestInGameViewManager::InitUiEvents()
{
    // In the tutorial the menu, speed and auto-play buttons get no handlers. The start button is
    // not wired here, so this does not touch it.
    if (_controller->modelManager().isTutorial)
        return;
    for (Event<>* press : {&_menuButton->onClick, &_menuButton->onLongTap})
        Keep(press->Subscribe([this] { OnClickMenu().Forget(); }));
    for (Event<>* press : {&_highSpeedButton->onClick, &_highSpeedButton->onLongTap})
        Keep(press->Subscribe([this] { OnClickHighSpeed(); }));
    Keep(_autoPlayButton->onClickToggle.Subscribe([this](BaseButton*) { OnClickAutoPlay(); }));
    Keep(_autoPlayButton->onLongTap.Subscribe([this] { OnLongTapAutoPlay(); }));
}

Task<> QuestInGameViewManager::InitStage()
{
    const std::string name = _controller->modelManager().backgroundName;
    // If the background is already in place or has no bundle, the present image stays. The name is
    // noted only after the load, so a load that throws does not pass for a finished one.
    if (name == _currentBackgroundName ||
        !ResourceManager::IsAssetBundleExists(SpriteLoader::quest.LoadBgImage.Name(name)))
        co_return;
    co_await SpriteLoader::quest.LoadBgImage(name, _bgImage);
    _currentBackgroundName = name;
}

Task<> QuestInGameViewManager::InitCardView()
{
    const auto& views = _questMemberGroup->members();
    // All places are hidden first and only those with a card come back: with five places and three
    // cards, the last two stay hidden. More cards than places would make at() throw.
    for (const auto& view : views)
        view->GetNode().SetActive(false);

    std::vector<Task<>> inits;
    for (const auto& card : _controller->modelManager().cardDataList)
    {
        // The size before the insertion is the card's place in the deck, the same order that
        // GetTargetView counts in.
        const int index = static_cast<int>(_questMembers.size());
        QuestCardMember& view = *views.at(index);
        view.GetNode().SetActive(true);
        _questMembers.emplace_back(&view);
        inits.push_back(view.Init(card.get(), index));
    }
    co_await WhenAll(std::move(inits));
    // The group is set up only when all its cards are ready, and starts out hidden.
    _questMemberGroup->Init();
    co_await ShowCards(false, Pace::AtOnce);
}

Task<> QuestInGameViewManager::InitEnemyView(CancelToken ct)
{
    // Keeps the battle alive through the awaits below, because enemyList is a reference into it.
    const std::shared_ptr<Battle> battle = _controller->battle();
    const auto& enemyList = battle->model.enemyList;
    enemyMovieSize = "s";
    _questEnemyGroup = co_await LayoutOf<QuestEnemyGroup>::At(BattleLayouts::EnemyGroup(enemyList.size()))
                           .Instantiate(*_questEnemyRoot);
    Node& group = _questEnemyGroup->GetNode();
    group.Stretch();
    // A lone enemy is shifted by its own member's offset; in a larger group the places of the
    // layout hold.
    if (enemyList.size() == 1)
    {
        const DTOMember& member = Master<MemberMasterAccessor>().Require(enemyList.front()->memberId());
        group.SetOffsets({0, static_cast<float>(member.movieOffsetY)}, {});
    }

    std::vector<Task<>> inits;
    for (const auto& enemy : enemyList)
    {
        const int index = static_cast<int>(_questEnemies.size());
        QuestEnemy& view = *_questEnemyGroup->enemies().at(index);
        view.GetNode().SetActive(true);
        // Kept by the enemy's view and not by this manager, so respawning does not pile up old
        // subscriptions here.
        view.Keep(view.onClick.Subscribe([this](QuestEnemy& tapped) { _controller->SetTarget(tapped); }));
        _questEnemies.emplace_back(&view);
        inits.push_back(view.Init(enemy.get(), index, enemyMovieSize, ct));
    }
    co_await WhenAll(std::move(inits));
}

Task<> QuestInGameViewManager::InitMenuContent()
{
    _menuContent = co_await QuestInGameMenuContent::LAYOUT.Instantiate(GetNode());
    // Hidden before its Init is awaited, so that it is not seen half built.
    _menuContent->GetNode().SetActive(false);
    co_await _menuContent->Init(_controller);
}

Task<> QuestInGameViewManager::RespawnEnemy()
{
    std::vector<Task<>> ends;
    for (const auto& enemy : _questEnemyGroup->enemies())
        ends.push_back(enemy->Destroy());
    co_await WhenAll(std::move(ends));
    // InitEnemyView takes the list's size as the next index. Without this the new enemies would be
    // numbered after the old ones, and GetTargetView would find the old views.
    _questEnemies.clear();
    std::exchange(_questEnemyGroup, nullptr)->GetNode().Destroy();
    co_await InitEnemyView();
}

// The controller calls this when the setup fails, at whatever step that was. So it uses the
// layout's own nodes and the cards added so far, and leaves _questEnemyGroup alone, which may not
// have been made yet.
void QuestInGameViewManager::Shutdown()
{
    for (const auto& view : _questMembers)
        view->GetNode().Destroy();
    _questMemberGroup->GetNode().SetActive(false);
    for (Node* layer : {_questEnemyRoot.Get(), _effectView.Get(), _debugView.Get()})
        layer->DestroyChildren();
    ShowButtons(false, Pace::AtOnce).Forget();
}

// What the phases show

Task<> QuestInGameViewManager::ShowButtons(bool visible, Pace pace)
{
    // Touches change before the fade, so buttons that are fading out can no longer be pressed.
    _buttonCanvasGroup->SetBlocksTouches(visible);
    if (pace == Pace::AtOnce)
        _buttonCanvasGroup->SetAlpha(visible);
    else
        co_await Fade(*_buttonCanvasGroup, visible).Wait(DestroyToken());
}

Task<> QuestInGameViewManager::ShowCards(bool visible, Pace pace, CancelToken ct)
{
    return _questMemberGroup->Show(visible, pace, std::move(ct));
}

Task<> QuestInGameViewManager::ShowEnemies(bool visible, Pace pace, CancelToken ct)
{
    std::vector<Task<>> shows;
    for (const auto& enemy : _questEnemyGroup->enemies())
        shows.push_back(enemy->Show(visible, pace, ct));
    return WhenAll(std::move(shows));
}

Task<> QuestInGameViewManager::ActivateCommandSelect(bool interactable, bool memberInteractable)
{
    // When the state already holds, nothing happens, and memberInteractable is not applied either.
    if (_isTurnStartButtonAvailable == interactable)
        co_return;
    // The order differs by direction: when offered, the button fades in before it takes touches;
    // when withdrawn, it stops taking them before it fades out. It can thus be pressed only while
    // fully visible.
    if (interactable)
    {
        _startTurnButton->SetVisible(true);
        co_await Fade(*_startTurnButtonCanvasGroup, 1).Wait(DestroyToken());
    }
    _questMemberGroup->SetIsEnabled(memberInteractable);
    _isTurnStartButtonAvailable = interactable;
    _startTurnButtonCanvasGroup->SetBlocksTouches(interactable);
    if (!interactable)
    {
        co_await Fade(*_startTurnButtonCanvasGroup, 0).Wait(DestroyToken());
        _startTurnButton->SetVisible(false);
    }
}

void QuestInGameViewManager::SetMenuEnable(bool enable)
{
    _menuButton->SetEnable(enable);
    _menuButton->Get<CanvasGroup>()->SetAlpha(enable ? 1 : 0.4f);
}

void QuestInGameViewManager::SetTarget(const QuestMemberBase* target, bool active)
{
    // Goes through all the enemies, because the one marked before must lose its mark. With active
    // false, none keeps it.
    for (const auto& view : _questEnemies)
        view->SetTarget(active && view.Get() == target);
}

void QuestInGameViewManager::SetHighSpeedButtonState(InGameSpeed speed)
{
    _highSpeedOff->SetActive(speed == InGameSpeed::Normal);
    _highSpeed2X->SetActive(speed == InGameSpeed::HighSpeed2X);
    _highSpeed3X->SetActive(speed == InGameSpeed::HighSpeed3X);
    _highSpeedButtonState = speed;
}

Task<> QuestInGameViewManager::ShowTurnStartEffect(CancelToken ct)
{
    return _startTurnEffect->Play(_controller->modelManager().currentTurn, std::move(ct));
}

Task<> QuestInGameViewManager::PlayStartBattleEffect(CancelToken ct)
{
    return PlayBanner(startLayout.path, "se_ingame_battlestart", std::move(ct));
}

Task<> QuestInGameViewManager::PlayClearBattleEffect(CancelToken ct)
{
    return PlayBanner(clearLayout.path, "se_ingame_battleclear", std::move(ct));
}

/// Until the banner's end, or its trigger "StartTurn".
Task<> QuestInGameViewManager::PlayBanner(std::string layout, const char* sound, CancelToken ct)
{
    const auto banner = co_await ResourceManager::LoadAssetAsync<Layout>(std::move(layout), true, ct);
    // Cancelling may come during the load; without this the banner would still be put on the
    // screen.
    if (ct.IsCancelled())
        co_return;
    AnimationController& animation = *banner->Instantiate(*_effectView).Get<AnimationController>();
    const Completion<> end;
    // Both callbacks hold their own copy of end, since the banner can outlast this coroutine:
    // after "StartTurn" it plays on and still reaches its end.
    animation.endCallback = [end] { end.Set(); };
    const Subscription triggers = animation.customTriggerSubject.Subscribe(
        [end, sound](const std::string& trigger)
        {
            if (trigger == "PlaySe")
                YarboSoundManager::Instance().PlaySe(sound);
            else if (trigger == "StartTurn")
                end.Set();
        });
    // The wait also stops when the banner is destroyed early, as when Shutdown clears the effect
    // layer; its end would then not be reported.
    const CancelSource either{ct, animation.DestroyToken()};
    co_await end.Wait(either.Token());
}

Task<> QuestInGameViewManager::ShowMessage(std::string text)
{
    if (text.empty())
        co_return;
    _messageText->SetText(std::move(text));
    // Needs at least one enemy on the screen. Only x follows the speaker; the tail keeps its
    // height.
    const Vec2 speaker = _questEnemies.front()->GetNode().WorldPosition();
    _messageTail->SetWorldPosition({speaker.x, _messageTail->WorldPosition().y});
    CanvasGroup& line = *_messageCanvasGroup;
    line.SetAlpha(0);
    line.GetNode().SetActive(true);
    // An earlier line may still be running, and its last step would hide the new one too soon.
    _shownMessage.Kill();
    _shownMessage = Sequence()
                        .Then(Fade(line, 1))
                        .Pause(4.6)
                        .Then(Fade(line, 0))
                        .Call([&line] { line.GetNode().SetActive(false); })
                        .SetOwner(line);
    co_await _shownMessage.Wait();
}

// What the player does

void QuestInGameViewManager::OnClickStartTurn()
{
    if (_isOpenMenu)
        return;
    _controller->stateMachine().StartTurn();
    if (_isTurnStartButtonAvailable)
        SetMenuEnable(false); // the selection closes only in the next frame, and another finger may be quicker
}

void QuestInGameViewManager::OnClickAutoPlay()
{
    // While the menu is open the result is off whatever was tapped, and the button is set back to
    // match.
    const bool isOn = _autoPlayButton->IsOn() && !_isOpenMenu;
    _autoPlayButton->SetOnOff(isOn);
    _autoPlayOn->SetActive(isOn);
    _autoPlayOff->SetActive(!isOn);
    _controller->modelManager().SetAutoPlay(isOn);
}

void QuestInGameViewManager::OnLongTapAutoPlay()
{
    // OnClickAutoPlay takes IsOn for the state already wanted, so a long tap must turn the button
    // over first.
    _autoPlayButton->SetOnOff(!_autoPlayButton->IsOn());
    OnClickAutoPlay();
}

void QuestInGameViewManager::OnClickHighSpeed()
{
    // Steps on from the speed last shown and wraps round: 3X has the value 2, and (2 + 1) % 3 = 0
    // is normal speed again.
    if (!_controller->modelManager().isHighSpeedDisallowed)
        _controller->SetGameSpeed(static_cast<InGameSpeed>((std::to_underlying(_highSpeedButtonState) + 1) % 3));
}

Task<> QuestInGameViewManager::OnClickMenu()
{
    // The controller's OnClickBack comes here too, without passing through the button, so the
    // button's state and the tutorial have to be checked again.
    if (!_controller || !_menuButton->IsEnable() || _isOpenMenu)
        co_return;
    if (const QuestInGameModelManager& model = _controller->modelManager(); model.isAutoPlay() || model.isTutorial)
        co_return;
    _questMemberGroup->CloseSkillSelectPanel();
    SetMenuOpen(true);
    // Runs on each way out of the coroutine, also when the menu ends with an exception. If the
    // battle has ended meanwhile, the menu still counts as open and the speed stays normal.
    const AtExit resume(
        [this]
        {
            if (_controller && _questMemberGroup && !_controller->modelManager().isBattleEnd)
                SetMenuOpen(false);
        });
    co_await _menuContent->ShowInView();
}

void QuestInGameViewManager::SetMenuOpen(bool isOpen)
{
    QuestInGameModelManager& model = _controller->modelManager();
    // The flag must be set before SetGameSpeed, which then runs the clock at 1 but leaves
    // model.gameSpeed alone. At 3X, opening the menu gives a scale of 1, and closing it brings
    // back 3 from the kept value.
    _isOpenMenu = model.isHighSpeedDisallowed = isOpen;
    _controller->SetGameSpeed(model.gameSpeed);
}

void QuestInGameViewManager::OnAfterFocusStartTurn()
{
    // Moves one step per focus: 906 becomes 918, then 929, which stays.
    StepFocusId(*_startTurnButton->Get<TutorialFocusTarget>(), {906, 918, 929});
}

void QuestInGameViewManager::OnAfterFocusSelectSkill1()
{
    StepFocusId(*_questMemberGroup->skillSelectPanel().GetButton(1).Get<TutorialFocusTarget>(), {916, 917, 927, 928});
}
