/*
 * Lays a menu over the current page and turns its buttons into page changes or further popups.
 * Most page buttons go through one helper that opens the page, closes the menu and logs the click,
 * while the popup buttons leave the menu open beneath. On creation it sets the lock on the
 * material quest by the player's level and starts refreshing the badges, without waiting for the
 * network. The two static entry points open it plainly or go straight on to the choice of members.
 */
#include "api/endpoints/HomeRequests.h"
#include "api/localsave/LocalSaveLove.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "home/HomeBadges.h"
#include "home/HomeWays.h"
#include "home/banner/MypageBanners.h"
#include "home/challenge/ChallengePopup.h"
#include "home/mypage/DisplayMembers.h"
#include "home/mypage/MypageMembersArea.h"
#include "home/news/NewsPopup.h"
#include "home/settings/SettingPopup.h"
#include "masterdata/Constant.h"
#include "masterdata/tables/Message.h"
#include "menu/OtherPopup.h"
#include "popup/text/WebViewPopup.h"
#include "rules/UserUtil.h"
#include "shell/TransitionUtil.h"
#include "shell/contexts/CardContexts.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/HomeContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/header/YarboHeader.h"
#include "shell/services/AppBackendManager.h"
#include "shell/view/BaseLayoutViewController.h"

/// Every place that the player can go to, over any page.
class MenuViewController : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<MenuViewController> LAYOUT{LayoutUiViewName::MENU_VIEW};

    // The values serve as indices into the tab contents, so a new tab needs the next number and a
    // node in the same position.
    MEMBER_ENUM(MenuType, int, MAIN = 0, OTHER = 1)

    Ptr<MypageEventBannerListComponent> _mypageEventBannerList;
    std::vector<Ptr<Node>> _menuContents; // by MenuType
    Ptr<HomeBadges> _badges;
    // The lock and the button are opposites: OnCreate shows exactly one of them.
    Ptr<Node> _materalLock;
    Ptr<BaseText> _materalLockText;
    Ptr<Node> _materalAimBtn;
    FIELDS(BaseLayoutViewController, _mypageEventBannerList, _menuContents, _badges, _materalLock, _materalLockText,
           _materalAimBtn)

    static Task<> ShowMenuView() { co_await OpenView<MenuViewController>(); }
    // The inner await yields the opened view, and the outer one waits for the choice made on it.
    // The menu remains open afterwards.
    static Task<> ShowMypageSettings() { co_await (co_await OpenView<MenuViewController>())->OnClickMypageSetting(); }

    void OnClickMainMenu() { ShowTab(MenuType::MAIN); }
    void OnClickOtherMenu() { ShowTab(MenuType::OTHER); }

    void OnClickClose()
    {
        Close();
        Log("close");
    }

    // ---- To pages ----

    void OnClickMypage() { LeaveFor<MyPageSceneContext>("mypage"); }
    void OnClickGacha() { LeaveFor<GachaSceneContext>("gacha"); }
    void OnClickShop() { LeaveFor<ShopItemSceneContext>("shop"); }
    void OnClickCard() { LeaveFor<CardTopSceneContext>("card"); }
    void OnClickItem() { LeaveFor<ItemListSceneContext>("item"); }
    // Passes its own default options, so the forced opening that the other buttons get from
    // LeaveFor is not requested here.
    void OnClickTitle() { LeaveFor<TopPageSceneContext>("title", {}); }
    // No label, so this click is not logged by the menu.
    void OnClickMaterialQuest() { LeaveFor<MaterialQuestMainPageContext>(); }

    void OnClickAlbum()
    {
        LeaveFor<AlbumTopPageContext>();
        // Logged as a click on the my page rather than on the menu, which is why no label goes to
        // LeaveFor.
        AppBackendManager::Instance().LogActionMypageClick("album");
    }

    void OnClickProfile()
    {
        OpenPage(UserProfileSceneContext{}, {.force = true});
        Log("profile");
    }

    void OnClickLove()
    {
        // Member ids count from 1 here, so 0 or less means that no member has been chosen yet, and
        // the player gets the page to choose one.
        if (LocalSaveLove::Instance().lastSelectedMemberId < 1)
            return LeaveFor<MemberSceneContext>();
        OpenLastLoveMemberPage({.force = true});
        // This way does not pass through LeaveFor, so the menu has to be closed by hand.
        Close();
    }

    // ---- To what opens over the menu ----

    Task<> OnClickPresent() { return OpenPresentBox(); }
    Task<> OnClickChallenge() { return ShowChallengePopup(ChallengeType::BEGINNER); }
    // Let go rather than returned, so unlike its neighbours the button has no task to wait for.
    void OnClickNews() { NewsPopup::ShowNewsPopup(NewsPopup::NewsType::API).Forget(); }
    Task<> OnClickDataTransfer() { return showDataTransferPopup(); }

    Task<> OnClickHelp()
    {
        co_await WebViewPopup::ShowFaq();
        // Logged only after the awaited call is done, so a call that throws leaves no entry. The
        // options and the other popup follow the same order.
        Log("faq");
    }

    Task<> OnClickOption()
    {
        co_await SettingPopup::ShowSettingPopup();
        Log("setting");
    }

    Task<> OnClickOther()
    {
        co_await OtherPopup::ShowOtherPopup();
        Log("other");
    }

    /// A page that shows one of the members shows one of the new choice.
    Task<> OnClickMypageSetting()
    {
        // If such an area is in the tree, the choice goes through it so that it can show the
        // result; otherwise only the choice itself is made.
        if (MypageMembersArea* area = Tree::FindFirst<MypageMembersArea>())
            co_await area->ChooseMembers();
        else
            co_await DisplayMembers::Choose();
    }

protected:
    void OnCreate() override
    {
        _mypageEventBannerList->Initialize();

        // The limit itself already opens the feature: if it were 10, level 9 would see the lock
        // with the text naming 10, and level 10 the button. This is settled once at creation, and
        // a level gained while the menu is open does not change it.
        const int level = Constant::RELEASE_FEATURE_MATERIAL();
        const bool isReleased = UserUtil::GetExpData().level >= level;
        _materalLock->SetActive(!isReleased);
        _materalLockText->SetText(Message(Msg::RELEASE_FEATURE_BY_LEVEL, level));
        _materalAimBtn->SetActive(isReleased);

        // The badges start observing before the requests go out, so what the answers change does
        // not come too early for them.
        _badges->RegisterObserveList();
        // Neither request is awaited, so the menu appears at once and the badges may follow later.
        HomeBadgeRequest().Post({}).Forget();
        _badges->FetchNews().Forget();
    }

private:
    static void Log(const std::string& label) { AppBackendManager::Instance().LogActionMenuClick(label); }

    // The page is asked for before the menu closes, and the log comes last. An empty label skips
    // the log, for buttons that log elsewhere or not at all. The context is built with its
    // defaults, so a page that needs arguments cannot be opened this way.
    template<class Context>
    void LeaveFor(const std::string& label = {}, const PageOptions& options = {.force = true})
    {
        OpenPage(Context{}, options);
        Close();
        if (!label.empty())
            Log(label);
    }

    // Switches the whole row, so exactly one tab remains: OTHER is 1, which shows the node at
    // index 1 and hides the one at 0. The nodes must therefore stand in the order of MenuType.
    void ShowTab(MenuType type)
    {
        for (int index = 0; index < std::ssize(_menuContents); ++index)
            _menuContents[index]->SetActive(index == std::to_underlying(type));
    }
};
COMPONENT(MenuViewController, OnClickMainMenu, OnClickOtherMenu, OnClickMypage, OnClickGacha, OnClickShop, OnClickAlbum,
          OnClickCard, OnClickProfile, OnClickMypageSetting, OnClickItem, OnClickHelp, OnClickOption,
          OnClickDataTransfer, OnClickOther, OnClickTitle, OnClickMaterialQuest, OnClickLove, OnClickPresent,
          OnClickChallenge, OnClickNews, OnClickClose)

FILL_DOOR(showMenuView, &MenuViewController::ShowMenuView)
FILL_DOOR(showMypageSettings, &MenuViewController::ShowMypageSettings)
