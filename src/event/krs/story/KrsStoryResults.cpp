/*
 * Plays the scenes that follow an event story: the clear rank of a duo chance, the judgement of
 * the first half, and the title the player has won. Each function at the end creates a component
 * from its layout below the given root and waits for its play method. The first two destroy their
 * node afterwards, while the title scene is left standing. The components look up the member's
 * movie in the master tables and share PlayMember, which copes with a missing one. Only the title
 * scene waits for a tap, which reaches it through an event.
 */
#include "event/krs/story/KrsStoryResults.h"

#include "api/userdata/UserBoyfriend.h"
#include "controls/animation/AnimationController.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Listen.h"
#include "engine/base/Tween.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "event/common/EventDisplay.h"
#include "event/krs/KrsUtil.h"
#include "event/krs/result/KrsViews.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Boyfriend.h"
#include "masterdata/tables/BoyfriendMember.h"
#include "masterdata/tables/EventKrsCommunicationClearrank.h"
#include "masterdata/tables/EventKrsMovieBoyfriend.h"
#include "masterdata/tables/EventKrsMovieCommunication.h"
#include "masterdata/tables/EventKrsMovieFirsthalf.h"
#include "masterdata/tables/EventKrsRelationship.h"
#include "masterdata/tables/EventKrsRewardRankingTotal.h"
#include "shell/contexts/StoryContexts.h"
#include "ui/movie/MemberMovieArea.h"

namespace
{
/// Without a row in the movie table the scene goes on without him.
Task<> PlayMember(MemberMovieArea& area, const auto* movie)
{
    // The area is switched on or off before anything plays. Without a movie the caller gets an
    // empty task and moves on to its next step.
    area.GetNode().SetActive(movie != nullptr);
    return movie ? area.Play(movie->memberId, movie->expression, std::to_string(movie->memberVoice)) : Task<>();
}

Task<> PlayToEnd(AnimationController& animation)
{
    animation.GetNode().SetActive(true);
    return animation.WaitForEnd();
}
} // namespace

class StoryDuoChanceResultController : public Component
{
public:
    static inline const LayoutOf<StoryDuoChanceResultController> LAYOUT{
        "misc/event/krs/prefabs/story/duochanceresult_prefab"};

    Ptr<MemberMovieArea> _memberMovie;
    std::vector<Ptr<AnimationController>> _resultAnimations; // by clear rank, from 1
    FIELDS(Component, _memberMovie, _resultAnimations)

    Task<> PlayAnimation(int eventId, int memberId, int clearRankId)
    {
        // The movie comes first and the rank animation starts when its task has ended.
        co_await PlayMember(*_memberMovie,
                            FindMovie(Master<EventKrsMovieCommunicationMasterAccessor>().All(eventId), memberId,
                                      &DTOEventKrsMovieCommunication::clearRankId, clearRankId));
        // Rank 1 uses entry 0, so rank 3 plays entry 2. A rank outside the list has just the
        // member's movie.
        if (clearRankId >= 1 && clearRankId <= std::ssize(_resultAnimations))
            co_await PlayToEnd(*_resultAnimations[clearRankId - 1]);
    }
};
COMPONENT(StoryDuoChanceResultController)

class StoryHalfTimeJudgeResultController : public Component
{
public:
    static inline const LayoutOf<StoryHalfTimeJudgeResultController> LAYOUT{
        "misc/event/krs/prefabs/story/halftimejudge_prefab"};

    float _animationTime = 0.4f;
    Ptr<CanvasGroup> _canvasGroup;
    Ptr<MemberMovieArea> _memberMovie;
    Ptr<BaseText> _messageText;
    Ptr<AnimationController> _animator;
    Ptr<Image> _rankImage;
    FIELDS(Component, _animationTime, _canvasGroup, _memberMovie, _messageText, _animator, _rankImage)

    Task<> Play(int eventId, int memberId, int bandId)
    {
        // The row has to match both the member and the band. Without one the message is empty and
        // PlayMember hides the area.
        const auto* movie = FindMovie(Master<EventKrsMovieFirsthalfMasterAccessor>().All(eventId), memberId,
                                      &DTOEventKrsMovieFirsthalf::firsthalfId, bandId);
        _messageText->SetText(movie ? movie->memberMessage : "");
        // Not waited for: the scene starts even if the picture is still loading.
        SpriteLoader::events.LoadFirstHalfTotalRank(_rankImage, bandId).Forget();
        // The fade-in runs alongside the member's movie. The fade-out below is waited for instead,
        // because the caller destroys the node as soon as this returns.
        Fade(*_canvasGroup, 1, _animationTime);
        co_await PlayMember(*_memberMovie, movie);
        co_await PlayToEnd(*_animator);
        co_await Fade(*_canvasGroup, 0, _animationTime).Wait(DestroyToken());
    }
};
COMPONENT(StoryHalfTimeJudgeResultController)

class BoyfriendConfirmationAnimation : public Component
{
public:
    Ptr<AnimationController> animationController;
    Ptr<BaseText> _messageText;
    FIELDS(Component, animationController, _messageText)

    void SetMessage(std::string text) { _messageText->SetText(std::move(text)); }
};
COMPONENT(BoyfriendConfirmationAnimation)

/// The title with the member's answer, and then what the player has reached.
class StoryBoyfriendResultController : public Component
{
public:
    static inline const LayoutOf<StoryBoyfriendResultController> LAYOUT{
        "misc/event/krs/prefabs/story/boyfriendresult_prefab"};

    float _animationTime = 0.5f;
    Ptr<CanvasGroup> _animationContentCanvasGroup;
    Ptr<CanvasGroup> _infoContentCanvasGroup;
    Ptr<MemberMovieArea> _memberMovie;
    Ptr<CanvasGroup> _memberMovieCanvasGroup;
    // ShowPart reads entry 0 for the title and entry 1 for the information. The list needs both,
    // since at() throws when an entry is missing.
    std::vector<int> _memberMoviePosXList; // during the two parts
    Ptr<BaseText> _boyfriendRankingText;
    Ptr<BaseText> _boyfriendPointText;
    Ptr<Image> _boyfriendEmblemImage;
    std::vector<Ptr<IconUnitComponent>> _rewardItemList;
    Ptr<Node> _realRewardObject;
    Ptr<Node> _tapArea;
    FIELDS(Component, _animationTime, _animationContentCanvasGroup, _infoContentCanvasGroup, _memberMovie,
           _memberMovieCanvasGroup, _memberMoviePosXList, _boyfriendRankingText, _boyfriendPointText,
           _boyfriendEmblemImage, _rewardItemList, _realRewardObject, _tapArea)

    Task<> Show(StoryBoyfriendResultData result)
    {
        // May be null. Then the title part is skipped and the information part is shown alone.
        const auto* title = FirstWith(Master<BoyfriendMasterAccessor>().All(), &BaseDto::id, result.boyfriendId);
        const auto& movies = Master<EventKrsMovieBoyfriendMasterAccessor>().All(result.eventId);
        // The movie for this very title is preferred; if the member has none, his first movie in
        // the event stands in. Both parts use the result, so it is settled before either starts.
        _movie = FindMovie(movies, result.memberId, &DTOEventKrsMovieBoyfriend::boyfriendId, result.boyfriendId);
        if (!_movie)
            _movie = FirstWith(movies, &DTOEventKrsMovieBoyfriend::memberId, result.memberId);
        // Filled while the title part is still to come, so the texts are in place when the
        // information fades in.
        FillInfo(result, title);

        if (title)
            co_await ShowAnimationContent(title->animation);
        co_await ShowPart(*_infoContentCanvasGroup, 1);
        // Leaves a further pause of one fade length before the caller goes on to WaitForClick.
        co_await Delay(_animationTime, DestroyToken());
    }

    Task<> WaitForClick()
    {
        // The tap area is active just for this wait, so a tap during the animations does not end
        // the scene early.
        _tapArea->SetActive(true);
        co_await Next(_clicked, DestroyToken());
        _tapArea->SetActive(false);
    }

    void OnClickInfoContent() { _clicked.Publish(); }

private:
    void FillInfo(const StoryBoyfriendResultData& result, const DTOBoyfriend* title)
    {
        _boyfriendRankingText->SetText(EventDisplay::GetRankText(result.rank));
        _boyfriendPointText->SetText(StringUtil::ToPriceFormat(result.point));
        // An emblem id of 0 means that no valid one is held, and the image keeps what the layout
        // gave it. Any other id must have a row for this member.
        if (const int emblemId = Store<UserBoyfriend>().GetBoyfriendMemberIdIfValidTerm(result.memberId); emblemId != 0)
            SpriteLoader::LoadEmblemImage(
                Master<BoyfriendMemberMasterAccessor>().Find(result.memberId, emblemId)->imageId, _boyfriendEmblemImage)
                .Forget();

        // A rank outside the reward bands gives null; the reward row is then filled from an empty
        // list.
        const DTOEventKrsRewardRankingTotal* band =
            Master<EventKrsRewardRankingTotalMasterAccessor>().GetByRank(result.eventId, result.memberId, result.rank);
        IconUnitComponent::SetRow(_rewardItemList, DataConvertUtil::RewardList(band ? band->rewards : "").rewardList);
        // Either source is enough: a band marked with 1, or a title of this type whatever the
        // rank.
        _realRewardObject->SetActive((band && band->realReward == 1) || (title && title->type == "LuckyBoyfriend"));
    }

    // Fades a part in together with the member's movie, which both parts share. This is no
    // coroutine, so the node is active and the movie placed before the caller waits. The task ends
    // when the movie's fade and its playing are both over; the part's own fade is merely started.
    Task<> ShowPart(CanvasGroup& part, std::size_t index)
    {
        part.GetNode().SetActive(true);
        Fade(part, 1, _animationTime);
        // On the way from the first part to the second the movie has been faded to 0, so its jump
        // to the new place is not seen.
        _memberMovie->GetNode().SetX(static_cast<float>(_memberMoviePosXList.at(index)));
        return WhenAll(Fade(*_memberMovieCanvasGroup, 1, _animationTime).Wait(DestroyToken()),
                       PlayMember(*_memberMovie, _movie));
    }

    Task<> ShowAnimationContent(std::string animation)
    {
        co_await ShowPart(*_animationContentCanvasGroup, 0);
        // The title's animation name selects the layout: "abc" loads
        // misc/animations/event/krs/boyfriendconfirmation/abc_prefab.
        const auto confirmation =
            co_await LayoutOf<BoyfriendConfirmationAnimation>::At(
                fmt::format("misc/animations/event/krs/boyfriendconfirmation/{}_prefab", animation))
                .Instantiate(_animationContentCanvasGroup->GetNode());
        confirmation->SetMessage(_movie ? _movie->memberMessage : "");
        co_await confirmation->animationController->WaitForEnd();
        // Both fades take the same time, so waiting for the second covers the first. The node is
        // switched off after that, not during the fade.
        Fade(*_animationContentCanvasGroup, 0, _animationTime);
        co_await Fade(*_memberMovieCanvasGroup, 0, _animationTime).Wait(DestroyToken());
        _animationContentCanvasGroup->GetNode().SetActive(false);
    }

    // Set by Show and null when the member has no movie in the event; the title part then has an
    // empty message.
    const DTOEventKrsMovieBoyfriend* _movie = nullptr;
    Event<> _clicked;
};
COMPONENT(StoryBoyfriendResultController, OnClickInfoContent)

Task<> KrsStoryResults::PlayDuoChanceResult(Ptr<Node> root, int eventId, int memberId, int clearRankId, bool hasRisen)
{
    const auto result = co_await StoryDuoChanceResultController::LAYOUT.Instantiate(*root);
    co_await result->PlayAnimation(eventId, memberId, clearRankId);

    Ptr<KrsRelationUpView> view;
    const int today = KrsUtil::GetToday(eventId);
    // The relationship view needs all three: the server's word that it has risen, a current event
    // day, and a clear rank that is marked as raising it.
    if (hasRisen && today != 0 &&
        Master<EventKrsCommunicationClearrankMasterAccessor>().Find(eventId, clearRankId)->isUprelationship == 1)
    {
        const DTOEventKrsRelationship& now = KrsUtil::GetRelationship(eventId, memberId, today);
        // Without data for the step from the former relationship to the present one, no view opens
        // and the scene just ends.
        if (const auto data = KrsRelationUpView::DataFor(eventId, memberId, now.beforeRelationshipId, now.id))
            view = co_await OpenView<KrsRelationUpView>(*data);
    }
    // The view is opened before the result is removed, so the story does not show through between
    // them. Only then is its closing waited for.
    result->GetNode().Destroy();
    if (view)
        co_await view->WaitForClose();
}

Task<> KrsStoryResults::PlayHalfTimeJudge(Ptr<Node> root, int eventId, int memberId, int bandId)
{
    const auto judge = co_await StoryHalfTimeJudgeResultController::LAYOUT.Instantiate(*root);
    co_await judge->Play(eventId, memberId, bandId);
    // Play has already waited for the fade-out, so nothing visible is cut off here.
    judge->GetNode().Destroy();
}

Task<> KrsStoryResults::PlayBoyfriendResult(Ptr<Node> root, StoryBoyfriendResultData result)
{
    const auto screen = co_await StoryBoyfriendResultController::LAYOUT.Instantiate(*root);
    co_await screen->Show(result);
    co_await screen->WaitForClick();
}
