/*
 * Hooks the stories of this event into the story player. When choices are readied, earlier picks
 * are restored and the gauge starts loading in the background. Each pick in a duo chance then goes
 * to the server if it is new, is recorded, animated, and adds its points once per row. At the end
 * those points choose the clear rank whose scene is played, followed by the first-half judgement
 * and the title scene where the context calls for them. The object belongs to the story, so code
 * that resumes after a wait must check for cancellation before it touches a member.
 */
#include "api/client/AnswerChanges.h"
#include "api/endpoints/EventKrsDuoChanceRequests.h"
#include "controls/animation/AnimationController.h"
#include "controls/gauge/CommonGauge.h"
#include "controls/sound/YarboSoundManager.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "event/krs/KrsUtil.h"
#include "event/krs/story/DuoChanceChoseDataManager.h"
#include "event/krs/story/KrsStoryResults.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsCommunicationChoiceeffect.h"
#include "masterdata/tables/EventKrsCommunicationClearrank.h"
#include "masterdata/tables/EventKrsRewardRankingFirsthalf.h"
#include "resources/LayoutOf.h"
#include "story/player/StoryController.h"

/// Shows what the picks of a duo chance come to, and how the member takes each.
class DuoChanceGauge : public Component
{
public:
    static inline const LayoutOf<DuoChanceGauge> LAYOUT{"misc/event/krs/prefabs/story/duochancegauge_prefab"};

    struct ProgressData : Record
    {
        int clearRankId = 0;
        OptionalPtr<Node> textObject;
        Color gaugeColor;
        // startRatio is left out of the list because InitClearRankText computes it from the master
        // table.
        FIELDS(Record, clearRankId, textObject, gaugeColor)

        float startRatio = 0;
    };

    Ptr<CommonGauge> _gauge;
    Ptr<Node> _gaugeTextArea;
    // The order matters: ShowColor lets the last threshold reached win, so the entries have to run
    // from the lowest start to the highest.
    std::vector<ProgressData> _progressDataList;             // along the gauge
    std::vector<Ptr<AnimationController>> _choiceAnimations; // by effect, from 1
    FIELDS(Component, _gauge, _gaugeTextArea, _progressDataList, _choiceAnimations)

    void InitClearRankText(int eventId)
    {
        // The highest minimum of all ranks becomes the full gauge. With minimums of 0, 50 and 100
        // the maximum is 100, and the ranks start at 0, 0.5 and 1.
        auto& ranks = Master<EventKrsCommunicationClearrankMasterAccessor>();
        for (const DTOEventKrsCommunicationClearrank& rank : ranks.All(eventId))
            _maxDuoChancePoint = std::max(_maxDuoChancePoint, rank.min);
        // This needs a loop of its own, since RatioOf is right only once the maximum is final.
        for (ProgressData& progress : _progressDataList)
        {
            // Precondition: the event has a clear rank row for each id that the layout names.
            progress.startRatio = RatioOf(ranks.Find(eventId, progress.clearRankId)->min);
            if (progress.textObject)
                progress.textObject->SetX(_gaugeTextArea->Width() * progress.startRatio);
        }
    }

    Task<> PlayChoiceEffect(int effectId)
    {
        // Effect 1 uses entry 0. An id outside the list gives an empty task, so the pick goes on
        // without an animation.
        if (effectId < 1 || effectId > std::ssize(_choiceAnimations))
            return {};
        _choiceAnimations[effectId - 1]->GetNode().SetActive(true);
        return _choiceAnimations[effectId - 1]->WaitForEnd();
    }

    Task<> PlayGauge(int point)
    {
        constexpr float GaugeAnimationTime = 1;
        YarboSoundManager::Instance().PlaySe("se_rise");
        // Points beyond the highest minimum are cut to a full gauge: 120 of 100 would be 1.2 and
        // becomes 1. The colour follows the moving value, not the target, so it changes as each
        // threshold is passed.
        return _gauge->ValueTo(std::min(RatioOf(point), 1.f), GaugeAnimationTime, DestroyToken(),
                               [this](float value) { ShowColor(value); });
    }

private:
    float RatioOf(int point) const { return static_cast<float>(point) / static_cast<float>(_maxDuoChancePoint); }

    // Sets the colour of each threshold reached in turn, and the last one stays. At 0.6 with
    // starts of 0, 0.5 and 1, the first colour is set and then replaced by the second.
    void ShowColor(float value)
    {
        for (const ProgressData& progress : _progressDataList)
            if (value >= progress.startRatio)
                _gauge->SetGaugeColor(progress.gaugeColor);
    }

    // Starts at 1 so that RatioOf does not divide by zero when no rank has a higher minimum.
    int _maxDuoChancePoint = 1;
};
COMPONENT(DuoChanceGauge)

namespace
{
class KrsStoryExtras final : public StoryEventExtras
{
public:
    explicit KrsStoryExtras(StoryController& story)
        : _story(story), _context(story.Context()),
          _picks(KrsUtil::GetConstant(_context.eventId, KrsConstant::DUO_CHANCE_TURN_NUMBER))
    {
    }

    void ReadyChoiceData() override
    {
        if (!_context.isDuoChoice)
            return;
        // Has to happen before choices are created, because CreateChoiceData asks _picks what was
        // chosen on the row.
        if (const auto known = Store<EventKrsUserDuoChance>().Get(_context.memberId, _context.storyId))
            _picks.Restore(_story.Reading().Rows(), known->choiceEffectIds);
        // Not waited for, so the story can run before the gauge is there. That is why the other
        // methods test _gauge first.
        ShowGauge(&_story).Forget();
    }

    std::shared_ptr<IChoiceData> CreateChoiceData(int lineId, int choiceId, std::string_view entry, int gotoId) override
    {
        if (!_context.isDuoChoice)
            return StoryEventExtras::CreateChoiceData(lineId, choiceId, entry, gotoId);
        // The earlier pick is null on a row without one, which leaves the choice free.
        return std::make_shared<DuoChanceChoiceData>(lineId, entry, gotoId, _picks.GetChoiceData(lineId));
    }

    Task<> ChooseByType(std::shared_ptr<IChoiceData> choice, int) override
    {
        // The cast holds because CreateChoiceData makes this type for every choice of a duo
        // chance. The choice is copied into the coroutine, as the shared pointer here ends with
        // this call.
        return _context.isDuoChoice ? ChooseDuoChance(static_cast<DuoChanceChoiceData&>(*choice)) : Task<>();
    }

    std::vector<RewardModel> GetChoiceRewards() const override { return _rewards; }

    Task<> PlayResults() override
    {
        // Copies are taken because this object may be gone after the first wait. From then on only
        // these locals and static functions are used; the points and the relationship flag are
        // read before it.
        const StorySceneContext context = _context;
        const Ptr<Node> root = _story.extrasRoot;
        const Ptr<Node> members = _story.memberRoot;
        if (context.isDuoChoice)
        {
            if (_gauge)
                _gauge->GetNode().SetActive(false);
            // No rank for the points means no duo chance scene, and the next result follows
            // directly.
            if (const auto* rank = Master<EventKrsCommunicationClearrankMasterAccessor>().GetByPoint(
                    context.eventId, _currentDuoChoicePoint))
                co_await InPlaceOf(members,
                                   KrsStoryResults::PlayDuoChanceResult(root, context.eventId, context.memberId,
                                                                        rank->id, _hasRelationshipRisen));
        }
        if (const int band = GetFirstHalfBand(context); band > 0)
            co_await InPlaceOf(members,
                               KrsStoryResults::PlayHalfTimeJudge(root, context.eventId, context.memberId, band));
        if (context.storyBoyfriendResultData && context.storyBoyfriendResultData->boyfriendId != 0)
        {
            co_await InPlaceOf(members, KrsStoryResults::PlayBoyfriendResult(root, *context.storyBoyfriendResultData));
            // InPlaceOf has just shown the members again, but the title scene stays on the screen
            // after its tap, so they are hidden once more.
            members->SetActive(false);
        }
    }

private:
    static int GetFirstHalfBand(const StorySceneContext& story)
    {
        // A ranking below 1 is no ranking; band 0 tells PlayResults to leave the judgement out.
        if (story.krsFirstHalfTotalRanking < 1)
            return 0;
        return Master<EventKrsRewardRankingFirsthalfMasterAccessor>()
            .FindTarget(story.eventId, story.memberId, story.krsFirstHalfTotalRanking)
            .id;
    }

    /// A result that cannot be shown must not keep the story from its end.
    static Task<> InPlaceOf(Ptr<Node> members, Task<> result)
    {
        members->SetActive(false);
        try
        {
            co_await result;
        }
        catch (const Cancelled&)
        {
        }
        catch (const std::exception& failure)
        {
            LogError("a story's result could not be shown: {}", failure.what());
        }
        // A cancelled result alone does not stop the story. If the member node is gone too, the
        // story itself has ended, and the cancellation is raised again for the caller.
        if (!members)
            throw Cancelled();
        members->SetActive(true);
    }

    // The story owns this object, so after a wait it is asked first whether it still exists.

    Task<> ShowGauge(Ptr<StoryController> story)
    {
        const auto gauge = co_await DuoChanceGauge::LAYOUT.Instantiate(*story->extrasRoot);
        gauge->InitClearRankText(story->Context().eventId);
        // Published only after the thresholds are set, so PlayGauge cannot meet a gauge without
        // its maximum.
        _gauge = gauge;
    }

    Task<> ChooseDuoChance(DuoChanceChoiceData choice)
    {
        // Taken before the first wait, since _story cannot be asked afterwards if it has been
        // destroyed.
        const CancelToken token = _story.DestroyToken();
        // A restored pick is not sent again, nor is anything sent in a trial reading. A refused
        // request throws, so the pick below is recorded only after the server has accepted it.
        if (_picks.IsNewPick(choice.LineId) && !_context.readTrial)
            co_await PostEventKrsDuoChoiceProgressRequest(choice.EffectId, token);
        _picks.SetChoiceData(choice);
        if (_gauge)
            co_await _gauge->PlayChoiceEffect(choice.EffectId);
        token.ThrowIfCancelled();

        const auto* effect = FirstWith(Master<EventKrsCommunicationChoiceeffectMasterAccessor>().All(_context.eventId),
                                       &BaseDto::id, choice.EffectId);
        // The insertion comes first, so a row counts as used even when its effect is missing or
        // worth 0. If row 5 brings 30 points, the total goes from 0 to 30; picking there again
        // fails to insert and leaves it at 30.
        if (!_countedLineIds.insert(choice.LineId).second || !effect || effect->value == 0)
            co_return;
        _currentDuoChoicePoint += effect->value;
        if (_gauge)
            co_await _gauge->PlayGauge(_currentDuoChoicePoint);
    }

    Task<> PostEventKrsDuoChoiceProgressRequest(int choiceEffectId, CancelToken token)
    {
        const auto answer = co_await EventKrsDuoChanceProgressRequest().Post({.eventId = _context.eventId,
                                                                              .memberId = _context.memberId,
                                                                              .scheduleId = _context.storyId,
                                                                              .choiceEffectId = choiceEffectId});
        // Cancellation is tested before the members below are written. Throwing also ends
        // ChooseDuoChance, which waits for this.
        if (token.IsCancelled() || !answer.ok)
            throw Cancelled();
        _rewards = answer->changes->reward;
        _hasRelationshipRisen = !answer->event_krs_user_relationship.empty();
    }

    StoryController& _story;
    const StorySceneContext& _context;
    // Must stay below _context: members are initialised in the order of declaration, and the
    // constructor reads the event id from there.
    DuoChanceChoseDataManager _picks;
    Ptr<DuoChanceGauge> _gauge;
    std::set<int> _countedLineIds; // a pick that is made again after a step back adds nothing
    int _currentDuoChoicePoint = 0;
    // From the answer to the last pick.
    std::vector<RewardModel> _rewards;
    bool _hasRelationshipRisen = false;
};

// The registration runs when the program's static objects are initialised; the variable exists
// only to trigger it.
[[maybe_unused]] const bool isKrsKnown = StoryEventExtras::Add<KrsStoryExtras>(EventUtil::Kind::Krs);
} // namespace
