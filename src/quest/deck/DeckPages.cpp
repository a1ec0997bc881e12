/*
 * Builds two deck editing pages, a plain one and the one that leads into a battle. For the latter,
 * Prepare turns away an unknown stage and drops the cards borrowed earlier, and OnCreate sets up
 * the decks, the stage's title and one unit for each enemy wave. After that, a change of the deck
 * in view updates the start button. A start passes a chain of checks before the battle page opens
 * with the number of that deck.
 */
#include "api/userdata/EventKrsUserMember.h"
#include "battle/QuestIngameInput.h"
#include "battle/StageKind.h"
#include "controls/button/BaseTextButton.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/BattleEnemy.h"
#include "masterdata/tables/Message.h"
#include "quest/QuestStage.h"
#include "quest/StageListHistory.h"
#include "quest/deck/DeckEditingPage.h"
#include "quest/deck/DeckQuestUtil.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

using DeckPageScheduler = PageScheduler<DeckSceneContext, LayoutSceneName::DECK_EDIT>;
PAGE(DeckPageScheduler)

/// The decks alone; nothing is borrowed here.
class DeckLayoutSceneController : public DeckEditingPage<DeckSceneContext>
{
protected:
    Task<> OnCreate() override
    {
        CreateDecks(SupportTab::NONE, 0);
        return {};
    }
};
COMPONENT(DeckLayoutSceneController)

class QuestDeckPageScheduler : public PageScheduler<QuestDeckSceneContext, LayoutSceneName::QUEST_DECK>
{
    Task<> Prepare() override
    {
        if (!QuestStage::Exists(StageOf(GetContext())))
            Refuse("there is no such stage");
        // Cards borrowed on an earlier visit must not count towards the decks of this stage.
        Store<UserSupporter>().supportersMap.clear();
        return {};
    }
};
PAGE(QuestDeckPageScheduler)

class QuestDeckEnemyUnit : public Component
{
public:
    Ptr<MemberSUnit> _memberUnit;
    Ptr<BaseText> _hp;
    Ptr<Image> _attribute;
    FIELDS(Component, _memberUnit, _hp, _attribute)

    Task<> SetData(const EnemyWave& wave)
    {
        // The hit points are those of the whole wave, while the portrait and the attribute below
        // come from its first enemy.
        _hp->SetText(wave.totalHp);
        return WhenAll(_memberUnit->SetData({.memberId = wave.first->memberId}),
                       SpriteLoader::LoadAttributeImage(wave.first->attribute, _attribute));
    }
};
COMPONENT(QuestDeckEnemyUnit)

/// The last page before a battle: the enemies, the choice of a deck, and the start.
class QuestDeckLayoutSceneController : public DeckEditingPage<QuestDeckSceneContext>
{
public:
    Ptr<Image> _bgImage;
    Ptr<QuestDeckEnemyUnit> _enemyUnit; // copied for each wave
    Ptr<BaseText> _stageName;
    Ptr<BaseTextButton> _startButton;
    Ptr<Node> _dating;
    Ptr<BaseText> _datingTime;
    FIELDS(DeckEditingPage, _bgImage, _enemyUnit, _stageName, _startButton, _dating, _datingTime)

    Task<> OnClickStart()
    {
        // Held until this coroutine ends, so a second tap waits here. If the first tap has begun a
        // scene change by then, the next check drops the second one.
        const auto starting = co_await _oneStartAtATime.Take();
        if (YarboUiChangeSceneManager::Instance()->IsSceneChanging())
            co_return;
        // A copy, because the coroutine is suspended further down and still needs these values
        // afterwards.
        const QuestDeckSceneContext context = GetContext();
        // A special date can run out while the page is open. When this call answers true, the
        // start ends here, before the sound and the tutorial step.
        if (_kind == StageKind::KrsSpecialDate &&
            Store<EventKrsUserMember>().SpecialDateEndAndGotoEventTop(context.eventId, context.memberId))
            co_return;
        YarboSoundManager::Instance().PlaySe("se_outgame_challenge");
        if (!co_await UpdateTutorialClearTask(TutorialDefine::MEMBER_PAGE_TO_BATTLE))
            co_return;
        // Checked after the wait above, so it judges the deck as it is now and not as it was at
        // the tap.
        if (!IsEnableStart())
            co_return co_await OnClickDisableStart();

        // The history is cut back before the battle page opens, and that page is then opened
        // without a record of its own.
        TrimHistoryToStageList(_kind);
        OpenPage(QuestIngameSceneContext{.stageType = context.stageType,
                                         .memberId = context.memberId,
                                         .eventId = context.eventId,
                                         .eventStageType = context.eventStageType,
                                         .battleId = context.battleId,
                                         .deckNo = _questDeckController->GetCurrentDeck()->deckNo},
                 {.recordHistory = false});
    }

    // Reached from the layout as well as from OnClickStart when the deck is not complete.
    Task<> OnClickDisableStart()
    {
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::QUEST_DECK_NOT_SET));
    }

protected:
    Task<> OnCreate() override
    {
        const QuestDeckSceneContext& context = GetContext();
        // Kept for OnClickStart, which chooses its checks and the history to trim by it.
        _kind = StageKindOf(StageOf(context));
        // Subscribed before the decks are created, so that a change published during their setup
        // already sets the button.
        Keep(_questDeckController->onChange.Subscribe([this] { _startButton->SetEnable(IsEnableStart()); }));
        // Branch battles have their own tab of cards to borrow; the other kinds share the normal
        // one.
        CreateDecks(_kind == StageKind::Branch ? SupportTab::BRANCH_BATTLE : SupportTab::NORMAL, context.eventId);
        if (context.skipCount > 0)
            _startButton->SetText(Message(Msg::COMMON_LABEL_SKIP_START));
        if (_kind == StageKind::KrsSpecialDate)
            SetUpSpecialDate();

        // The pointer is used without a check because Prepare has refused a stage that does not
        // exist.
        const BaseBattleStage& stage = *FindStage(StageOf(context));
        _stageName->SetText(stage.title);
        std::vector<Task<>> pictures;
        // Other kinds keep the background that the layout brings.
        if (_kind == StageKind::Love || _kind == StageKind::Branch)
            pictures.push_back(SpriteLoader::quest.LoadBgImage(std::to_string(stage.bg), _bgImage));
        for (const EnemyWave& wave : EnemyWave::AllOf(stage, context.eventId))
            pictures.push_back(CopyOf(*_enemyUnit).SetData(wave));
        // The page counts as created once the background and the units of the waves have loaded.
        return WhenAll(std::move(pictures));
    }

private:
    bool IsEnableStart() const
    {
        const auto deck = _questDeckController->GetCurrentDeck();
        // A borrowed card fills one slot, so a deck whose last slot has no own card can still be
        // ready.
        return DeckQuestUtil::IsAllSet(*deck, Store<UserSupporter>().GetByDeckNo(deck->deckNo) != nullptr);
    }

    void SetUpSpecialDate()
    {
        showTitle = false; // also when the player comes back from a card's page
        YarboHeaderManager::Instance()->SetOption({.back = true, .menu = true});
        _dating->SetActive(true);
        // Shown once directly, so that the label does not depend on the first tick of the timer.
        ShowDatingTime();
        Every(1, [this] { ShowDatingTime(); });
    }

    void ShowDatingTime()
    {
        constexpr int limitDays = 3650;
        const auto seconds = Store<EventKrsUserMember>().GetSpecialDateRemainSecond(GetContext().memberId);
        // The time left may fall below zero while the page stays open; -5 seconds is shown as 0.
        _datingTime->SetText(DateUtil::SecondToTimeStr(std::max<std::int64_t>(seconds, 0),
                                                       Message(Msg::COMMON_LABEL_REMAINING), "", limitDays));
    }

    StageKind _kind = StageKind::Unknown;
    Semaphore _oneStartAtATime;
};
COMPONENT(QuestDeckLayoutSceneController, OnClickStart, OnClickDisableStart)
