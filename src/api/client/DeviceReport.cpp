#include "api/client/DeviceReport.h"

#include "core/corelib/CryptoUtil.h"

#include <cstdlib>
#include <fstream>
#include <sys/utsname.h>

namespace
{
std::string FirstLine(const char* path)
{
    std::string line;
    std::ifstream file(path);
    std::getline(file, line);
    return line;
}

std::string SystemLanguage()
{
    static constexpr std::pair<std::string_view, const char*> languages[] = {
        {"ja", "Japanese"}, {"en", "English"}, {"zh", "Chinese"}, {"ko", "Korean"},
        {"fr", "French"},   {"de", "German"},  {"es", "Spanish"}, {"it", "Italian"},
    };
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
    {
        const char* const value = std::getenv(variable);
        if (!value || !*value)
            continue;
        for (const auto& [code, name] : languages)
            if (std::string_view(value).starts_with(code))
                return name;
        break;
    }
    return "Unknown";
}
} // namespace

const DeviceReport& DeviceReport::Get()
{
    static const DeviceReport report = []
    {
        utsname system{};
        uname(&system);
        // The machine's own id is not for others to see.
        return DeviceReport{SystemLanguage(), CryptoUtil::Sha256("device" + FirstLine("/etc/machine-id")),
                            fmt::format("{} {}", system.sysname, system.release),
                            FirstLine("/sys/devices/virtual/dmi/id/product_name")};
    }();
    return report;
}
