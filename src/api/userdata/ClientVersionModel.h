#pragma once

#include "engine/base/Record.h"

/// The versions that the server wants, and the hashes of the files that tell of them.
struct ClientVersionModel : Record
{
    std::string clientVersion;
    std::string resourceVersion;
    std::string masterVersion;
    std::string iosCatalogHash;
    std::string androidCatalogHash;
    std::string allByteHash;
    FIELDS(Record, clientVersion, resourceVersion, masterVersion, iosCatalogHash, androidCatalogHash, allByteHash)
};
