/*
 * Shows the endings of one lane in a row of cells, lets the player turn through the event's lanes,
 * and asks for confirmation before a lane is chosen. SetData and Turn set _current and then call
 * UpdateContent, which fills the cells from the master tables and the player's stored story ids.
 * IsAllClear reads its answer back from those cells, so it holds for the lane on view. The
 * selecting dialog uses it to pick one of the two warnings.
 */
#include "event/mes/MesStoryEnding.h"

#include "api/endpoints/EventMesRequests.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/CollectionExtensions.h"
#include "engine/base/ComponentClass.h"
#include "event/mes/MesLanes.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/EventMesLane.h"
#include "masterdata/tables/EventMesRewardEndLaneClear.h"
#include "masterdata/tables/EventMesStoryEndcategory.h"
#include "masterdata/tables/EventMesStoryEpisode.h"
#include "masterdata/tables/Message.h"
#include "rules/EventMesStoryUtil.h"

/// One place for a reward of an ending.
class MesEndingReward final : public Component
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<Node> _getIcon;
    FIELDS(Component, _icon, _getIcon)

    /// Null leaves the place empty.
    void Initialize(const DataConvertUtil::RewardData* reward, bool isGot)
    {
        _icon->GetNode().SetActive(reward != nullptr);
        _getIcon->SetActive(reward && isGot);
        if (reward)
            _icon->SetData(*reward).Forget();
    }
};
COMPONENT(MesEndingReward)

class MesStoryEndingCell final : public Component
{
public:
    Ptr<Node> _titles; // one for each kind of ending, named like it
    std::vector<Ptr<MesEndingReward>> rewards;
    Ptr<Node> Mask;
    Ptr<Node> Lock;
    FIELDS(Component, _titles, rewards, Mask, Lock)

    bool IsClear = false;

    // isGot comes from the ids that were read and release from those that were released, so an
    // ending can be unlocked while its rewards are not yet marked as got.
    void Initilize(const std::string& endCategory, const std::string& rewardStr, bool isGot, bool release)
    {
        IsClear = isGot;
        Mask->SetActive(!release);
        Lock->SetActive(!release);
        // Titles are matched by node name, so an endCategory without a node of that name leaves no
        // title visible.
        for (Node* title : _titles->Children())
            title->SetActive(title->name == endCategory);
        const auto list = DataConvertUtil::RewardList(rewardStr, true).rewardList;
        // The places decide the length: with three places and two rewards the third gets null, and
        // rewards beyond the places are not shown.
        for (std::size_t i = 0; i < rewards.size(); ++i)
            rewards[i]->Initialize(i < list.size() ? &list[i] : nullptr, isGot);
    }
};
COMPONENT(MesStoryEndingCell)

void BaseMesStoryEnding::SetData(int eventId, int laneId)
{
    _eventId = eventId;
    const auto& lanes = Master<EventMesLaneMasterAccessor>().All(eventId);
    // A lane that is not found gives a negative index, which becomes 0, the first lane.
    _current = std::max(0, CollectionExtensions::FindIndex(lanes, [&](const auto& lane) { return lane.id == laneId; }));
    SpriteLoader::events.LoadMesStoryEndingEventBg(eventId, BG, DestroyToken()).Forget();
    UpdateContent().Forget();
}

const DTOEventMesLane& BaseMesStoryEnding::Lane() const
{
    return Master<EventMesLaneMasterAccessor>().All(_eventId).at(_current);
}

bool BaseMesStoryEnding::IsAllClear() const
{
    // A hidden cell holds no ending of this lane, and its IsClear may come from an earlier one, so
    // it is passed over.
    return std::ranges::all_of(rewards, [](const auto& cell) { return !cell->GetNode().IsActive() || cell->IsClear; });
}

void BaseMesStoryEnding::Turn(int step)
{
    const int count = static_cast<int>(Master<EventMesLaneMasterAccessor>().All(_eventId).size());
    // Adding count keeps the sum from going negative: with 3 lanes, a step left from 0 gives (0 -
    // 1 + 3) % 3 = 2, and a step right from 2 gives 6 % 3 = 0.
    _current = (_current + step + count) % count;
    UpdateContent().Forget();
}

// Not a coroutine: the texts and cells are set before it returns, and the task covers the lane's
// picture alone.
Task<> BaseMesStoryEnding::UpdateContent()
{
    const int laneId = Lane().id;
    _memberNames->SetText(MesLanes::MemberNames(Lane()));

    const auto stories = Store<EventUserStory>().GetByMasterId(_eventId);
    auto cell = rewards.begin();
    for (const DTOEventMesStoryEndcategory& category : Master<EventMesStoryEndcategoryMasterAccessor>().All(_eventId))
    {
        const auto* reward =
            FirstWhere(Master<EventMesRewardEndLaneClearMasterAccessor>().All(_eventId),
                       [&](const auto& row) { return row.laneId == laneId && row.endCategoryId == category.id; });
        // A category with no reward row for this lane takes up no cell, so the next one moves up.
        // Categories beyond the last cell are dropped.
        if (!reward || cell == rewards.end())
            continue;
        const DTOEventMesStoryEpisode* ending = EventMesStoryUtil::FindEnding(_eventId, laneId, category.id);
        // Without stored stories, or without an ending for the category, both answers are false
        // and the cell is shown locked.
        const auto isAmong = [&](std::vector<int> EventUserStoryModel::* ids)
        { return stories && ending && CollectionExtensions::Contains((*stories).*ids, ending->id); };
        (*cell)->GetNode().SetActive(true);
        (*cell++)->Initilize(category.endCategory, reward->rewards, isAmong(&EventUserStoryModel::readStoryIds),
                             isAmong(&EventUserStoryModel::releasedStoryIds));
    }
    // Cells that a longer lane filled before must be hidden again, and this before IsAllClear
    // looks at them.
    for (; cell != rewards.end(); ++cell)
        (*cell)->GetNode().SetActive(false);
    if (CompleteImg)
        CompleteImg->SetActive(IsAllClear());

    return SpriteLoader::events.LoadMesStoryEndingEventTop(_eventId, laneId, member, DestroyToken());
}

COMPONENT(MesStoryEndingListDialog, OnRight, OnLeft)

/// Asks before a run begins.
class MesStorySelectWarnningPopup final : public BasePopup
{
public:
    static inline const LayoutOf<MesStorySelectWarnningPopup> LAYOUT{LayoutPopupName::EVENT_MES_STORY_SELECT_WARNNING};

    Ptr<BaseText> nortice;
    Ptr<BaseText> warnning;
    Ptr<MemberSUnit> icon;
    Ptr<BaseText> member;
    FIELDS(BasePopup, nortice, warnning, icon, member)

    Task<> SetData(int eventId, const DTOEventMesLane& lane)
    {
        const std::string names = MesLanes::MemberNames(lane);
        member->SetText(names);
        nortice->SetText(Message(Msg::EVENT_MES_CHOOSE_LANE, names));
        warnning->SetText(Message(Msg::EVENT_MES_LANE_WARNING));
        return MesLanes::ShowMembers(*icon, eventId, lane);
    }
};
COMPONENT(MesStorySelectWarnningPopup)

/// The same for a lane that has no ending left to find.
class MesStorySelectCompleteWarnningPopup final : public BasePopup
{
public:
    static inline const LayoutOf<MesStorySelectCompleteWarnningPopup> LAYOUT{
        LayoutPopupName::EVENT_MES_STORY_SELECT_COMPLETE_WARNNING};

    Ptr<BaseText> nortice;
    Ptr<BaseText> warnning;
    Ptr<BaseText> completeWarnning;
    FIELDS(BasePopup, nortice, warnning, completeWarnning)

    void SetData(const DTOEventMesLane& lane)
    {
        nortice->SetText(Message(Msg::EVENT_MES_CHOOSE_LANE_AGAIN, MesLanes::MemberNames(lane)));
        warnning->SetText(Message(Msg::EVENT_MES_LANE_WARNING));
        completeWarnning->SetText(Message(Msg::EVENT_MES_LANE_COMPLETE));
    }
};
COMPONENT(MesStorySelectCompleteWarnningPopup)

Task<> MesStoryLaneSelectDialog::OnClickPositive()
{
    // A copy, so that the warning and the request name the same lane even if _current changes
    // during the wait.
    const DTOEventMesLane lane = Lane();
    const bool isSure = co_await (IsAllClear() ? Ask<MesStorySelectCompleteWarnningPopup>(lane)
                                               : Ask<MesStorySelectWarnningPopup>(EventId(), lane));
    // A refusal sends no request, and a failed request leaves the dialog open for another try.
    if (isSure && (co_await EventMesLaneChoiceRequest().Post({.eventId = EventId(), .laneId = lane.id})).ok)
        Close(true);
}

COMPONENT(MesStoryLaneSelectDialog, OnRight, OnLeft)
