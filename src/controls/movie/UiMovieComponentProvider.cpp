/*
 * Chooses between the light and the full movie player by a local setting, activates the node of
 * the chosen one and deactivates the other.
 */
#include "controls/movie/UiMovieComponentProvider.h"

#include "api/localsave/LocalSaveSetting.h"
#include "controls/movie/LightUiMovieComponent.h"
#include "controls/movie/UiMovieComponent.h"
#include "engine/base/ComponentClass.h"

COMPONENT(UiMovieComponentProvider)

void UiMovieComponentProvider::Init()
{
    isSettingLight = LocalSaveSetting::Instance().isMovieLightWeight;
    _lightMovie->GetNode().SetActive(isSettingLight);
    _movie->GetNode().SetActive(!isSettingLight);
    isInit = true;
}

IUiMovieComponent& UiMovieComponentProvider::GetUiMovieComponent()
{
    // The choice is made on demand, so both nodes keep their state until the first call.
    if (!isInit)
        Init();
    if (isSettingLight)
        return *_lightMovie;
    return *_movie;
}
