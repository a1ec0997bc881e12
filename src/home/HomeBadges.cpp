/*
 * Keeps the counts and marks on the home buttons current. RegisterObserveList subscribes to
 * presents, challenges and news, and draws once the gacha, material and quest marks, which have no
 * subscription here. FetchNews drops the answer to its own request: the list gets into
 * _informationModels through the onReceiveObservable subscription, so RegisterObserveList must
 * have run for it to arrive.
 */
#include "home/HomeBadges.h"

#include "api/client/Notices.h"
#include "api/endpoints/ChallengeRequests.h"
#include "api/endpoints/NewsRequests.h"
#include "api/localsave/LocalSaveMypage.h"
#include "api/localsave/LocalSaveNews.h"
#include "api/userdata/UserBadge.h"
#include "api/userdata/UserInfo.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/badge/PeriodBadges.h"
#include "engine/base/ComponentClass.h"
#include "home/news/NewsPopup.h"
#include "rules/BadgeUtil.h"

COMPONENT(HomeBadges)

int HomeBadges::CountChallenges(const ChallengeReceivableModel& receivable)
{
    return receivable.beginner + receivable.common + receivable.daily + receivable.beginner_complete +
           receivable.daily_complete;
}

// Takes the list by value, because the filter erases from it and the caller's list, which GetNews
// hands out, has to stay whole.
int HomeBadges::CountNews(std::vector<InformationModel> news)
{
    std::erase_if(news, [](const InformationModel& item)
                  { return NewsPopup::Category(item.category) != NewsPopup::Category::IMPORTANT; });
    return LocalSaveNews::Instance().GetUnReadNewsCount(news);
}

void HomeBadges::RegisterObserveList()
{
    Keep(ServerObverver::UserBadge::Badge.Subscribe([this](const auto& badge)
                                                    { _presentBadge->SetNumber(badge->presentCount); }));
    Keep(ServerObverver::UserBadge::ChallengeReceivable.Subscribe(
        [this](const auto& receivable) { _challengeBadge->SetNumber(CountChallenges(*receivable)); }));
    // Some missions are done without leaving the page, also from their own board.
    Keep(Messages<ChallengeNotice>().Subscribe(
        [](const ChallengeNotice&) { ChallengeRequestFactory::CreateChallengeInfoRequest(0).Post().Forget(); }));
    // A change in the local news save brings no new list, so the stored one is counted again.
    Keep(LocalSaveNews::updateObservable.Subscribe([this](const auto&) { UpdateNewsBadge(); }));
    Keep(NewsInformationListRequest::onReceiveObservable.Subscribe(
        [this](const NewsInformationListResponseData& answer)
        {
            _informationModels = answer.information;
            UpdateNewsBadge();
        }));

    UpdateGachaBadge();
    UpdateMaterialBadge();
    _questCampaignBadge->UpdateState();
}

Task<> HomeBadges::FetchNews()
{
    if (Store<UserInfo>().IsCompleteTutorial())
        std::ignore = co_await NewsInformationListRequest().Post({});
}

void HomeBadges::UpdateNewsBadge()
{
    _newsBadge->SetNumber(CountNews(_informationModels));
}

void HomeBadges::UpdateGachaBadge()
{
    BadgeUtil::SetNewBadge(*_gachaBadge, BadgeUtil::Gacha::HasNewGacha());
}

void HomeBadges::UpdateMaterialBadge()
{
    // Without the release flag the whole badge is hidden, and its state is not even worked out.
    if (LocalSaveMypage::Instance().materialRelease)
        _materialCampaignBadge->UpdateState();
    else
        _materialCampaignBadge->GetNode().SetActive(false);
}
