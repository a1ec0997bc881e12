/*
 * Switches the ranking page between one ranking list and two reward lists, and loads the ranking
 * for the band that is asked for. A subclass calls Begin first, then ShowOwnRanking or one of the
 * ShowTable overloads as its tabs change. _query holds what is asked, and the filter popup's
 * answer changes its band. ShowOnly raises _lastTurn whenever the view changes, so an answer that
 * comes late can be told from the one still wanted.
 */
#include "event/ranking/BaseRankupComponent.h"

#include "api/endpoints/EventRankingRequests.h"
#include "api/userdata/UserInfo.h"
#include "controls/button/BaseTextButton.h"
#include "controls/input/SelectUnitComponent.h"
#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "shell/popup/BasePopup.h"

/// Chooses which stretch of a ranking is shown.
class RankupFilterPopup : public BasePopup
{
public:
    static inline const LayoutOf<RankupFilterPopup> LAYOUT{LayoutPopupName::EVENT_RANKUP_FILTER_POPUP};

    Ptr<GridView> _toggleGrid;
    FIELDS(BasePopup, _toggleGrid)

    void SetData(const RankupQuery& query)
    {
        std::vector<SelectUnitData> toggles;
        for (RankupQuery::Choice& choice : query.Choices())
            toggles.push_back({.id = choice.band,
                               .label = std::move(choice.label),
                               .type = SelectUnitData::Type::OTHER,
                               .checkType = SelectUnitData::CheckType::RADIO,
                               .callBack = [this](const SelectUnitData& toggle) { Select(toggle.id); }});
        _toggleGrid->SetItems(std::move(toggles));
        // Comes after SetItems because it marks the toggle inside the grid's own items.
        Select(query.band);
    }

    int GetAnswer() const { return _band; }

private:
    void Select(int band)
    {
        _band = band;
        // Sets the mark on every toggle, so that choosing one clears the one before.
        for (SelectUnitData& toggle : _toggleGrid->ItemList<SelectUnitData>())
            toggle.isSelect = toggle.id == band;
        _toggleGrid->RefreshView();
    }

    int _band = 0;
};
COMPONENT(RankupFilterPopup)

namespace
{

using Users = std::optional<Rows<EventRankingUserModel>>;

template<class Request>
Task<Users> Send(decltype(Request::requestBody) post)
{
    // A failed request gives nullopt, which differs from an answer with no users in it.
    const auto answer = co_await Request().Post(std::move(post));
    co_return answer.ok ? Users(answer->event_ranking_user) : std::nullopt;
}

// Not a coroutine: the query is copied into the request body before the task is returned, so later
// changes to _query do not reach a request under way.
Task<Users> GetRankingData(const RankupQuery& query)
{
    const bool isOwn = query.band == RankupQuery::OWN_RANKUP_INDEX;
    const int eventId = query.eventId, type = std::to_underlying(query.rankupType);
    switch (EventUtil::GetKind(eventId))
    {
    case EventUtil::Kind::Krs:
        if (isOwn)
            return Send<EventKrsRankingMySelfRequest>({.eventId = eventId, .rankingType = type});
        return Send<EventKrsRankingRangeRequest>(
            {.eventId = eventId, .rankingId = query.band, .memberId = query.memberId, .rankingType = type});
    case EventUtil::Kind::Mes:
        return isOwn ? Send<EventMesRankingMySelfRequest>({.eventId = eventId})
                     : Send<EventMesRankingRangeRequest>({.eventId = eventId, .rankingId = query.band});
    default:
        return isOwn ? Send<EventSmrRankingMySelfRequest>({.eventId = eventId})
                     : Send<EventSmrRankingRangeRequest>({.eventId = eventId, .rankingId = query.band});
    }
}

} // namespace

COMPONENT(BaseRankupComponent, OnClickRankupButton)

void BaseRankupComponent::Begin(const EventRankupSceneContext& data)
{
    _query = {.eventId = data.eventId, .memberId = data.memberId};
    _rankingList->GetContext().Data<ListData>().pointLabel = RewardTables::PointLabel(EventUtil::GetKind(data.eventId));
    // The subclass's override runs here, so whatever it reads must be set before Begin is called.
    ShowStanding();
    Keep(Store<EventRankingMyself>().updateSubject.Subscribe([this](const auto&) { ShowStanding(); }));
    Keep(Store<UserInfo>().userInfoObservable.Subscribe([this](const auto&) { _rankingList->RefreshView(); }));
}

void BaseRankupComponent::SetInfo(std::string text)
{
    _infoText->SetText(std::move(text));
}

void BaseRankupComponent::ShowOnly(const ScrollRectView* list)
{
    ++_lastTurn;
    // Null matches none of the three and hides them all.
    for (const Ptr<ScrollRectView>& one : {_rankingList, _singleList, _multiList})
        one->GetNode().SetActive(one.Get() == list);
}

void BaseRankupComponent::ShowOwnRanking(KrsRankupType rankupType)
{
    _query.rankupType = rankupType;
    _query.band = RankupQuery::OWN_RANKUP_INDEX;
    UpdateRanking().Forget();
}

Task<> BaseRankupComponent::UpdateRanking()
{
    // Must come before turn is taken, since it raises the counter itself. If turn is 5 and a table
    // is opened meanwhile, the counter becomes 6 and the answer is dropped.
    ShowOnly(nullptr);
    _rankupBtn->SetVisible(true);
    for (const RankupQuery::Choice& choice : _query.Choices())
        if (choice.band == _query.band)
            _rankupBtn->SetText(choice.label);

    const int turn = _lastTurn;
    const Users users = co_await GetRankingData(_query);
    // Exists() is tested before _lastTurn, which must not be read once the component is gone.
    // After a failed request the lists stay hidden.
    if (users && Exists() && turn == _lastTurn)
        ShowRanking(*users);
}

void BaseRankupComponent::ShowRanking(const Rows<EventRankingUserModel>& users)
{
    ShowOnly(_rankingList.Get());
    Rows<EventRankingUserModel> ranked = RankupQuery::Ranked(users);
    // The position is found before the rows are moved into the list.
    const int position = _query.Position(ranked, Store<UserInfo>().user->id);
    _rankingList->SetItems(std::move(ranked));
    if (_rankingList->DataCount() > 0)
        _rankingList->JumpTo(position, ListAlignment::Middle);
}

Task<> BaseRankupComponent::OnClickRankupButton()
{
    const std::optional<int> band = co_await Ask<RankupFilterPopup>(_query);
    // Choosing the same band does nothing while its list is shown, but asks the server again if
    // the last request failed and left the list hidden.
    const bool isShown = band == _query.band && _rankingList->GetNode().IsActive(); // not after a refusal
    if (!band || isShown)
        co_return;
    _query.band = *band;
    co_await UpdateRanking();
}

template<class Row>
void BaseRankupComponent::Fill(ScrollRectView& list, RewardTables::Table<Row> table)
{
    ShowOnly(&list);
    _rankupBtn->SetVisible(false);
    list.SetItems(std::move(table.rows));
    // A position past the end stops at the last row: with 10 rows, 12 becomes 9. An empty list has
    // no row to jump to.
    if (list.DataCount() > 0)
        list.JumpTo(std::min(table.position, list.DataCount() - 1), ListAlignment::Upper);
}

void BaseRankupComponent::ShowTable(RewardTables::Table<RewardTables::Single> table)
{
    Fill(*_singleList, std::move(table));
}

void BaseRankupComponent::ShowTable(RewardTables::Table<RewardTables::Multi> table)
{
    Fill(*_multiList, std::move(table));
}
