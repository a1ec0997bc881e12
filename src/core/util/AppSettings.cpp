#include "core/util/AppSettings.h"

#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"

#include <stdexcept>

AppSettings& AppSettings::Current()
{
    static AppSettings current;
    return current;
}

void AppSettings::Load(const std::string& path)
{
    AppSettings settings;
    // The reader's own words may quote the file.
    if (!ReadJson(FileUtil::Read(path), settings).empty())
        throw std::runtime_error(path + " is not a settings file");
    if (settings.saveIvSeed.empty() || settings.saveKeySeed.empty())
        throw std::runtime_error(path + " lacks saveIvSeed or saveKeySeed");
    Current() = std::move(settings);
}
