/*
 * Talks to the account service of the game's API server by JSON posts. Each operation goes through
 * Send, which turns every kind of failure into an exception, and the answers that concern the
 * signed-in account are kept in _user. Its token goes along with later changes to that account.
 */
#include "shell/services/AccountService.h"

#include "core/util/YarboEnvironment.h"
#include "engine/base/Format.h"
#include "engine/base/Http.h"
#include "engine/base/Json.h"

AccountException::AccountException(AccountError code)
    : runtime_error(fmt::format("the account service says {}", static_cast<int>(code))), ErrorCode(code)
{
}

namespace
{

class ServerAccountService final : public AccountService
{
public:
    Task<> CreateUser(std::string email, std::string password) override
    {
        // Send throws on failure, so _user is replaced only by a good answer, and a failed attempt
        // leaves the former account in place.
        _user = co_await Send("create", {.email = email, .password = password});
    }
    Task<> SignIn(std::string email, std::string password) override
    {
        _user = co_await Send("sign-in", {.email = email, .password = password});
    }
    // The answer is dropped, so asking for a reset does not change who is signed in.
    Task<> SendPasswordResetEmail(std::string email) override { co_await Send("send-reset", {.email = email}); }

    std::string UserId() const override { return _user.userId; }
    std::string Email() const override { return _user.email; }
    Task<> ChangeEmail(std::string email) override
    {
        // The whole answer replaces _user, so the next call sends the token that came with this
        // one.
        _user = co_await Send("change-email", {.email = email, .token = _user.token});
    }
    Task<> ChangePassword(std::string password) override
    {
        _user = co_await Send("change-password", {.password = password, .token = _user.token});
    }
    Task<> DeleteUser() override { _user = co_await Send("delete", {.token = _user.token}); }

private:
    // The arguments are taken by value because the task may outlive the caller's own strings.
    static Task<AccountAnswer> Send(std::string operation, AccountPost post)
    {
        // The operation becomes the end of the path, so "sign-in" is posted to the server's
        // address followed by /account/sign-in.
        const HttpResponse response =
            co_await Http::Send({.url = YarboEnvironment::data.apiServerUrl + "/account/" + operation,
                                 .method = HttpMethod::Post,
                                 .body = WriteJson(post),
                                 .headers = {"Content-Type: application/json"}});
        if (!response.IsGood())
            throw std::runtime_error("the account service is out of reach: " + response.errorText);
        AccountAnswer answer;
        // ReadJson gives back a text that is empty when the body could be read.
        if (!ReadJson(response.body, answer).empty())
            throw std::runtime_error("the answer of the account service cannot be read");
        // Zero means success; any other code is the service's refusal. AccountException is itself
        // a runtime_error, so a caller that treats refusals apart must catch it before the general
        // type.
        if (answer.errorCode != 0)
            throw AccountException(static_cast<AccountError>(answer.errorCode));
        co_return answer;
    }

    AccountAnswer _user;
};

} // namespace

std::unique_ptr<AccountService> AccountService::current = std::make_unique<ServerAccountService>();
