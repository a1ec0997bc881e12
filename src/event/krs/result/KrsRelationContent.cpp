/*
 * Shows what a quest did to the member's emotions and relationship. Init works out the state
 * before and after, taking the two as equal wherever nothing was reported. Show fills the hearts
 * from one to the other, then presents a risen relationship, the rewards and, under conditions,
 * the chance, one after the other, and ends with the button to the quest list.
 */
#include "api/userdata/EventKrsUserEmotion.h"
#include "api/userdata/EventKrsUserRelationship.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Wait.h"
#include "event/krs/KrsRelationUnit.h"
#include "event/krs/result/KrsViews.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventKrsMovieCommunication.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "popup/reward/RewardListPopup.h"
#include "result/InGameResultConstants.h"
#include "result/content/BaseContent.h"
#include "result/page/InGameResultLayoutSceneController.h"
#include "result/page/QuestSequenceBehaviour.h"
#include "result/view/ResultMemberMovieUnit.h"

/// After a quest: the hearts fill, and what follows from that.
class KrsRelationContent : public BaseContent
{
public:
    Ptr<KrsRelationUnit> _relationUnit;
    FIELDS(BaseContent, _relationUnit)

    Task<> Init() override
    {
        const auto& answer = controller->modelManager.krsEvent.value();
        // The ids come first, since the two Init helpers below look everything up by them.
        _eventId = controller->context.eventId;
        _memberId = controller->context.memberId;
        // A reported relationship brings its own schedule, which may not be today's; Show compares
        // the two before it offers the chance.
        _scheduleId =
            answer.eventKrsUserRelationship.empty() ? KrsUtil::GetToday(_eventId) : answer.eventKrsScheduleId();
        InitRelationship(answer.eventKrsUserRelationship);
        InitEmotion(answer.eventKrsUserEmotion);
        // The unit starts with the old name and points, so that Show has a change to animate.
        _relationUnit->Init({_eventId, _memberId, _scheduleId, _before->name, _beforeEmotions});
        co_return;
    }

    Task<> Show() override
    {
        co_await BaseContent::Show();
        co_await sequenceBehaviour->PlaySkippable([this](CancelToken skip) { return ShowRelation(skip); });
        FinalizeRelation();

        // Judged by name and not by id: a move between two rows of the same name counts as no
        // rise.
        const bool hasRisen = _before->name != _after->name;
        if (hasRisen)
            co_await ShowRelationUp();
        co_await ShowRewardPopups();
        // Offered only on reaching this relationship, not on later quests that leave it unchanged.
        if (hasRisen && _after->id == KRS_CHANCE_TRIGGER_RELATIONSHIP_ID &&
            _scheduleId == KrsUtil::GetToday(_eventId)) // the chance goes with its day
            co_await ShowChanceEvent();
        co_await sequenceBehaviour->ShowNextButton(QuestSequenceBehaviour::NextButtonType::OkButton,
                                                   [this] { controller->navigator.GotoKrsQuestList(); });
    }

private:
    static constexpr int KRS_CHANCE_TRIGGER_RELATIONSHIP_ID = 4;

    // Only whether rows were reported matters here, not what they hold. With none, before and
    // after stay the same row and no rise is shown.
    void InitRelationship(const Rows<EventKrsUserRelationshipModel>& reported)
    {
        const auto rowOf = [this](int id)
        {
            auto& table = Master<EventKrsRelationshipMasterAccessor>();
            // An id that the event's table lacks falls back to the first relationship.
            return table.Find(_eventId, table.IsExistsId(_eventId, id) ? id : KrsUtil::FIRST_RELATIONSHIP_ID);
        };
        _before = _after = rowOf(KrsUtil::GetRelationshipId(_memberId, _scheduleId));
        if (reported.empty())
            return;
        const auto previous = Store<EventKrsUserRelationship>().GetPrevRelationShip(_memberId, _scheduleId);
        // No earlier record means that the member started from the first relationship.
        _before = rowOf(previous ? previous->relationshipId : KrsUtil::FIRST_RELATIONSHIP_ID);
    }

    void InitEmotion(const Rows<EventKrsUserEmotionModel>& reported)
    {
        _beforeEmotions = _afterEmotions = KrsUtil::GetEmotions(_memberId, _scheduleId);
        // Emotion ids count from 1 and the array from 0, so id 3 belongs to index 2. Ids outside
        // the array are passed over, and emotions that were not reported keep equal values.
        for (const auto& emotion : reported)
            if (const int id = emotion->emotionId; id >= 1 && id <= std::ssize(_beforeEmotions))
            {
                const auto previous = Store<EventKrsUserEmotion>().GetPrevUserEmotion(_memberId, _scheduleId, id);
                _beforeEmotions[id - 1] = previous ? previous->emotionPoint : 0;
            }
    }

    // Moves only the hearts whose points changed, all at the same time: with 10 and 20 before, 10
    // and 25 after, only the heart at index 1 runs.
    Task<> ShowRelation(CancelToken skip)
    {
        std::vector<Task<>> hearts;
        for (std::size_t i = 0; i < _afterEmotions.size(); ++i)
            if (_beforeEmotions[i] != _afterEmotions[i])
                hearts.push_back(_relationUnit->heartUnits.at(i)->ValueTo(_afterEmotions[i], skip));
        co_await WhenAll(std::move(hearts));
        co_await Delay(0.3, skip);
    }

    void FinalizeRelation()
    {
        // Covers the hearts that did not move as well. The unit needs a heart for each emotion, as
        // at() throws beyond its end.
        for (std::size_t i = 0; i < _afterEmotions.size(); ++i)
            _relationUnit->heartUnits.at(i)->SetValue(_afterEmotions[i]);
    }

    // Without a movie for the new relationship no view opens, but the name on the page is still
    // brought up to date.
    Task<> ShowRelationUp()
    {
        if (auto data = KrsRelationUpView::DataFor(_eventId, _memberId, _before->id, _after->id))
        {
            data->entrance.onShow = [this] { sequenceBehaviour->movieUnit->Pause(); };
            co_await Ask<KrsRelationUpView>(*data);
            sequenceBehaviour->movieUnit->Resume();
        }
        _relationUnit->SetRelationship(_after->name);
    }

    Task<> ShowRewardPopups()
    {
        // A copy, so that the filter below leaves the summed rewards in the model as they are.
        std::vector<RewardModel> rewards = controller->modelManager.summedUpRewards;
        // Keeps the rewards given for emotion or relationship and drops those with other reasons.
        std::erase_if(rewards,
                      [](const RewardModel& reward)
                      {
                          return reward.reasonId != InGameResultConstants::REWARD_REASON_EVENT_KRS_EMOTION &&
                                 reward.reasonId != InGameResultConstants::REWARD_REASON_EVENT_KRS_RELATIONSHIP;
                      });
        // An empty task, so the caller's co_await goes on without a popup.
        if (rewards.empty())
            return {};
        return RewardListPopup::ShowRewardListPopup({.title = Message(Msg::COMMON_TXT_REWARD_CONFIRM),
                                                     .description = Message(Msg::BATTLE_EVENT_REWARD),
                                                     .rewards = std::move(rewards),
                                                     .statusType = DisplayStatusType::MIN_STATUS});
    }

    Task<> ShowChanceEvent()
    {
        // Looks for the member's row with clearRankId 0; if there is none, no chance is offered.
        const auto* movie = FindMovie(Master<EventKrsMovieCommunicationMasterAccessor>().All(_eventId), _memberId,
                                      &DTOEventKrsMovieCommunication::clearRankId, 0);
        if (!movie)
            co_return;
        KrsChanceEventView::Data data{.entrance = EntranceOf(*movie),
                                      .onClickAccept = [this] { controller->navigator.PlayKrsChanceEvent(); }};
        // The movie behind the view stands still until Ask has returned.
        data.entrance.onShow = [this] { sequenceBehaviour->movieUnit->Pause(); };
        co_await Ask<KrsChanceEventView>(data);
        sequenceBehaviour->movieUnit->Resume();
    }

    int _eventId = 0;
    int _memberId = 0;
    int _scheduleId = 0;
    // Both point at rows of the master table and are not owned. They are null until Init has run,
    // and Show reads them unchecked.
    const DTOEventKrsRelationship* _before = nullptr;
    const DTOEventKrsRelationship* _after = nullptr;
    KrsUtil::Emotions _beforeEmotions{};
    KrsUtil::Emotions _afterEmotions{};
};
COMPONENT(KrsRelationContent)
