/*
 * Reads the input as a master data file, first through the decompressor alone, then through the
 * cache to look-ups in two tables.
 */
#include "core/corelib/GZipUtil.h"
#include "masterdata/Master.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "masterdata/tables/EventItem.h"

namespace
{
void Try(const std::function<void()>& call)
{
    try
    {
        call();
    }
    catch (const std::runtime_error&)
    {
        // what a damaged file gives
    }
}
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const std::string file(reinterpret_cast<const char*>(data), size);
    Try([&] { GZipUtil::Decompress(file, MasterDataCache::Padding); });
    // If Use throws, the look-ups are skipped. Each has its own Try, so a failure in the first
    // does not keep back the second.
    Try(
        [&]
        {
            MasterDataCache::Use(file);
            Try([] { Master<CardPassiveskillMasterAccessor>().Find(1); });
            Try([] { Master<EventItemMasterAccessor>().Find(1, 1); });
        });
    return 0;
}
