#pragma once

#include "api/localsave/LocalSaveQuestInGame.h"
#include "battleview/IQuestInGameViewManager.h"
#include "battleview/units/Pace.h"
#include "engine/base/Tween.h"

class BaseButton;
class BaseText;
class CutInView;
class HomingView;
class QuestCardMemberGroup;
class QuestEnemyGroup;
class QuestIngameLayoutSceneController;
class QuestInGameMenuContent;
class StartTurnEffect;
namespace engine
{
class CanvasGroup;
class Image;
} // namespace engine

/// Builds the battle's screen, and owns its buttons, its banners and the enemy's line.
class QuestInGameViewManager final : public Component, public IQuestInGameViewManager
{
public:
    /// The folder of sizes that the enemies' movies come from.
    std::string enemyMovieSize = "l";

    const Views& members() const override { return _questMembers; }
    const Views& enemies() const override { return _questEnemies; }
    Node& transform() const override { return GetNode(); }
    IHomingView& homingView() const override;
    const QuestInGameModelManager& model() const override;
    QuestCardMemberGroup& memberGroup() const;
    CutInView& cutInView() const;
    Node& effectView() const { return *_effectView; }
    Node& debugView() const { return *_debugView; }
    bool isOpenMenu() const { return _isOpenMenu; }

    /// First; the other three may then run side by side.
    Task<> Init(Ptr<QuestIngameLayoutSceneController> controller);
    Task<> InitCardView();
    Task<> InitEnemyView(CancelToken ct = {});
    Task<> InitMenuContent();
    Task<> RespawnEnemy();
    /// Takes away what was built, when the rest cannot be.
    void Shutdown();

    Task<> ShowButtons(bool visible, Pace pace);
    Task<> ShowCards(bool visible, Pace pace, CancelToken ct = {});
    Task<> ShowEnemies(bool visible, Pace pace, CancelToken ct = {});
    /// Offers or withdraws the button that starts the turn, and with it the cards.
    Task<> ActivateCommandSelect(bool interactable, bool memberInteractable);
    void SetMenuEnable(bool enable);
    /// At most one enemy has the mark.
    void SetTarget(const QuestMemberBase* target, bool active);
    void SetHighSpeedButtonState(InGameSpeed speed);

    Task<> ShowTurnStartEffect(CancelToken ct = {});
    /// Ends when the first turn may begin; the rest of the banner plays on.
    Task<> PlayStartBattleEffect(CancelToken ct = {});
    Task<> PlayClearBattleEffect(CancelToken ct = {});
    Task<> ShowMessage(std::string text);

    void OnClickStartTurn();
    /// Does nothing while the menu is not offered.
    Task<> OnClickMenu();
    // The tutorial points at these two more than once, by another id each time.
    void OnAfterFocusStartTurn();
    void OnAfterFocusSelectSkill1();

    FIELDS(Component, _bgImage, _homingView, _cutInView, _effectView, _debugView, _questMemberGroup, _questEnemyRoot,
           _startTurnEffect, _menuButton, _autoPlayButton, _autoPlayOn, _autoPlayOff, _highSpeedButton, _highSpeedOff,
           _highSpeed2X, _highSpeed3X, _startTurnButton, _buttonCanvasGroup, _startTurnButtonCanvasGroup,
           _messageCanvasGroup, _messageText, _messageTail)

private:
    void InitUiView();
    void InitUiEvents();
    Task<> InitStage();
    void OnClickAutoPlay();
    void OnLongTapAutoPlay();
    void OnClickHighSpeed();
    void SetMenuOpen(bool isOpen);
    Task<> PlayBanner(std::string layout, const char* sound, CancelToken ct);

    Ptr<Image> _bgImage;
    Ptr<HomingView> _homingView;
    Ptr<CutInView> _cutInView;
    Ptr<Node> _effectView;
    Ptr<Node> _debugView;
    Ptr<QuestCardMemberGroup> _questMemberGroup;
    Ptr<Node> _questEnemyRoot;
    Ptr<StartTurnEffect> _startTurnEffect;
    Ptr<BaseButton> _menuButton;
    Ptr<BaseButton> _autoPlayButton;
    Ptr<Node> _autoPlayOn;
    Ptr<Node> _autoPlayOff;
    Ptr<BaseButton> _highSpeedButton;
    Ptr<Node> _highSpeedOff;
    Ptr<Node> _highSpeed2X;
    Ptr<Node> _highSpeed3X;
    Ptr<BaseButton> _startTurnButton;
    Ptr<CanvasGroup> _buttonCanvasGroup;
    Ptr<CanvasGroup> _startTurnButtonCanvasGroup;
    Ptr<CanvasGroup> _messageCanvasGroup;
    Ptr<BaseText> _messageText;
    Ptr<Node> _messageTail; // points at the first enemy, who speaks

    Ptr<QuestIngameLayoutSceneController> _controller;
    Ptr<QuestEnemyGroup> _questEnemyGroup;
    Views _questMembers; // those that have a card
    Views _questEnemies;
    Ptr<QuestInGameMenuContent> _menuContent;
    bool _isTurnStartButtonAvailable = false;
    bool _isOpenMenu = false;
    InGameSpeed _highSpeedButtonState = InGameSpeed::Normal;
    std::string _currentBackgroundName;
    Tween _shownMessage;
};
