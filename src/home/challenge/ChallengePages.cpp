/*
 * Lists the missions of one kind and collects their rewards. Initialize stores the kind and fills
 * the grid through Refresh; derived pages extend both and call their base. Receive posts step ids,
 * passes them to the cells through the grid's CellShare so that the stamps play, and then opens
 * the reward popup. The base Initialize calls the virtual Refresh, so the derived Refresh already
 * runs inside it, and anything it needs must be ready by then.
 */
#include "home/challenge/ChallengePages.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/ChallengeRequests.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/list/ListCell.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/GameClock.h"
#include "core/util/StringUtil.h"
#include "engine/base/Animator.h"
#include "engine/view/ui/Image.h"
#include "home/challenge/ChallengeJump.h"
#include "masterdata/Challenges.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/Banner.h"
#include "masterdata/tables/BaseChallenge.h"
#include "masterdata/tables/ChallengeLimitedTerm.h"
#include "popup/reward/RewardListPopup.h"
#include "shell/YarboIndicatorManager.h"
#include "ui/banner/BannerUtil.h"

using ChallengeUtil::ChallengeData;
using ChallengeUtil::ChallengeStatus;

namespace
{

/// What the cells of a page share.
struct CellShare
{
    // Receive fills it, and each cell takes its own id out when it starts the stamp.
    std::set<int> justReceived; // steps whose stamp is still to come down
};

} // namespace

class ChallengeProgressGauge final : public Component
{
public:
    Ptr<BaseText> _progressCountText;
    Ptr<CommonGauge> _gauge;
    FIELDS(Component, _progressCountText, _gauge)

    void SetData(int currentProgress, int totalProgress)
    {
        _progressCountText->SetText(fmt::format("{}/{}", currentProgress, totalProgress));
        // A total of 0 gives an empty gauge instead of a division by zero. The casts keep the
        // fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
        _gauge->SetValue(totalProgress > 0 ? static_cast<float>(currentProgress) / static_cast<float>(totalProgress)
                                           : 0);
    }
};
COMPONENT(ChallengeProgressGauge)

class ChallengeListUnit final : public ListCell<ChallengeData>
{
public:
    Ptr<IconUnitComponent> _itemIcon;
    Ptr<BaseText> _descriptionText;
    Ptr<Node> _receiveButton;
    Ptr<ChallengeProgressGauge> _progressGauge;
    Ptr<Node> _detailButton;
    Ptr<Node> _disableImage;
    Ptr<Node> _clearIconImage;
    Ptr<Node> _clearIconAnimator;
    FIELDS(ListCell, _itemIcon, _descriptionText, _receiveButton, _progressGauge, _detailButton, _disableImage,
           _clearIconImage, _clearIconAnimator)

    Task<> OnClickDetail() { return ChallengeUtil::ShowDetail(GetItem()); }

protected:
    void UpdateContent(const ChallengeData& data) override
    {
        _itemIcon->SetFirstReward(data.rewardsStr).Forget();
        _descriptionText->SetText(data.GetDescription());

        const ChallengeStatus status = data.GetStatus();
        _receiveButton->SetActive(status == ChallengeStatus::ACHIEVED_NOT_RECEIVED);
        _detailButton->SetActive(status == ChallengeStatus::NOT_ACHIEVED);
        _progressGauge->GetNode().SetActive(status == ChallengeStatus::NOT_ACHIEVED);
        _progressGauge->SetData(data.progressCount, data.progressMaxCount);

        // The stamp that comes down stays where the still one lies, so it need not be waited for.
        const bool isDone = status == ChallengeStatus::ACHIEVED_RECEIVED;
        // A cell can be given another step, and a stamp still active from the previous one must
        // not show on it. The exchange stands first in the || because it also stores the new id,
        // which would be skipped if !isDone came before it and was true.
        if (std::exchange(_shownDetailId, data.challengeDetailId) != data.challengeDetailId || !isDone)
            _clearIconAnimator->SetActive(false);
        // erase returns 1 only if the id was still in the set, so the stamp starts at the first
        // draw after receiving and not at later ones.
        if (isDone && GetContext().Data<CellShare>().justReceived.erase(data.challengeDetailId))
            _clearIconAnimator->SetActive(true);
        _disableImage->SetActive(isDone);
        // The still icon is left out while the animated one is active, or both would lie on top of
        // each other.
        _clearIconImage->SetActive(isDone && !_clearIconAnimator->IsActive());
    }

private:
    int _shownDetailId = 0;
};
COMPONENT(ChallengeListUnit, OnClickDetail)

COMPONENT(ChallengePageBase)

Task<> ChallengePageBase::Initialize(ChallengeType challengeType)
{
    _challengeType = challengeType;
    // A tap on a cell takes the same way as ReceiveAll, with a list of one id.
    _gridView->OnItemClicked<ChallengeData>([this](ChallengeData data) { Receive({data.challengeDetailId}).Forget(); });
    _gridView->SetItems(std::vector<ChallengeData>());
    Refresh();
    return {};
}

void ChallengePageBase::Refresh()
{
    // The copy is kept because IsReceivable and the gauge of the completing reward work on it
    // until the next Refresh.
    _challengeDataList = ChallengeUtil::GetChallengeDataList(_challengeType);
    _gridView->SetItems(_challengeDataList, false);
}

bool ChallengePageBase::IsReceivable() const
{
    return std::ranges::any_of(_challengeDataList, &ChallengeData::IsReceivable);
}

// Collects from a freshly read list, not from the one last shown. When nothing can be received, no
// request is posted.
Task<> ChallengePageBase::ReceiveAll()
{
    std::vector<int> ids;
    for (const ChallengeData& data : ChallengeUtil::GetChallengeDataList(_challengeType))
        if (data.IsReceivable())
            ids.push_back(data.challengeDetailId);
    return ids.empty() ? Task<>() : Receive(std::move(ids));
}

// The ids are copied into the request, since they are needed again after the answer to tell the
// cells which stamps to play. A failed request leaves the page as it is.
Task<> ChallengePageBase::Receive(std::vector<int> challengeDetailIds)
{
    const auto answer = co_await ChallengeRequestFactory::CreateChallengeReceiveRequest(0).Post(
        {.challengeType = std::string(NameOf(_challengeType)), .challengeDetailIds = challengeDetailIds});
    if (!answer.ok)
        co_return;

    std::set<int>& justReceived = _gridView->GetContext().Data<CellShare>().justReceived;
    // Has to be set before Refresh, because the cells look for their ids while they are redrawn.
    justReceived = {challengeDetailIds.begin(), challengeDetailIds.end()};
    Refresh();
    {
        // The block bounds the life of the wait indicator, which thus ends before the reward popup
        // opens. The delay takes the page's DestroyToken, as the code after it still uses the
        // grid.
        constexpr double timeForStamps = 0.5;
        const YarboIndicatorManager::Wait wait;
        co_await Delay(timeForStamps, DestroyToken());
    }
    // Ids of steps whose cells were not drawn meanwhile are still in the set; without this their
    // stamps would play later, when the player scrolls to them.
    justReceived.clear();
    ShowRewardPopup(answer->changes->reward).Forget();
}

Task<> ChallengePageBase::ShowRewardPopup(std::vector<RewardModel> rewards)
{
    return RewardListPopup::ShowRewardListPopup(
        {.title = Message(Msg::CHALLENGE_ACHIEVEMENT_REWARDS),
         .rewards = std::move(rewards),
         .caution = Message(Msg::COMMON_TXT_EXCEEDS_CAPACITY_SENT_TO_GIFT_BOX)});
}

class ListTypeChallengePage final : public ChallengePageBase
{
};
COMPONENT(ListTypeChallengePage)

/// A page with the kind's picture and the time that is left.
class TitledChallengePage : public ChallengePageBase
{
public:
    Ptr<Image> _titleImage;
    Ptr<Node> _remainTimeObject;
    Ptr<BaseText> _remainTime;
    Ptr<BaseText> _termText;
    FIELDS(ChallengePageBase, _titleImage, _remainTimeObject, _remainTime, _termText)

    Task<> Initialize(ChallengeType challengeType) override
    {
        // Need not be awaited: the base does all its work before it returns an already finished
        // task.
        ChallengePageBase::Initialize(challengeType).Forget();
        const DTOChallengeLimitedTerm* term = Master<ChallengeLimitedTermMasterAccessor>().GetCurrentTerm();
        _termText->SetText(challengeType == ChallengeType::LIMITED && term ? term->description : "");
        // The number becomes two digits in the path, so DAILY loads challenge_img_01_png, and a
        // kind not named here loads 00.
        const int picture = challengeType == ChallengeType::DAILY      ? 1
                            : challengeType == ChallengeType::BEGINNER ? 2
                            : challengeType == ChallengeType::LIMITED  ? 3
                                                                       : 0;
        return SpriteLoader::LoadImageFromAssetBundlePath(
            fmt::format("misc/textures/100_page/challenge/challenge_img_{:02}_png", picture), _titleImage);
    }

    void Refresh() override
    {
        ChallengePageBase::Refresh();
        const DateTime now = GameClock::Now(), end = ChallengeUtil::GetEndTime(_challengeType);
        // An end that equals the present moment already counts as over, and the time is hidden.
        _remainTimeObject->SetActive(end > now);
        if (end > now)
            _remainTime->SetText(StringUtil::GetRemainTimeStr(now, end));
    }
};

class BannerTypeChallengePage final : public TitledChallengePage
{
public:
    Ptr<BaseAsyncImage> _bannerImage;
    FIELDS(TitledChallengePage, _bannerImage)

    Task<> Initialize(ChallengeType challengeType) override
    {
        // Takes the first challenge banner in table order that runs now. The result may be null,
        // so it is tested before its id is read.
        const DTOBanner* banner = FirstWhere(Master<BannerMasterAccessor>().All(),
                                             [](const DTOBanner& row)
                                             {
                                                 return BannerType(row.type) == BannerType::CHALLENGE &&
                                                        DateUtil::IsBetween(row.startAt, row.endAt, GameClock::Now());
                                             });
        const bool hasBanner = challengeType == ChallengeType::LIMITED && banner && banner->id != 0;
        _bannerImage->GetNode().SetActive(hasBanner);
        if (hasBanner)
            BannerUtil::LoadBannerImage({std::to_string(banner->id), BannerType::CHALLENGE}, *_bannerImage,
                                        DestroyToken());
        return TitledChallengePage::Initialize(challengeType);
    }
};
COMPONENT(BannerTypeChallengePage)

/// A kind with a reward for completing it: a gauge, then the button, then the stamp.
class CompleteTypeChallengePage final : public TitledChallengePage
{
public:
    Ptr<IconUnitComponent> _completeRewardIcon;
    Ptr<Node> _clearObject;
    Ptr<Node> _receiveButton;
    Ptr<ChallengeProgressGauge> _progressGauge;
    FIELDS(TitledChallengePage, _completeRewardIcon, _clearObject, _receiveButton, _progressGauge)

    Task<> Initialize(ChallengeType challengeType) override
    {
        const DTOChallengeLimitedTerm* term = Master<ChallengeLimitedTermMasterAccessor>().GetCurrentTerm();
        // Remembered here and sent with the claim, so the request names the term that the page was
        // set up for, even if another has begun since. It is 0 for the other kinds and when no
        // term runs.
        _termId = challengeType == ChallengeType::LIMITED && term ? term->id : 0;
        const BaseDTOChallengeComplete* complete = GetChallengeCompleteMaster(challengeType);
        _completeRewardIcon->SetFirstReward(complete ? complete->rewards : "").Forget();
        return TitledChallengePage::Initialize(challengeType);
    }

    void Refresh() override
    {
        // Must come first, as it renews _challengeDataList, which the gauge counts below.
        TitledChallengePage::Refresh();
        const bool isReceived = Store<UserChallenge>().IsReceivedCompleteReward(_challengeType);
        const bool isReceivable = Store<UserChallenge>().IsReceivableCompleteReward(_challengeType);
        // Exactly one of the three is visible: received wins over receivable, and the gauge is
        // left for when neither holds.
        _clearObject->SetActive(isReceived);
        _receiveButton->SetActive(isReceivable && !isReceived);
        _progressGauge->GetNode().SetActive(!isReceivable && !isReceived);
        // Counts missions, not steps: if 5 of 8 have all their steps complete, the gauge shows
        // 5/8.
        _progressGauge->SetData(
            static_cast<int>(std::ranges::count_if(_challengeDataList, &ChallengeData::IsAllStepComplete)),
            static_cast<int>(_challengeDataList.size()));
    }

    Task<> OnClickReceiveCompleteReward()
    {
        const auto answer = co_await ChallengeCompleteRequest().Post(
            {.challengeType = std::string(NameOf(_challengeType)), .termId = _termId});
        if (!answer.ok)
            co_return;
        // The page is redrawn before the popup is awaited, so it does not wait for the player to
        // close the rewards.
        Refresh();
        co_await ShowRewardPopup(answer->changes->reward);
    }

private:
    int _termId = 0; // that is shown
};
COMPONENT(CompleteTypeChallengePage, OnClickReceiveCompleteReward)
