/*
 * Downloads setting.json for the running app version, parses it and publishes the result in a
 * static Environment.
 */
#include "core/util/YarboEnvironment.h"

#include "core/util/AppSettings.h"
#include "core/util/DeviceUtil.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"

#include <stdexcept>

YarboEnvironment::Environment YarboEnvironment::data;

Task<> YarboEnvironment::Prepare()
{
    const std::string url = AppSettings::Current().settingFileUrl + "/" + DeviceUtil::YarboVersion() + "/setting.json";
    const HttpResponse response = co_await Http::Send({.url = url});
    if (!response.IsGood())
        throw std::runtime_error(response.errorText);

    // Filled as a local first: a parse error may leave it half filled, and it must not reach data
    // then.
    Environment environment;
    if (const std::string error = ReadJson(response.body, environment); !error.empty())
        throw std::runtime_error("setting.json: " + error);
    data = std::move(environment);
}
