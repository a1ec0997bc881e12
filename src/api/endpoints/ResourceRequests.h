#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/ClientVersionModel.h"

struct ResourceVersionResponse : BaseResponseBody
{
    std::vector<ClientVersionModel> client_version; // only the first counts
    FIELDS(BaseResponseBody, client_version)
};

/// The first request of all. Every later one tells the versions that it brought.
class ResourceVersionRequest
    : public BaseStandardRequest<"api/resource/get", BaseYarboPostBody, ResourceVersionResponse>
{
    void OnReceiveData() override;
};
