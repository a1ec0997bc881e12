/*
 * Fills the sheet of event points from the battle's result and animates it: the earned points
 * count up by each bonus in turn, then the event's total counts from its old value to its new one.
 * Init writes the start values and hides the rows by their alpha, so it has to come before the
 * animations. _acquiredPoints follows the number on show while the bonuses are added. The
 * finalizers take the end state from the result and not from the animation's progress, so they fit
 * a finished animation as well as a broken one.
 */
#include "event/common/CommonEventPointContent.h"

#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "result/InGameResultConstants.h"
#include "result/content/RewardStrip.h"
#include "result/page/InGameResultLayoutSceneController.h"

namespace
{
std::string PointsText(int points)
{
    return StringUtil::ToPriceFormat(points) + " pt";
}

Task<> FadeIn(CanvasGroup& row, CancelToken ct)
{
    return Fade(row, 1, 0.5).Wait(ct);
}

Tween Count(Ptr<BaseText> label, int from, int to, double seconds)
{
    // The lambda holds its own copy of the pointer, because the parameter is gone once Count
    // returns while the tween still calls it.
    return Tween::Value<int>(*label, from, to, seconds, [label](int points) { label->SetText(PointsText(points)); });
}

Task<> WithCountingSound(Tween count, CancelToken ct)
{
    const Task<> counting = count.Wait(ct);
    // Kept in a local so that the handle lives until the count is over and is released with the
    // coroutine, also when the await below throws.
    const Subscription sound = co_await YarboSoundManager::Instance().PlaySeLoopShot("se_event_up", 0);
    co_await counting;
}
} // namespace

/// The special ticket, which springs into its row.
class InGameResultBonusItemIcon final : public Component
{
public:
    Ptr<Image> image;
    Ptr<Node> _particles;
    FIELDS(Component, image, _particles)

    void Hide() { GetNode().SetActive(false); }

    Task<> Play(CancelToken ct)
    {
        GetNode().SetActive(true);
        // Starts at three times its size; OutBack carries the scale a little below 1 before it
        // settles there. The particles wait for that.
        GetNode().SetScale(3);
        co_await Tween::Scale(GetNode(), 1, 0.4).SetEase(Ease::OutBack).Wait(ct);
        _particles->SetActive(true);
    }

    // Reaches the end state whether or not Play ran. The particles end up off, even if Play has
    // turned them on.
    void SetAnimationEnd()
    {
        GetNode().SetActive(true);
        GetNode().SetScale(1);
        _particles->SetActive(false);
    }
};
COMPONENT(InGameResultBonusItemIcon)

/// The parts of ui/event/point_sheet.
class EventPointSheet final : public Component
{
public:
    Color modifiedColor; // of a number that has risen
    Ptr<CanvasGroup> acquiredPointsRoot;
    Ptr<BaseText> acquiredPointsText;
    Ptr<CanvasGroup> cardBonusRoot;
    Ptr<BaseText> cardBonusText;
    Ptr<BaseText> cardBonusRate;
    Ptr<CanvasGroup> itemBonusRoot;
    Ptr<CanvasGroup> itemBonusValue;
    Ptr<BaseText> itemBonusText;
    Ptr<InGameResultBonusItemIcon> itemBonusIcon;
    Ptr<CanvasGroup> totalPointsRoot;
    Ptr<BaseText> totalPointsText;
    Ptr<RewardStrip> rewards;
    Ptr<Node> noRewards;
    FIELDS(Component, modifiedColor, acquiredPointsRoot, acquiredPointsText, cardBonusRoot, cardBonusText,
           cardBonusRate, itemBonusRoot, itemBonusValue, itemBonusText, itemBonusIcon, totalPointsRoot, totalPointsText,
           rewards, noRewards)

    void SetAlpha(float alpha)
    {
        // itemBonusValue has an alpha of its own beside its row's, so that the row can appear at
        // once for the icon and the value can fade in after it.
        for (const auto& row : {acquiredPointsRoot, cardBonusRoot, itemBonusRoot, itemBonusValue, totalPointsRoot})
            row->SetAlpha(alpha);
    }
    void ShowRate(bool shows) { cardBonusRate->GetNode().Parent()->SetActive(shows); }
};
COMPONENT(EventPointSheet)

Task<> CommonEventPointContent::Init()
{
    // The two fill different parts of the sheet, so neither has to wait for the other.
    return WhenAll(InitEventPoints(), InitRewards());
}

Task<> CommonEventPointContent::InitEventPoints()
{
    const EventBattleResultModel& result = controller->modelManager.eventBattleResult;
    // Without the bonuses, which AddBonus adds one by one. With a base of 1000, a card bonus of
    // 200 and an item bonus of 300, the label goes from 1000 to 1200 to 1500.
    _acquiredPoints = result.baseStageEventPoint;
    _sheet->acquiredPointsText->SetText(PointsText(_acquiredPoints));
    _sheet->cardBonusText->SetText("+" + PointsText(result.addBonusEventPoint));
    _sheet->itemBonusText->SetText("+" + PointsText(result.addSpacialSkipEventPoint));
    _sheet->totalPointsText->SetText(PointsText(result.beforePoint));
    _sheet->cardBonusRate->SetText(fmt::format("{}%", controller->context.eventBonusRate));

    // A row without a bonus is switched off by its node and not by its alpha, so the finalizer's
    // SetAlpha(1) doesn't bring it back.
    _sheet->cardBonusRoot->GetNode().SetActive(result.addBonusEventPoint > 0);
    _sheet->itemBonusRoot->GetNode().SetActive(result.addSpacialSkipEventPoint > 0);
    _sheet->SetAlpha(0);
    _sheet->ShowRate(false);
    _sheet->itemBonusIcon->Hide();
    // An id of 0 means that there is no ticket, and no image is loaded.
    if (const int ticketId = controller->modelManager.specialSkipTicketId)
        co_await SpriteLoader::reward.LoadEventItemImage(ticketId, _sheet->itemBonusIcon->image);
}

Task<> CommonEventPointContent::InitRewards()
{
    std::vector<RewardModel> rewards;
    // After a retreat the list stays empty, which rewardCount and the noRewards node then reflect.
    if (!controller->context.isRetire)
        rewards = controller->modelManager.summedUpRewards;
    std::erase_if(rewards,
                  [](const RewardModel& reward)
                  {
                      return reward.reasonId != InGameResultConstants::REWARD_REASON_EVENT_TOTAL_POINTS ||
                             Constants::RewardType(reward.type) == Constants::RewardType::VOICE;
                  });
    // Stable, so rewards with the same masterId keep the order they came in.
    std::ranges::stable_sort(rewards, {}, &RewardModel::masterId);
    return _sheet->rewards->Init(std::move(rewards));
}

int CommonEventPointContent::rewardCount() const
{
    return _sheet->rewards->Count();
}

Task<> CommonEventPointContent::ShowEventPointsAnimation(CancelToken ct)
{
    // A copy, so that the amounts stay the same across all the awaits below.
    const EventBattleResultModel result = controller->modelManager.eventBattleResult;
    co_await FadeIn(*_sheet->acquiredPointsRoot, ct);
    if (result.addBonusEventPoint > 0)
    {
        co_await FadeIn(*_sheet->cardBonusRoot, ct);
        _sheet->ShowRate(true);
        co_await Delay(0.5, ct);
        co_await AddBonus(result.addBonusEventPoint, ct);
    }
    if (result.addSpacialSkipEventPoint > 0)
    {
        _sheet->itemBonusRoot->SetAlpha(1);
        co_await _sheet->itemBonusIcon->Play(ct);
        co_await FadeIn(*_sheet->itemBonusValue, ct);
        co_await AddBonus(result.addSpacialSkipEventPoint, ct);
    }
    co_await FadeIn(*_sheet->totalPointsRoot, ct);
    // Includes the bonuses by now. If nothing was earned, the total stays at beforePoint, without
    // the colour or the counting.
    if (_acquiredPoints < 1)
        co_return;
    _sheet->totalPointsText->SetFontColor(_sheet->modifiedColor);
    co_await WithCountingSound(
        Count(_sheet->totalPointsText, result.beforePoint, result.afterPoint, 2).SetEase(Ease::Linear), ct);
}

Task<> CommonEventPointContent::AddBonus(int bonus, CancelToken ct)
{
    _sheet->acquiredPointsText->SetFontColor(_sheet->modifiedColor);
    co_await WithCountingSound(Count(_sheet->acquiredPointsText, _acquiredPoints, _acquiredPoints + bonus, 1), ct);
    // Raised only after the count, as the next bonus starts from here. If the count throws, this
    // is skipped and the finalizer sets the sum anew.
    _acquiredPoints += bonus;
}

void CommonEventPointContent::FinalizeEventPointsAnimation()
{
    const EventBattleResultModel& result = controller->modelManager.eventBattleResult;
    const int bonus = result.addBonusEventPoint + result.addSpacialSkipEventPoint;
    // Assigned and not added to, so a bonus that the animation has already counted isn't counted
    // twice: 1000 + 200 + 300 gives 1500 from any point of it.
    _acquiredPoints = result.baseStageEventPoint + bonus;
    _sheet->acquiredPointsText->SetText(PointsText(_acquiredPoints));
    _sheet->totalPointsText->SetText(PointsText(result.afterPoint));
    if (bonus > 0)
        _sheet->acquiredPointsText->SetFontColor(_sheet->modifiedColor);
    if (_acquiredPoints > 0)
        _sheet->totalPointsText->SetFontColor(_sheet->modifiedColor);
    _sheet->SetAlpha(1);
    _sheet->ShowRate(true);
    _sheet->itemBonusIcon->SetAnimationEnd();
}

Task<> CommonEventPointContent::ShowRewardsAnimation(CancelToken ct)
{
    return _sheet->rewards->PopIn(ct);
}

Task<> CommonEventPointContent::ShowPointsBeforeGauge(CancelToken ct)
{
    co_await ShowEventPointsAnimation(ct);
    // Without rewards their pause and animation drop out, and only the closing half second
    // remains.
    if (rewardCount() > 0)
    {
        co_await Delay(0.3, ct);
        co_await ShowRewardsAnimation(ct);
    }
    co_await Delay(0.5, ct);
}

Task<> CommonEventPointContent::FinalizeRewardsAnimation()
{
    // Decided only here, so an empty list isn't announced while the points are still moving.
    _sheet->noRewards->SetActive(rewardCount() == 0);
    _sheet->rewards->Finalize();
    return {};
}
