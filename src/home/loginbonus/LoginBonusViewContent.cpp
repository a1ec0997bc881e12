/*
 * Prepares and plays one login bonus view. SetData looks up the bonus and the member's line,
 * builds the day units through CreateUnit, and then loads member, logo and background together.
 * OnCreate uses what SetData stored: it starts the greeting and the sequence of stamp, pause and
 * reward list. Leaving goes through OnClickClose, which completes _left once and makes the
 * sequence stop before its list if that has not opened yet.
 */
#include "home/loginbonus/LoginBonusViewContent.h"

#include "api/userdata/UserInfo.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/Animator.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/base/Random.h"
#include "engine/view/asset/AssetSource.h"
#include "engine/view/ui/Image.h"
#include "engine/view/ui/LayoutGroup.h"
#include "engine/view/ui/Touch.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/LoginBonus.h"
#include "masterdata/tables/LoginBonusMessage.h"
#include "masterdata/tables/LoginBonusReward.h"
#include "masterdata/tables/Member.h"
#include "popup/reward/RewardListPopup.h"
#include "resources/ResourceManager.h"
#include "rules/MemberUtil.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "ui/member/MemberMessage.h"

namespace
{

std::vector<DataConvertUtil::RewardData> RewardsOf(const DTOLoginBonusReward& day)
{
    // Only the part before the first colon counts: "a:b" gives "a". Without a colon, find returns
    // npos and substr keeps the whole text.
    return DataConvertUtil::RewardList(day.rewards.substr(0, day.rewards.find(':')), true).rewardList;
}

std::string DateOf(const std::string& time)
{
    return DateUtil::StringToDateTime(time).Format("yyyy/MM/dd");
}

} // namespace

/// One day.
class LoginBonusRewardUnit final : public Component
{
public:
    Ptr<BaseText> _day;
    Ptr<IconUnitComponent> _iconUnit;
    Ptr<Node> _nextIcon;
    Ptr<Node> _getIconImageObject;
    OptionalPtr<Animator> _getIconAnimator;
    FIELDS(Component, _day, _iconUnit, _nextIcon, _getIconImageObject, _getIconAnimator)

    Task<> SetData(const DTOLoginBonusReward& row)
    {
        _day->SetText(row.id);
        SetNextIcon(false);
        SetGetIcon(false);
        _iconUnit->showTooltip = false;
        const auto rewards = RewardsOf(row);
        // The icon shows the first reward only, while ShowTodaysReward lists them all. A day
        // without rewards has nothing to load and gets a finished task.
        return rewards.empty() ? Task<>() : _iconUnit->SetData(rewards.front());
    }

    void SetNextIcon(bool isActive) { _nextIcon->SetActive(isActive); }

    void SetGetIcon(bool isActive)
    {
        _getIconImageObject->SetActive(isActive);
        // The animated stamp is hidden in either case, so it never lies over the still one.
        if (_getIconAnimator)
            _getIconAnimator->GetNode().SetActive(false);
    }

    Task<> StartGetStampAnimation()
    {
        _getIconImageObject->SetActive(false);
        if (!_getIconAnimator)
            co_return;
        _getIconAnimator->GetNode().SetActive(true);
        _getIconAnimator->Play("GetIcon");
        // A normalised time of 1 means one full pass of the clip. The wait also ends when the
        // animator is gone, so it cannot hang on a destroyed view.
        co_await Until([this] { return !_getIconAnimator || _getIconAnimator->NormalisedTime() >= 1; });
    }
};
COMPONENT(LoginBonusRewardUnit)

/// All days, a week to a row. Stands beside a GridGroup.
class LoginBonusRewardList final : public Component
{
public:
    static constexpr int ListUnitColumn = 7;

    std::shared_ptr<const Layout> _unit;
    std::shared_ptr<const Layout> _pickupUnit;
    FIELDS(Component, _unit, _pickupUnit)

    /// Gives today's.
    Task<Ptr<LoginBonusRewardUnit>> SetData(std::vector<DTOLoginBonusReward> rows, int today)
    {
        // Five days make five columns. Ten days make seven, with three left for the second row.
        Get<GridGroup>()->SetColumns(std::min<int>(rows.size(), ListUnitColumn));
        Ptr<LoginBonusRewardUnit> todays;
        for (const DTOLoginBonusReward& row : rows)
        {
            const Ptr<LoginBonusRewardUnit> unit =
                (row.isPickup == 1 ? _pickupUnit : _unit)->Instantiate(GetNode()).Get<LoginBonusRewardUnit>();
            co_await unit->SetData(row);
            // SetData clears both marks, so they are set after it. With today 3, days 1 and 2 are
            // stamped and day 4 is marked as next. Day 3 stays bare, because its stamp is animated
            // later.
            unit->SetGetIcon(row.id < today);
            unit->SetNextIcon(row.id == today + 1);
            if (row.id == today)
                todays = unit;
        }
        // Null when no row has today's number. ShowTodaysReward then skips the stamp.
        co_return todays;
    }
};
COMPONENT(LoginBonusRewardList)

COMPONENT(LoginBonusViewContent, OnClickClose, OnClickSkip)

Task<Ptr<LoginBonusRewardUnit>> LoginBonusViewContent::CreateUnit()
{
    const std::vector<DTOLoginBonusReward>& rows = Master<LoginBonusRewardMasterAccessor>().All(_context.loginBonusId);
    // A bonus with a single row uses its own area instead of the grid, and that unit counts as
    // today's whatever its id.
    const bool isOnlyOne = rows.size() == 1;
    _onlyOneRewardAreaNode->SetActive(isOnlyOne);
    _rewardList->GetNode().SetActive(!isOnlyOne);
    if (!isOnlyOne)
        co_return co_await _rewardList->SetData(rows, _context.day);
    co_await _onlyOneReward->SetData(rows.front());
    co_return _onlyOneReward;
}

const DTOLoginBonusMessage* LoginBonusBaseViewContent::GetMessageMaster(const DTOLoginBonus& bonus, int day)
{
    auto& lines = Master<LoginBonusMessageMasterAccessor>();
    if (!lines.IsExists(bonus.id))
        return nullptr;

    // Day picks the line by day number, without looking at who is a current member. Random and
    // Favorite pick among the lines of current members, and other types have no line.
    const auto type = static_cast<DisplayMemberType>(bonus.displayMemberType);
    if (type == DisplayMemberType::Day)
        return lines.Find(bonus.id).Find(day);

    std::vector<int> speakers = MemberUtil::GetCurrentMemberIds();
    // With current members 1, 2 and 3 and favourite 2, only 2 remains. A favourite who is not
    // current leaves nobody, and the result is null.
    if (type == DisplayMemberType::Favorite)
        std::erase_if(speakers, [](int id) { return id != Store<UserInfo>().user->favoriteMemberId; });
    else if (type != DisplayMemberType::Random)
        return nullptr;
    const auto choice = AllWhere(lines.All(bonus.id), [&](const DTOLoginBonusMessage& line)
                                 { return std::ranges::count(speakers, line.memberId) > 0; });
    return choice.empty() ? nullptr : engine::Random::Pick(choice);
}

Task<> LoginBonusBaseViewContent::SetData(Data context)
{
    // The context and both rows are stored first, since CreateUnit and the picture loaders read
    // them from the fields.
    _context = context;
    _dtoLoginBonus = &Master<LoginBonusMasterAccessor>().Require(context.loginBonusId);
    _dtoLoginBonusMessage = GetMessageMaster(*_dtoLoginBonus, context.day);
    // Stays off until ShowTodaysReward reaches its end.
    _tapLayer->SetActive(false);
    _termTextObject->SetActive(_dtoLoginBonus->period == 1);
    _termText->SetText(DateOf(_dtoLoginBonus->startAt) + " 〜 " + DateOf(_dtoLoginBonus->endAt));
    _todayRewardUnit = co_await CreateUnit();
    co_await WhenAll(SetMember(), SetLogo(), SetBackGround());
}

Task<> LoginBonusBaseViewContent::SetPicture(std::string name, std::string ending, Ptr<Image> still,
                                             Ptr<Node> animationRoot)
{
    // One flag of the bonus decides for both logo and background. For bonus 12 and the name "bg"
    // with "jpg", the animation is misc/animations/loginbonus/12/bg_prefab and the still is
    // misc/textures/106_loginbonus/12/bg_jpg.
    const bool isAnimation = _dtoLoginBonus->isAnimation == 1;
    still->SetEnabled(!isAnimation);
    if (isAnimation)
    {
        const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(
            fmt::format("misc/animations/loginbonus/{}/{}_prefab", _context.loginBonusId, name));
        layout->Instantiate(*animationRoot);
    }
    else
        co_await SpriteLoader::LoadImageFromAssetBundlePath(
            fmt::format("misc/textures/106_loginbonus/{}/{}_{}", _context.loginBonusId, name, ending), still);
}

Task<> LoginBonusBaseViewContent::SetBackGround()
{
    return SetPicture("bg", "jpg", _backGroundImage, _bgAnimationRoot);
}

Task<> LoginBonusBaseViewContent::SetLogo()
{
    co_await SetPicture("logo", "png", _logoImage, _logoAnimationRoot);
    // SetPicture disables the image when an animation takes its place, so only a loaded still is
    // resized.
    if (_logoImage->IsEnabled())
        _logoImage->SetNativeSize();
}

Task<> LoginBonusBaseViewContent::SetMember()
{
    const DTOLoginBonusMessage* line = _dtoLoginBonusMessage;
    _memberArea->SetActive(line != nullptr);
    return line ? SpriteLoader::member.LoadStoryMemberImage(line->memberId, line->img, _memberImage) : Task<>();
}

void LoginBonusBaseViewContent::OnCreate()
{
    // Needs SetData to have run. Without a line, or when the member table lacks the speaker, no
    // greeting is played.
    if (const DTOLoginBonusMessage* line = _dtoLoginBonusMessage)
        if (const DTOMember* member = Master<MemberMasterAccessor>().Find(line->memberId))
            _memberMessage->Play({member->name, line->message, std::to_string(line->voice)});
    ShowTodaysReward(DestroyToken()).Forget();
}

Task<> LoginBonusBaseViewContent::ShowTodaysReward(CancelToken ct)
{
    if (_todayRewardUnit)
        co_await _todayRewardUnit->StartGetStampAnimation();
    co_await Delay(1, ct);
    // The player may have skipped during the stamp or the pause; the list must not open over a
    // view that is being left.
    if (_hasPlayerLeft)
        co_return;

    if (const auto* today = Master<LoginBonusRewardMasterAccessor>().Find(_context.loginBonusId).Find(_context.day))
    {
        RewardListPopup::InitParam list{.description = Message(Msg::LOGIN_BONUS_RECEIVED)};
        for (const DataConvertUtil::RewardData& reward : RewardsOf(*today))
            list.rewards.push_back(reward.ToRewardModel());
        RewardListPopup::ShowRewardListPopup(std::move(list)).Forget();
    }
    // Reached even when today has no row, so the player can still tap to leave. The list is not
    // waited for.
    _tapLayer->SetActive(true);
}

void LoginBonusBaseViewContent::OnClickClose()
{
    // Close and skip both end here, and a repeated call finds the flag set, so _left is set only
    // once.
    if (!std::exchange(_hasPlayerLeft, true))
        _left.Set();
}

/// While a page is prepared, nobody else listens to the back key.
void LoginBonusBaseViewContent::Update()
{
    // The view can outlive the player's leaving until CloseView, so the back key is ignored from
    // then on.
    if (_hasPlayerLeft || !Touch::BackWentUp())
        return;
    // An open popup, such as the reward list, takes the back key first. Only the next press leaves
    // the view.
    if (auto& popups = *YarboUiPopupManager::Instance(); popups.HasOpen())
        popups.CloseTop();
    else
        OnClickSkip();
}
