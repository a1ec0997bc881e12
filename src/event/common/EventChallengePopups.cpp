/*
 * Shows an event's limited terms as tabs, each with its period, the points earned and a list of
 * thresholds. The popup builds the page data once and hands the chosen one to the page, which
 * turns it into cells. The second popup adds receiving: a cell or the positive button posts
 * threshold ids, and an update of the badge subject redraws the cells, the button and the badges.
 * Tab index, page number and position in _pageDatas are the same number, which the lookups rely
 * on.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventMesRequests.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventChallengePageData.h"
#include "event/common/EventDisplay.h"
#include "event/common/EventPopups.h"
#include "masterdata/DateUtil.h"
#include "masterdata/tables/Message.h"
#include "popup/reward/RewardListPopup.h"

using ChallengeStatus = EventChallengePageData::ChallengeStatus;

// What a cell shows, worked out beforehand by Refresh, so that the cell doesn't ask the store
// itself.
struct EventChallengeCellData
{
    EventChallengePageData::Threshold threshold;
    ChallengeStatus status = ChallengeStatus::NOT_ACHIEVED;
    int termPoint = 0;
};

/// A threshold of a term. Its list tells of a wish to receive it as of a clicked item.
class EventChallengeCellUnit : public ListCell<EventChallengeCellData>
{
public:
    Ptr<IconUnitComponent> _itemIcon;
    Ptr<BaseText> _descriptionText;
    Ptr<CommonGauge> _gauge;
    Ptr<Node> _receiveButton, _clear;
    FIELDS(ListCell, _itemIcon, _descriptionText, _gauge, _receiveButton, _clear)

private:
    void UpdateContent(const EventChallengeCellData& data) override
    {
        const int needed = data.threshold.eventPoint;
        // Needs at least one reward in the threshold's string, as value() is taken without a
        // check.
        _itemIcon->SetData(DataConvertUtil::FirstRewardData(data.threshold.rewards).value()).Forget();
        _descriptionText->SetText(Message(Msg::EVENT_CHALLENGE_TXT_GET_POINT, StringUtil::ToPriceFormat(needed)));
        // 300 of 500 points fill 0.6 of the gauge, and 700 fill it just once. Testing for reached
        // first also keeps a threshold of 0 from being a divisor. Without the cast the division
        // would be of integers and give 0.
        _gauge->SetValue(data.termPoint >= needed ? 1 : static_cast<float>(data.termPoint) / needed);
        // At most one of the two nodes is on; below the threshold both are off.
        _receiveButton->SetActive(data.status == ChallengeStatus::ACHIEVED_NOT_RECEIVED);
        _clear->SetActive(data.status == ChallengeStatus::ACHIEVED_AND_RECEIVED);
    }
};
COMPONENT(EventChallengeCellUnit)

/// A term with its period, the points earned in it, and its thresholds.
class EventChallengePage : public Component
{
public:
    static constexpr const char* PERIOD = "yyyy/MM/dd HH:mm";

    Ptr<ScrollRectView> list;
    Ptr<BaseText> _description, _period, _currentPoint;
    Ptr<Image> _bannerImage;
    FIELDS(Component, list, _description, _period, _currentPoint, _bannerImage)

    void Initialize(const EventChallengePageData& data)
    {
        _description->SetText(data.description);
        _period->SetText(fmt::format("{}〜{}まで", DateUtil::StringToDateTime(data.startAt).Format(PERIOD),
                                     DateUtil::StringToDateTime(data.endAt).Format(PERIOD)));
        SpriteLoader::LoadBannerImage("event/s/" + data.banner, _bannerImage).Forget();
        // A newly chosen term starts at the top of its list, while a refresh after an update keeps
        // the place.
        Refresh(data, true);
    }

    void Refresh(const EventChallengePageData& data, bool toTop)
    {
        // Read once, so the label and all the gauges show the same number.
        const int termPoint = data.TermPoint();
        _currentPoint->SetText(EventDisplay::GetPointText(termPoint));
        std::vector<EventChallengeCellData> cells;
        for (const EventChallengePageData::Threshold& threshold : data.points)
            cells.push_back({threshold, data.GetChallengeStatus(threshold), termPoint});
        list->SetItems(std::move(cells), toTop);
    }
};
COMPONENT(EventChallengePage)

/// An event's missions: a tab for each of its limited terms.
class EventChallengePopup : public BasePopup
{
public:
    static inline const LayoutOf<EventChallengePopup> LAYOUT{LayoutPopupName::EVENT_CHALLENGE_POPUP};

    Ptr<TabControllerWithSelectionAnimation> _tabController;
    Ptr<EventChallengePage> _challengePage;
    FIELDS(BasePopup, _tabController, _challengePage)

    void SetData(int eventId)
    {
        _pageDatas = EventChallengePageData::AllOf(eventId);
        _tabController->GetNode().SetActive(!_pageDatas.empty());
        _challengePage->GetNode().SetActive(!_pageDatas.empty());
        // With no terms there is no page 0, and ChangePage would throw from at().
        if (_pageDatas.empty())
            return;

        std::vector<std::string> names;
        for (const EventChallengePageData& data : _pageDatas)
            names.push_back(data.termName);
        const int first = EventChallengePageData::InitialIndex(_pageDatas);
        _tabController->Initialize(first, [this](int index) { ChangePage(index); }, std::move(names));
        // Has to follow the tabs' Initialize: the override in EventMesChallengePopup asks
        // ShownPage, which reads the selected index.
        ChangePage(first);
    }

protected:
    virtual void ChangePage(int index) { _challengePage->Initialize(_pageDatas.at(index)); }
    // Throws if there are no pages, so callers have to rule that out.
    const EventChallengePageData& ShownPage() const { return _pageDatas.at(_tabController->SelectedIndex()); }

    std::vector<EventChallengePageData> _pageDatas;
};
COMPONENT(EventChallengePopup)

/// The same where the player receives the rewards: one by its cell, all of a term by the positive button.
class EventMesChallengePopup : public EventChallengePopup
{
public:
    static inline const LayoutOf<EventMesChallengePopup> LAYOUT{LayoutPopupName::EVENT_MES_CHALLENGE_POPUP};

    void SetData(int eventId)
    {
        // Comes first because an event without terms returns below before ShowReceivable could set
        // the button.
        SetPositiveButtonEnable(false);
        EventChallengePopup::SetData(eventId);
        if (_pageDatas.empty())
            return;
        _challengePage->list->OnItemClicked<EventChallengeCellData>([this](EventChallengeCellData cell)
                                                                    { Receive({cell.threshold.id}).Forget(); });
        // Receive itself redraws nothing; that happens here when the subject fires. The tab and
        // the list's position stay as they are.
        Keep(ServerObverver::EventChallengeBadge::UpdateSubject.Subscribe(
            [this](const auto&)
            {
                _challengePage->Refresh(ShownPage(), false);
                ShowReceivable();
            }));
    }

    Task<> OnClickPositive() override { return Receive(ShownPage().ReceivableIds()); }

private:
    void ChangePage(int index) override
    {
        EventChallengePopup::ChangePage(index);
        ShowReceivable();
    }

    void ShowReceivable()
    {
        // The button speaks for the shown term alone, the badges for every term. With two rewards
        // waiting in tab 0 and none in the open tab 1, the button is off while tab 0 still shows
        // 2.
        SetPositiveButtonEnable(!ShownPage().ReceivableIds().empty());
        for (const EventChallengePageData& data : _pageDatas)
            _tabController->GetTabBadge(data.page)->SetNumber(static_cast<int>(data.ReceivableIds().size()));
    }

    Task<> Receive(std::vector<int> ids)
    {
        // The event and term are read before the wait for the answer, so changing tabs meanwhile
        // doesn't alter the request.
        const auto answer = co_await EventMesChallengeReceiveRequest().Post(
            {.eventId = ShownPage().eventId, .termId = ShownPage().termId, .challengeIds = std::move(ids)});
        // On a failed answer no reward list opens, and the cells are left as they were.
        if (answer.ok)
            co_await OpenPopup<RewardListPopup>(RewardListPopup::InitParam{.rewards = answer->changes->reward});
    }
};
COMPONENT(EventMesChallengePopup)

Task<> ShowEventChallengePopup(int eventId)
{
    co_await OpenPopup<EventChallengePopup>(eventId);
}

// Hands the opened popup on to the caller, where ShowEventChallengePopup drops it.
Task<Ptr<BasePopup>> ShowEventMesChallengePopup(int eventId)
{
    co_return co_await OpenPopup<EventMesChallengePopup>(eventId);
}
