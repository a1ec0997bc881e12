/*
 * Runs the page before a love or material stage. The scheduler checks the stage before the
 * controller builds its QuestStage, from which texts, rewards, enemies and limits are read. The
 * skip cell then drives the rest: each report of its count redraws the stamina forecasts and
 * decides which buttons work. A skip goes through the confirm popup, then to the server, then to
 * the result page. A detour to the deck page leaves the count in the page's context, so that
 * OnCreate can take it up again.
 */
#include "api/endpoints/BattleRequests.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserSupporter.h"
#include "battle/log/QuestAnalyticsUtil.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseButton.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "masterdata/tables/Message.h"
#include "quest/ChallengeCount.h"
#include "quest/QuestStage.h"
#include "quest/StageListHistory.h"
#include "quest/detail/QuestDetailCells.h"
#include "quest/detail/QuestDetailSkipCell.h"
#include "quest/detail/QuestSkipConfirmPopup.h"
#include "rules/MissionText.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/header/HeaderUserInfo.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

namespace
{
// Read afresh from the store at each call, so forecasts and skip limits follow a change of
// stamina.
int Stamina()
{
    return Store<UserInfo>().GetStaminaCount(StaminaType::STAMINA);
}

void Say(int message)
{
    YarboTooltipManager::Instance()->ShowPopTooltip(Message(message)).Forget();
}
} // namespace

class QuestDetailPageScheduler : public PageScheduler<QuestDetailPageContext, LayoutSceneName::QUEST_DETAIL>
{
    Task<> Prepare() override
    {
        const BattleInfo stage = StageOf(GetContext());
        // OnCreate and Skip treat whatever isn't Material as Normal, so other types must be
        // stopped here.
        if ((stage.stageType != BattleStageType::Normal && stage.stageType != BattleStageType::Material) ||
            !QuestStage::Exists(stage))
            Refuse("there is no such stage");
        Store<UserBattleMaterialCounter>().UpdateAndResetCountIfDayHasChanged();
        Store<UserSupporter>().supportersMap.clear();
        return {};
    }
};
PAGE(QuestDetailPageScheduler)

class QuestDetailMissionCell : public Component
{
public:
    Ptr<Node> _checkObj;
    Ptr<Node> _openObj;
    Ptr<BaseText> _missionText;
    FIELDS(Component, _checkObj, _openObj, _missionText)

    void Initialize(const std::string& explain, bool isCleared)
    {
        // An empty text hides the whole cell, marks included.
        GetNode().SetActive(!explain.empty());
        _missionText->SetText(explain);
        _checkObj->SetActive(isCleared);
        _openObj->SetActive(!isCleared);
    }
};
COMPONENT(QuestDetailMissionCell)

/// One love or material stage: what awaits the player there, and the ways to play or to skip it.
class QuestDetailLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _backgroundImage;
    Ptr<BaseText> _difficultyText;
    Ptr<BaseText> _stageNameText;
    Ptr<QuestDetailEnemyCell> _enemyCell; // copied for each wave
    std::vector<Ptr<QuestDetailMissionCell>> _missionCells;
    Ptr<ScrollRectView> _rewards;
    Ptr<CampaignBadgeUnit> _campaignBadgeUnit;
    Ptr<BaseText> _remainChallengeCountText;
    Ptr<BaseText> _challengeLimitText;
    Ptr<Node> _challengeCountInfinityText;
    Ptr<QuestDetailSkipCell> _skipCell;
    Ptr<BaseButton> _skipButton;
    Ptr<BaseText> _staminaTextBeforeSkip;
    Ptr<BaseText> _staminaTextAfterSkip;
    Ptr<BaseText> _staminaTextBeforePlay;
    Ptr<BaseText> _staminaTextAfterPlay;
    Ptr<BaseButton> _gotoQuestDeckButton;
    FIELDS(BaseLayoutSceneController, _backgroundImage, _difficultyText, _stageNameText, _enemyCell, _missionCells,
           _rewards, _campaignBadgeUnit, _remainChallengeCountText, _challengeLimitText, _challengeCountInfinityText,
           _skipCell, _skipButton, _staminaTextBeforeSkip, _staminaTextAfterSkip, _staminaTextBeforePlay,
           _staminaTextAfterPlay, _gotoQuestDeckButton)

    void OnClickGotoQuestDeck()
    {
        const BattleInfo& stage = _stage->info;
        OpenPage(QuestDeckSceneContext{
            .stageType = stage.stageType, .memberId = stage.memberId, .battleId = stage.battleId});
    }

    Task<> OnClickDisableGoToDeck()
    {
        // With no challenges left more stamina would not help, so the recovery popup is offered
        // only while some remain.
        if (_stage->GetRemainChallengeCount() > 0)
            return showStaminaRecoveryPopup(StaminaType::STAMINA);
        Say(Msg::QUEST_NO_CHALLENGE_LEFT);
        return {};
    }

    Task<> OnClickSkip()
    {
        // Taken before the popup opens, so the number confirmed is the number skipped, even if the
        // maximum moves meanwhile.
        const int count = _skipCell->Value();
        const auto choice = co_await QuestSkipConfirmPopup::ShowQuestSkipConfirmPopup(
            {.skipTicketId = _stage->master.skipticketId, .useStamina = _stage->master.stamina, .skipCount = count});
        if (!choice)
            co_return;
        if (!choice->wantsDeckPage)
            co_return co_await Skip(count, choice->deckNo);
        // The context carries the count over the visit to the deck page; OnCreate takes it back
        // and reopens the popup.
        GetSceneContext<QuestDetailPageContext>().skipCount = count;
        OpenPage(DeckSceneContext{});
    }

    void OnClickDisableSkipButton()
    {
        // Just the first reason that holds is told: missions, then tickets, then challenges. When
        // none does, as with a count merely left at 0, nothing is said.
        if (!_stage->record.IsCompletedAllMissions())
            Say(Msg::QUEST_SKIP_NEEDS_MISSIONS);
        else if (_stage->GetTickets() <= 0)
            Say(Msg::QUEST_NO_SKIP_TICKET);
        else if (_stage->GetRemainChallengeCount() <= 0)
            Say(Msg::QUEST_NO_CHALLENGE_LEFT);
    }

protected:
    Task<> OnCreate() override
    {
        auto& context = GetSceneContext<QuestDetailPageContext>();
        // Must come before the rest: the steps below read the stage, and the skip cell calls back
        // into this page while it is still being initialized.
        _stage.emplace(StageOf(context));
        tipsCategoryId = context.stageType == BattleStageType::Material ? MaterialCategory : NormalCategory;

        ShowStageInfo();
        _rewards->SetItems(_stage->GetRewards());
        if (context.stageType == BattleStageType::Normal)
            _campaignBadgeUnit->UpdateState();
        co_await WhenAll(SpriteLoader::quest.LoadBgImage(std::to_string(_stage->master.bg), _backgroundImage),
                         _enemyCell->ShowCopies(EnemyWave::AllOf(_stage->master)),
                         _skipCell->Initialize({.Max = [this] { return _stage->GetMaxSkipCount(Stamina()); },
                                                .TicketId = _stage->master.skipticketId,
                                                .OnValueChanged = [this](int count) { OnChangeSkipCount(count); }}));
        // Takes whatever the two sources send, as only the fact of a change matters. The cell asks
        // for the maximum anew and reports back, which redraws the stamina too.
        const auto updateCount = [this](const auto&) { _skipCell->UpdateMaxValue(); };
        Keep(Store<UserInfo>().StaminaCount.SubscribeToChanges(updateCount));
        Keep(ServerObverver::UserItem::UpdateSubject.Subscribe(updateCount));

        // Has to follow the cell's Initialize, which sets the count to 0. The value is bounded
        // again: 5 skips saved with a maximum now of 3 come back as 3, and at 0 the popup stays
        // shut. The exchange clears the context, so one detour reopens the popup once.
        _skipCell->SetValue(std::exchange(context.skipCount, 0));
        if (_skipCell->Value() > 0)
            OnClickSkip().Forget();
    }

private:
    static constexpr int MaterialCategory = 70101;
    static constexpr int NormalCategory = 30121;

    void ShowStageInfo()
    {
        const BaseBattleStage& stage = _stage->master;
        _difficultyText->SetText(_stage->GetDifficultyName());
        _stageNameText->SetText(stage.title);
        // Cells and missions are matched by position; at() throws if the layout has fewer than
        // three cells.
        _missionCells.at(0)->Initialize(GetMissionText(stage.mission1), _stage->record.IsClearedMission1());
        _missionCells.at(1)->Initialize(GetMissionText(stage.mission2), _stage->record.IsClearedMission2());
        _missionCells.at(2)->Initialize(GetMissionText(stage.mission3), _stage->record.IsClearedMission3());

        // An unlimited stage shows the infinity node in place of both numbers, which are filled in
        // all the same but hidden.
        const bool isLimited = _stage->GetChallengeLimit() != QuestStage::Unlimited;
        _challengeCountInfinityText->SetActive(!isLimited);
        _remainChallengeCountText->GetNode().SetActive(isLimited);
        _challengeLimitText->GetNode().SetActive(isLimited);
        ShowRemainChallengeCount(*_remainChallengeCountText, _stage->GetRemainChallengeCount());
        _challengeLimitText->SetText(fmt::format("/{}", _stage->GetChallengeLimit()));
    }

    void OnChangeSkipCount(int count)
    {
        // Also runs with an unchanged count, when stamina or tickets change. With stamina 50, cost
        // 10 and count 3, the skip texts read 50 and 20, those for one play 50 and 40. A count
        // above 0 disables the deck button, so just one of the two ways is open at a time.
        const int cost = _stage->master.stamina;
        _skipButton->SetEnable(count > 0);
        _staminaTextBeforeSkip->SetText(Stamina());
        _staminaTextAfterSkip->SetText(Stamina() - cost * count);
        _staminaTextBeforePlay->SetText(Stamina());
        _staminaTextAfterPlay->SetText(Stamina() - cost);
        _gotoQuestDeckButton->SetEnable(Stamina() >= cost && _stage->GetRemainChallengeCount() > 0 && count == 0);
    }

    /// Null when the server refused.
    template<class Request>
    static Task<std::shared_ptr<const typename Request::Response>> Send(decltype(Request::requestBody) post)
    {
        // The analytics are those of the deck chosen for the skip, so the caller must have set
        // deckNo.
        post.analyticsBattleParams = QuestAnalyticsUtil::GetAnalyticsBattleParamsForSkip(post.deckNo);
        auto answer = co_await Request().Post(post);
        co_return answer.ok ? std::make_shared<typename Request::Response>(std::move(answer.body)) : nullptr;
    }

    Task<> Skip(int count, int deckNo)
    {
        const BattleInfo stage = _stage->info;
        InGameResultSceneContext result{.stageType = stage.stageType,
                                        .memberId = stage.memberId,
                                        .battleId = stage.battleId,
                                        .deckNo = deckNo,
                                        .isClear = true};
        // The stage type decides which of the two responses is asked for; the other stays null.
        // With both null the server refused, and the player stays on this page.
        if (stage.stageType == BattleStageType::Material)
            result.responseMaterialSkip = co_await Send<BattleMaterialSkipRequest>(
                {.battleId = stage.battleId, .skipNum = count, .deckNo = deckNo});
        else
            result.responseNormalSkip = co_await Send<BattleLoveSkipRequest>(
                {.battleId = stage.battleId, .memberId = stage.memberId, .skipNum = count, .deckNo = deckNo});
        if (!result.responseMaterialSkip && !result.responseNormalSkip)
            co_return;
        // Comes after the check for a refusal, so a failed skip leaves the history as it was.
        TrimHistoryToStageList(StageKindOf(stage));
        OpenPage(std::move(result), {.recordHistory = false});
    }

    // Filled at the start of OnCreate and dereferenced unchecked elsewhere, so nothing may use it
    // earlier.
    std::optional<QuestStage> _stage;
};
COMPONENT(QuestDetailLayoutSceneController, OnClickGotoQuestDeck, OnClickDisableGoToDeck, OnClickSkip,
          OnClickDisableSkipButton)
