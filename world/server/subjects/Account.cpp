/*
 * Makes players, hands their devices the keys that prove who they are, and opens their sessions.
 * Registering makes the call the new player's, fills his records and answers with a common key; a
 * session request then gets a session key that takes this common key to read. Both keys leave the
 * server XORed with the call's mask, so either request is refused when the mask is empty. Other
 * subjects join in through onRegister and onLogin.
 */
#include "world/server/subjects/Account.h"

#include "api/endpoints/AccountRequests.h"
#include "api/endpoints/AlbumRequests.h"
#include "api/endpoints/LogRequests.h"
#include "api/endpoints/ResourceRequests.h"
#include "api/endpoints/UserAuthRequests.h"
#include "api/endpoints/UserInfoRequests.h"
#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/Guid.h"
#include "masterdata/tables/RegisterInit.h"
#include "masterdata/tables/UserLevel.h"
#include "world/server/Handler.h"
#include "world/server/World.h"

#include <random>

namespace server::account
{

namespace
{

// Both bounds are included, so an id has ten digits and no leading zero. The upper bound does not
// fit into 32 bits, hence std::int64_t.
std::string NewPlayerId()
{
    std::random_device random;
    return std::to_string(std::uniform_int_distribution<std::int64_t>(2'000'000'000, 9'999'999'999)(random));
}

/// The game takes the tables that are offered here, so from here on the server plays by them too.
void GetVersions(Call& call, ResourceVersionResponse& answer)
{
    if (const auto version = call.world.LoadContent())
        answer.client_version.push_back(*version);
}

void RegisterDevice(Call& call, const UserRegisterPostData& post)
{
    // Register comes first, for it makes the call the new player's; HandOutKey then replaces the
    // common key that Register has set.
    Register(call, post.lastName, post.firstName, post.nickName);
    HandOutKey(call);
}

/// A device whose player was handed over to another one, or deleted there, is answered by its title page.
void OpenSession(Call& call)
{
    Require(!call.PlayerId().empty(), "プレイヤーを確認できませんでした", Code::Expected);
    Require(!call.mask.empty(), "ログインできませんでした", Code::NotLoggedIn);
    Account& account = call.State<Account>();
    std::string key = account.sessionKey = Guid::CreateWithoutHyphens();
    // XOR undoes itself, so the device applies the mask and its common key again, in either order.
    // One that holds a former common key arrives at another session key.
    call.common.sessionKey = Base64::Encode(CryptoUtil::Xor(CryptoUtil::Xor(key, call.mask), account.commonKey));
}

void GetUserInfo(Call& call)
{
    call.User().loginAt = call.now.Format();
    Stamina(call);
    Subject::Tell(&Subject::Parts::onLogin, call);
    call.SendAllGoods();
}

void Delete(Call& call)
{
    call.DeletePlayer();
}

const Subject subject({.endpoints = {
                           Handles<ResourceVersionRequest>(GetVersions, Needs::Nothing),
                           Handles<UserAuthRegisterRequest>(RegisterDevice, Needs::Nothing),
                           Handles<UserAuthSessionRequest>(OpenSession, Needs::Nothing),
                           Handles<UserInfoRequest>(GetUserInfo),
                           Handles<UserDataDeleteRequest>(Delete),
                           Handles<LogBehaviorRequest>(Needs::Player),
                           Handles<LogBgmDownloadRequest>(Needs::Player),
                           Handles<AlbumMovieCommonViewRequest>(),
                           Handles<AlbumMovieMemberViewRequest>(),
                       }});

} // namespace

void Register(Call& call, const std::string& lastName, const std::string& firstName, const std::string& nickName)
{
    // Must come first: State, User and PlayerId below are the new player's from here on.
    call.Become(NewPlayerId());
    call.State<Account>().commonKey = Guid::CreateWithoutHyphens();
    UserModel& user = call.User();
    user.id = call.PlayerId();
    SetNames(user, lastName, firstName, nickName);
    user.level = 1;
    user.stamina = Master<UserLevelMasterAccessor>().Require(user.level).maxStamina;
    user.staminaRecoveredAt = user.registerTime = call.now.Format();

    Held(call, Gems(0)); // the game needs their row even when it is empty
    for (const DTORegisterInit* row : OnSale(Master<RegisterInitMasterAccessor>().All()))
        Grant(call, row->rewards, Reason::Registration);
    // Comes last, so that the handlers find the level and the first goods; the missions, for one,
    // count the level at once.
    Subject::Tell(&Subject::Parts::onRegister, call);
}

void SetNames(UserModel& user, const std::string& lastName, const std::string& firstName, const std::string& nickName)
{
    user.lastName = Typed(lastName, 1, Constant::LASTNAME_MAX_LENGTH());
    user.firstName = Typed(firstName, 1, Constant::FIRSTNAME_MAX_LENGTH());
    user.nickName = Typed(nickName, 1, Constant::NICKNAME_MAX_LENGTH());
    // Joined, so that a word split between last and first name is judged as a whole.
    RequireDecent(lastName + firstName, "name");
    RequireDecent(nickName, "name");
}

void HandOutKey(Call& call)
{
    Require(!call.mask.empty(), "ログインできませんでした", Code::NotLoggedIn);
    Account& account = call.State<Account>();
    std::string key = account.commonKey = Guid::CreateWithoutHyphens();
    // A session key is sent under the common key, so the former one goes with it; OpenSession
    // makes the next.
    account.sessionKey.clear();
    call.common.authorizationKey = Base64::Encode(CryptoUtil::Xor(key, call.mask));
}

} // namespace server::account
