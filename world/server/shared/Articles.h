#pragma once

#include "api/userdata/InformationModel.h"

namespace server
{

class World;

/// The news that were written, whatever their periods: `world/news.json`, read anew each time, with the
/// days that the tables have.
std::vector<InformationModel> Articles(const World& world);

/// Those for everybody, as the document that the game fetches before a login.
std::string StaticNewsDocument(const World& world);

} // namespace server
