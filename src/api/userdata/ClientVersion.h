#pragma once

#include "api/userdata/ClientVersionModel.h"
#include "api/userdata/Store.h"

class ClientVersion
{
public:
    /// Empty texts until the server told its versions.
    ClientVersionModel clientVersion;

    void Update(ClientVersionModel version) { clientVersion = std::move(version); }
};
