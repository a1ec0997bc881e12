#pragma once

#include "controls/movie/IUiMovieComponent.h"

class LightUiMovieComponent;
class UiMovieComponent;

/// A member on the screen, <use layout="ui/member_movie"/>: has both players, and keeps to the one that the settings
/// chose when it was first asked.
class UiMovieComponentProvider final : public Component
{
public:
    IUiMovieComponent& GetUiMovieComponent();
    Node& GetRectTransform() { return GetUiMovieComponent().GetNode(); }

    FIELDS(Component, _movie, _lightMovie)

private:
    void Init();

    Ptr<UiMovieComponent> _movie;
    Ptr<LightUiMovieComponent> _lightMovie;
    bool isInit = false;
    bool isSettingLight = false;
};
