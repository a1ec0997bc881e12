#include "masterdata/MasterDataCache.h"

#include "core/corelib/FileUtil.h"
#include "core/corelib/GZipUtil.h"
#include "core/corelib/VyxFilePath.h"
#include "engine/base/Worker.h"
#include "masterdata/Master.h"
#include "masterdata/MasterDataFile.h"

namespace
{
/// Stays where it was made: the tables are views into the content.
struct Loaded
{
    std::string content;
    MasterDataFile::Tables tables;

    explicit Loaded(std::string inflated) : content(std::move(inflated))
    {
        const std::size_t size = content.size();
        content.append(MasterDataCache::Padding, '\0');
        MasterDataFile::Split(std::string_view(content).substr(0, size), tables);
    }
    Loaded(const Loaded&) = delete;
    Loaded& operator=(const Loaded&) = delete;
};

// Each thread has its own, so that the local server reads tables as the game does, even inside one test program.
thread_local std::unique_ptr<const Loaded> inForce;

std::unique_ptr<const Loaded> Read(const std::string& path)
{
    return std::make_unique<Loaded>(GZipUtil::Decompress(FileUtil::Read(path), MasterDataCache::Padding));
}

/// What was parsed from the earlier file goes in the same step, so that no row outlives it in a lookup.
void Publish(std::unique_ptr<const Loaded> loaded)
{
    inForce = std::move(loaded);
    MasterDataAccessor::Clear();
}
} // namespace

Task<> MasterDataCache::LoadMasterData()
{
    Publish(co_await OnWorker([path = VyxFilePath::GetLocalMasterDataFilePath()] { return Read(path); }));
}

void MasterDataCache::LoadAll(const std::string& path)
{
    Publish(Read(path));
}

void MasterDataCache::Use(std::string content)
{
    Publish(std::make_unique<Loaded>(std::move(content)));
}

std::string_view MasterDataCache::Find(std::string_view csvName)
{
    if (!IsExists(csvName))
        throw std::runtime_error(fmt::format("master data has no table {}", csvName));
    return inForce->tables.at(csvName);
}

bool MasterDataCache::IsExists(std::string_view csvName)
{
    return inForce && inForce->tables.contains(csvName);
}

bool MasterDataCache::IsReady()
{
    return inForce != nullptr;
}
