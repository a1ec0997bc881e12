#pragma once

#include "shell/view/BaseLayoutViewController.h"

class AnimationController;
class MemberMovieArea;
namespace engine
{
class CanvasGroup;
class Image;
} // namespace engine

/// A heart that fills with the hearts of a run.
class EventMesHeartGauge final : public Component
{
public:
    Ptr<Image> _gauge;
    FIELDS(Component, _gauge)

    void SetGauge(float gauge);
    void PlayGaugeAnimation(float startValue, float endValue, float duration);
};

/// The one, two or three members of a lane, side by side: <use layout="ui/event/mes/members"/>
class EventMesStoryMemberMovieController final : public Component
{
public:
    std::vector<Ptr<MemberMovieArea>> _memberMovies;
    std::vector<Ptr<Node>> _soloPositions;
    std::vector<Ptr<Node>> _duoPositions;
    std::vector<Ptr<Node>> _trioPositions;
    FIELDS(Component, _memberMovies, _soloPositions, _duoPositions, _trioPositions)

    int currentMemberId = 0; // the first of them

    /// Nobody is shown when there are no places for so many.
    Task<> Play(std::vector<int> memberIds, std::string movieId);

private:
    Task<> Play(std::vector<int> memberIds, std::string movieId, std::vector<Ptr<Node>> positions);
};

/// How he took the answers of a chapter. Closes by itself.
class EventMesStoryResultView final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<EventMesStoryResultView> LAYOUT{LayoutUiViewName::EVENT_MES_STORY_RESULT_VIEW};

    struct Data
    {
        MesStoryResultType resultType = MesStoryResultType::Bad;
        int eventId = 0;
        int memberId = 0;
        int beforePoint = 0;
        int afterPoint = 0;
        int maxPoint = 0;
    };

    struct ResultAnimationData : Record
    {
        MesStoryResultType ResultType = MesStoryResultType::Bad;
        Ptr<Node> BackAnimationObject;
        Ptr<Node> ResultTextAnimationObject;
        FIELDS(Record, ResultType, BackAnimationObject, ResultTextAnimationObject)
    };

    float _animationTime = 1; // of the gauge
    float _displayTime = 2;   // from the gauge's start
    float _fadeTime = 0.5f;
    std::vector<ResultAnimationData> _animations; // their nodes are inactive
    Ptr<EventMesHeartGauge> _heartGauge;
    Ptr<MemberMovieArea> _memberMovieArea;
    Ptr<CanvasGroup> _canvasGroup;
    FIELDS(BaseLayoutViewController, _animationTime, _displayTime, _fadeTime, _animations, _heartGauge,
           _memberMovieArea, _canvasGroup)

    Task<> SetData(Data data);

private:
    void OnCreate() override { Play().Forget(); }
    Task<> Play();
    float GaugeAt(int point) const;

    Data _data;
};

/// The ending that was reached. Waits for the player.
class EventMesEndReadAnimViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<EventMesEndReadAnimViewController> LAYOUT{
        LayoutUiViewName::EVENT_MES_END_READ_ANIMATION};

    /// Behind the members and in front of them; both are inactive.
    struct Decoration : Record
    {
        std::string endCategory;
        Ptr<Node> back;
        Ptr<Node> front;
        FIELDS(Record, endCategory, back, front)
    };

    std::vector<Decoration> _decorations;
    Ptr<EventMesStoryMemberMovieController> _members;
    FIELDS(BaseLayoutViewController, _decorations, _members)

    Task<> SetData(int eventId, std::vector<int> memberIds, int endCategoryId);
    void OnClickClose() { Close(); }

private:
    void OnCreate() override;

    std::string _endCategory;
};

/// Celebrates a super happy ending, and closes with its animation.
class EventMesChapterCompleteView final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<EventMesChapterCompleteView> LAYOUT{LayoutUiViewName::EVENT_MES_CHAPTER_COMPLETE_VIEW};

    struct ChapterCompleteAnimationData : Record
    {
        MesChapterCompleteType ChapterCompleteType = MesChapterCompleteType::ChapterComplete;
        Ptr<AnimationController> AnimationObject; // its node is inactive
        FIELDS(Record, ChapterCompleteType, AnimationObject)
    };

    std::vector<ChapterCompleteAnimationData> _mesChapterCompleteAnimations;
    FIELDS(BaseLayoutViewController, _mesChapterCompleteAnimations)

    void SetData(MesChapterCompleteType type) { _type = type; }

private:
    void OnCreate() override;

    MesChapterCompleteType _type = MesChapterCompleteType::ChapterComplete;
};
