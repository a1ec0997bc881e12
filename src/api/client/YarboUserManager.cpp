#include "api/client/YarboUserManager.h"

#include "api/client/HttpManager.h"
#include "api/client/Notices.h"
#include "api/client/RequestKeys.h"
#include "api/endpoints/UserAuthRequests.h"
#include "api/localsave/LocalSavePlayerInfo.h"
#include "api/localsave/LocalSaveTips.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Constant.h"

#include <stdexcept>

namespace
{
constexpr int registrationEventConstant = 44;
}

bool YarboUserManager::IsRegistered()
{
    return !LocalSavePlayerInfo::Instance().playerId.empty();
}

Task<bool> YarboUserManager::Register(std::string firstName, std::string lastName, std::string nickName)
{
    UserRegisterPostData names;
    names.firstName = std::move(firstName);
    names.lastName = std::move(lastName);
    names.nickName = std::move(nickName);
    const auto registration = co_await UserAuthRegisterRequest().Post(std::move(names));
    if (!registration.ok)
        co_return false;

    SetRegisterInfo(registration->user.id, registration.common.authorizationKey, registration.guid);
    LocalSaveTips::Instance().SetForceDisplayAll();
    Messages<AttributionEvent>().Publish({Master<ConstantMasterAccessor>().GetStrValue(registrationEventConstant)});
    co_return true;
}

void YarboUserManager::SetRegisterInfo(const std::string& playerId, const std::string& authKey,
                                       const std::string& apiGuid)
{
    const std::string commonKey = RequestKeys::CommonKey(authKey, apiGuid);
    if (playerId.empty() || commonKey.empty())
        throw std::runtime_error("the answer gives no identity");
    ForgetSession(); // it belonged to the former player

    LocalSavePlayerInfo& player = LocalSavePlayerInfo::Instance();
    player.commonKey = commonKey;
    player.playerId = playerId;
    player.Save();
}

Task<bool> YarboUserManager::CrateSession()
{
    const auto session = co_await UserAuthSessionRequest().Post();
    if (!session.ok)
        co_return false;
    const std::string key =
        RequestKeys::SessionKey(session.common.sessionKey, LocalSavePlayerInfo::Instance().commonKey, session.guid);
    if (key.empty())
        throw std::runtime_error("the answer opens no session");
    HttpManager::sessionKey = key;
    co_return true;
}

void YarboUserManager::ForgetSession()
{
    HttpManager::sessionKey.clear();
}
