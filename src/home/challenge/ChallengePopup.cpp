/*
 * Builds the mission board from a settings list: the settings that apply now become tabs, and each
 * tab shows one kind of mission on a page chosen by its page type. SetData runs first and picks
 * the opening tab. After that a tap on a tab, or a change in the receivable missions, leads back
 * through _currentPage. The badges and the receive-all button are worked out again from the stored
 * records after such a change.
 */
#include "home/challenge/ChallengePopup.h"

#include "api/endpoints/ChallengeRequests.h"
#include "api/userdata/UserBadge.h"
#include "api/userdata/UserInfo.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "engine/base/AtExit.h"
#include "home/challenge/ChallengePages.h"
#include "masterdata/Challenges.h"
#include "masterdata/Master.h"
#include "masterdata/tables/ChallengeLimitedTerm.h"
#include "shell/popup/BasePopup.h"

/// The board of missions, with a tab for each kind.
class ChallengePopup final : public BasePopup
{
public:
    static inline const LayoutOf<ChallengePopup> LAYOUT{LayoutPopupName::CHALLENGE_POPUP};

    struct ChallengePageData : Record
    {
        ChallengeType challengeType = ChallengeType::DAILY;
        PageTypeEnum pageType = PageTypeEnum::List;
        std::string tabName;
        FIELDS(Record, challengeType, pageType, tabName)
    };

    // The possible tabs in display order. ChooseTabs copies from here into _pageDatas, and tab
    // indexes refer to _pageDatas, not to this list.
    std::vector<ChallengePageData> _pageDataSettings;
    std::vector<Ptr<ChallengePageBase>> _challengePages;
    Ptr<TabControllerWithSelectionAnimation> _tab;
    Ptr<BaseButton> _receiveAllButton;
    FIELDS(BasePopup, _pageDataSettings, _challengePages, _tab, _receiveAllButton)

    Task<> SetData(ChallengeType challengeType)
    {
        ChooseTabs();
        _receiveAllButton->SetEnable(false);
        _tab->GetNode().SetActive(!_pageDatas.empty());
        if (_pageDatas.empty())
            co_return;

        const auto wanted = std::ranges::find(_pageDatas, challengeType, &ChallengePageData::challengeType);
        // When the second of three tabs is wanted, first is 1. A kind that ChooseTabs left out is
        // not found and gives 0.
        const int first = wanted == _pageDatas.end() ? 0 : static_cast<int>(wanted - _pageDatas.begin());
        std::vector<std::string> names;
        std::ranges::transform(_pageDatas, std::back_inserter(names), &ChallengePageData::tabName);
        _tab->Initialize(first, [this](int index) { ChangePage(index).Forget(); }, std::move(names));

        UpdateBadges();
        co_await ChangePage(first);
        // Subscribed only after ChangePage has set _currentPage, because the handler uses it.
        // Without tabs the early return above means there is no subscription.
        Keep(ServerObverver::UserBadge::ChallengeReceivable.SubscribeToChanges([this](const auto&)
                                                                               { OnReceivableChanged().Forget(); }));
    }

    Task<> OnCreate() override
    {
        _tab->AdjustSelectImage(true);
        return {};
    }

    Task<> OnClickReceiveAll()
    {
        // Off while the request runs, so that a second tap cannot send it again. The guard
        // restores the state on failure too.
        _receiveAllButton->SetEnable(false);
        const AtExit enableAgain([this] { UpdateReceiveAllButton(); });
        co_await _currentPage->ReceiveAll();
    }

private:
    void ChooseTabs()
    {
        for (ChallengePageData tab : _pageDataSettings)
        {
            if (tab.challengeType == ChallengeType::BEGINNER && Store<UserInfo>().user->isEndChallengeBeginner)
                continue;
            if (tab.challengeType == ChallengeType::LIMITED)
            {
                if (!Master<ChallengeLimitedTermMasterAccessor>().GetCurrentTerm())
                    continue;
                // Overrides the page type from the settings, but only in the copy.
                tab.pageType =
                    GetChallengeCompleteMaster(tab.challengeType) ? PageTypeEnum::Complete : PageTypeEnum::Banner;
            }
            _pageDatas.push_back(std::move(tab));
        }
    }

    /// The page is there at once; the task ends with its picture.
    Task<> ChangePage(int index)
    {
        const ChallengePageData& tab = _pageDatas.at(index);
        // Tabs of the same page type share one page object, so each type in use needs its page in
        // _challengePages.
        _currentPage =
            *std::ranges::find(_challengePages, tab.pageType, [](const auto& page) { return page->PageType; });
        for (const auto& page : _challengePages)
            page->GetNode().SetActive(page.Get() == _currentPage.Get());
        Task<> picture = _currentPage->Initialize(tab.challengeType);
        // Does not wait for the picture, as the button depends only on the missions of the newly
        // set kind.
        UpdateReceiveAllButton();
        return picture;
    }

    /// An answer tells the badge before it has changed the counts that the tabs read.
    Task<> OnReceivableChanged()
    {
        co_await NextFrame(DestroyToken());
        UpdateBadges();
        _currentPage->Refresh();
        UpdateReceiveAllButton();
    }

    void UpdateBadges()
    {
        for (int index = 0; const ChallengePageData& tab : _pageDatas)
            _tab->GetTabBadge(index++)->SetNumber(Store<UserChallenge>().GetReceivableChallengeNum(tab.challengeType));
    }

    void UpdateReceiveAllButton()
    {
        // The guard in OnClickReceiveAll may run after the popup has gone, hence the check.
        if (Exists())
            _receiveAllButton->SetEnable(_currentPage->IsReceivable());
    }

    std::vector<ChallengePageData> _pageDatas;
    Ptr<ChallengePageBase> _currentPage;
};
COMPONENT(ChallengePopup, OnClickReceiveAll)

Task<> ShowChallengePopup(ChallengeType challengeType)
{
    if ((co_await ChallengeRequestFactory::CreateChallengeInfoRequest(0).Post()).ok)
        co_await OpenPopup<ChallengePopup>(challengeType);
}
