/*
 * Keeps a table from page names to the functions that build them, filled as PageOpener objects are
 * constructed and searched by Make.
 */
#include "shell/page/PageOpener.h"

#include "engine/base/Log.h"

namespace
{
std::map<std::string, PageOpener::Maker, std::less<>>& Makers()
{
    // Made on first use, so static openers in other source files can register in whatever order
    // they are initialised.
    static std::map<std::string, PageOpener::Maker, std::less<>> makers;
    return makers;
}
} // namespace

PageOpener::PageOpener(std::string name, Maker make)
{
    // A name that is registered twice keeps its first maker, since emplace leaves an existing
    // entry alone.
    Makers().emplace(std::move(name), std::move(make));
}

SceneSchedulerPtr PageOpener::Make(std::string_view name)
{
    const auto found = Makers().find(name);
    if (found != Makers().end())
        return found->second();
    LogWarning("there is no page {}", name);
    return nullptr;
}
