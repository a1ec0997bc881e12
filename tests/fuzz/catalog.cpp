// Stands on: resources

#include "engine/base/Log.h"
#include "resources/AssetBundleData.h"

// The two lists of bundles, as they come from the server and from the package.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    const std::string_view file(reinterpret_cast<const char*>(data), size);
    try
    {
        for (const auto& [name, row] : ReadCatalog(file))
            if (!IsStoredName(name))
                std::abort();
    }
    catch (const std::runtime_error&)
    {
        // what a damaged list gives
    }
    try
    {
        ReadPackageList(file);
    }
    catch (const std::runtime_error&)
    {
    }
    return 0;
}
