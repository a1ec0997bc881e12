#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// A document to read or to agree to.
struct DTONotation : BaseDto
{
    std::string name;
    std::string title;
    std::string text;
    int version = 0; // any other than the accepted one asks again
    FIELDS(BaseDto, name, title, text, version)
};

class NotationMasterAccessor : public BaseMasterDataAccessor<DTONotation, "/notation">
{
public:
    static constexpr int TERM_OF_SERVICE_IOS = 1;
    static constexpr int TERM_OF_SERVICE_ANDROID = 2;
    static constexpr int PRIVATE_POLICY_IOS = 3;
    static constexpr int PRIVATE_POLICY_ANDROID = 4;
    static constexpr int LAW_NOTICE = 5;
    static constexpr int LICENSE_NOTICE = 6;

    int GetVersion(int id) { return Require(id).version; }
};
