/*
 * Shows which members may appear in the current flash battle term and lets the player enter the
 * battle of the one that is running. The page finds the term once on creation, builds a cell for
 * each member with a costume row, and passes each cell its own data, so cells act without asking
 * the page. The help popup lists every term of the event instead of just the current one. The
 * ticket count is the one part that follows later answers from the server.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventSmrRequests.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "controls/button/BaseButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventInfo.h"
#include "event/smr/flash/FlashBattle.h"
#include "event/smr/flash/FlashBattlePage.h"
#include "event/smr/flash/RareRewardListPopup.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventSmrFlashbattleCostume.h"
#include "masterdata/tables/EventSmrFlashbattleTerm.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/EventContexts.h"
#include "shell/page/PageScheduler.h"

class EventSmrFlashMemberScheduler
    : public PageScheduler<EventSmrFlashMemberSceneContext, LayoutSceneName::EVENT_SMR_FLASH_MEMBER>
{
    Task<> Prepare() override
    {
        // The table is checked for the event only; that none of its terms runs now is no reason to
        // refuse, as the page has a view for it.
        if (!Master<EventSmrFlashbattleTermMasterAccessor>().IsExists(GetContext().eventId))
            Refuse("the event has no flash battles");
        return LoadEventInfoIfUnknown<EventSmrUserPoint, EventSmrUserInfoRequest>(GetContext().eventId);
    }
};
PAGE(EventSmrFlashMemberScheduler)

/// A term and its members.
class EventSmrFlashMemberPopupCell : public Component
{
public:
    // The template that is copied under the parent once per member.
    std::shared_ptr<const Layout> origin; // an image
    Ptr<Node> parent;
    Ptr<BaseText> groupText;
    Ptr<BaseText> termText;
    Ptr<Node> periodMark;
    FIELDS(Component, origin, parent, groupText, termText, periodMark)

    Task<> Initialize(const DTOEventSmrFlashbattleTerm& term)
    {
        groupText->SetText(Message(Msg::EVENT_SMR_FLASH_GROUP, term.id));
        termText->SetText(Message(Msg::EVENT_SMR_COMMON_TERM, FlashBattle::GetTermText(term)));
        // The same test as in GetTerm, so the mark sits on the term whose members the page shows.
        periodMark->SetActive(DateUtil::IsBetween(term.startAt, term.endAt, GameClock::Now()));
        std::vector<Task<>> portraits;
        for (const int memberId : FlashBattle::GetMemberIds(term))
            portraits.push_back(SpriteLoader::member.LoadMemberImage(origin->Instantiate(*parent).Get<Image>(),
                                                                     MemberSizeType::S, memberId));
        // The images are awaited together, so one slow portrait doesn't hold up the start of the
        // others' waiting.
        return WhenAll(std::move(portraits));
    }
};
COMPONENT(EventSmrFlashMemberPopupCell)

/// Who appears when.
class EventSmrFlashMemberPopup : public BasePopup
{
public:
    static inline const LayoutOf<EventSmrFlashMemberPopup> LAYOUT{LayoutPopupName::EVENT_SMR_FLASH_MEMBER_POPUP};

    std::shared_ptr<const Layout> origin;
    Ptr<Node> parent;
    FIELDS(BasePopup, origin, parent)

    Task<> SetData(int eventId)
    {
        std::vector<Task<>> cells;
        // Past and coming terms are listed too, in the order of the master.
        for (const auto& term : Master<EventSmrFlashbattleTermMasterAccessor>().All(eventId))
            cells.push_back(origin->Instantiate(*parent).Get<EventSmrFlashMemberPopupCell>()->Initialize(term));
        return WhenAll(std::move(cells));
    }
};
COMPONENT(EventSmrFlashMemberPopup)

class EventSmrFlashMemberCell : public Component
{
public:
    struct Data
    {
        int EventId = 0;
        int MemberId = 0;
        // Filled from the costume's image list column.
        std::string CostumeId;
        bool IsActive = false;
    };

    Ptr<Image> image;
    Ptr<BaseButton> button;
    Ptr<BaseText> member;
    Ptr<Node> isOff;
    Ptr<Node> isOn;
    FIELDS(Component, image, button, member, isOff, isOn)

    Task<> Initialize(Data data)
    {
        // Kept because the clicks come long after this call.
        _data = data;
        isOn->SetActive(data.IsActive);
        isOff->SetActive(!data.IsActive);
        // Follows the same flag as the two marks, so it is enabled just for the member whose
        // battle runs.
        button->SetEnable(data.IsActive);
        member->SetText(Master<MemberMasterAccessor>().Require(data.MemberId).name);
        return SpriteLoader::member.LoadStoryMemberImage(data.MemberId, data.CostumeId, image);
    }

    void OnClick()
    {
        // The flag dates from the creation of the cell, so the time is checked again here; a
        // battle that has ended since brings the notice.
        EventSmrFlashBattleBaseLayoutSceneUtil::ProcessScene(MakePage(EventSmrFlashBattleDifficutlySelectionContext{
                                                                 .eventId = _data.EventId, .memberId = _data.MemberId}),
                                                             _data.EventId);
    }

    Task<> OnReward()
    {
        // Doesn't look at the active flag: the rewards of members who aren't appearing now can be
        // viewed as well.
        return EventSmrFlashBattleRareRewardListPopup::ShowFlashBattleRareRewardListPopup(
            {_data.EventId, _data.MemberId});
    }

private:
    Data _data;
};
COMPONENT(EventSmrFlashMemberCell, OnClick, OnReward)

/// The members who may appear in this term; outside every term there are none.
class EventSmrFlashMemberLayoutSceneController : public EventSmrFlashBattleBaseLayoutSceneController
{
public:
    Ptr<Node> parent;
    std::shared_ptr<const Layout> origin;
    Ptr<Node> _termInfo;
    Ptr<Node> _noTerm;
    Ptr<BaseText> title;
    Ptr<Image> ticketIcon;
    Ptr<BaseText> quantity;
    FIELDS(BaseLayoutSceneController, parent, origin, _termInfo, _noTerm, title, ticketIcon, quantity)

    Task<> OnClickHelp() override { co_await OpenPopup<EventSmrFlashMemberPopup>(EventId()); }

protected:
    Task<> OnCreate() override
    {
        const DTOEventSmrFlashbattleTerm* term = FlashBattle::GetTerm(EventId());
        // No term and a term without readable ids both end as an empty list, so one test covers
        // them. A list with members also proves that the term isn't null, which the title below
        // relies on.
        const std::vector<int> memberIds = term ? FlashBattle::GetMemberIds(*term) : std::vector<int>();
        _termInfo->SetActive(!memberIds.empty());
        _noTerm->SetActive(memberIds.empty());
        if (memberIds.empty())
            co_return;
        title->SetText(Message(Msg::EVENT_SMR_FLASH_TERM, FlashBattle::GetTermText(*term)));
        // One ticket is shown for the whole page, taken from the first member's stages; the list
        // must not be empty here.
        const int ticketId = FlashBattle::GetTicketId(EventId(), memberIds.front());
        // Subscribed before the wait, so that an answer stored while the images load still renews
        // the count. The subscription is handed to the page to keep.
        Keep(AnswerChanges::stored.Subscribe([this, ticketId] { UpdateTicketQuantity(ticketId).Forget(); }));
        co_await WhenAll(CreateMemberList(memberIds), UpdateTicketQuantity(ticketId));
    }

private:
    Task<> CreateMemberList(const std::vector<int>& memberIds)
    {
        // 0 stands for nobody: with members 3 and 5 and a battle against 5 only the second cell is
        // active, and without a battle none is.
        const int activeId = FlashBattle::IsFlashBattleOretuccurring() ? FlashBattle::GetMemberId() : 0;
        std::vector<Task<>> cells;
        for (const int id : memberIds)
            if (const auto* costume = Master<EventSmrFlashbattleCostumeMasterAccessor>().Find(EventId()).Find(id))
                cells.push_back(origin->Instantiate(*parent).Get<EventSmrFlashMemberCell>()->Initialize(
                    {EventId(), id, costume->imageList, id == activeId}));
        return WhenAll(std::move(cells));
    }

    Task<> UpdateTicketQuantity(int ticketId)
    {
        // The text is set before the task is returned, so the count doesn't wait for the icon.
        quantity->SetText(StringUtil::ToPriceFormat(Store<EventUserItem>().GetNumberByItemId(EventId(), ticketId)));
        // 0 means that the member has no stages and so no ticket; the icon is then left alone.
        return ticketId == 0 ? Task<>() : SpriteLoader::reward.LoadEventItemImage(ticketId, ticketIcon);
    }
};
COMPONENT(EventSmrFlashMemberLayoutSceneController)
