/*
 * Opens the page of one member's love route and leads from it to stories, talks, battles and
 * albums. The scheduler settles the member or diverts to a story that is due; the controller then
 * wires the callbacks, loads the member with ChangeMember and shows a face with ChangePage. The
 * scene context holds member, face and list type, and most methods read them from there, so it is
 * written before anything is drawn. Taps on the next-story button and on the rows of the list meet
 * in GotoNextScene, GotoStoryScene and GotoQuestDetail. A former member gets a reduced page
 * without arrows to others.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/LoveRequests.h"
#include "api/localsave/Entries.h"
#include "api/localsave/LocalSaveLove.h"
#include "api/userdata/Store.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserVoice.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/badge/PeriodBadges.h"
#include "controls/button/BaseTextButton.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "controls/tutorial/TutorialFocusTarget.h"
#include "core/util/TimelineExtension.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/KareshiStory.h"
#include "masterdata/tables/LoveRoute.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Tips.h"
#include "masterdata/tables/Voice.h"
#include "member/love/LoveMemberListArea.h"
#include "member/love/LoveNotices.h"
#include "member/love/LoveWidgets.h"
#include "popup/confirm/UseItemConfirmPopup.h"
#include "popup/member/FavoriteMember.h"
#include "rules/MemberUtil.h"
#include "rules/TutorialManager.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/contexts/StoryContexts.h"
#include "shell/header/YarboHeaderManager.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/popup/RootPopup.h"
#include "story/StoryUtil.h"

// Settles the member before the page is built, and gives way to another scene if a story between
// two routes is due.
class LoveMemberMainPageScheduler : public PageScheduler<LoveMemberMainPageContext, LayoutSceneName::LOVE_MEMBER_MAIN>
{
    Task<> Prepare() override
    {
        // A reference, so the id chosen here is written back into the context, where the
        // controller reads it.
        int& memberId = GetContext().memberId;
        // An id of 0 leaves the choice to the page: the member shown last, or the constant's
        // member if none was saved. An id that the caller did give must be among the release
        // members.
        if (const int last = LocalSaveLove::Instance().lastSelectedMemberId; memberId == 0)
            memberId = last >= 1 ? last : Constant::DEFAULT_CONCIERGE_MYPAGE_MEMBER_DATA();
        else if (std::ranges::count(MemberUtil::GetReleaseMembers(), memberId, &DTOMember::id) == 0)
            Refuse("there is no such member");
        // A member without a record has not reached a route yet, so there is nothing to check.
        if (const auto reached = Store<UserLoveRoute>().GetByMemberId(memberId))
            CheckBetweenStoryReadTask(memberId, reached->releasedLoveRouteId);
        // Makes a coroutine of a method that awaits nothing; without it a Task would have to be
        // returned by hand.
        co_return;
    }

    /// After the last key talk the way leads through a story to the turning point, and not to this page.
    static void CheckBetweenStoryReadTask(int memberId, int routeId)
    {
        // Route 0 means that no route is released; the master lookup below needs a real one.
        if (routeId == 0 || !LoveProgress::IsBetweenStoryDue(memberId, routeId))
            return;
        // The choice page is handed over as the story's successor, so the player reaches the
        // turning point when the story ends. The detour is kept out of the history.
        OpenPage(StorySceneContext{.nextScheduler =
                                       MakePage(LoveChoicePageContext{.memberId = memberId, .routeId = routeId}),
                                   .storyType = StoryType::LOVE,
                                   .storyId = Master<LoveRouteMasterAccessor>().Find(memberId, routeId)->betweenStoryId,
                                   .memberId = memberId,
                                   .skipTitle = true},
                 {.force = true, .recordHistory = false});
        // Ends the preparation of this page, since the story opened above takes its place.
        throw Cancelled();
    }
};
PAGE(LoveMemberMainPageScheduler)

/// One member's love route. Its main face leads on to his next story; its other face lists what is open of it.
class LoveMemberMainSceneController : public BaseLayoutSceneController
{
public:
    using PageType = LoveMemberMainPageContext::PageType;
    using ListType = LoveMemberMainPageContext::ListType;

    // Slots for the member's items, filled from the front by ShowHeaderItems; those left over are
    // hidden.
    std::vector<Ptr<ItemNumArea>> _headerItems;
    Ptr<Image> _memberPlace;
    // {0} is replaced by the member id, as in the format for the list image below.
    std::string _memberPlaceFormat = "misc/textures/101_bg/love/{0}_jpg";
    Ptr<LoveMemberArea> _memberArea;
    Ptr<BaseText> _memberName;
    Ptr<NextStoryButton> _nextStoryButton;
    Ptr<LoveMemberListArea> _listArea;
    Ptr<Image> _storyListMemberImage;
    std::string _storyListMemberImageFormat = "misc/textures/100_page/love/member/{0}_png";
    Ptr<BadgeUnit> _battleBadge;
    Ptr<CampaignBadgeUnit> _campaignBadge;
    Ptr<BaseText> _hasCardNum;
    Ptr<BaseText> _allCardNum;
    Ptr<BaseText> _hasVoiceNum;
    Ptr<BaseText> _allVoiceNum;
    Ptr<Node> _favoriteLabel;
    Ptr<Node> _notFavoriteLabel;
    Ptr<Node> _mainFace;
    Ptr<Node> _mainHeader;
    Ptr<Node> _listHeader;
    Ptr<Animator> _faceTimeline;
    Ptr<Animator> _turningPointClearEffect;
    // These two groups are switched once, in ShowAsTransferMember; for a current member they stay
    // as the layout has them.
    std::vector<Ptr<Node>> _hiddenForTransferMember;
    std::vector<Ptr<Node>> _shownForTransferMember;
    FIELDS(BaseLayoutSceneController, _headerItems, _memberPlace, _memberPlaceFormat, _memberArea, _memberName,
           _nextStoryButton, _listArea, _storyListMemberImage, _storyListMemberImageFormat, _battleBadge,
           _campaignBadge, _hasCardNum, _allCardNum, _hasVoiceNum, _allVoiceNum, _favoriteLabel, _notFavoriteLabel,
           _mainFace, _mainHeader, _listHeader, _faceTimeline, _turningPointClearEffect, _hiddenForTransferMember,
           _shownForTransferMember)

    Task<> OnClickPrevMember() { return StepMember(-1); }
    Task<> OnClickNextMember() { return StepMember(1); }
    Task<> OnClickStoryList() { return ChangePage(PageType::List, ListType::LoveStory); }
    // The list type only goes into the context here; ChangePage leaves the list itself alone while
    // the main face is up.
    Task<> OnClickBackMainPageButton() { return ChangePage(PageType::Main, ListType::LoveStory); }
    void OnClickCardList() { OpenAlbum(AlbumCollectionTopContext::PageType::Card); }
    void OnClickVoiceList() { OpenAlbum(AlbumCollectionTopContext::PageType::Voice); }
    void OnClickChangeMember() { OpenPage(MemberSceneContext{.memberId = MemberId()}); }
    Task<> OnClickFavButton() { co_await FavoriteMember::Change(MemberId()); }

    // The count is saved before UpdateBadge compares it, otherwise the badge would stay lit after
    // the battles were opened.
    Task<> OnClickBattleList()
    {
        co_await ChangePage(PageType::List, ListType::LoveBattle);
        NoteBattlesSeen();
        UpdateBadge();
    }

    // Back on the list face only returns to the main face; the page itself is left from the main
    // face.
    Task<> OnClickBack() override
    {
        return IsListFace() ? OnClickBackMainPageButton() : BaseLayoutSceneController::OnClickBack();
    }

protected:
    // Callbacks are set before Initialize and before the first fill, because the boyfriend cells
    // receive a copy of theirs. The member is loaded before the face is shown, as ChangePage draws
    // from the lists that ChangeMember builds, and the tutorial comes last, when its target is in
    // place.
    Task<> OnCreate() override
    {
        LoveMemberMainPageContext& context = Context();
        // The tutorial points at the next-story button, so until that step is cleared the page
        // opens on its main face, whatever the caller asked for.
        if (Store<UserInfo>().IsNotCompleteTutorial() && !IsCleared(TutorialDefine::MEMBER_PAGE_TO_STORY))
            context.pageType = PageType::Main;

        _memberIds = MemberUtil::GetCurrentMemberIds();
        // Must come before ChangeMember and ChangePage, which both read _transferMember.
        if (!Entries::Contains(_memberIds, context.memberId))
            ShowAsTransferMember();

        _listArea->onClickBattle = [this](const auto& battle) { GotoQuestDetail(battle.memberId, battle.BattleId()); };
        _listArea->onClickStory = [this](const auto& story)
        { GotoNextScene(story.loveStoryState, story.routeId, story.storyId).Forget(); };
        _listArea->onClickKareshiStory = [this](const auto& story)
        { GotoStoryScene(story.storyId, StoryType::KARESHI); };
        _listArea->Initialize({context.memberId, context.listType, context.difficulty});
        _nextStoryButton->OnClickCallBack = [this](const auto& step) { OnClickNextStory(step); };
        // The id is compared with the member shown when the change arrives and not with the one at
        // subscription, as the arrows may have moved on since.
        Keep(
            Store<UserInfo>().favoriteMemberIdObservable.Subscribe([this](int id) { ShowFavorite(id == MemberId()); }));
        // Redraws item, card and voice numbers when the signal comes, so that items spent on a
        // release do not leave old numbers in the header.
        Keep(AnswerChanges::stored.Subscribe([this] { ShowHoldings(); }));

        co_await ChangeMember(context.memberId);
        // Immediate, so opening the page does not wait for the turn of the faces.
        co_await ChangePage(context.pageType, context.listType, context.difficulty, true);
        co_await PlayTutorialIfNeeded();
    }

    bool IsShowId(const DTOTips& tips) const override
    {
        // A tip of this type shows only while the member's route is before the branch; other types
        // pass this test. The base class must agree in both cases.
        constexpr int beforeBranch = 1;
        return (tips.conditionType != beforeBranch || LoveProgress::IsBeforeBranch(MemberId())) &&
               BaseLayoutSceneController::IsShowId(tips);
    }

private:
    // Gives a reference to the shared context, so even const methods hand out something that can
    // be written.
    LoveMemberMainPageContext& Context() const { return GetSceneContext<LoveMemberMainPageContext>(); }
    // Read anew on each call, so callbacks bound in OnCreate follow the member that the arrows
    // chose.
    int MemberId() const { return Context().memberId; }
    bool IsListFace() const { return Context().pageType == PageType::List; }
    static bool IsCleared(int tutorialNo) { return TutorialManager::IsTutorialCleared(tutorialNo); }

    /// The layout marks the next-story button for the step that leads here from my page.
    Task<> PlayTutorialIfNeeded()
    {
        // Takes the steps in order: nothing before MYPAGE_TO_LOVE is cleared, then
        // MEMBER_PAGE_TO_BATTLE until that is cleared, then MEMBER_PAGE_TO_STORY. The empty Task
        // leaves the caller nothing to wait for.
        if (!IsCleared(TutorialDefine::MYPAGE_TO_LOVE))
            return {};
        if (!IsCleared(TutorialDefine::MEMBER_PAGE_TO_BATTLE))
            return TutorialManager::PlayTutorial(TutorialDefine::MEMBER_PAGE_TO_BATTLE);
        // The button gets the mark of this step before the tutorial starts and looks for it.
        TutorialFocusTarget::Mark(_nextStoryButton->GetNode(), TutorialDefine::LOVE_MEMBER_NEXT_STORY_BUTTON_2);
        return TutorialManager::PlayTutorial(TutorialDefine::MEMBER_PAGE_TO_STORY);
    }

    // ---- The member ----

    void ShowAsTransferMember()
    {
        _transferMember = true;
        // With him alone in the list StepMember leads back to him, and the lookup there still
        // finds its id.
        _memberIds = {MemberId()};
        for (const auto& node : _hiddenForTransferMember)
            node->SetActive(false);
        for (const auto& node : _shownForTransferMember)
            node->SetActive(true);
        // The header is given its options again, this time without help.
        showHelp = false;
        YarboHeaderManager::Instance()->SetOption({.back = showBack, .title = showTitle, .menu = showMenu});
    }

    // Goes round at both ends. With five members, -1 from index 0 gives (0 - 1 + 5) % 5 = 4, and
    // +1 from index 4 gives (4 + 1 + 5) % 5 = 0. The size is added because % of a negative number
    // is negative in C++. The current id must be in _memberIds.
    Task<> StepMember(int step)
    {
        const auto index = std::ranges::find(_memberIds, MemberId()) - _memberIds.begin();
        return ChangeMember(*(_memberIds.begin() + (index + step + std::ssize(_memberIds)) % std::ssize(_memberIds)));
    }

    Task<> ChangeMember(int memberId)
    {
        // Only one change runs at a time; a tap during it is dropped. The token lives in this
        // coroutine's frame, so _memberChange expires by itself at each way out, even an
        // exception, and no flag has to be reset.
        if (!_memberChange.expired())
            co_return;
        const auto change = std::make_shared<int>();
        _memberChange = change;

        // Comes first, as the methods called below take the member from the context and not from
        // the parameter.
        Context().memberId = memberId;
        // A former member is not remembered as the last choice, and an unchanged choice is not
        // written again.
        if (auto& saved = LocalSaveLove::Instance(); !_transferMember && saved.lastSelectedMemberId != memberId)
        {
            saved.lastSelectedMemberId = memberId;
            saved.Save();
        }
        _memberName->SetText(Master<MemberMasterAccessor>().Require(memberId).nameRoman);
        ShowHoldings();
        ShowFavorite(FavoriteMember::Is(memberId));
        // Builds the new lists, from which the release count below is taken; noting the battles or
        // updating the badge earlier would use the count of the previous member.
        _listArea->UpdateListByMemberId(memberId);
        _listArea->PlayBattleCellAnimationIfNeeded();
        // With the battle list already open, stepping to a member counts as seeing his battles, so
        // his badge does not light up.
        if (IsListFace() && _listArea->CurrentListType() == ListType::LoveBattle)
            NoteBattlesSeen();
        UpdateBadge();

        // Texts and lists already show the new member; only the slower parts are awaited, all at
        // once and not one after the other.
        co_await WhenAll(
            _nextStoryButton->SetData(memberId),
            SpriteLoader::LoadImageFromAssetBundlePath(FormatText(_memberPlaceFormat, memberId), _memberPlace),
            SpriteLoader::LoadImageFromAssetBundlePath(FormatText(_storyListMemberImageFormat, memberId),
                                                       _storyListMemberImage),
            _memberArea->ChangeMember(memberId, LoveProgress::GetMessageStoryId(memberId)));
        // The page may have been closed while the loads ran, and then its members must not be
        // touched.
        if (!Exists())
            co_return;
        // A story that must be read now goes before the notices. These are not awaited, so the
        // change ends here and the arrows work again while notices are still to come.
        if (const int storyId = LoveProgress::GetForcePrayStoryId(memberId); storyId >= 1)
            GotoStoryScene(storyId, StoryType::LOVE);
        else
            ShowPopupIfNeeded().Forget();
    }

    void ShowHoldings()
    {
        ShowHeaderItems();
        ShowCollectionCounts();
    }

    void ShowHeaderItems()
    {
        // One pass over the items with area as the next free slot: with three slots and two items
        // of this member, two slots are filled and the third is hidden. Items beyond the last slot
        // are left out.
        auto area = _headerItems.begin();
        for (const DTOItem& item : Master<ItemMasterAccessor>().All())
        {
            if (item.memberId != MemberId() || area == _headerItems.end())
                continue;
            (*area)->GetNode().SetActive(true);
            (*area++)->SetData(item.id, Store<UserItem>().GetNumberByItemId(item.id)).Forget();
        }
        // Clears slots that a previous member with more items may have filled.
        for (; area != _headerItems.end(); ++area)
            (*area)->GetNode().SetActive(false);
    }

    void ShowFavorite(bool isFavorite)
    {
        _favoriteLabel->SetActive(isFavorite);
        _notFavoriteLabel->SetActive(!isFavorite);
    }

    void ShowCollectionCounts()
    {
        // Each label shows the size of a collection, so owned and total numbers come from lists of
        // the same member.
        const auto show = [](BaseText& label, const auto& things) { label.SetText(std::to_string(things.size())); };
        show(*_hasCardNum, Store<UserCard>().FindAllByMemberId(MemberId()));
        show(*_allCardNum, Master<CardMasterAccessor>().GetCardListByMemberId(MemberId()));
        show(*_hasVoiceNum, Store<UserVoice>().GetByMemberId(MemberId()));
        show(*_allVoiceNum, Master<VoiceMasterAccessor>().GetVoicesByMemberId(MemberId()));
    }

    // Remembers the number of released battles in both difficulties, not which ones they are.
    // UpdateBadge compares against it.
    void NoteBattlesSeen()
    {
        LocalSaveLove::Instance().SaveMemberPageBadgeCount(MemberId(), _listArea->GetReleaseCount());
    }

    void UpdateBadge()
    {
        const auto* seen = Entries::Find(LocalSaveLove::Instance().memberPageBadgeDataList,
                                         &LocalSaveLove::BattleBadgeData::memberId, MemberId());
        // Lit whenever the saved number differs from the current one: with 4 saved and 5 released
        // it is on, and NoteBattlesSeen saves 5 and so puts it out. A member without an entry
        // counts as 0.
        _battleBadge->SetActive((seen ? seen->count : 0) != _listArea->GetReleaseCount());
        _campaignBadge->UpdateState();
    }

    // ---- The faces ----

    Task<> ChangePage(PageType pageType, ListType listType, QuestDifficulty difficulty = QuestDifficulty::NORMAL,
                      bool immediate = false)
    {
        // Written first, because IsListFace reads the face from the context and decides the lines
        // below.
        Context().pageType = pageType;
        Context().listType = listType;
        _mainFace->SetActive(!IsListFace());
        _mainHeader->SetActive(!IsListFace());
        _listArea->GetNode().SetActive(IsListFace());
        // A former member's list face goes without this header.
        _listHeader->SetActive(IsListFace() && !_transferMember);
        // ChangeList may fall back to another type than the one asked for; the context keeps the
        // wish until RememberList takes over the real one.
        if (IsListFace())
            _listArea->ChangeList(listType, difficulty);

        _faceTimeline->Play(IsListFace() ? "list" : "main", immediate ? 1 : 0);
        // After a tap the battle cells wait until the faces have turned, so their slide is not
        // lost behind the turn.
        if (!immediate)
            co_await TimelineExtension::WaitForDone(_faceTimeline);
        // Does nothing on the main face, where the list area is hidden; the parked battles keep
        // waiting.
        _listArea->PlayBattleCellAnimationIfNeeded();
    }

    // ---- Notices ----

    Task<> ShowPopupIfNeeded()
    {
        // The notices come one after the other, each awaited before the next, so they do not pile
        // up.
        co_await LoveNotices::ShowStoryRewards();
        // The callback may run after the page is gone, so it holds a Ptr and tests it instead of
        // using this.
        co_await LoveNotices::ShowRetryPopupIfNeeded(MemberId(),
                                                     [page = Ptr(this)]
                                                     {
                                                         if (page)
                                                             page->_nextStoryButton->SetData(page->MemberId()).Forget();
                                                     });
        // Reading the flag also clears it in the context, so the effect plays once and not again
        // when the arrows lead to another member. The failure flag below works the same way.
        if (std::exchange(Context().shouldShowSuccessStoryNotice, false))
        {
            _turningPointClearEffect->GetNode().SetActive(true);
            _turningPointClearEffect->Play("turning_point_clear");
            co_await TimelineExtension::WaitForDone(_turningPointClearEffect);
            if (!Exists())
                co_return;
            _turningPointClearEffect->GetNode().SetActive(false);
        }
        if (std::exchange(Context().shouldShowFailedStoryNotice, false))
            co_await LoveNotices::ShowFaultStoryPopup();
        // The result is empty unless it names a battle to go to, and then the page leads straight
        // to its details.
        if (const auto battle = co_await LoveNotices::ShowUnlockedBattles())
            GotoQuestDetail(battle->memberId, battle->battleId);
    }

    // ---- Ways on ----

    void OnClickNextStory(const NextStoryButton::Response& step)
    {
        // A battle has priority: if the step names one, it opens the deck for a branch battle, and
        // the story state is not looked at. An id of 0 means that the step is a story or talk.
        const LoveProgress::NextSceneData& next = step.nextSceneData;
        if (next.battleId != 0)
            OpenPage(QuestDeckSceneContext{
                .stageType = BattleStageType::Branch, .memberId = MemberId(), .battleId = next.battleId});
        else
            GotoNextScene(next.loveStoryState, step.routeId, next.storyId).Forget();
    }

    // Picks the way by state. Key talks and turning points open at once, while a story may first
    // have to be released. A state not named here, such as ComingSoon, leads nowhere.
    Task<> GotoNextScene(LoveStoryState state, int routeId, int storyId)
    {
        using BackType = SnsTopSceneContext::BackType;
        if (state == LoveStoryState::KeyTalk)
        {
            // Saved before leaving, so that the way back finds the tab that was open. The back
            // type likewise depends on the face the player came from.
            RememberList();
            StoryUtil::GoToTalks(MemberId(), routeId, IsListFace() ? BackType::LoveStoryPage : BackType::FirstRead);
        }
        else if (state == LoveStoryState::TurningPoint)
            OpenPage(LoveChoicePageContext{.memberId = MemberId(), .routeId = routeId}, {.recordHistory = false});
        else if (state == LoveStoryState::Story && co_await ReleaseIfNeeded(MemberId(), routeId) && Exists())
            GotoStoryScene(storyId, StoryType::LOVE);
    }

    /// Whether the route's story may be read now.
    static Task<bool> ReleaseIfNeeded(int memberId, int routeId)
    {
        // Gives true if nothing has to be released or the release succeeded, and false if the
        // player declined or the release failed. The caller opens the story only on true.
        if (!LoveProgress::ShouldReleaseLoveRoute(memberId, routeId))
            co_return true;
        const auto cost =
            DataConvertUtil::FirstRewardData(Master<LoveRouteMasterAccessor>().Find(memberId, routeId)->consumeItem);
        // Without a cost, or with a number of 0, no question is asked and the release goes ahead
        // directly.
        if (cost && cost->number > 0)
        {
            const auto popup = co_await OpenPopup<UseItemConfirmPopup>(
                {Message(Msg::COMMON_TXT_RELEASE_STORY_CONFIRM, cost->name), cost->masterId, cost->number});
            // The button exists only once the popup is open, so it is marked here, before the wait
            // for the answer.
            if (!IsCleared(TutorialDefine::MEMBER_PAGE_TO_STORY))
                TutorialFocusTarget::Mark(popup->rootPopup->_positiveButton->GetNode(),
                                          TutorialDefine::LOVE_MEMBER_UNLOCK_ROUTE_CONFIRM);
            if (!co_await popup->WaitForAnswer())
                co_return false;
            // In the tutorial, clearing the step takes the place of the release request, so the
            // request below must not be sent as well.
            if (!IsCleared(TutorialDefine::MEMBER_PAGE_TO_STORY))
                co_return co_await UpdateTutorialClearTask(TutorialDefine::MEMBER_PAGE_TO_STORY);
        }
        co_return co_await PostRouteReleaseRequest(memberId, routeId);
    }

    /// The tutorial's two routes are released by its steps.
    static Task<bool> PostRouteReleaseRequest(int memberId, int routeId)
    {
        // The first step that is not cleared yet is cleared instead of a request, one step per
        // call and in this order. Only with both cleared does the normal request go out.
        for (const int step : {TutorialDefine::MYPAGE_TO_LOVE, TutorialDefine::MEMBER_PAGE_TO_STORY})
            if (!IsCleared(step))
                co_return co_await UpdateTutorialClearTask(step);
        co_return (co_await LoveRouteReleaseRequest().Post({.loveRouteId = routeId, .memberId = memberId})).ok;
    }

    void GotoStoryScene(int storyId, StoryType storyType)
    {
        const int memberId = MemberId();
        const bool isLove = storyType == StoryType::LOVE;
        // Null for boyfriend stories and for love stories that do not release a route; the test
        // below relies on that.
        const DTOLoveRoute* route =
            isLove ? Master<LoveRouteMasterAccessor>().FindByReleaseStoryId(memberId, storyId) : nullptr;
        // The story scene needs to know its successor in advance. There are three: the talks of a
        // branch route, this page again, or the gacha of the tutorial.
        SceneSchedulerPtr next;
        bool shouldGotoPhoneScene = false;

        // Only the first reading of a branch route's story leads on to its talks; once read, it
        // returns to this page like the others.
        if (route && route->type == std::to_underlying(LoveStoryType::Branch) &&
            Store<UserLoveRoute>().GetByMemberId(memberId) && !Store<UserStoryMember>().IsStoryRead(memberId, storyId))
        {
            next = StoryUtil::MakeTalks(memberId, route->id, SnsTopSceneContext::BackType::TurningPointPage);
        }
        else if (!IsCleared(TutorialDefine::MEMBER_PAGE_TO_STORY) || IsCleared(TutorialDefine::STORY_1))
        {
            // Reached before MEMBER_PAGE_TO_STORY is cleared or after STORY_1 is. Between the two,
            // the last branch sends the player to the gacha instead.
            const ListType stories = isLove ? ListType::LoveStory : ListType::KareshiStory;
            // Returns to the face the story was opened from. From the list it is the tab of this
            // kind of story; from the main face the battles are set as list type.
            next = MakePage(LoveMemberMainPageContext{.memberId = memberId,
                                                      .pageType = Context().pageType,
                                                      .listType = IsListFace() ? stories : ListType::LoveBattle});
            const int endAnimationId =
                isLove ? Master<LoveStoryMasterAccessor>().Find(memberId, storyId)->endAnimationId
                       : Master<KareshiStoryMasterAccessor>().Find(memberId, storyId)->endAnimationId;
            // The ending on the phone is only for stories opened from the list, and only if the
            // story has an end animation; 0 means none.
            shouldGotoPhoneScene = IsListFace() && endAnimationId != 0;
        }
        else
            next = MakePage(GachaSceneContext{.initGachaId = TutorialDefine::GACHA_ID});
        StoryUtil::GoToStoryScene(storyType, memberId, storyId, 0, std::move(next), shouldGotoPhoneScene);
    }

    void GotoQuestDetail(int memberId, int battleId)
    {
        // Before OpenPage, so that the context already holds the open tab and difficulty when the
        // page is left.
        RememberList();
        OpenPage(QuestDetailPageContext{.memberId = memberId, .battleId = battleId});
    }

    /// For the way back: the tabs may have changed the list since the face was shown.
    void RememberList()
    {
        // The list area is asked because its tabs change the list without telling the context, and
        // ChangePage does not store the difficulty there.
        Context().listType = _listArea->CurrentListType();
        Context().difficulty = _listArea->GetDifficulty();
    }

    void OpenAlbum(AlbumCollectionTopContext::PageType pageType)
    {
        OpenPage(AlbumCollectionTopContext{.memberId = MemberId(), .pageType = pageType});
    }

    std::vector<int> _memberIds;      // that the arrows go through
    std::weak_ptr<int> _memberChange; // lives as long as one runs
    bool _transferMember = false;     // he is no longer a current member
};
COMPONENT(LoveMemberMainSceneController, OnClickPrevMember, OnClickNextMember, OnClickStoryList, OnClickBattleList,
          OnClickBackMainPageButton, OnClickCardList, OnClickVoiceList, OnClickChangeMember, OnClickFavButton)
