#pragma once

#include "shell/view/BaseLayoutViewController.h"

class UiMovieComponent;

namespace engine
{
class Image;
}

/// A member's movie as a call: it rings until the player answers.
class SelfieMovieViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<SelfieMovieViewController> LAYOUT{LayoutUiViewName::SELFIE_MOVIE_VIEW};

    struct Data
    {
        int memberId = 0;
        std::string assetBundleName;
        bool isAlphaMovie = false;
        /// When the player hangs up or closes: false if the movie had come to its end.
        std::function<void(bool isPlaying)> callBack;
    };
    Task<> SetData(Data data);

    void OnClickPlay();
    void OnClickPause();
    void OnClickClose();

    FIELDS(BaseLayoutViewController, _movie, _callObject, _pauseObject, _memberIcon, _memberImageCall,
           _memberImagePause, _seName)

protected:
    void OnCreate() override { Load().Forget(); }
    void Destroyed() override { _ringTone.End(); }

private:
    Task<> Load();
    Task<> Ring();
    void StopRinging();
    void StopMovie();
    void FinishPlay();

    Ptr<UiMovieComponent> _movie;
    Ptr<Node> _callObject;
    Ptr<Node> _pauseObject; // after the call
    Ptr<Image> _memberIcon;
    Ptr<Image> _memberImageCall;
    Ptr<Image> _memberImagePause;
    std::string _seName;

    Data _data;
    bool _isPlaying = false;
    bool _mayRing = true;
    Subscription _ringTone;
};
