#include "world/server/shared/Articles.h"

#include "core/corelib/FileUtil.h"
#include "engine/base/Json.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/NamedCells.h"
#include "world/server/World.h"

namespace server
{

namespace
{

InformationDocument Read(const World& world)
{
    const std::string path = world.folders.sources + "/news.json";
    const std::string text = NamedCells::Fill(FileUtil::Read(path), path, [](const std::string& table)
                                              { return std::string(MasterDataCache::Find(table)); });
    InformationDocument document;
    if (const std::string error = ReadJson(text, document); !error.empty())
        throw std::runtime_error(path + ": " + error);
    for (InformationModel& article : document.informationList)
    {
        if (article.startAt.empty())
            article.startAt = World::BeginOfDay(1).Format();
        article.displayAt = article.startAt;
        if (article.endAt.empty())
            article.endAt = "2099-12-31 23:59:59";
    }
    return document;
}

} // namespace

std::vector<InformationModel> Articles(const World& world)
{
    return Read(world).informationList;
}

std::string StaticNewsDocument(const World& world)
{
    InformationDocument document = Read(world);
    std::erase_if(document.informationList, [](const InformationModel& article) { return article.targetUser > 0; });
    return WriteJson(document);
}

} // namespace server
