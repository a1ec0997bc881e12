#pragma once

#include "shell/view/BaseLayoutViewController.h"

class MovieScreen;

/// One movie over the page, until the player closes it: OpenView<FullScreenMovieViewController>({name}).
class FullScreenMovieViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<FullScreenMovieViewController> LAYOUT{LayoutUiViewName::FULL_SCREEN_MOVIE_VIEW};

    struct Data
    {
        std::string assetBundleName;
        bool isAlphaMovie = false;
        std::function<void(bool isPlaying)> callBack; // at the close button
    };
    void SetData(const Data& data) { _data = data; }

    void OnClickClose();

    FIELDS(BaseLayoutViewController, _screen)

protected:
    void OnCreate() override;

private:
    Ptr<MovieScreen> _screen;
    Data _data;
};
