#pragma once

#include "controls/sound/LoweredMusic.h"
#include "core/corelib/DateTime.h"
#include "shell/view/BaseLayoutViewController.h"

class AnimationController;
class BaseText;
class ResultMemberMovieUnit;
class UiMovieComponent;

/// Announces a flash battle over the result page: a light, a cut-in movie over lowered music, and then the member with
/// the time that is left. A tap skips to that; the next one closes the view.
class SmrFlashBattleEventView : public InstantViewController
{
public:
    static inline const LayoutOf<SmrFlashBattleEventView> LAYOUT{
        "misc/prefabs/page/ingame_result/view/smr/smrflashbattleeventview_prefab"};

    struct Data
    {
        int memberId = 0;
        std::string costume;
        std::string movieId;
        DateTime eventExpireAt;
        std::function<void()> onShow;
    };

    Ptr<CanvasGroup> _backgroundCanvasGroup;
    Ptr<AnimationController> _frontAnimationController;
    Ptr<CanvasGroup> _backCanvasGroup;
    Ptr<CanvasGroup> _memberMovieCanvasGroup;
    Ptr<ResultMemberMovieUnit> _memberMovieUnit;
    Ptr<CanvasGroup> _uiCanvasGroup;
    Ptr<BaseText> _timeLimitText;
    Ptr<CanvasGroup> _cutInMovieCanvasGroup;
    Ptr<UiMovieComponent> _cutInMovie;
    FIELDS(BaseLayoutViewController, _backgroundCanvasGroup, _frontAnimationController, _backCanvasGroup,
           _memberMovieCanvasGroup, _memberMovieUnit, _uiCanvasGroup, _timeLimitText, _cutInMovieCanvasGroup,
           _cutInMovie)

    void SetData(Data data) { _context = std::move(data); }
    void OnPointerClick();

protected:
    void OnCreate() override;
    void Destroyed() override;

private:
    enum class ShowState
    {
        Playing,
        ViewInEnd,
        ViewOutStart,
    };

    Task<> Show();
    /// Until it ends, is skipped or fails.
    Task<> Try(Task<> part);
    Task<> PlayMoviePart();
    Task<> PlayMovieOut(Completion<> hasLeft);
    Task<> PlayInteractionPart();
    Task<> Hide();

    /// Plays a state of the front layer, and gives its length.
    float PlayFront(std::string_view state);
    float LengthOf(std::string_view state) const;

    Data _context;
    ShowState _showState = ShowState::Playing;
    std::string _frontState;
    CancelSource _skip;
    Task<> _memberMovieLoadTask;
    Task<bool> _cutInMovieLoadTask;
    bool _isFirstFrameReady = false;
    bool _isMovieEnd = false;
    std::optional<LoweredMusic> _music;
};
