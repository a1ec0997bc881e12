#pragma once

#include "core/util/AppSettings.h"

struct DeviceUtil
{
    /// The app's version text.
    static const std::string& YarboVersion() { return AppSettings::Current().appVersion; }
};
