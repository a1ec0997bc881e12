#include "event/common/EventPreparePage.h"

#include "api/client/AnswerChanges.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserSupporter.h"
#include "controls/animation/AnimationController.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseButton.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "quest/detail/QuestDetailCells.h"
#include "quest/detail/QuestDetailSkipCell.h"
#include "rules/EventCardUtil.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/header/HeaderUserInfo.h"
#include "shell/page/OpenPage.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{
int Stamina()
{
    return Store<UserInfo>().GetStaminaCount(StaminaType::STAMINA);
}

void Say(int message)
{
    YarboTooltipManager::Instance()->ShowPopTooltip(Message(message)).Forget();
}

/// Whether the special counter, and not the skip button alone, tells why there is no skip.
bool ExplainsAtCounter(StageKind kind)
{
    return kind == StageKind::Mes || kind == StageKind::SmrFlashBattle;
}
} // namespace

/// The parts of ui/event/prepare.
class EventPrepareSheet final : public Component
{
public:
    Ptr<Image> backgroundImage;
    Ptr<BaseText> tag;
    Ptr<BaseText> title;
    Ptr<QuestDetailEnemyCell> enemyCell;
    Ptr<ScrollRectView> rewards;
    Ptr<CampaignBadgeUnit> campaignBadgeUnit;
    Ptr<BaseText> getPoint;
    Ptr<BaseText> bonusPoint;
    Ptr<QuestDetailSkipCell> skip;
    Ptr<QuestDetailSkipCell> special;
    Ptr<BaseButton> skipButton;
    Ptr<BaseText> staminaBeforeSkip;
    Ptr<BaseText> staminaAfterSkip;
    Ptr<BaseText> staminaBeforePlay;
    Ptr<BaseText> staminaAfterPlay;
    Ptr<BaseButton> gotoQuestDeckButton;
    FIELDS(Component, backgroundImage, tag, title, enemyCell, rewards, campaignBadgeUnit, getPoint, bonusPoint, skip,
           special, skipButton, staminaBeforeSkip, staminaAfterSkip, staminaBeforePlay, staminaAfterPlay,
           gotoQuestDeckButton)
};
COMPONENT(EventPrepareSheet)

/// The special ticket shines as it is used.
class EventSMRSpecialItem final : public Component
{
public:
    static inline const LayoutOf<EventSMRSpecialItem> LAYOUT{"misc/animations/event/item/item_prefab"};

    Ptr<Image> _baseImage;
    Ptr<Image> _addImage;
    Ptr<AnimationController> _animationController;
    FIELDS(Component, _baseImage, _addImage, _animationController)

    static Task<> Play(int itemId)
    {
        const auto view = co_await YarboTooltipManager::Instance()->ShowCustomView(LAYOUT, itemId);
        view->_animationController->GetNode().SetActive(true);
        co_await view->_animationController->WaitForEnd();
        co_await YarboTooltipManager::Instance()->CloseCustomView(view);
    }

    Task<> SetData(int itemId)
    {
        co_await SpriteLoader::reward.LoadEventItemImage(itemId, _baseImage);
        co_await SpriteLoader::reward.LoadEventItemImage(itemId, _addImage);
    }
};
COMPONENT(EventSMRSpecialItem)

COMPONENT(BaseEventBattlePrepareLayoutSceneController, OnClickSkip, OnClickDisableSkipButton, OnClickGotoQuestDeck,
          OnClickDisableGoToDeck)

Task<> BaseEventBattlePrepareLayoutSceneController::ShowStage(EventStage stage, std::string tag)
{
    _stage.emplace(stage);
    const int eventId = stage.info.eventId;
    _sheet->tag->GetNode().Parent()->SetActive(!tag.empty());
    _sheet->tag->SetText(std::move(tag));
    _sheet->title->SetText(stage.master.title);
    _sheet->getPoint->SetText(StringUtil::ToPriceFormat(stage.master.eventPoint) + " pt");
    const auto showBonus = [this, eventId, memberId = stage.info.memberId]
    { _sheet->bonusPoint->SetText(fmt::format("{} %", EventCardUtil::GetTotalSpecialRate(eventId, memberId))); };
    showBonus();
    Keep(AnswerChanges::stored.Subscribe(showBonus));
    _sheet->rewards->SetItems(stage.GetRewards());
    _sheet->campaignBadgeUnit->UpdateState(eventId);
    Store<UserSupporter>().supportersMap.clear();
    co_await WhenAll(SpriteLoader::quest.LoadBgImage(std::to_string(stage.master.bg), _sheet->backgroundImage),
                     _sheet->enemyCell->ShowCopies(stage.GetEnemies()), InitializeCounters());

    const auto updateCounters = [this](const auto&)
    {
        _sheet->skip->UpdateMaxValue();
        _sheet->special->UpdateMaxValue();
    };
    Keep(Store<UserInfo>().StaminaCount.SubscribeToChanges(updateCounters));
    Keep(ServerObverver::EventUserItem::UpdateSubject.Subscribe(updateCounters));
}

Task<> BaseEventBattlePrepareLayoutSceneController::InitializeCounters()
{
    const auto excluding = [this](Ptr<QuestDetailSkipCell> other)
    {
        return [this, other](int count)
        {
            if (count > 0)
                other->ResetValue();
            OnUpdateStamina();
        };
    };
    const auto explain = [this] { OnClickDisableSpecial(); };
    const int eventId = _stage->info.eventId;

    _sheet->skip->GetNode().Parent()->SetActive(_stage->TakesSkipTickets());
    _sheet->skip->ResetValue();
    const Task<> special =
        _sheet->special->Initialize({.Max = [this] { return std::min(_stage->GetMaxSpecialCount(), GetSkipCap()); },
                                     .EventId = eventId,
                                     .TicketId = _stage->master.specialskipticketId,
                                     .OnValueChanged = excluding(_sheet->skip),
                                     .OnDisablePlus = explain,
                                     .OnDisableMax = explain});
    if (_stage->TakesSkipTickets())
        co_await _sheet->skip->Initialize(
            {.Max = [this] { return std::min(_stage->GetMaxSkipCount(Stamina()), GetSkipCap()); },
             .EventId = eventId,
             .TicketId = _stage->master.skipticketId,
             .OnValueChanged = excluding(_sheet->special)});
    co_await special;
}

void BaseEventBattlePrepareLayoutSceneController::OnUpdateStamina()
{
    const int stamina = Stamina();
    const int cost = _stage->master.stamina;
    const bool isSkipping = _sheet->skip->Value() > 0 || _sheet->special->Value() > 0;
    _sheet->skipButton->SetEnable(isSkipping);
    _sheet->staminaBeforeSkip->SetText(stamina);
    _sheet->staminaAfterSkip->SetText(stamina - cost * _sheet->skip->Value());
    _sheet->staminaBeforePlay->SetText(stamina);
    _sheet->staminaAfterPlay->SetText(stamina - cost);
    _sheet->gotoQuestDeckButton->SetEnable(stamina >= cost && !isSkipping);
}

EventBattleSkipConfirmPopup::Data BaseEventBattlePrepareLayoutSceneController::CreateSkipData() const
{
    const BattleInfo& info = _stage->info;
    const bool isSpecial = _sheet->special->Value() > 0;
    return {.eventId = info.eventId,
            .eventStageType = info.eventStageType,
            .memberId = info.memberId,
            .battleId = info.battleId,
            .skipTicketId = isSpecial ? _stage->master.specialskipticketId : _stage->master.skipticketId,
            .useStamina = isSpecial ? 0 : _stage->master.stamina,
            .skipCount = (isSpecial ? _sheet->special : _sheet->skip)->Value(),
            .isSpecialItem = isSpecial};
}

Task<> BaseEventBattlePrepareLayoutSceneController::OnClickSkip()
{
    if (!MaySkip())
        co_return;
    SkipData skip = CreateSkipData();
    const auto choice = co_await EventBattleSkipConfirmPopup::ShowEventBattleSkipConfirmPopup(skip);
    if (!choice)
        co_return;
    skip.deckNo = choice->deckNo;
    if (!choice->wantsDeckPage)
        co_await OnClickSkipExe(skip);
    else if (MayGoToDeck())
        OpenPage(DeckSceneContext{});
}

Task<> BaseEventBattlePrepareLayoutSceneController::OnClickSkipExe(SkipData skip)
{
    if (!MaySkip())
        co_return;
    SkipResult result = co_await PostSkip(skip);
    if (!result)
        co_return;
    if (skip.isSpecialItem)
        co_await EventSMRSpecialItem::Play(skip.skipTicketId);
    if (Exists())
        OpenPage(std::move(*result), {.recordHistory = false});
}

InGameResultSceneContext BaseEventBattlePrepareLayoutSceneController::ResultOf(const SkipData& skip)
{
    return {.stageType = BattleStageType::Event,
            .memberId = skip.memberId,
            .eventId = skip.eventId,
            .eventStageType = skip.eventStageType,
            .battleId = skip.battleId,
            .deckNo = skip.deckNo,
            .isClear = true,
            .eventBonusRate = EventCardUtil::GetTotalSpecialRate(skip.eventId, skip.memberId)};
}

void BaseEventBattlePrepareLayoutSceneController::OnClickGotoQuestDeck()
{
    const BattleInfo& info = _stage->info;
    if (MayGoToDeck())
        OpenPage(QuestDeckSceneContext{.stageType = info.stageType,
                                       .memberId = info.memberId,
                                       .eventId = info.eventId,
                                       .eventStageType = info.eventStageType,
                                       .battleId = info.battleId});
}

Task<> BaseEventBattlePrepareLayoutSceneController::OnClickDisableGoToDeck()
{
    const bool offersAlways = _stage->kind == StageKind::SmrQuest || _stage->kind == StageKind::SmrFlashBattle;
    if (offersAlways || Stamina() < _stage->master.stamina)
        co_await showStaminaRecoveryPopup(StaminaType::STAMINA);
}

void BaseEventBattlePrepareLayoutSceneController::OnClickDisableSkipButton()
{
    if (!_stage->isCleared)
        Say(ExplainsAtCounter(_stage->kind) ? Msg::EVENT_SMR_FLASH_BATTLE_NOT_USE_SPECIAL_SKIP_TICKET
                                            : Msg::EVENT_SKIP_NEEDS_CLEAR);
    else if (DisableSkip())
        Say(Msg::EVENT_NO_SKIP_TICKET_OR_SPECIAL_ITEM);
}

void BaseEventBattlePrepareLayoutSceneController::OnClickDisableSpecial()
{
    if (ExplainsAtCounter(_stage->kind))
        OnClickDisableSkipButton();
    else if (_sheet->special->Value() >= _stage->specialTicketLimit)
        Say(Msg::QUEST_SPECIAL_SKIP_LIMIT);
}

bool BaseEventBattlePrepareLayoutSceneController::DisableSkip() const
{
    return _stage->GetSkipTickets() <= 0 && _stage->GetSpecialTickets() <= 0;
}
