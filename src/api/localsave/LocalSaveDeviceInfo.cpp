/*
 * Gives the device an id once and keeps it: a stored id that is not blank is left alone.
 */
#include "api/localsave/LocalSaveDeviceInfo.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/Guid.h"
#include "core/util/StringUtil.h"

void LocalSaveDeviceInfo::CreateDeviceIdIfNotExists()
{
    if (!StringUtil::IsBlank(deviceId))
        return;
    deviceId = CreateGuid();
    Save();
}

std::string LocalSaveDeviceInfo::CreateGuid()
{
    // SHA-1 gives 20 bytes, hence the 40 hex characters of deviceId.
    return CryptoUtil::Sha1(Guid::CreateWithoutHyphens());
}
