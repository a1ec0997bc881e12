#pragma once

#include "shell/page/BaseLayoutSceneController.h"

class MessagePopup;
class MovieScreen;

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
    Ptr<MessagePopup> _question;
    bool _isLeaving = false;
};
