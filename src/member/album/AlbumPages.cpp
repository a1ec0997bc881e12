/*
 * Drives two album pages: one shows a member's cards and the events of a month, the other a
 * member's collection in tabs. On the month page a new member or month goes into _currentMemberId
 * or _month, and SetCardImage reads both to redraw the cards; one run may still wait for an image
 * when the next starts, so a counter tells them apart. On the collection page ChangePage picks or
 * makes the page of a tab, and UpdateContent passes the member on to the visible one.
 */
#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "card/view/FullScreenCardViewController.h"
#include "controls/button/BaseTextButton.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Image.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "member/album/AlbumCollectionBase.h"
#include "member/album/AlbumContents.h"
#include "popup/form/DatePickSelectYMPopup.h"
#include "popup/member/MemberSelectPopup.h"
#include "rules/EventUtil.h"
#include "rules/MemberUtil.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "ui/banner/BannerUtil.h"

namespace
{

/// Nothing when the player stays with the one who is shown.
Task<std::optional<int>> AskForMember(int shownMemberId)
{
    const auto ids = co_await Ask<MemberSelectPopup>({.selectMemberIds = {shownMemberId},
                                                      .targetMemberIds = MemberUtil::GetHasCollectionMemberIds(),
                                                      .showPositiveBtn = false});
    // An empty list counts like no answer, and only the first id is used.
    co_return ids && !ids->empty() ? std::optional(ids->front()) : std::nullopt;
}

} // namespace

// ---- By months ----

using AlbumTopPageScheduler = PageScheduler<AlbumTopPageContext, LayoutSceneName::ALBUM_TOP>;
PAGE(AlbumTopPageScheduler)

/// An event's banner, which leads to what the player has kept of it.
class EventBannerSelectCellView : public ListCell<int>
{
public:
    Ptr<BaseAsyncImage> _image;
    FIELDS(ListCell, _image)

    void OnClick()
    {
        if (const int eventId = GetItem(); EventUtil::GetKind(eventId) == EventUtil::Kind::Mes)
            OpenPage(EventStorySceneContext{.eventId = eventId});
        else
            OpenPage(EventCollectionSceneContext{.eventId = eventId});
    }

protected:
    void UpdateContent(const int& eventId) override
    {
        BannerUtil::LoadBannerImage({.bannerId = std::to_string(eventId), .bannerType = BannerType::EVENT_TOP},
                                    *_image);
    }
};
COMPONENT(EventBannerSelectCellView, OnClick)

/// A member's cards of one month, and the events that began in it.
class AlbumTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    std::vector<Ptr<Node>> _typ1; // the places of four cards
    std::vector<Ptr<Node>> _typ2;
    std::vector<Ptr<Node>> _typ3;
    std::vector<Ptr<Node>> _typ4; // of one
    // One set of units serves all layouts: SetCardImage moves them between the places above.
    std::vector<Ptr<CardLImageUnit>> _cards;
    Ptr<BaseTextButton> _datePickBtn;
    Ptr<ScrollRectView> _eventBannerScrollRectView;
    Ptr<Node> _eventBannerArea;
    Ptr<Node> _noEvents;
    Ptr<Node> _noCards;
    Ptr<Image> _memberImage;
    Ptr<BaseText> _memberName;
    Ptr<Node> _goToLoveBtn;
    FIELDS(BaseLayoutSceneController, _typ1, _typ2, _typ3, _typ4, _cards, _datePickBtn, _eventBannerScrollRectView,
           _eventBannerArea, _noEvents, _noCards, _memberImage, _memberName, _goToLoveBtn)

    Task<> OnClickMemberChangeButton()
    {
        if (const auto memberId = co_await AskForMember(_currentMemberId))
            ShowMember(*memberId);
    }

    Task<> OnClickDatePickButton()
    {
        const auto month = co_await DatePickSelectYMPopup::ShowDatePickYMAlbumPopup(_month.year, _month.month, true);
        if (!month)
            co_return;
        // ShowMonth leaves the cards alone, so they need a run of their own here; ShowMember
        // starts one itself.
        ShowMonth(*month);
        SetCardImage().Forget();
    }

    void OnClickGoToLoveBtn() { OpenPage(LoveMemberMainPageContext{.memberId = _currentMemberId}); }

protected:
    Task<> OnCreate() override
    {
        const DateTime now = GameClock::Now();
        // The month must be set first, because ShowMember starts SetCardImage, which reads _month.
        ShowMonth({now.Year(), now.Month()});
        ShowMember(Store<UserInfo>().user->favoriteMemberId);
        co_return;
    }

private:
    void ShowMonth(DatePickSelectYMPopup::Month month)
    {
        _month = month;
        _datePickBtn->SetText(Message(Msg::COMMON_YEAR_MONTH_JAPANESE_FORMAT, month.year, month.month));
        std::vector<int> eventIds = AlbumContents::EventIdsOfMonth(month.year, month.month);
        _eventBannerArea->SetActive(!eventIds.empty());
        _noEvents->SetActive(eventIds.empty());
        // Moved last, since the two lines above still ask whether the list is empty.
        _eventBannerScrollRectView->SetItems(std::move(eventIds));
    }

    void ShowMember(int memberId)
    {
        // Stored before the card run is started at the end, as that run takes the member from the
        // field.
        _currentMemberId = memberId;
        const DTOMember& member = Master<MemberMasterAccessor>().Require(memberId);
        _memberName->SetText(member.nameRoman);
        _goToLoveBtn->SetActive(DateUtil::StringToDateTime(member.endAt) < GameClock::Now());
        SetCardImage().Forget();
    }

    // Callers start this with Forget and do not wait for it, so several runs may overlap.
    Task<> SetCardImage()
    {
        // Suppose run 1 finds no cards and waits for the image while run 2 shows a member who has
        // some: the counter is then 2, so run 1 leaves _noCards hidden when it resumes.
        const int turn = ++_lastTurn;
        const std::vector<int> imageIds = AlbumContents::ImageIdsOfMonth(_currentMemberId, _month.year, _month.month);
        // Hidden until the image has loaded, so that the notice does not appear with the picture
        // of the member before.
        _noCards->SetActive(false);
        for (std::size_t i = 0; i < _cards.size(); ++i)
        {
            Node& card = _cards[i]->GetNode();
            card.SetActive(false);
            // Past this check there is at least one card, so size() - 1 below cannot wrap around.
            if (i >= imageIds.size())
                continue;
            // Indexed by the number of cards minus one: three cards give index 2, which is _typ2,
            // and take its places 0 to 2. The four entries match MostCardsOfMonth; with a higher
            // limit and no further set of places, a fifth card would make at() throw.
            const std::array slotsByCount{&_typ4, &_typ3, &_typ2, &_typ1};
            card.SetParent(*slotsByCount.at(imageIds.size() - 1)->at(i));
            card.Stretch();
            card.SetActive(true);
            _cards[i]->UpdateContent(imageIds[i]);
        }
        if (!imageIds.empty())
            co_return;
        co_await SpriteLoader::member.LoadStoryMemberImage(_currentMemberId, "1_b", _memberImage);
        // The page may be gone after the wait, so the counter is compared only if it still exists.
        if (Exists() && turn == _lastTurn)
            _noCards->SetActive(true);
    }

    int _currentMemberId = 0;
    DatePickSelectYMPopup::Month _month;
    int _lastTurn = 0;
};
COMPONENT(AlbumTopLayoutSceneController, OnClickMemberChangeButton, OnClickDatePickButton, OnClickGoToLoveBtn)

// ---- By collections ----

class AlbumCollectionTopScheduler
    : public PageScheduler<AlbumCollectionTopContext, LayoutSceneName::ALBUM_COLLECTION_TOP>
{
    Task<> Prepare() override
    {
        // The id comes from whoever opened the page, so it is checked against the released members
        // before the page is shown.
        if (std::ranges::count(MemberUtil::GetReleaseMembers(), GetContext().memberId, &DTOMember::id) == 0)
            Refuse("there is no such member");
        co_return;
    }
};
PAGE(AlbumCollectionTopScheduler)

/// All cards or all voices of a member. Each tab is made when it is first seen.
class AlbumCollectionTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    using PageType = AlbumCollectionTopContext::PageType;

    // One tab. The page stays out of FIELDS: it is empty until ChangePage makes it, and is kept
    // from then on.
    struct PageInfo : Record
    {
        PageType pageType = PageType::Card;
        std::string tabTitle;
        std::shared_ptr<const Layout> pageLayout;
        FIELDS(Record, pageType, tabTitle, pageLayout)

        Ptr<AlbumCollectionBase> page;
    };

    std::vector<PageInfo> _pageLayouts;
    Ptr<Node> _contentsRoot;
    Ptr<TabControllerWithSelectionAnimation> _tabController;
    Ptr<BaseText> _memberName;
    FIELDS(BaseLayoutSceneController, _pageLayouts, _contentsRoot, _tabController, _memberName)

    Task<> OnClickMemberChangeButton()
    {
        if (const auto memberId = co_await AskForMember(_currentMemberId))
            UpdateContent(*memberId);
    }

protected:
    Task<> OnCreate() override
    {
        const auto& context = GetSceneContext<AlbumCollectionTopContext>();
        // Must be set before ChangePage, which hands it to the new page through UpdateContent.
        _currentMemberId = context.memberId;
        // Titles follow the order of _pageLayouts, so an index from the tabs can be used on that
        // vector directly.
        std::vector<std::string> titles;
        for (const PageInfo& info : _pageLayouts)
            titles.push_back(info.tabTitle);
        const auto first = std::ranges::find(_pageLayouts, context.pageType, &PageInfo::pageType);
        // A page type that no tab has falls back to the first tab.
        const int tabIndex = first == _pageLayouts.end() ? 0 : static_cast<int>(first - _pageLayouts.begin());
        _tabController->Initialize(tabIndex, [this](int index) { ChangePage(index); }, std::move(titles));
        ChangePage(tabIndex);
        co_return;
    }

private:
    // Calling this again for the same tab makes no second page and just refreshes the member. An
    // index outside the tabs throws in at().
    void ChangePage(int tabIndex)
    {
        PageInfo& chosen = _pageLayouts.at(static_cast<std::size_t>(tabIndex));
        if (!chosen.page)
        {
            chosen.page = chosen.pageLayout->Instantiate(*_contentsRoot).Get<AlbumCollectionBase>();
            // The context may name a member who has been replaced since; the UpdateContent below
            // gives the page the current one.
            chosen.page->OnCreate(GetScheduler()->GetSceneContext<AlbumCollectionTopContext>());
        }
        // Entries are told apart by address, so the loop must go by reference: a copy would match
        // none, and the chosen page would be hidden too.
        for (const PageInfo& info : _pageLayouts)
            if (info.page)
                info.page->GetNode().SetActive(&info == &chosen);
        _currentPage = chosen.page;
        // Hidden pages hear nothing of a change of member, so a page catches up here when it is
        // shown again.
        UpdateContent(_currentMemberId);
    }

    // Needs _currentPage, so ChangePage must have run once before.
    void UpdateContent(int memberId)
    {
        _currentMemberId = memberId;
        _memberName->SetText(Master<MemberMasterAccessor>().Require(memberId).nameRoman);
        _currentPage->UpdateContent(memberId);
    }

    int _currentMemberId = 0;
    Ptr<AlbumCollectionBase> _currentPage;
};
COMPONENT(AlbumCollectionTopLayoutSceneController, OnClickMemberChangeButton)
