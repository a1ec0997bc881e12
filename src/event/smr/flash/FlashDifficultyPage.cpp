/*
 * Shows the stages of one member's flash battle and leads on to preparing a fight, to the rare
 * rewards, to the member list or to giving up. The scheduler checks that the member has stages,
 * then the controller fills the page from the event and member ids of the scene context. Stage
 * rows travel as list items to the cells, and a tapped one supplies the battle id for the next
 * page. Only the remaining time is renewed while the page is open.
 */
#include "api/endpoints/EventSmrBattleRequests.h"
#include "controls/list/GridView.h"
#include "controls/movie/IUiMovieComponent.h"
#include "controls/movie/MovieUtil.h"
#include "controls/movie/UiMovieComponentProvider.h"
#include "controls/text/BaseText.h"
#include "event/smr/EventSmrStageUnit.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/flash/FlashBattlePage.h"
#include "event/smr/flash/RareRewardListPopup.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrFlashbattleCostume.h"
#include "masterdata/tables/EventSmrFlashbattleStage.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "popup/event/GoToEventTop.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/MessagePopup.h"

class EventSmrFlashBattleDifficutlySelectionScheduler
    : public PageScheduler<EventSmrFlashBattleDifficutlySelectionContext,
                           LayoutSceneName::EVENT_SMR_FLASH_BATTLE_DIFFICULTY_SELECTION>
{
    Task<> Prepare() override
    {
        // The same pair of ids is later used by SetupDifficultyList to read the stages.
        if (!Master<EventSmrFlashbattleStageMasterAccessor>().IsExists(GetContext().eventId, GetContext().memberId))
            Refuse("the member has no flash battle");
        return {};
    }
};
PAGE(EventSmrFlashBattleDifficutlySelectionScheduler)

struct FlashStage
{
    int eventId = 0;
    // Points to a master row that the item doesn't own; the cell dereferences it unchecked, so it
    // must be set.
    const DTOEventSmrFlashbattleStage* stage = nullptr;
    bool isCleared = false;
};

class EventSmrFlashBattleListCell : public ListCell<FlashStage>
{
protected:
    void UpdateContent(const FlashStage& item) override
    {
        Get<EventSmrStageUnit>()->SetData(item.eventId, *item.stage, item.isCleared);
    }
};
COMPONENT(EventSmrFlashBattleListCell)

/// The hub of a running flash battle: its member, the time that is left, and his stages.
class EventSmrFlashBattleDifficultySelectionLayoutSceneController : public EventSmrFlashBattleBaseLayoutSceneController
{
public:
    Ptr<UiMovieComponentProvider> _uiMovieComponentProvider;
    Ptr<Node> _movieRoot;
    Ptr<GridView> _gridView;
    Ptr<BaseText> _memberName;
    Ptr<BaseText> _remainingTime;
    // The class in between declares no fields, so the list is tied to the base above it.
    FIELDS(BaseLayoutSceneController, _uiMovieComponentProvider, _movieRoot, _gridView, _memberName, _remainingTime)

    Task<> OnClickRareRewardButton()
    {
        return EventSmrFlashBattleRareRewardListPopup::ShowFlashBattleRareRewardListPopup({EventId(), MemberId()});
    }

    // Opened without a check of the time, because the member page also stands when no battle runs.
    void OnClickAppearingMembersButton() { OpenPage(EventSmrFlashMemberSceneContext{.eventId = EventId()}); }

    Task<> OnClickRetireButton()
    {
        // Taken before the first wait, so that the steps after it need nothing from the page.
        const int eventId = EventId();
        if (!FlashBattle::IsFlashBattleOretuccurring())
            co_return co_await EventSmrFlashBattleBaseLayoutSceneUtil::
                ShowFlashBattleEndDialogAndForceProcessSceneToEventTop(eventId);

        // Anything but a yes leaves the battle and the page as they are.
        if (!co_await Ask<MessagePopup>({.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                         .message = Message(Msg::EVENT_FLASH_BATTLE_RETIRE),
                                         .negativeName = Message(Msg::COMMON_LABEL_NO),
                                         .positiveName = Message(Msg::COMMON_LABEL_YES)}))
            co_return;
        // Only an accepted request leaves the page; after a failed one the player stays here.
        if ((co_await EventSmrBattleFlashRetireRequest().Post({.eventId = eventId})).ok)
            EventUtil::GoToEventTop(eventId, false);
    }

protected:
    Task<> OnCreate() override
    {
        if (const DTOMember* member = Master<MemberMasterAccessor>().Find(MemberId()))
            _memberName->SetText(member->name);
        // Set directly as well, so the text doesn't depend on when the timer first fires.
        UpdateRemainingTime();
        Every(1, [this] { UpdateRemainingTime(); });
        SetupDifficultyList();
        // Comes last, so that the name, the time and the list don't wait for the movie.
        co_await LoadMovie();
    }

private:
    int MemberId() const { return GetSceneContext<EventSmrFlashBattleDifficutlySelectionContext>().memberId; }

    void UpdateRemainingTime() { _remainingTime->SetText(FlashBattle::GetRemainingText()); }

    void SetupDifficultyList()
    {
        std::vector<FlashStage> stages;
        // Has to be a reference: the address of a copy would dangle after its turn of the loop.
        for (const auto& stage : Master<EventSmrFlashbattleStageMasterAccessor>().All(EventId(), MemberId()))
            stages.push_back({EventId(), &stage, FlashBattle::IsCleared(EventId(), MemberId(), stage.id)});
        // The last master row is shown first: rows 1, 2, 3 appear as 3, 2, 1.
        std::ranges::reverse(stages);
        _gridView->OnItemClicked<FlashStage>(
            [this](FlashStage item)
            {
                // Goes through the check of the time, as the battle may have ended while the list
                // was on screen.
                ProcessScene(MakePage(EventSmrFlashBattlePrepareSceneContext{
                    .eventId = EventId(), .battleId = item.stage->id, .memberId = MemberId()}));
            });
        _gridView->SetItems(std::move(stages));
    }

    Task<> LoadMovie()
    {
        const auto* costume = Master<EventSmrFlashbattleCostumeMasterAccessor>().Find(EventId()).Find(MemberId());
        // Without a costume row there is no movie name to build, so the page stays without a
        // movie.
        if (!costume)
            co_return;
        MovieUtil::PlaceMember(*_movieRoot, MemberId());
        // The token ties the endless loop to the life of the page.
        co_await _uiMovieComponentProvider->GetUiMovieComponent().PlayLoop(
            MovieUtil::MemberMovieName(MemberId(), costume->questCostume), DestroyToken());
    }
};
COMPONENT(EventSmrFlashBattleDifficultySelectionLayoutSceneController, OnClickRareRewardButton,
          OnClickAppearingMembersButton, OnClickRetireButton)
