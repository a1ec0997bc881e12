/*
 * Brings a player's identity from an answer into memory, then into the save, and opens sessions
 * for it. Taking and saving are separate steps because a write can fail: a flag remembers that
 * memory is ahead of the save, and later calls catch up on it. A new identity drops the session,
 * so CrateSession has to follow.
 */
#include "api/client/YarboUserManager.h"

#include "api/client/HttpManager.h"
#include "api/client/Notices.h"
#include "api/client/RequestKeys.h"
#include "api/endpoints/UserAuthRequests.h"
#include "api/localsave/LocalSaveDeviceInfo.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveTips.h"
#include "masterdata/Constant.h"

#include <stdexcept>

namespace
{
bool isIdentityUnsaved = false;

void TakeIdentity(const std::string& playerId, const std::string& authKey, const std::string& apiGuid)
{
    // Worked out and checked before anything changes, so a bad answer leaves the former identity
    // and session as they were.
    const std::string commonKey = RequestKeys::CommonKey(authKey, apiGuid);
    if (playerId.empty() || commonKey.empty())
        throw std::runtime_error("the answer gives no identity");
    YarboUserManager::ForgetSession(); // it belonged to the former player

    LocalSavePlayerInfo& player = LocalSavePlayerInfo::Instance();
    player.commonKey = commonKey;
    player.playerId = playerId;
    isIdentityUnsaved = true;
}

void SaveIdentity()
{
    if (!isIdentityUnsaved)
        return;
    LocalSaveDeviceInfo::SaveOrThrow(); // the server knows the player by this device, whose own save may have failed
    // When either save throws, the flag stays set and the next call writes both again.
    LocalSavePlayerInfo::SaveOrThrow();
    isIdentityUnsaved = false;
}
} // namespace

bool YarboUserManager::IsRegistered()
{
    return !LocalSavePlayerInfo::Instance().playerId.empty();
}

Task<bool> YarboUserManager::Register(std::string firstName, std::string lastName, std::string nickName)
{
    // An earlier call was registered by the server but could not be saved. Posting again would
    // register a second time, so only the save is repeated and the names passed now are ignored.
    if (isIdentityUnsaved && IsRegistered())
    {
        SaveIdentity();
        co_return true;
    }

    UserRegisterPostData names;
    names.firstName = std::move(firstName);
    names.lastName = std::move(lastName);
    names.nickName = std::move(nickName);
    const auto registration = co_await UserAuthRegisterRequest().Post(std::move(names));
    if (!registration.ok)
        co_return false;

    TakeIdentity(registration->user.id, registration.common.authorizationKey, registration.guid);
    LocalSaveTips::Instance().SetForceDisplayAll();
    Messages<AttributionEvent>().Publish({Constant::ATTRIBUTION_USER_REGISTRATION()});
    // Comes last because it may throw. The tips and the attribution event are done by then, and
    // the next call returns early without repeating them.
    SaveIdentity();
    co_return true;
}

void YarboUserManager::SetRegisterInfo(const std::string& playerId, const std::string& authKey,
                                       const std::string& apiGuid)
{
    TakeIdentity(playerId, authKey, apiGuid);
    SaveIdentity();
}

Task<bool> YarboUserManager::CrateSession()
{
    SaveIdentity();
    const auto session = co_await UserAuthSessionRequest().Post();
    if (!session.ok)
        co_return false;
    const std::string key =
        RequestKeys::SessionKey(session.common.sessionKey, LocalSavePlayerInfo::Instance().commonKey, session.guid);
    // Checked before the assignment, so an empty key does not overwrite the former session.
    if (key.empty())
        throw std::runtime_error("the answer opens no session");
    HttpManager::sessionKey = key;
    co_return true;
}

void YarboUserManager::ForgetSession()
{
    HttpManager::sessionKey.clear();
}
