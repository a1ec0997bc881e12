/*
 * Drives the animated views of a lane story: a heart gauge, a group of member movies, the result
 * of a chapter, the ending reached and the chapter celebration. SetData and OnCreate work as a
 * pair: SetData stores what to show and, in the result and ending views, returns the movie's task,
 * then OnCreate starts the visible part from the stored values. SetData therefore has to come
 * first, or the defaults are shown. The result view closes on a timer, the celebration on its
 * animation's end.
 */
#include "event/mes/EventMesStoryViews.h"

#include "controls/animation/AnimationController.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Tween.h"
#include "engine/base/Wait.h"
#include "engine/view/ui/Fade.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/EventMesConstant.h"
#include "masterdata/tables/EventMesStoryEndcategory.h"
#include "ui/movie/MemberMovieArea.h"

COMPONENT(EventMesHeartGauge)
COMPONENT(EventMesStoryMemberMovieController)
COMPONENT(EventMesStoryResultView)
COMPONENT(EventMesEndReadAnimViewController, OnClickClose)
COMPONENT(EventMesChapterCompleteView)

void EventMesHeartGauge::SetGauge(float gauge)
{
    _gauge->SetAmount(gauge);
}

void EventMesHeartGauge::PlayGaugeAnimation(float startValue, float endValue, float duration)
{
    // The tween is given only a getter and an end value, so the gauge has to stand at the start
    // value before it begins.
    SetGauge(startValue);
    Tween::To(*_gauge, &Image::GetAmount, &Image::SetAmount, endValue, duration);
}

float EventMesStoryResultView::GaugeAt(int point) const
{
    // With 30 of 120 points this gives 0.25; a maximum of zero gives an empty heart instead of a
    // division by zero.
    return _data.maxPoint > 0 ? static_cast<float>(point) / static_cast<float>(_data.maxPoint) : 0;
}

Task<> EventMesStoryResultView::SetData(Data data)
{
    static constexpr std::array constants{"CHOICE_RESULT_BAD", "CHOICE_RESULT_GOOD", "CHOICE_RESULT_VERYGOOD"};
    _data = data;
    _heartGauge->SetGauge(GaugeAt(data.beforePoint));
    // The result type is the index into the names, so their order must follow the enum's values;
    // at() throws for a value beyond the third.
    const std::string costume = Master<EventMesConstantMasterAccessor>().GetStrValue(
        data.eventId, constants.at(static_cast<std::size_t>(data.resultType)));
    return _memberMovieArea->Play(data.memberId, costume, "0");
}

Task<> EventMesStoryResultView::Play()
{
    if (const auto* animation = FirstWith(_animations, &ResultAnimationData::ResultType, _data.resultType))
    {
        animation->BackAnimationObject->SetActive(true);
        animation->ResultTextAnimationObject->SetActive(true);
    }
    _heartGauge->PlayGaugeAnimation(GaugeAt(_data.beforePoint), GaugeAt(_data.afterPoint), _animationTime);
    // The delay runs alongside the gauge, not after it: with the defaults the fade starts at 2
    // seconds and the view closes at 2.5.
    co_await Delay(_displayTime, DestroyToken());
    co_await Fade(*_canvasGroup, 0, _fadeTime).Wait(DestroyToken());
    Close();
}

Task<> EventMesStoryMemberMovieController::Play(std::vector<int> memberIds, std::string movieId)
{
    // The places are chosen by head count, and there must be a movie area for each of them because
    // the overload below indexes both lists together.
    for (const auto* positions : {&_soloPositions, &_duoPositions, &_trioPositions})
        if (positions->size() == memberIds.size() && positions->size() <= _memberMovies.size())
            return Play(std::move(memberIds), std::move(movieId), *positions);
    return {};
}

Task<> EventMesStoryMemberMovieController::Play(std::vector<int> memberIds, std::string movieId,
                                                std::vector<Ptr<Node>> positions)
{
    currentMemberId = memberIds.front();
    for (std::size_t i = 0; i < _memberMovies.size(); ++i)
        _memberMovies[i]->GetNode().SetActive(i < positions.size());
    for (std::size_t i = 0; i < positions.size(); ++i)
    {
        _memberMovies[i]->GetNode().SetParent(*positions[i]);
        co_await _memberMovies[i]->Play(memberIds[i], movieId, "0");
        // Ends the loop if the component was destroyed during the wait, before its movie areas are
        // touched again.
        DestroyToken().ThrowIfCancelled();
        _memberMovies[i]->ResetOffsetY();
    }
}

Task<> EventMesEndReadAnimViewController::SetData(int eventId, std::vector<int> memberIds, int endCategoryId)
{
    // The two ids together must name an existing row, since the result is dereferenced at once.
    const DTOEventMesStoryEndcategory& ending =
        *Master<EventMesStoryEndcategoryMasterAccessor>().Find(eventId, endCategoryId);
    _endCategory = ending.endCategory;
    return _members->Play(std::move(memberIds), ending.expression);
}

void EventMesEndReadAnimViewController::OnCreate()
{
    if (const Decoration* decoration = FirstWith(_decorations, &Decoration::endCategory, _endCategory))
    {
        decoration->back->SetActive(true);
        decoration->front->SetActive(true);
    }
}

void EventMesChapterCompleteView::OnCreate()
{
    const auto* entry =
        FirstWith(_mesChapterCompleteAnimations, &ChapterCompleteAnimationData::ChapterCompleteType, _type);
    if (!entry)
        return Close();
    // The callback is set before the node is activated, so the end of the animation cannot be
    // missed.
    entry->AnimationObject->endCallback = [this] { Close(); };
    entry->AnimationObject->GetNode().SetActive(true);
}
