#pragma once

#include "engine/base/Node.h"

/// The two scenes of the program. A scene is a layout that stands right under the tree's root; it comes with the
/// program and needs no resource manager, which only starts in the main scene.
class Scenes
{
public:
    static constexpr const char* START_UP = "StartUpScene";
    static constexpr const char* MAIN = "MainScene";

    /// Beside the scenes that are there.
    static Task<> Load(std::string name);
    static void Unload(const std::string& name);
    static bool IsLoaded(const std::string& name);
};
