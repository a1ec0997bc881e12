// Jump strings, as tables and news carry them.
// Stands on: app

#include "shell/TransitionUtil.h"
#include "shell/page/OpenPage.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    try
    {
        if (const auto jump = TransitionUtil::Parse({reinterpret_cast<const char*>(data), size}))
            for (const PageKind* kind : PageKind::All())
                MakePage(kind->contextName, jump->json);
    }
    catch (const std::invalid_argument&)
    {
    }
    return 0;
}
