#pragma once

#include "engine/base/Node.h"

class UiMovieComponent;

/// The download screen's movie, which comes with the program. It is opened when it is first shown, and loops.
class DownloadingMovieArea final : public Component
{
public:
    void Show();
    void Hide();

    FIELDS(Component, _movie, _assetBundleName)

private:
    Task<> Load();

    Ptr<UiMovieComponent> _movie;
    std::string _assetBundleName;
    bool _wasAskedFor = false;
};
