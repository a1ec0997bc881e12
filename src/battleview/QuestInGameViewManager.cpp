#include "battleview/QuestInGameViewManager.h"

#include "api/endpoints/TutorialRequests.h"
#include "battle/Battle.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "battleview/LeaveBattle.h"
#include "battleview/cutin/CutInLayer.h"
#include "battleview/effects/SkillVisualEffectService.h"
#include "battleview/menu/QuestInGameMenu.h"
#include "battleview/units/QuestCardMember.h"
#include "battleview/units/QuestEnemy.h"
#include "battleview/units/SkillSelectPanel.h"
#include "controls/button/BaseTextButton.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/CanvasGroup.h"
#include "engine/view/ui/Image.h"
#include "rules/TutorialManager.h"

COMPONENT(QuestInGameViewManager, OnClickStart, OnClickAuto, OnClickSpeed, OnClickMenu, OnClickGround)

namespace
{
Node& CopyWithText(const Node& model, std::string text)
{
    Node& node = model.Copy();
    node.Find("Text")->Get<BaseText>()->SetText(std::move(text));
    return node;
}
} // namespace

Task<> QuestInGameViewManager::Init(std::shared_ptr<Battle> battle)
{
    _battle = std::move(battle);
    const QuestInGameModelManager& model = _battle->model;
    std::vector<Task<>> loads{
        _background->Load(fmt::format("misc/textures/101_bg/ingame/{}_jpg", model.backgroundName))};
    std::vector<Ptr<QuestMemberBase>> views;
    for (const auto& card : model.cardDataList)
    {
        auto* view = _cardModel->Copy().Get<QuestCardMember>();
        view->onClick = [this, view] { OnClickCard(*view); };
        view->onDrop = [this, view](int attackOrder) { OnDropCard(*view, attackOrder); };
        loads.push_back(view->Init(*card));
        _cards.emplace_back(view);
        views.emplace_back(view);
    }
    for (const auto& enemy : model.enemyList)
    {
        auto* view = _enemyModel->Copy().Get<QuestEnemy>();
        view->onClick = [this, view] { OnClickEnemy(*view); };
        loads.push_back(
            view->Init(*enemy, static_cast<int>(_enemies.size()), static_cast<int>(model.enemyList.size()), *_plates));
        _enemies.emplace_back(view);
        views.emplace_back(view);
    }
    _effects->Init(model, std::move(views));
    _skillPanel->onSkillChanged = [this] { ShowSelectedSkill(*_skillPanel->card()); };
    _skillPanel->onClose = [this]
    {
        for (const auto& card : _cards)
            card->SetSelected(false);
    };
    return WhenAll(std::move(loads));
}

QuestCardMember& QuestInGameViewManager::ViewOf(const CardData& card) const
{
    return static_cast<QuestCardMember&>(_effects->GetTargetView(card));
}

QuestEnemy& QuestInGameViewManager::ViewOf(const EnemyData& enemy) const
{
    return static_cast<QuestEnemy&>(_effects->GetTargetView(enemy));
}

// What the player does

void QuestInGameViewManager::OnClickStart()
{
    if (!_isMenuOpen)
        _phases->StartTurn();
}

void QuestInGameViewManager::OnClickAuto()
{
    if (!_isMenuOpen)
        _battle->model.SetAutoPlay(!_battle->model.isAutoPlay());
    _autoButton->SetOnOff(_battle->model.isAutoPlay());
}

void QuestInGameViewManager::OnClickSpeed()
{
    const QuestInGameModelManager& model = _battle->model;
    const int step = model.isHighSpeedDisallowed ? 0 : 1;
    SetGameSpeed(static_cast<InGameSpeed>((std::to_underlying(model.gameSpeed) + step) % 3));
}

void QuestInGameViewManager::SetGameSpeed(InGameSpeed speed)
{
    const int factor = std::clamp(std::to_underlying(speed), 0, 2) + 1;
    _speedButton->SetText(fmt::format("×{}", factor));
    _speedButton->SetOnOff(factor > 1);
    QuestInGameModelManager& model = _battle->model;
    if (!model.isHighSpeedDisallowed)
        model.gameSpeed = static_cast<InGameSpeed>(factor - 1);
    Clock::SetScale(model.isHighSpeedDisallowed ? 1 : factor);
}

Task<> QuestInGameViewManager::OnClickMenu()
{
    if (!_isMenuEnabled || _isMenuOpen || _battle->model.isAutoPlay() || _battle->model.isTutorial)
        co_return;
    CloseSkillSelectPanel();
    bool retires = false;
    {
        struct Open
        {
            QuestInGameViewManager& screen;
            explicit Open(QuestInGameViewManager& screen) : screen(screen) { Set(true); }
            ~Open() { Set(false); }
            void Set(bool isOpen)
            {
                screen._isMenuOpen = screen._battle->model.isHighSpeedDisallowed = isOpen;
                if (screen._speedButton)
                    screen.SetGameSpeed(screen._battle->model.gameSpeed);
            }
        } open(*this);
        retires = co_await ShowQuestInGameMenu(_battle);
    }
    if (retires)
        _phases->Retire();
}

void QuestInGameViewManager::OnClickCard(QuestCardMember& view)
{
    CardData& card = view.card();
    if (_skillPanel->card() == &card || card.isDead() || card.isFreeze())
        return CloseSkillSelectPanel();
    _skillPanel->Show(card);
    view.SetSelected(true);
}

void QuestInGameViewManager::OnDropCard(QuestCardMember& view, int attackOrder)
{
    for (const auto& other : _cards)
    {
        if (other->card().attackOrder != attackOrder)
            continue;
        std::swap(other->card().attackOrder, view.card().attackOrder);
        break;
    }
    ApplyAttackOrder();
}

void QuestInGameViewManager::OnClickEnemy(const QuestEnemy& view)
{
    _battle->SetTarget(view.enemy());
    for (const auto& enemy : _enemies)
        enemy->SetTarget(enemy->enemy().targetId == _battle->skillTarget.activeTarget);
}

// What the rules tell

void QuestInGameViewManager::SetMenuEnable(bool enable)
{
    _isMenuEnabled = enable;
    auto& look = *_menuButton->Get<CanvasGroup>();
    look.SetAlpha(enable ? 1 : 0.4f);
    look.SetInteractable(enable);
}

Task<> QuestInGameViewManager::ShowCardsAndButtons()
{
    co_await Pause(0.3, TimeKind::Real);
    _buttons->SetActive(!_battle->model.isTutorial);
    SetGameSpeed(_battle->model.gameSpeed);
    for (const auto& card : _cards)
    {
        card->MoveToPlace().Forget();
        co_await Pause(0.06, TimeKind::Game);
    }
}

Task<> QuestInGameViewManager::PlayStartBattleEffect()
{
    YarboSoundManager::Instance().PlaySe("se_ingame_battlestart");
    return ShowBanner("BATTLE START", 1.2);
}

Task<> QuestInGameViewManager::ResetAttackState()
{
    _turnText->SetText(_battle->model.currentTurn);
    StepAllBack();
    return {};
}

Task<> QuestInGameViewManager::UpdateSp()
{
    SyncAll();
    return {};
}

Task<> QuestInGameViewManager::ShowTurnStartEffect()
{
    return ShowBanner(fmt::format("TURN {}", _battle->model.currentTurn), 0.8);
}

void QuestInGameViewManager::PlayVoice(int voiceId)
{
    if (voiceId > 0)
        YarboSoundManager::Instance().PlayVoice(std::to_string(voiceId));
}

Task<> QuestInGameViewManager::ShowMessage(std::string text)
{
    if (_shownMessage)
        _shownMessage->Destroy();
    _shownMessage = &CopyWithText(*_message, std::move(text));
    return ShowFor(_shownMessage, 2.5);
}

Task<> QuestInGameViewManager::ActivateCommandSelect(bool interactable)
{
    _startButton->SetActive(interactable);
    for (const auto& card : _cards)
        card->SetInteractable(interactable);
    return {};
}

void QuestInGameViewManager::ShowSelectedSkill(const CardData& card)
{
    ViewOf(card).ShowSelectedSkill();
}

void QuestInGameViewManager::CloseSkillSelectPanel()
{
    _skillPanel->Hide();
}

void QuestInGameViewManager::ApplyAttackOrder()
{
    for (const auto& card : _cards)
        card->MoveToPlace().Forget();
}

Task<> QuestInGameViewManager::StartAttack(const CardData* card)
{
    for (const auto& other : _cards) // one in panic is never told to finish
        if (other->card().attackOrder < card->attackOrder)
            other->StepBack().Forget();
    return ViewOf(*card).StepForward();
}

Task<> QuestInGameViewManager::PlayCardSkillCutIn(CardSkillCutIn cutIn)
{
    return CutInLayer::PlayCardSkill(_cutInLayer, _battle, std::move(cutIn));
}

Task<> QuestInGameViewManager::PlayEnemySkillCutIn(const EnemyData* enemy, std::shared_ptr<const ActiveSkill> skill)
{
    StepAllBack();
    co_await CutInLayer::PlayEnemySkill(_cutInLayer, _battle, enemy, std::move(skill));
    co_await ViewOf(*enemy).PlayAttack();
}

void QuestInGameViewManager::PrepareVisualEffects(const SkillResults& results, bool isActiveSkill)
{
    _effects->PrepareVisualEffects(results, isActiveSkill);
}

Task<> QuestInGameViewManager::PlayVisualEffects()
{
    co_await _effects->PlayVisualEffects();
    SyncAll();
}

Task<> QuestInGameViewManager::PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit)
{
    return _effects->PlayNonExecutableSkillVisualEffect(unit);
}

Task<> QuestInGameViewManager::FinishAttack(const CardData* card)
{
    return ViewOf(*card).StepBack();
}

Task<> QuestInGameViewManager::Pause(double seconds, TimeKind kind)
{
    co_await Delay(seconds, kind, DestroyToken());
}

Task<> QuestInGameViewManager::PlayTurnEndEffect(VisualEffectQueueData effect)
{
    return _effects->PlayTurnEndEffect(std::move(effect));
}

Task<> QuestInGameViewManager::PlayStopperCutIn(const EnemyData* enemy)
{
    return CutInLayer::PlayStopper(_cutInLayer, _battle, enemy);
}

Task<> QuestInGameViewManager::ChangeDefaultMovie(const EnemyData* enemy)
{
    return ViewOf(*enemy).ChangeDefaultMovie();
}

Task<> QuestInGameViewManager::PlayClearBattleEffect()
{
    YarboSoundManager::Instance().PlaySe("se_ingame_battleclear");
    return ShowBanner("CLEAR!", 1.8);
}

Task<std::shared_ptr<const TutorialStepResponse>> QuestInGameViewManager::UpdateTutorialClear(TutorialStepPost post)
{
    const auto answer = co_await TutorialManager::UpdateTutorialClear(TutorialDefine::QUEST_INGAME, std::move(post));
    co_return answer.ok ? std::make_shared<TutorialStepResponse>(answer.body) : nullptr;
}

Task<> QuestInGameViewManager::QuestEnd()
{
    const QuestInGameModelManager& model = _battle->model;
    if (!model.isClear && !model.isRetire && !model.isRefused)
        co_await ShowBanner("LOSE…", 1.4);
    LeaveBattle(*_battle);
}

void QuestInGameViewManager::SyncAll()
{
    for (const InGameBasicStatsBase* unit : _battle->model.units())
        _effects->GetTargetView(*unit).Sync();
}

void QuestInGameViewManager::StepAllBack()
{
    for (const auto& card : _cards)
        card->StepBack().Forget();
}

Task<> QuestInGameViewManager::ShowBanner(std::string text, double seconds)
{
    return ShowFor(&CopyWithText(*_banner, std::move(text)), seconds);
}

Task<> QuestInGameViewManager::ShowFor(Ptr<Node> node, double seconds)
{
    constexpr double fade = 0.15;
    co_await Pause(seconds - fade, TimeKind::Game);
    if (node)
        co_await Tween::To(*node->Get<CanvasGroup>(), &CanvasGroup::GetAlpha, &CanvasGroup::SetAlpha, 0.f, fade);
    if (node)
        node->Destroy();
}
