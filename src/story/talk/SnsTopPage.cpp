/*
 * Shows the key talks of one route as a messenger's room list and decides where the player goes
 * from there. The scheduler checks the route before the scene relies on it. The scene builds its
 * rooms from the stored progress, opens a talk on a tap and rebuilds the list when that talk
 * reports back. The backType in the shared scene context steers the flow: a first read goes on to
 * the between story once the talks are read, while other visits can use the back button.
 */
#include "api/endpoints/LoveRequests.h"
#include "controls/button/BaseButton.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/LoveKeytalk.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/Member.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/screen/YarboResolutionManager.h"
#include "story/StoryUtil.h"
#include "story/talk/TalkPopups.h"
#include "story/talk/TalkScript.h"
#include "story/talk/TalkViewController.h"

using BackType = SnsTopSceneContext::BackType;

class SnsTopPageScheduler : public PageScheduler<SnsTopSceneContext, LayoutSceneName::SNS_TOP>
{
    Task<> Prepare() override
    {
        const SnsTopSceneContext& talks = GetContext();
        auto& routes = Master<LoveRouteMasterAccessor>();
        // An unknown member becomes a null route here, so it meets the same refusal as an unknown
        // route.
        const DTOLoveRoute* route =
            routes.IsExists(talks.memberId) ? routes.Find(talks.memberId).Find(talks.routeId) : nullptr;
        const auto reached = Store<UserLoveRoute>().GetByMemberId(talks.memberId);
        // The null tests must stand before the fields they guard. A route is open up to the
        // released one: with releasedLoveRouteId 4, route 4 passes and route 5 is refused.
        if (!route || route->keytalkId1 == 0 || !reached || reached->releasedLoveRouteId < route->id)
            Refuse(fmt::format("member {} has no open talks on a route {}", talks.memberId, talks.routeId));
        co_return;
    }
};
PAGE(SnsTopPageScheduler)

struct TalkRoom
{
    int keyTalkId = 0;
    bool isEnded = false;
    int dummyIndex = -1; // from 0: somebody else's room, which only fills the list
};

class SnsTopTalkListUnitComponent : public ListCell<TalkRoom>
{
public:
    Ptr<Node> _main;
    Ptr<Image> _dummy; // with a frame for each
    Ptr<Image> _icon;
    Ptr<BaseText> _talkName;
    Ptr<BaseText> _lastMessage;
    Ptr<Node> _unread;
    Ptr<Node> _ended;
    FIELDS(ListCell, _main, _dummy, _icon, _talkName, _lastMessage, _unread, _ended)

protected:
    void UpdateContent(const TalkRoom& room) override
    {
        const bool isDummy = room.dummyIndex >= 0;
        _main->SetActive(!isDummy);
        _dummy->GetNode().SetActive(isDummy);
        // A dummy has no talk behind it, its keyTalkId stays 0, so it must leave before the
        // lookups below.
        if (isDummy)
            return _dummy->SetFrame(room.dummyIndex);

        const int memberId = Master<LoveKeytalkMasterAccessor>().GetFirstMessageMemberId(room.keyTalkId);
        SpriteLoader::member.LoadMemberImage(_icon, MemberSizeType::S, memberId).Forget();
        _talkName->SetText(Master<MemberMasterAccessor>().GetMemberName(memberId));
        // An unread room stays without text, as GetTalkMessage would show how the talk ends.
        _lastMessage->SetText(room.isEnded ? GetTalkMessage(room.keyTalkId) : std::string());
        _unread->SetActive(!room.isEnded);
        _ended->SetActive(room.isEnded);
    }

private:
    static std::string GetTalkMessage(int keyTalkId)
    {
        std::string text = Sns::TalkScript(keyTalkId).GetLastText();
        // Line breaks become spaces, so a message of several lines runs on as one in the preview.
        std::ranges::replace(text, '\n', ' ');
        return StoryUtil::ReplaceUserName(text);
    }
};
COMPONENT(SnsTopTalkListUnitComponent)

/// The three talks of a turning point, as the rooms of a messenger.
class SnsTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<ScrollRectView> _scrollRectView;
    Ptr<Node> _backButton;
    Ptr<Animator> _description;
    Ptr<BaseText> _descriptionText;
    FIELDS(BaseLayoutSceneController, _scrollRectView, _backButton, _description, _descriptionText)

    void OnClickMenu() { TalkMenuPopup::ShowTalkMenuPopup({Talks().memberId, Talks().routeId}).Forget(); }

    Task<> OnClickBack() override
    {
        using Page = LoveMemberMainPageContext;
        const SnsTopSceneContext& talks = Talks();
        // With FirstRead neither branch applies and the player stays on the page.
        if (talks.backType == BackType::TurningPointPage)
            StoryUtil::LeaveTalks(MakeChoicePage());
        else if (talks.backType == BackType::LoveStoryPage)
            StoryUtil::LeaveTalks(MakePage(
                Page{.memberId = talks.memberId,
                     .pageType = talks.routeId >= ClearedRouteId() ? Page::PageType::List : Page::PageType::Main,
                     .listType = Page::ListType::LoveStory}));
        return {};
    }

    /// Once, and not before the description has come in.
    Task<> OnClickHideAnimation()
    {
        // Playing "out" changes the state, and that is what turns a second tap away here. A
        // normalised time of 1 means that the animation has run through once.
        if (_description->CurrentState() != "in" || _description->NormalisedTime() < 1)
            co_return;
        _description->Play("out");
        co_await Until([this] { return _description->NormalisedTime() >= 1; }, DestroyToken());
        // Switched off only after the wait, or the way out would not be seen.
        _description->GetNode().SetActive(false);
    }

protected:
    Task<> OnCreate() override
    {
        // An unread talk makes this a first read, whatever the page was opened with. Talks() gives
        // a reference, so the change is written into the context and also reaches OnClickBack and
        // OpenTalkView; it must come before showBack is worked out.
        if (!IsAllRead())
            Talks().backType = BackType::FirstRead;
        showBack = Talks().backType != BackType::FirstRead; // for the back key; the header has gone without its button
        _backButton->SetActive(showBack);
        _descriptionText->SetText(Route().goalMessage);
        _description->GetNode().SetActive(!IsAllRead());

        _scrollRectView->OnItemClicked<TalkRoom>([this](TalkRoom room) { OpenTalkView(room.keyTalkId).Forget(); });
        AddTalkData();
        // False means portrait. Handing the task on makes the creation of the page last until the
        // switch is done.
        return YarboResolutionManager::Instance().SetResolution(false);
    }

    // Whichever way the page is left.
    void Destroyed() override { YarboResolutionManager::Instance().SetResolution(true).Forget(); }

private:
    SnsTopSceneContext& Talks() const { return GetSceneContext<SnsTopSceneContext>(); }
    const DTOLoveRoute& Route() const
    {
        // Find's result is used without a null test: this relies on the scheduler's Prepare having
        // refused a route that does not exist.
        return *Master<LoveRouteMasterAccessor>().Find(Talks().memberId, Talks().routeId);
    }
    bool IsAllRead() const { return Store<UserLoveRoute>().IsAllKeyTalkRead(Talks().memberId, Talks().routeId); }
    // Routes count as cleared up to and including the stored one: with clearedLoveRouteId 4, route
    // 4 is cleared and route 5 is not.
    bool IsCleared() const { return ClearedRouteId() >= Talks().routeId; }

    int ClearedRouteId() const
    {
        const auto reached = Store<UserLoveRoute>().GetByMemberId(Talks().memberId);
        // A member without a record gives 0, so no route with an id from 1 on counts as cleared.
        return reached ? reached->clearedLoveRouteId : 0;
    }

    SceneSchedulerPtr MakeChoicePage() const
    {
        return MakePage(LoveChoicePageContext{.memberId = Talks().memberId, .routeId = Talks().routeId});
    }

    // Builds the whole list anew from the store; it runs at creation and again whenever an open
    // talk calls showAsRead.
    void AddTalkData()
    {
        const SnsTopSceneContext& talks = Talks();
        std::vector<TalkRoom> rooms;
        for (const int id : Master<LoveRouteMasterAccessor>().GetKeyTalkIds(talks.memberId, talks.routeId))
            rooms.push_back(
                {id, IsCleared() || Store<UserLoveRoute>().IsKeyTalkRead(talks.memberId, talks.routeId, id)});
        // The dummies follow the real talks.
        for (const int dummyIndex : {0, 1, 2})
            rooms.push_back({.dummyIndex = dummyIndex});
        _scrollRectView->SetItems(std::move(rooms), false);
    }

    Task<> OpenTalkView(int keyTalkId)
    {
        // A copy, because the page and its context may be gone by the time the talk view closes.
        const SnsTopSceneContext talks = Talks();
        // Outside a first read the request goes out at once and nobody waits for its answer. In a
        // first read nothing is posted from here.
        if (talks.backType != BackType::FirstRead)
            LoveKeyTalkReadRequest().Post({.memberId = talks.memberId, .keytalkId = keyTalkId}).Forget();

        // The talk view may outlive this page; the Ptr is then null and the call does nothing.
        const auto showAsRead = [page = Ptr(this)]
        {
            if (page)
                page->AddTalkData();
        };
        co_await Ask<TalkViewController>({talks.memberId, talks.routeId, keyTalkId, showAsRead});
        // Exists() must come first, since the later tests read the page. With two of three talks
        // read the player stays in the list; the third one leads on.
        if (Exists() && talks.backType == BackType::FirstRead && IsAllRead() && !IsCleared())
            GoToBetweenStory();
    }

    void GoToBetweenStory()
    {
        // The choice page is built here and handed along as the one to follow the story.
        StoryUtil::LeaveTalks(MakePage(StorySceneContext{.nextScheduler = MakeChoicePage(),
                                                         .storyType = StoryType::LOVE,
                                                         .storyId = Route().betweenStoryId,
                                                         .memberId = Talks().memberId,
                                                         .skipTitle = true},
                                       {.recordHistory = false}));
    }
};
COMPONENT(SnsTopLayoutSceneController, OnClickMenu, OnClickHideAnimation)
