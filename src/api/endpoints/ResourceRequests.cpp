/*
 * Takes over the versions that the server wants and then announces them.
 */
#include "api/endpoints/ResourceRequests.h"

#include "api/endpoints/Notices.h"
#include "api/localsave/LocalSaveVersionInfo.h"
#include "api/userdata/ClientVersion.h"

void ResourceVersionRequest::OnReceiveData()
{
    // Without a row the old versions stay and no event is published, so a listener must not count
    // on one.
    if (GetResultBody().client_version.empty())
        return;
    const ClientVersionModel& version = GetResultBody().client_version.front();
    Store<ClientVersion>().Update(version);
    LocalSaveVersionInfo::Instance().SetVersion(version.masterVersion, version.resourceVersion);
    // Comes last, so that listeners already find the new versions in the store and the local save.
    Messages<ResourceGetEndEvent>().Publish({});
}
