#pragma once

#include "api/userdata/InformationModel.h"

namespace server
{

/// The news that were written for everybody, whatever their periods.
std::vector<InformationModel> Articles();

/// The same as the document that the game fetches before a login.
std::string StaticNewsDocument();

} // namespace server
