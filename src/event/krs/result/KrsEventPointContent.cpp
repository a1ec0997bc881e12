/*
 * Plays the points of a battle on the result page together with the gauge they moved. Init
 * compares the values before and after the battle and keeps at most one gauge, with its end value
 * and its number of fills. Show animates from that state, sets the end values outright, and goes
 * on to the rewards, the special date and the next button. Init therefore has to run before Show.
 */
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Image.h"
#include "event/common/CommonEventPointContent.h"
#include "event/krs/KrsUtil.h"
#include "event/krs/result/KrsViews.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsMovieSpecialdate.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"
#include "result/view/ResultMemberMovieUnit.h"

class KrsDatingGaugeUnit : public Component
{
public:
    Ptr<Image> _maskImage;
    Ptr<Node> _maxIcon; // fades in by itself
    FIELDS(Component, _maskImage, _maxIcon)

    void SetValue(float value)
    {
        // Expects a share of the whole gauge, 0 for empty and 1 for full. The icon goes again as
        // soon as the value falls below 1, as it does between two fills.
        _maskImage->SetAmount(value);
        _maxIcon->SetActive(value >= 1);
    }

    /// A cancelled token puts it there at once.
    Task<> ValueTo(float to, double duration, CancelToken ct)
    {
        // This is no coroutine, so the sound starts with the call itself. The tween sets out from
        // the amount the mask shows at that moment.
        YarboSoundManager::Instance().PlaySe("se_rise");
        return Tween::Value<float>(*this, _maskImage->GetAmount(), to, duration,
                                   [this](float value) { SetValue(value); })
            .Wait(ct, OnCancel::Complete);
    }
};
COMPONENT(KrsDatingGaugeUnit)

/// The points of a battle, and how it filled the gauge of the dates or that of the special date.
class KrsEventPointContent : public CommonEventPointContent
{
public:
    Ptr<KrsDatingGaugeUnit> _datingGauge;
    Ptr<KrsDatingGaugeUnit> _specialGauge;
    FIELDS(CommonEventPointContent, _datingGauge, _specialGauge)

    Task<> Init() override
    {
        InitDatingGauge();
        return CommonEventPointContent::Init();
    }

    Task<> Show() override
    {
        using NextButtonType = QuestSequenceBehaviour::NextButtonType;
        // Calls BaseContent directly, because the points, the gauge and the rewards are run step
        // by step below.
        co_await BaseContent::Show();
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skip) { return ShowAnimations(skip); });
        FinalizeEventPointsAnimation();
        // Puts the gauge at its end however the skippable part ended. It is null when no gauge
        // moved.
        if (_activeGauge)
            _activeGauge->SetValue(_afterGaugeValue);
        co_await FinalizeRewardsAnimation();

        if (HasSpecialDateOccurred())
            co_await ShowSpecialDatingEvent();
        // Within a KrsQuest the tap carries no action here; otherwise the button leads back to the
        // quest list.
        if (controller->modelManager.stageKind == StageKind::KrsQuest)
            co_await sequenceBehaviour->ShowNextButton(NextButtonType::TapScreenRight);
        else
            co_await sequenceBehaviour->ShowNextButton(NextButtonType::OkButton,
                                                       [this] { controller->navigator.GotoKrsQuestList(); });
    }

private:
    // Needs krsEvent to hold a value, already in Init, which asks this while choosing the gauge.
    bool HasSpecialDateOccurred() const { return controller->modelManager.krsEvent.value().isKrsOccurSpecialDate; }

    // Chooses the gauge and puts it at its value from before the battle. The special gauge goes
    // first, so when both have moved only that one is shown.
    void InitDatingGauge()
    {
        const EventBattleResultModel& result = controller->modelManager.eventBattleResult;
        const auto activate =
            [this](Ptr<KrsDatingGaugeUnit> gauge, const char* maxName, int before, int after, int fills)
        {
            // A float, so that the divisions below keep their fraction: 30 of 120 gives 0.25 and
            // not 0.
            const auto max = static_cast<float>(KrsUtil::GetConstant(controller->context.eventId, maxName));
            _activeGauge = gauge;
            _afterGaugeValue = static_cast<float>(after) / max;
            _gaugeCount = fills;
            gauge->SetValue(static_cast<float>(before) / max);
            gauge->GetNode().SetActive(true);
        };
        // A gauge that has gone round may stand where it stood before.
        const int newDates = result.afterDateRemainCount - result.beforeDateRemainCount;
        // The flag counts even when both values are equal: a gauge that went from 40 round to 40
        // fills once and then climbs back to 40.
        if (result.beforeSpecialdateGauge != result.afterSpecialdateGauge || HasSpecialDateOccurred())
            activate(_specialGauge, KrsConstant::GAUGE_SPECIALDATE_MAX, result.beforeSpecialdateGauge,
                     result.afterSpecialdateGauge, HasSpecialDateOccurred() ? 1 : 0);
        else if (result.beforeDateGuage != result.afterDateGuage || newDates > 0)
            activate(_datingGauge, KrsConstant::GAUGE_DATE_MAX, result.beforeDateGuage, result.afterDateGuage,
                     newDates);
    }

    Task<> ShowAnimations(CancelToken skip)
    {
        co_await ShowPointsBeforeGauge(skip);
        if (_activeGauge)
            co_await ShowDatingGaugeAnimation(skip);
    }

    // Fills the gauge to the top once for each count and then moves it to the end value. From 0.5
    // with two fills and an end of 0.25 it runs 0.5 to 1, 0 to 1, 0 to 0.25.
    Task<> ShowDatingGaugeAnimation(CancelToken skip)
    {
        for (int i = 0; i < _gaugeCount; ++i)
        {
            co_await _activeGauge->ValueTo(1, 1, skip);
            YarboSoundManager::Instance().PlaySe("se_up");
            co_await Delay(0.5, skip);
            // The next tween starts from the amount shown, so without this reset it would start
            // from a full gauge.
            _activeGauge->SetValue(0);
        }
        co_await _activeGauge->ValueTo(_afterGaugeValue, 0.5, skip);
    }

    Task<> ShowSpecialDatingEvent()
    {
        const int memberId = controller->context.memberId;
        const auto* movie = FirstWith(Master<EventKrsMovieSpecialdateMasterAccessor>().All(controller->context.eventId),
                                      &DTOEventKrsMovieSpecialdate::memberId, memberId);
        // Without a movie row for the member the view is left out, and Show goes on to the button.
        if (!movie)
            co_return;
        KrsDatingEventView::Data data{.entrance = EntranceOf(*movie),
                                      .onClickAccept = [this] { controller->navigator.GotoKrsQuestList(); }};
        // Pauses the member's movie on the page once the view shows; the Resume after Ask is its
        // counterpart.
        data.entrance.onShow = [this] { sequenceBehaviour->movieUnit->Pause(); };
        // An empty date is not parsed and leaves eventExpireAt at its default.
        if (const std::string expireAt = KrsUtil::GetMember(memberId).specialdateExpireAt; !expireAt.empty())
            data.eventExpireAt = DateUtil::StringToDateTime(expireAt);
        co_await Ask<KrsDatingEventView>(data);
        sequenceBehaviour->movieUnit->Resume();
    }

    Ptr<KrsDatingGaugeUnit> _activeGauge; // none when neither has moved
    // A share of the maximum, as SetValue takes it, not raw points.
    float _afterGaugeValue = 0;
    int _gaugeCount = 0; // how often it fills on its way there
};
COMPONENT(KrsEventPointContent)
