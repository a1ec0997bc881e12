/*
 * Drives the page on which one member is courted, with a tab for quests and one for dates.
 * OnCreate fixes the schedule day, settles which emotion is chosen, and then draws a tab;
 * ChangeTap redraws the current tab from the store and serves as the refresh after a special date
 * ends. The chosen emotion lives in the scene context, where the quest tab and the reward button
 * both read it. The cells are a fixed set of slots that ShowStages fills from the master tables,
 * and a tap on one opens the prepare page. A timer watches the special date and redraws the page
 * when it is over.
 */
#include "api/endpoints/EventKrsBattleRequests.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/button/BaseButton.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventDisplay.h"
#include "event/common/NextReward.h"
#include "event/krs/EventKrsRelationShip.h"
#include "event/krs/KrsClock.h"
#include "event/krs/KrsRelationUnit.h"
#include "event/krs/top/EventKrsMemberPanel.h"
#include "event/ranking/RankupQuery.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsDate.h"
#include "masterdata/tables/EventKrsEmotion.h"
#include "masterdata/tables/EventKrsQuest.h"
#include "masterdata/tables/EventKrsRewardEmotion.h"
#include "masterdata/tables/EventKrsRewardPoint.h"
#include "masterdata/tables/EventKrsSpecialdate.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "popup/event/GoToEventTop.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/MessagePopup.h"
#include "shell/tooltip/YarboTooltipManager.h"

class EventKrsQuestListScheduler
    : public PageScheduler<EventKrsQuestListSceneContext, LayoutSceneName::EVENT_KRS_QUEST_LIST>
{
    Task<> Prepare() override
    {
        // The later lookups by event and member rest on this test.
        if (!KrsUtil::HasMember(GetContext().eventId, GetContext().memberId))
            Refuse(fmt::format("event {} has no member {}", GetContext().eventId, GetContext().memberId));
        co_return;
    }
};
PAGE(EventKrsQuestListScheduler)

class EventKrsBattleListCell : public Component
{
public:
    struct Data
    {
        EventKrsBattlePrepareSceneContext page;
        // Points at a row of the master table and is read only during SetData. The cell itself
        // keeps nothing but the page.
        const BaseDTOEventStage* stage = nullptr;
        std::string message;
        bool isLock = false;
    };

    std::vector<Ptr<Image>> _attributeIcons;
    Ptr<Node> _cleard;
    Ptr<Node> _lock;
    Ptr<BaseButton> _button;
    Ptr<BaseText> _title;
    Ptr<BaseText> _message;
    Ptr<BaseText> _difficulty;
    FIELDS(Component, _attributeIcons, _cleard, _lock, _button, _title, _message, _difficulty)

    void SetData(const Data& data)
    {
        // Set first, because the lines below read the ids from _page, and a later tap opens it.
        _page = data.page;
        EventDisplay::ShowEnemyAttributes(_page.eventId, *data.stage, _attributeIcons);
        _cleard->SetActive(KrsUtil::IsCleared(_page.eventStageType, _page.memberId, _page.battleId));
        _button->SetEnable(!data.isLock);
        _lock->SetActive(data.isLock);
        _title->SetText(data.stage->title);
        _message->SetText(data.message);
        // Difficulty 0 stands for none, so the whole label is hidden with its parent and not
        // merely left blank.
        _difficulty->GetNode().Parent()->SetActive(data.stage->difficulty != 0);
        _difficulty->SetText(KrsUtil::GetDifficultyName(data.stage->difficulty));
    }

    void OnClick() { OpenPage(_page); }

private:
    EventKrsBattlePrepareSceneContext _page;
};
COMPONENT(EventKrsBattleListCell, OnClick)

/// Where the member is courted: quests fill his hearts and earn dates, and dates earn a special date.
class EventKrsQuestListLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _imageBg;
    Ptr<KrsClock> _clock;
    Ptr<UiMovieComponentProvider> _uiMovieComponentProvider;
    Ptr<Node> _movieRootRect;
    Ptr<TabControllerWithSelectionAnimation> _tabs;
    Ptr<NextRewardUnit> _nextReward;
    std::vector<Ptr<EventKrsBattleListCell>> _stages;
    Ptr<CommonGauge> _gauge;
    Ptr<Node> _gaugeRoot;
    Ptr<BaseText> _gaugeText;
    Ptr<BaseText> _dateRemainNum;

    std::vector<Ptr<Node>> _questParts;
    Ptr<EventKrsRelationShip> _eventKrsRelationShip;
    Ptr<TabControllerWithSelectionAnimation> _emotion;
    std::vector<Ptr<KrsRelationHeartUnit>> _heartUnits;

    std::vector<Ptr<Node>> _dateParts;
    Ptr<Node> _dateHeader;
    Ptr<Node> _specialDateObject;
    Ptr<BaseText> _specialRemain;
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _eventRank;
    Ptr<BaseText> _eventPoint;
    FIELDS(BaseLayoutSceneController, _imageBg, _clock, _uiMovieComponentProvider, _movieRootRect, _tabs, _nextReward,
           _stages, _gauge, _gaugeRoot, _gaugeText, _dateRemainNum, _questParts, _eventKrsRelationShip, _emotion,
           _heartUnits, _dateParts, _dateHeader, _specialDateObject, _specialRemain, _memberName, _eventRank,
           _eventPoint)

    Task<> OnClickBack() override { co_return EventUtil::GoToEventTop(EventId(), false); }

    void OnClickRewardInfo()
    {
        using ListType = EventRankupSceneContext::ListType;
        constexpr int compositeReward = 2;
        EventRankupSceneContext page{.eventId = EventId(),
                                     .listType = ListType::Reward,
                                     .memberId = MemberId(),
                                     .rankupType = std::to_underlying(KrsRankupType::BoyFriendRankup)};
        // The date tab keeps the point rewards set above. The quest tab asks for the rewards of
        // the chosen emotion instead.
        if (_currentType == TabType::QUEST)
        {
            page.listType = ListType::RelationReward;
            page.rewardType = compositeReward;
            page.relationRewardType = Context().emotionId;
        }
        OpenPage(page, {.force = true});
    }

    Task<> OnClickSpecialDateRetire()
    {
        if (!co_await Ask<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                         .message = Message(Msg::EVENT_END_SPECIAL_DATE),
                                         .negativeName = Message(Msg::COMMON_LABEL_NO),
                                         .positiveName = Message(Msg::COMMON_LABEL_YES)}))
            co_return;
        if ((co_await EventKrsBattleSpecialdateRetireRequest().Post({.eventId = EventId(), .memberId = MemberId()})).ok)
            ChangeTap(_currentType);
    }

protected:
    Task<> OnCreate() override
    {
        const DTOEvents& event = Master<EventsMasterAccessor>().Require(EventId());
        SetPageTitle(event.name);
        // Read once, so the hearts and rewards keep to the day on which the page was opened even
        // if the date changes meanwhile.
        _scheduleId = KrsUtil::GetToday(EventId());

        PlayKrsMemberMovie(_uiMovieComponentProvider, _movieRootRect, EventId(), MemberId()).Forget();
        UpdateMemberRank();
        // Must come before ChangeTap: the quest tab looks up the chosen emotion's row by id, and
        // the context may still hold 0 until this has run.
        InitEmotion();

        const KrsEventStageType from = Context().eventStageType;
        // A running special date leads to the date tab wherever the player comes from. Otherwise
        // the stage type in the context decides, so a player returning from a date lands among the
        // dates again.
        const bool isDating =
            IsSpecialDate() || from == KrsEventStageType::Date || from == KrsEventStageType::SpecialDate;
        const TabType type = isDating ? TabType::DATE : TabType::QUEST;
        _tabs->Initialize(std::to_underlying(type), [this](int index) { ChangeTap(TabType(index)); });
        ChangeTap(type);
        co_await UpdateBg();
        // Starts only after the first drawing is complete.
        Every(1, [this] { WatchSpecialDate(); });
    }

private:
    enum class TabType
    {
        QUEST,
        DATE,
    };

    // Gives a changeable reference although the method is const, because InitEmotion and the
    // emotion tabs write their choice into the context.
    EventKrsQuestListSceneContext& Context() const { return GetSceneContext<EventKrsQuestListSceneContext>(); }
    int EventId() const { return Context().eventId; }
    int MemberId() const { return Context().memberId; }
    bool IsSpecialDate() const { return Store<EventKrsUserMember>().IsSpecialDateProcessing(MemberId()); }

    void UpdateMemberRank()
    {
        const EventRankingMyselfModel& myself = Store<EventRankingMyself>().GetEventRankingMyself();
        _memberName->SetText(KrsUtil::GetMemberName(MemberId()));
        _eventRank->SetText(EventDisplay::GetRankText(myself.totalMemberRanking));
        _eventPoint->SetText(EventDisplay::GetPointText(myself.totalMemberPoint));
    }

    void InitEmotion()
    {
        // One maximum for the day and the member, shared by the hearts.
        const int max = Master<EventKrsRewardEmotionMasterAccessor>().GetHeartMax(EventId(), MemberId(), _scheduleId);
        for (int i = 0; i < std::ssize(_heartUnits); ++i)
        {
            _heartUnits[i]->SetMaxValue(max);
            // The units stand in the order of the emotions, whose ids start at 1, so unit 0 shows
            // emotion 1.
            _heartUnits[i]->SetValue(KrsUtil::GetEmotionPoint(MemberId(), _scheduleId, i + 1));
        }

        std::vector<int> ids;
        std::vector<std::string> names;
        for (const DTOEventKrsEmotion& emotion : Master<EventKrsEmotionMasterAccessor>().All(EventId()))
        {
            ids.push_back(emotion.id);
            names.push_back(emotion.name);
        }
        // A reference, so the assignments below change the scene context itself.
        int& emotionId = Context().emotionId;
        // A choice that is already in the context stays. Failing that, a player who comes from a
        // quest gets that quest's emotion, so the page opens where they left it.
        if (emotionId == 0 && Context().eventStageType == KrsEventStageType::Quest)
            if (const auto* played = FirstWith(Master<EventKrsQuestMasterAccessor>().All(EventId(), MemberId()),
                                               &BaseDto::id, Context().battleId))
                emotionId = played->emotionId;
        // Catches a 0 that is still unset as well as an id that this event does not have. The
        // table needs at least one emotion, as at(0) throws on an empty list.
        if (std::ranges::count(ids, emotionId) == 0)
            emotionId = ids.at(0);
        // The ids are copied into the lambda, because it is called on later taps when this
        // function's list is gone.
        const auto changeEmotion = [this, ids](int index)
        {
            Context().emotionId = ids.at(index);
            UpdateQuestInfo();
        };
        // The tabs work with positions, not ids: with ids 1, 2, 3 and emotion 2 the index is 1.
        // The search cannot miss, since the step above made sure that the id is listed.
        _emotion->Initialize(static_cast<int>(std::ranges::find(ids, emotionId) - ids.begin()), changeEmotion, names);
    }

    // Also called with the current tab, as a way to redraw it after the member's data has changed.
    void ChangeTap(TabType type)
    {
        _currentType = type;
        for (const auto& part : _questParts)
            part->SetActive(type == TabType::QUEST);
        for (const auto& part : _dateParts)
            part->SetActive(type == TabType::DATE);

        const int dates = KrsUtil::GetMember(MemberId()).dateRemainCount;
        // The badge calls for dates that can be played now, so it stays off during a special date
        // even if ordinary dates remain.
        _tabs->GetTabBadge(std::to_underlying(TabType::DATE))->SetActive(dates > 0 && !IsSpecialDate());
        _dateRemainNum->SetText(dates);
        type == TabType::QUEST ? UpdateQuestInfo() : UpdateDateInfo();
    }

    void UpdateQuestInfo()
    {
        const int emotionId = Context().emotionId;
        _eventKrsRelationShip->SetData(EventId(), MemberId());
        // Only the heart of the chosen emotion is visible; the others keep their values from
        // InitEmotion.
        for (int i = 0; i < std::ssize(_heartUnits); ++i)
            _heartUnits[i]->GetNode().SetActive(i + 1 == emotionId);
        // The date tab hides the gauge during a special date, so it has to be switched on again
        // here.
        _gaugeRoot->SetActive(true);
        // The quest tab shows the gauge that leads to a date; the date tab uses the same gauge for
        // the way to a special date.
        ShowGauge(KrsUtil::GetMember(MemberId()).dateGauge, KrsConstant::GAUGE_DATE_MAX);
        ShowStages<EventKrsQuestMasterAccessor>(KrsEventStageType::Quest, false, [&](const DTOEventKrsQuest& quest)
                                                { return quest.emotionId == emotionId; });

        const auto next = FindNextReward(
            Master<EventKrsRewardEmotionMasterAccessor>().All(EventId(), emotionId, MemberId()),
            &DTOEventKrsRewardEmotion::emotionPoint, KrsUtil::GetEmotionPoint(MemberId(), _scheduleId, emotionId),
            [this](const DTOEventKrsRewardEmotion& reward)
            { return reward.scheduleId == _scheduleId && reward.pickUpFlag == 1; });
        _nextReward->_title->SetText(Message(Msg::COMMON_LABEL_REWARD_OF,
                                             Master<EventKrsEmotionMasterAccessor>().Find(EventId(), emotionId)->name));
        if (next.row)
            _nextReward->Show(next.row->rewards, fmt::format("あと {}", next.remaining), next.isAllObtained).Forget();
        else // between the halves it is no day, and there is nothing to obtain
            _nextReward->Show("", "-", false).Forget();
    }

    void UpdateDateInfo()
    {
        const EventKrsUserMemberModel member = KrsUtil::GetMember(MemberId());
        const bool isSpecial = IsSpecialDate();
        // Dates have no emotion to filter by, so each row passes.
        const auto any = [](const auto&) { return true; };
        // The special date's panel takes the place of the ordinary header and gauge, so the three
        // are switched together.
        _specialDateObject->SetActive(isSpecial);
        _dateHeader->SetActive(!isSpecial);
        _gaugeRoot->SetActive(!isSpecial);
        _specialRemain->SetText(KrsUtil::GetSpecialDateRemainText(MemberId()));
        ShowGauge(member.specialdateGauge, KrsConstant::GAUGE_SPECIALDATE_MAX);
        if (isSpecial)
            ShowStages<EventKrsSpecialdateMasterAccessor>(KrsEventStageType::SpecialDate, false, any);
        else
            ShowStages<EventKrsDateMasterAccessor>(KrsEventStageType::Date, member.dateRemainCount == 0, any);
        // The clock depends on whether a special date runs, which may have changed since the last
        // drawing. The tab does not wait for the load.
        UpdateBg().Forget();

        _nextReward->_title->SetText(Message(Msg::EVENT_NEXT_POINT_REWARD));
        _nextReward
            ->ShowPointReward(Master<EventKrsRewardPointMasterAccessor>().All(EventId(), MemberId()),
                              KrsUtil::GetPoints(MemberId()))
            .Forget();
    }

    void ShowGauge(int value, std::string_view maxName)
    {
        const int max = KrsUtil::GetConstant(EventId(), maxName);
        // A gauge beyond its maximum shows as full and not as more than 100%. The constant must be
        // above zero, since it is the divisor in both lines below.
        const int filled = std::clamp(value, 0, max);
        _gauge->SetValue(static_cast<float>(filled) / static_cast<float>(max));
        // Whole division rounds down, so 199 of 200 reads 99%, and 100% appears only when the
        // gauge is really full.
        _gaugeText->SetText(fmt::format("{}%", filled * 100 / max));
    }

    /// The hardest first.
    template<class Table>
    void ShowStages(KrsEventStageType type, bool isLock, auto isShown)
    {
        std::vector<EventKrsBattleListCell::Data> cells;
        // The cells take the address of the row, so the loop variable must stay a reference; a
        // copy would be gone before SetData reads it.
        for (const auto& stage : Master<Table>().All(EventId(), MemberId()))
            if (isShown(stage))
                cells.push_back(
                    {{.eventId = EventId(), .battleId = stage.id, .memberId = MemberId(), .eventStageType = type},
                     &stage,
                     stage.message,
                     isLock});
        // Stable, so stages of equal difficulty keep the table's order: 1, 3, 2, 3 becomes 3, 3,
        // 2, 1 with the earlier 3 in front.
        std::ranges::stable_sort(cells, std::greater(), [](const auto& cell) { return cell.stage->difficulty; });
        // The number of slots is fixed by the layout. Spare slots are hidden, and stages beyond
        // the last slot are not shown.
        for (std::size_t i = 0; i < _stages.size(); ++i)
        {
            _stages[i]->GetNode().SetActive(i < cells.size());
            if (i < cells.size())
                _stages[i]->SetData(cells[i]);
        }
    }

    Task<> UpdateBg()
    {
        // Both loads run side by side, and the task ends when the slower one has finished.
        return WhenAll(SpriteLoader::events.LoadEventBg(EventId(), _imageBg, KrsUtil::GetBgType(EventId())),
                       _clock->Show(IsSpecialDate()));
    }

    void WatchSpecialDate()
    {
        if (IsSpecialDate())
            _specialRemain->SetText(KrsUtil::GetSpecialDateRemainText(MemberId()));
        // Asked on each tick and not only while the date runs, because at the moment of its end
        // IsSpecialDate may already say no. A true answer brings the message and the redraw.
        if (!Store<EventKrsUserMember>().CheckSpecialDateStatusReset(MemberId()))
            return;
        YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::EVENT_SPECIAL_DATE_END)).Forget();
        ChangeTap(_currentType);
        // The quest tab does not refresh the background and clock by itself, so this covers the
        // case where the date ends while that tab is open.
        UpdateBg().Forget();
    }

    TabType _currentType = TabType::QUEST;
    // The schedule day on which the page was opened, by which emotion points and rewards are
    // looked up.
    int _scheduleId = 0;
};
COMPONENT(EventKrsQuestListLayoutSceneController, OnClickRewardInfo, OnClickSpecialDateRetire)
