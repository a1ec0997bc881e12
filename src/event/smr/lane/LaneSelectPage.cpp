/*
 * Lists the lanes of an event with the player's progress and offers a button to the flash battle.
 * On creation the page takes the event id and the state of the flash battle into its fields, and
 * both the lane list and the button are built from them. The state isn't renewed while the page is
 * open, so the picture and the button's target always agree; whether the battle still runs is
 * checked again on the way to it. Lane rows reach the cells as pointers into the master.
 */
#include "controls/list/ScrollRectView.h"
#include "controls/portrait/MemberSUnit.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/flash/FlashBattlePage.h"
#include "event/smr/flash/RareRewardListPopup.h"
#include "event/smr/lane/Lanes.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrFlashbattleCostume.h"
#include "masterdata/tables/EventSmrQuestLane.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"

class EventSmrLaneSelectScheduler
    : public PageScheduler<EventSmrLaneSelectSceneContext, LayoutSceneName::EVENT_SMR_LANE_SELECT>
{
    Task<> Prepare() override
    {
        // An event without lanes would leave the page with an empty list.
        if (!Master<EventSmrQuestLaneMasterAccessor>().IsExists(GetContext().eventId))
            Refuse("the event has no lanes");
        return {};
    }
};
PAGE(EventSmrLaneSelectScheduler)

struct LaneEntry
{
    int eventId = 0;
    // Borrowed from the master and dereferenced unchecked by the cell and the click handler.
    const DTOEventSmrQuestLane* laneMaster = nullptr;
};

class EventSmrSelectLaneListCell : public ListCell<LaneEntry>
{
public:
    // The layout fixes how many portraits there are, whatever the lane's number of members.
    std::vector<Ptr<MemberSUnit>> _memberSUnits;
    Ptr<BaseText> _laneNumber;
    Ptr<BaseText> _laneName;
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _storyNumText;
    Ptr<BaseText> _stageNumText;
    FIELDS(ListCell, _memberSUnits, _laneNumber, _laneName, _memberName, _storyNumText, _stageNumText)

protected:
    void UpdateContent(const LaneEntry& entry) override
    {
        const DTOEventSmrQuestLane& lane = *entry.laneMaster;
        const std::vector<int> memberIds = Lanes::GetMemberIds(lane);
        for (std::size_t i = 0; i < _memberSUnits.size(); ++i)
        {
            // Set both ways, as a cell may be filled again with another lane. With 3 portraits and
            // 2 members the third is hidden; members beyond the last portrait appear only in the
            // name text.
            _memberSUnits[i]->GetNode().SetActive(i < memberIds.size());
            if (i < memberIds.size())
                _memberSUnits[i]
                    ->SetData({.memberId = memberIds[i], .showFavoriteIcon = false, .showGoldDeco = true})
                    .Forget();
        }
        _laneNumber->SetText(Message(Msg::EVENT_LANE_NUMBER, lane.id));
        _laneName->SetText(lane.laneName);
        _memberName->SetText(Lanes::GetMemberNames(lane));

        const auto stories = Lanes::CountReleasedStories(entry.eventId, lane.id);
        const auto stages = Lanes::CountClearedStages(entry.eventId, lane.id);
        // Done before all: 2 released stories out of 5 read "2/5".
        _storyNumText->SetText(fmt::format("{}/{}", stories.done, stories.all));
        _stageNumText->SetText(fmt::format("{}/{}", stages.done, stages.all));
    }
};
COMPONENT(EventSmrSelectLaneListCell)

/// The lanes, and the way to the flash battle.
class EventSmrLaneSelectSceneController : public BaseLayoutSceneController
{
public:
    Ptr<Image> _bgImage;
    Ptr<Node> _flashBattleLogo;
    Ptr<Node> _flashOccurObject;
    Ptr<Image> _flashMemberImage;
    Ptr<BaseText> _flashMemberName;
    Ptr<BaseText> _suggest;
    Ptr<ScrollRectView> _scrollRectView;
    FIELDS(BaseLayoutSceneController, _bgImage, _flashBattleLogo, _flashOccurObject, _flashMemberImage,
           _flashMemberName, _suggest, _scrollRectView)

    /// It leads to what the page shows, also when the flash battle has ended since.
    void OnClickFlashButton()
    {
        // Without a battle the button leads to the list of members who may appear.
        if (!_flashOccur)
            return OpenPage(EventSmrFlashMemberSceneContext{.eventId = _eventId});
        // The stored state may be out of date by now, so the opening goes through the check of the
        // time, which shows the notice if the battle is over.
        EventSmrFlashBattleBaseLayoutSceneUtil::ProcessScene(
            MakePage(
                EventSmrFlashBattleDifficutlySelectionContext{.eventId = _eventId, .memberId = _flashBattleMemberId}),
            _eventId);
    }

    Task<> OnClickRareRewardButton()
    {
        // The id may belong to a battle that has ended; if that member isn't in the current term,
        // the popup starts with its first tab.
        return EventSmrFlashBattleRareRewardListPopup::ShowFlashBattleRareRewardListPopup(
            {_eventId, _flashBattleMemberId});
    }

protected:
    Task<> OnCreate() override
    {
        // These three fields come first, because both builders below read them.
        _eventId = GetSceneContext<EventSmrLaneSelectSceneContext>().eventId;
        _flashBattleMemberId = FlashBattle::GetMemberId();
        _flashOccur = FlashBattle::IsFlashBattleOretuccurring();
        CreateLaneList();
        co_await WhenAll(CreateFlashBattleButton(), SpriteLoader::events.LoadEventBg(_eventId, _bgImage));
    }

private:
    Task<> CreateFlashBattleButton()
    {
        // The running battle and the plain logo exclude each other.
        _flashOccurObject->SetActive(_flashOccur);
        _flashBattleLogo->SetActive(!_flashOccur);
        _suggest->SetText(Message(Msg::EVENT_SMR_FLASH_BATTLE_SUGGEST));
        // The stored member id is only shown for a running battle, since it may be that of the
        // last one.
        if (!_flashOccur)
            co_return;
        _flashMemberName->SetText(Master<MemberMasterAccessor>().Require(_flashBattleMemberId).name);
        if (const auto* costume =
                Master<EventSmrFlashbattleCostumeMasterAccessor>().Find(_eventId).Find(_flashBattleMemberId))
            co_await SpriteLoader::member.LoadStoryMemberImage(costume->id, costume->questCostume, _flashMemberImage);
    }

    void CreateLaneList()
    {
        std::vector<LaneEntry> lanes;
        // Taken by reference, because the entry keeps the address of the row.
        for (const DTOEventSmrQuestLane& lane : Master<EventSmrQuestLaneMasterAccessor>().All(_eventId))
            lanes.push_back({_eventId, &lane});
        _scrollRectView->OnItemClicked<LaneEntry>(
            [](LaneEntry lane)
            { OpenPage(EventSmrQuestListSceneContext{.eventId = lane.eventId, .laneId = lane.laneMaster->id}); });
        _scrollRectView->SetItems(std::move(lanes));
    }

    int _eventId = 0;
    int _flashBattleMemberId = 0;
    bool _flashOccur = false;
};
COMPONENT(EventSmrLaneSelectSceneController, OnClickFlashButton, OnClickRareRewardButton)
