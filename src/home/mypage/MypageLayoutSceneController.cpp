/*
 * Runs the home page: its buttons open other pages and popups, and on creation it lays out the
 * member, badges and banners. OnCreate then starts the arrival popups without waiting for them,
 * goes through the tutorial step, and lets the member speak last. Players who have not completed
 * the tutorial get no arrival popups. The material quest lock follows a locally saved flag, which
 * the popup sequence sets once the level is reached.
 */
#include "api/localsave/LocalSaveLove.h"
#include "api/localsave/LocalSaveMypage.h"
#include "api/localsave/LocalSaveNews.h"
#include "api/userdata/UserInfo.h"
#include "controls/animation/AnimationController.h"
#include "controls/button/BaseButton.h"
#include "controls/text/BaseText.h"
#include "controls/tutorial/TutorialFocusTarget.h"
#include "core/util/GameClock.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "home/HomeBadges.h"
#include "home/HomeWays.h"
#include "home/banner/MypageBanners.h"
#include "home/challenge/ChallengePopup.h"
#include "home/mypage/MypageMembersArea.h"
#include "home/mypage/MypageReviewController.h"
#include "home/mypage/MypageSupportPointPopup.h"
#include "home/news/NewsPopup.h"
#include "home/notice/NotificationUtil.h"
#include "home/settings/SettingPopup.h"
#include "masterdata/Constant.h"
#include "rules/TutorialManager.h"
#include "rules/UserUtil.h"
#include "shell/contexts/CardContexts.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/Stranded.h"
#include "shell/popup/MessagePopup.h"
#include "shell/popup/SimpleErrorPopup.h"
#include "shell/services/AppBackendManager.h"

/// The button of the material quests, with the lock that lies on it at first.
struct LockButtonObject : Record
{
    Ptr<BaseButton> materialButton;
    Ptr<Node> materialLock;
    Ptr<Node> materialAnimation; // shows once they are released
    Ptr<BaseText> materialText;
    std::shared_ptr<const Layout> keyOpen;
    FIELDS(Record, materialButton, materialLock, materialAnimation, materialText, keyOpen)

    void Show(bool isReleased) const
    {
        // Lock and animation are always opposite, and the button works only when released. The
        // text names the required level in both states.
        materialLock->SetActive(!isReleased);
        materialAnimation->SetActive(isReleased);
        materialButton->SetEnable(isReleased);
        materialText->SetText(Message(Msg::RELEASE_FEATURE_BY_LEVEL, Constant::RELEASE_FEATURE_MATERIAL()));
    }

    Task<> PlayKeyOpen() const
    {
        // Only plays the key on the button; the caller must call Show(true) afterwards to remove
        // the lock.
        return keyOpen->Instantiate(materialButton->GetNode()).Get<AnimationController>()->WaitForEnd();
    }
};

/// The player's home: a member who greets, the ways to all else, and whatever is to be told on arrival.
class MypageLayoutSceneController : public BaseLayoutSceneController
{
public:
    LockButtonObject _lockButton;
    Ptr<MypageEventBannerListComponent> _eventBanners;
    Ptr<MypageBannerListComponent> _banners;
    Ptr<HomeBadges> _badges;
    Ptr<MypageMembersArea> _membersArea;
    Ptr<Node> _blockLayer;
    Ptr<TutorialFocusTarget> _loveButtonTarget;
    FIELDS(BaseLayoutSceneController, _lockButton, _eventBanners, _banners, _badges, _membersArea, _blockLayer,
           _loveButtonTarget)

    void OnClickMaterialQuest() { OpenPage(MaterialQuestMainPageContext{}); }
    void OnClickCard() { OpenAndLog(MakePage(CardTopSceneContext{}), "card"); }
    void OnClickGacha() { OpenAndLog(MakePage(GachaSceneContext{}), "gacha"); }
    void OnClickShop() { OpenPage(ShopItemSceneContext{}); }
    void OnClickAlbum() { OpenAndLog(MakePage(AlbumTopPageContext{}), "album"); }
    void OnClickNews() { NewsPopup::ShowNewsPopup(NewsPopup::NewsType::API).Forget(); }
    Task<> OnClickPresent() { return OpenPresentBox(); }
    // When the beginner missions have no tab, the board opens on its first one.
    Task<> OnClickChallenge() { return ShowChallengePopup(ChallengeType::BEGINNER); }

    void OnClickLove()
    {
        const UserInfo& player = Store<UserInfo>();
        // Before the tutorial is complete, the button leads straight to the favourite, who is also
        // noted as the last selected member.
        if (player.IsCompleteTutorial())
            return OpenLastLoveMemberPage();
        LocalSaveLove::Instance().lastSelectedMemberId = player.user->favoriteMemberId;
        OpenPage(LoveMemberMainPageContext{.memberId = player.user->favoriteMemberId});
    }

protected:
    Task<> OnCreate() override
    {
        CheckReleaseFeature();
        // Read once and used again at the end, so that a member speaks only if Initialize has laid
        // one out here, even if the tutorial moves on in between.
        const bool showsMember = TutorialManager::IsTutorialCleared(TutorialDefine::MYPAGE_TO_LOVE);
        if (showsMember)
            co_await _membersArea->Initialize();
        else
            co_await _membersArea->ShowPlaceAlone();

        _badges->RegisterObserveList();
        // Choosing another favourite lays the members area out again while the page stays open.
        Keep(Store<UserInfo>().favoriteMemberIdObservable.Subscribe([this](int)
                                                                    { _membersArea->Initialize().Forget(); }));
        _banners->Initialize();
        _eventBanners->Initialize();
        // Must end before OpenMypagePopup starts, because OpenNewsPopup counts the unread entries
        // of this list.
        co_await _badges->FetchNews();

        // Not awaited, as the popups wait for the player's answers and would hold up the tutorial
        // and the greeting.
        OpenMypagePopup().Forget();
        co_await SetTutorialIfNeeded();
        if (showsMember)
            _membersArea->PlayMemberMessage();
    }

private:
    static void OpenAndLog(SceneSchedulerPtr page, const std::string& label)
    {
        OpenPage(std::move(page));
        AppBackendManager::Instance().LogActionMypageClick(label);
    }

    /// The tutorial comes here twice. A player who strays here in between is led back to his step.
    Task<> SetTutorialIfNeeded()
    {
        if (TutorialManager::IsTutorialCleared(TutorialDefine::GACHA_COMPLETE))
        {
            // The button gets its id before the tutorial starts, as the two visits use different
            // targets for the same button.
            _loveButtonTarget->SetId(TutorialDefine::MYPAGE_LOVE_BUTTON_2);
            return TutorialManager::PlayTutorial(TutorialDefine::COMPLETE);
        }
        _loveButtonTarget->SetId(TutorialDefine::MYPAGE_LOVE_BUTTON_1);
        return TutorialManager::Resume();
    }

    // Goes by the saved flag, not by the level. A player who has just reached the level still sees
    // the lock, so that OpenUnlockMaterialPopup can open it before his eyes.
    void CheckReleaseFeature() { _lockButton.Show(LocalSaveMypage::Instance().materialRelease); }

    // ---- What is told on arrival, one thing at a time ----

    Task<> OpenMypagePopup()
    {
        if (!Store<UserInfo>().IsCompleteTutorial())
            co_return;

        using Self = MypageLayoutSceneController;
        // The order of the list is the order on screen, and each step is awaited before the next
        // begins.
        for (const auto step :
             {&Self::OpenMypageErrorPopup, &Self::OpenMypageForcePopup, &Self::OpenMypageSupportPointPopup,
              &Self::OpenNewsPopup, &Self::OpenUnlockMaterialPopup, &Self::OpenLightSettingPopup})
        {
            // A step may itself lead away, as when the player goes to the material quests from the
            // unlock popup. The remaining steps are then dropped.
            if (IsBeingLeft(this))
                co_return;
            co_await (this->*step)();
        }
    }

    /// It stays open below what follows.
    Task<> OpenMypageErrorPopup()
    {
        MyPageSceneContext& context = GetSceneContext<MyPageSceneContext>();
        if (context.errorPopupCode == 0)
            co_return;
        const auto popup = co_await OpenPopup<SimpleErrorPopup>();
        // The exchanges empty the context, so a second pass over the same context finds code 0 and
        // shows nothing. The message is kept in a local because it is needed twice.
        const std::string message = std::exchange(context.errorPopupMessage, {});
        popup->SetTitleMessage(std::exchange(context.errorPopupTitle, {}), message, false);
        popup->SetMessageData(std::exchange(context.errorPopupCode, 0), message);
        popup->SetButtonType(SimpleErrorPopup::ShowButtonType::CLOSE);
    }

    Task<> OpenMypageForcePopup()
    {
        MypageReviewController::ShowReview();
        return NotificationUtil::ShowNotificationPopupQueue(NotificationUtil::GetAvailableNotification("popup"),
                                                            DestroyToken());
    }

    Task<> OpenMypageSupportPointPopup()
    {
        if (const int points = GetSceneContext<MyPageSceneContext>().supportPoint; points != 0)
            co_await Ask<MypageSupportPointPopup>(points);
    }

    Task<> OpenNewsPopup()
    {
        LocalSaveNews& record = LocalSaveNews::Instance();
        // Opens by itself at most once a day. With nothing unread the time is not recorded, so
        // news that arrives later that day can still open it.
        if (record.IsForceOpenedToday() || record.GetUnReadNewsCount(_badges->GetNews()) == 0)
            co_return;
        const auto popup = co_await NewsPopup::ShowNewsPopup(NewsPopup::NewsType::API);
        // Recorded as soon as the popup is open, so it counts for today even if the player never
        // answers.
        record.lastForceOpenedAt = GameClock::Now().Format();
        record.Save();
        co_await popup->WaitForAnswer();
    }

    Task<> OpenUnlockMaterialPopup()
    {
        LocalSaveMypage& record = LocalSaveMypage::Instance();
        // With a required level of 10, a player at 9 returns here and one at 10 goes on. The saved
        // flag keeps the scene from playing again.
        if (record.materialRelease || UserUtil::GetExpData().level < Constant::RELEASE_FEATURE_MATERIAL())
            co_return;

        struct Block
        {
            Ptr<Node> layer;
            // Takes the layer away on every way out, including an exception or a cancelled wait.
            // The check covers a node destroyed along with the page.
            ~Block()
            {
                if (layer)
                    layer->SetActive(false);
            }
        } const block{_blockLayer};
        // Covers the page during the key animation and stays until this method ends, thus also
        // while the popup waits.
        _blockLayer->SetActive(true);

        co_await _lockButton.PlayKeyOpen();
        _lockButton.Show(true);
        const auto popup = co_await OpenPopup<MessagePopup>(
            {.title = Message(Msg::COMMON_LABEL_NEW_CONTENT_UNLOCK),
             .message = Message(Msg::COMMON_TXT_UNLOCK_CONTENT_MESSAGE, Message(Msg::COMMON_CONTENT_MATERIAL_QUEST)),
             .positiveName = Message(Msg::COMMON_CONFIRM)});
        // Saved only after the animation has played and the popup is open. Leaving earlier keeps
        // the flag unset, and the next arrival plays it again.
        record.materialRelease = true;
        record.Save();
        _badges->UpdateMaterialBadge();
        if (co_await popup->WaitForAnswer())
            OnClickMaterialQuest();
    }

    Task<> OpenLightSettingPopup()
    {
        // The inner wait gives the opened popup, the outer one lasts until it is closed.
        if (!LocalSaveMypage::Instance().islightSettingChecked)
            co_await (co_await SettingPopup::ShowSettingPopup(SettingPopup::lightSettingTabIndex))->WaitForClose();
    }
};
COMPONENT(MypageLayoutSceneController, OnClickMaterialQuest, OnClickCard, OnClickLove, OnClickGacha, OnClickShop,
          OnClickAlbum, OnClickNews, OnClickPresent, OnClickChallenge)
