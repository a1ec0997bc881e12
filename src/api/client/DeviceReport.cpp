/*
 * Gathers what a request says of the device from the environment, the system's files and uname.
 * Get does this once, at its first call, and gives the same report from then on, while NetworkType
 * looks at the interfaces anew each time.
 */
#include "api/client/DeviceReport.h"

#include "core/corelib/CryptoUtil.h"

#include <cstdlib>
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

namespace
{
std::string FirstLine(const char* path)
{
    // Stays empty when the file cannot be opened, which Model takes as a sign to try the next
    // source.
    std::string line;
    std::ifstream file(path);
    std::getline(file, line);
    return line;
}

/// The firmware of a PC knows it. Boards like the Raspberry Pi have a device tree instead, whose texts end with a zero.
std::string Model()
{
    const std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    // Going through c_str() ends the text before its zero, which a std::string would otherwise
    // keep as a character.
    return model.empty() ? FirstLine("/proc/device-tree/model").c_str() : model;
}

std::string SystemLanguage()
{
    static constexpr std::pair<std::string_view, const char*> languages[] = {
        {"ja", "Japanese"},  {"en", "English"},    {"zh", "Chinese"},    {"ko", "Korean"},     {"ar", "Arabic"},
        {"bg", "Bulgarian"}, {"cs", "Czech"},      {"da", "Danish"},     {"de", "German"},     {"el", "Greek"},
        {"es", "Spanish"},   {"et", "Estonian"},   {"fi", "Finnish"},    {"fr", "French"},     {"he", "Hebrew"},
        {"hu", "Hungarian"}, {"id", "Indonesian"}, {"it", "Italian"},    {"lt", "Lithuanian"}, {"lv", "Latvian"},
        {"nb", "Norwegian"}, {"nl", "Dutch"},      {"pl", "Polish"},     {"pt", "Portuguese"}, {"ro", "Romanian"},
        {"ru", "Russian"},   {"sk", "Slovak"},     {"sl", "Slovenian"},  {"sv", "Swedish"},    {"th", "Thai"},
        {"tr", "Turkish"},   {"uk", "Ukrainian"},  {"vi", "Vietnamese"},
    };
    // The first variable that is not empty decides, even if its language is not in the table:
    // LC_ALL=C gives "Unknown" although LANG may say ja_JP.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
    {
        const char* const value = std::getenv(variable);
        if (!value || !*value)
            continue;
        const std::string_view locale = value; // "ja_JP.UTF-8"
        for (const auto& [code, name] : languages)
            if (locale.substr(0, locale.find_first_of("_.@")) == code)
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
                            fmt::format("{} {}", system.sysname, system.release), Model()};
    }();
    return report;
}

std::string DeviceReport::NetworkType()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return {};
    std::string type;
    // Ends at the first "Wifi" but looks on after a "Carrier", so that a running wlan0 wins over
    // wwan0 in either order. The text stays empty if no interface qualifies.
    for (const ifaddrs* one = first; one && type != "Wifi"; one = one->ifa_next)
    {
        // An interface may come without an address, so the pointer is checked before its family is
        // read.
        const int family = one->ifa_addr ? one->ifa_addr->sa_family : AF_UNSPEC;
        if (!(one->ifa_flags & IFF_RUNNING) || (one->ifa_flags & IFF_LOOPBACK) ||
            (family != AF_INET && family != AF_INET6))
            continue;
        const std::string_view name = one->ifa_name;
        // Whatever is not named like a modem counts as "Wifi", a wired eth0 included.
        type = name.starts_with("ww") || name.starts_with("rmnet") ? "Carrier" : "Wifi";
    }
    freeifaddrs(first);
    return type;
}
