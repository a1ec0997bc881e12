#pragma once

#include "core/util/Door.h"
#include "shell/page/BaseLayoutSceneController.h"

class MovieScreen;

/// Tells the tutorial that its movie was seen, unless it knows.
inline Door<void()> clearSkillMovieTutorial("clearSkillMovieTutorial");

/// The page that plays one movie, without the music, and then goes on to the next page.
class FullScreenMovieLayoutSceneController final : public BaseLayoutSceneController
{
public:
    Task<> OnClickClose();

    FIELDS(BaseLayoutSceneController, _screen)

protected:
    Task<> OnCreate() override;
    void PlayBgm() override {}
    void Update() override;
    void Destroyed() override;

private:
    void FinishPlay();
    Task<> NextScene();

    Ptr<MovieScreen> _screen;
    bool _isLeaving = false;
};
