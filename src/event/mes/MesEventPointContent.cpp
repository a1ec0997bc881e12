/*
 * Plays the point result of one battle: the points first, then the love rank gauge, then the
 * voices that were earned. Init sets the gauge to the total before the battle, Show animates it to
 * the total after it, and both get their figures from GetLoveRank. The animation can be skipped
 * midway, so Show follows it with finalizing steps that set the end state directly. The popups and
 * the button come last, because they wait for the player.
 */
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "core/util/Constants.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "event/common/CommonEventPointContent.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Message.h"
#include "masterdata/tables/Voice.h"
#include "popup/reward/RewardListPopup.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"
#include "result/view/InGameResultBasicEffectView.h"
#include "rules/EventMesStoryUtil.h"

using EventMesStoryUtil::LoveRankPointData;

namespace
{

const LayoutOf<InGameResultBasicEffectView> MES_GET_VOICE_VIEW_LAYOUT_PATH{
    "misc/prefabs/page/ingame_result/view/mes/mesgetvoiceview_prefab"};

} // namespace

/// The points of a battle in a lane story event, the love rank that they raise, and the voices that they have earned.
class MesEventPointContent final : public CommonEventPointContent
{
public:
    Ptr<BaseText> _rankValue; // has a CanvasGroup
    Ptr<BaseText> _nextPoint;
    Ptr<CommonGauge> _rankGauge;
    FIELDS(CommonEventPointContent, _rankValue, _nextPoint, _rankGauge)

    Task<> Init() override
    {
        ShowRank(GetLoveRank(Model().eventBattleResult.beforePoint));
        return CommonEventPointContent::Init();
    }

    Task<> Show() override
    {
        co_await BaseContent::Show();
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skip) { return Animate(skip); });
        FinalizeEventPointsAnimation();
        // Needed after a skip, which can stop the gauge at a value in between. After a full run it
        // sets the same end values again.
        FinalizeRankGaugeAnimation();
        co_await FinalizeRewardsAnimation();
        co_await ShowRewardPopups();
        co_await sequenceBehaviour->ShowNextButton(QuestSequenceBehaviour::NextButtonType::OkButton,
                                                   [this] { controller->navigator.MesEnd(); });
    }

private:
    const InGameResultModelManager& Model() const { return controller->modelManager; }
    LoveRankPointData GetLoveRank(int point) const
    {
        return EventMesStoryUtil::GetLoveRank(Model().eventInfo->id, point);
    }

    void ShowRank(const LoveRankPointData& love)
    {
        _rankGauge->SetValue(love.Gauge());
        _rankValue->SetText(Message(Msg::EVENT_MES_LOVE_RANK, love.rank));
        ShowRemaining(love.Remaining());
    }

    void ShowRemaining(int points) { _nextPoint->SetText(Message(Msg::EVENT_MES_NEXT_RANK, points)); }

    Task<> Animate(CancelToken ct)
    {
        co_await ShowPointsBeforeGauge(ct);
        co_await ShowRankGaugeAnimation(ct);
    }

    // One pass for each rank gained, then a partial rise inside the last rank. From rank 2 to rank
    // 4 the gauge fills twice, and a third rise stops at the new standing. The top rank ends the
    // loop and has no rise of its own.
    Task<> ShowRankGaugeAnimation(CancelToken ct)
    {
        const LoveRankPointData after = GetLoveRank(Model().eventBattleResult.afterPoint);
        LoveRankPointData now = GetLoveRank(Model().eventBattleResult.beforePoint);
        while (now.rank < after.rank && !now.IsTop())
        {
            // The time follows the empty part of the gauge: at 0.75 the rest takes 0.25 seconds,
            // while an empty gauge takes a full second.
            co_await Rise(now.Remaining(), 0, 1, 1 - now.Gauge(), ct);
            // Steps to the total at which the present rank is filled, for example 1000 + 500 =
            // 1500. The loop relies on that lookup giving a higher rank.
            now = GetLoveRank(now.eventPoint + now.needPoint);
            // The text changes before the effect because PlayRankUpEffect copies it. The gauge
            // stays full until ShowRank(now) resets it after the echo has faded.
            _rankValue->SetText(Message(Msg::EVENT_MES_LOVE_RANK, now.rank));
            YarboSoundManager::Instance().PlaySe("se_up");
            co_await PlayRankUpEffect(ct);
            ShowRank(now);
        }
        // Without this test a battle that adds no points would still play the sound and a rise to
        // the same place.
        if (!now.IsTop() && now.point != after.point)
            co_await Rise(now.Remaining(), after.Remaining(), after.Gauge(), 1 - after.Gauge(), ct);
    }

    /// Fills the gauge while the points that are missing count down.
    Task<> Rise(int missingBefore, int missingAfter, float fill, float seconds, CancelToken ct)
    {
        ct.ThrowIfCancelled();
        YarboSoundManager::Instance().PlaySe("se_rise");
        Tween count =
            Tween::Value(*this, missingBefore, missingAfter, seconds, [this](int missing) { ShowRemaining(missing); });
        co_await WhenAll(_rankGauge->ValueTo(fill, seconds, ct), count.SetEase(Ease::Linear).Wait(ct));
    }

    /// An echo of the rank grows and fades.
    Task<> PlayRankUpEffect(CancelToken ct)
    {
        // The copy is scaled and faded, so _rankValue keeps its own size and opacity. If a skip
        // breaks off the wait, the removal below is not reached and FinalizeRankGaugeAnimation
        // does it instead.
        BaseText& echo = CopyOf(*_rankValue);
        _rankUpEffectObj = &echo.GetNode();
        echo.SetText(_rankValue->GetText());
        co_await Sequence()
            .Then(Tween::Scale(echo.GetNode(), 1.5f, 0.5))
            .Together(Fade(*echo.Get<CanvasGroup>(), 0, 0.5))
            .Wait(ct);
        RemoveRankUpEffect();
    }

    void RemoveRankUpEffect()
    {
        if (_rankUpEffectObj)
            _rankUpEffectObj->Destroy();
    }

    void FinalizeRankGaugeAnimation()
    {
        ShowRank(GetLoveRank(Model().eventBattleResult.afterPoint));
        RemoveRankUpEffect();
    }

    Task<> ShowRewardPopups()
    {
        std::vector<RewardModel> voices = Model().rewards;
        std::erase_if(voices, [](const RewardModel& reward)
                      { return reward.type != static_cast<int>(Constants::RewardType::VOICE); });
        // Exists() is asked because the page may have closed during the animations that Show
        // awaited.
        if (voices.empty() || !Exists())
            co_return;
        co_await Ask(MES_GET_VOICE_VIEW_LAYOUT_PATH);
        const auto popup = co_await OpenPopup<RewardVoiceListPopup>(
            RewardVoiceListPopup::InitParam{.title = Message(Msg::COMMON_LABLE_CONFIRM),
                                            .description = Message(Msg::EVENT_VOICE_RECEIVED),
                                            .warning = Message(Msg::EVENT_VOICE_WARNING),
                                            .rewards = voices});
        popup->SetButtonType(static_cast<int>(BasePopup::PopupButtonType::NAGATIVE_BUTTON) |
                             static_cast<int>(BasePopup::PopupButtonType::POSITIVE_BUTTON));
        // The list is not empty here. Its first voice decides whose collection opens, even if
        // others belong to other members.
        if (co_await popup->WaitForAnswer())
            controller->navigator.GotoToVoiceCollection(
                Master<VoiceMasterAccessor>().Require(voices[0].masterId).memberId);
    }

    Ptr<Node> _rankUpEffectObj; // while it plays
};
COMPONENT(MesEventPointContent)
