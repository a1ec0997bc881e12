/*
 * Checks mail accounts and the link between an account and a player. The account service is
 * reached by plain HTTP posts with JSON, the link by the game's own requests, and the user id that
 * the service returns serves as socialId between the two. A recent sign-in opens the way to a
 * transfer, so the order of sign-in, waiting and request decides the result. Pass moves the
 * server's clock, which lets the tests cross time limits without waiting.
 */
#include "api/endpoints/AccountRequests.h"
#include "core/corelib/FileUtil.h"
#include "tests/support/Running.h"
#include "tests/support/SendAndWait.h"
#include "world/server/MailAccounts.h"

using namespace server;

namespace
{

const AccountPost minami{.email = "minami@example.com", .password = "yuugure-1"};

struct Accounts : Running
{
    // Posts without the game client's keys. Errors are read from errorCode in the body, and a body
    // that can't be read as an answer ends the test.
    AccountAnswer Service(const std::string& operation, const AccountPost& post)
    {
        const HttpResponse reply = SendAndWait(
            {.url = server->Address() + "/account/" + operation, .method = HttpMethod::Post, .body = WriteJson(post)});
        AccountAnswer answer;
        REQUIRE(ReadJson(reply.body, answer).empty());
        return answer;
    }
    AccountError Error(const std::string& operation, const AccountPost& post)
    {
        return AccountError(Service(operation, post).errorCode);
    }
    // The doubled braces are fmt's escape for single ones: Pass(660) sends {"forward":660}.
    void Pass(int seconds) { REQUIRE(client.Control("clock", fmt::format(R"({{"forward":{}}})", seconds)) == 200); }
};

} // namespace

TEST_CASE_FIXTURE(Accounts, "the account service tells what is wrong, and keeps neither password nor token")
{
    const AccountAnswer user = Service("create", minami);
    REQUIRE(user.errorCode == 0);
    // The second account has the same password on purpose: further down the two stored hashes must
    // differ all the same.
    REQUIRE(Error("create", {.email = "other@example.com", .password = minami.password}) == AccountError::None);

    const std::tuple<const char*, AccountPost, AccountError> cases[]{
        {"create", {.email = "MINAMI@example.com", .password = "another-1"}, AccountError::EmailInUse},
        {"create", {.email = "new@example.com", .password = "1234567"}, AccountError::WeakPassword},
        {"create", {.email = "\"a\nTo: b\"@example.com", .password = "another-1"}, AccountError::InvalidEmail},
        {"sign-in", {.email = "minami", .password = "another-1"}, AccountError::InvalidEmail},
        {"sign-in", {.email = minami.email, .password = "another-1"}, AccountError::WrongPassword},
        {"sign-in", {.email = "new@example.com", .password = "1234567"}, AccountError::UserNotFound},
        {"sign-in", {.password = "another-1"}, AccountError::MissingEmail},
        {"sign-in", {.email = minami.email}, AccountError::MissingPassword},
        {"change-email", {.email = "other@example.com", .token = user.token}, AccountError::EmailInUse},
        {"change-password", {.password = "another-1", .token = user.userId}, AccountError::NotSignedIn},
        {"delete", {}, AccountError::NotSignedIn},
    };
    for (const auto& [operation, post, error] : cases)
        CHECK_MESSAGE(Error(operation, post) == error, operation, " ", post.email);

    CHECK(!Everything().contains(minami.password));
    CHECK(!Everything().contains(user.token));
    // Equal passwords must not give equal hashes.
    Act([](Call& call) { CHECK(MailAccounts::All(call)[0].passwordHash != MailAccounts::All(call)[1].passwordHash); });

    // After eleven minutes the token is still recognised, but it is too old for a deletion, hence
    // an error other than NotSignedIn.
    Pass(11 * 60);
    CHECK(Error("delete", {.token = user.token}) == AccountError::RecentSignInRequired);
    // The account has to come back from storage with the same user id.
    Restart();
    CHECK(Service("sign-in", minami).userId == user.userId);
}

TEST_CASE_FIXTURE(Accounts, "five wrong passwords lock an account for a while")
{
    Service("create", minami);
    for (int i = 0; i < 5; ++i)
        CHECK(Error("sign-in", {.email = minami.email, .password = "guessed-1"}) == AccountError::WrongPassword);
    // Even the right password is refused while the lock lasts. Six minutes later it is accepted
    // again.
    CHECK(Error("sign-in", minami) == AccountError::TooManyRequests);
    Pass(6 * 60);
    CHECK(Error("sign-in", minami) == AccountError::None);
}

TEST_CASE_FIXTURE(Accounts, "the link in a reset mail sets a new password, once and within the hour")
{
    const AccountAnswer user = Service("create", minami);
    // Asks for a mail and cuts the link out of it, from the path to the end of the line. The
    // search runs from the back, because the file may still hold an earlier mail.
    const auto newLink = [&]
    {
        REQUIRE(Error("send-reset", {.email = minami.email}) == AccountError::None);
        const std::string mails = FileUtil::Read(options.data + "/mail.txt");
        const std::size_t begin = mails.rfind("/account/reset");
        return mails.substr(begin, mails.find('\n', begin) - begin);
    };
    // Sends the form as a browser would and judges by the page's text. The password goes in
    // unescaped, so it must not contain characters with a meaning in a form, such as & or +.
    const auto takes = [&](const std::string& link, const std::string& password)
    {
        const HttpResponse page =
            SendAndWait({.url = server->Address() + link, .method = HttpMethod::Post, .body = "password=" + password});
        return page.body.contains("変更しました");
    };

    const std::string old = newLink();
    // One minute past the hour.
    Pass(61 * 60);
    CHECK(!takes(old, "too-late-1"));

    const std::string link = newLink();
    CHECK(SendAndWait({.url = server->Address() + link}).body.contains("<form"));
    CHECK(!takes("/account/reset", "no-code-1"));
    CHECK(takes(link, "brand-new-1"));
    // The first use has spent the link. It has also ended the old token and the old password, as
    // the next two checks show.
    CHECK(!takes(link, "once-more-1"));
    CHECK(Error("delete", {.token = user.token}) == AccountError::NotSignedIn);
    CHECK(Error("sign-in", minami) == AccountError::WrongPassword);
    CHECK(Error("sign-in", {.email = minami.email, .password = "brand-new-1"}) == AccountError::None);
}

TEST_CASE_FIXTURE(Accounts, "a player is handed over only just after a sign-in, once, and his former device is out")
{
    Become("beginner");
    // A copy keeps the keys of the first device when client is emptied below.
    Client former = client;
    const LinkSocialPostData account{.socialId = Service("create", minami).userId};
    // The account has no player yet, so there is nobody to show and nobody to hand over.
    CHECK(Ask<LinkSocialGetRequest>(account).link_transfer_after.user.id.empty());
    CHECK(Try<LinkSocialTransferRequest>(account) == Code::Impossible);
    CHECK(Ask<LinkSocialConnectRequest>(account).user_link->at(0)->socialId == account.socialId);

    // Without id and keys the client acts as a new device. The eleven minutes make the sign-in
    // from the account's creation too old.
    client.playerId = client.commonKey = client.sessionKey = "";
    Pass(11 * 60);
    CHECK(Try<LinkSocialGetRequest>(account) == Code::Impossible);
    CHECK(Try<LinkSocialTransferRequest>(account) == Code::Impossible);

    Service("sign-in", minami);
    CHECK(Ask<LinkSocialGetRequest>(account).link_transfer_after.user.id == former.playerId);
    // Looking at the linked player changes nothing yet, so the former device still gets in.
    CHECK(former.OpenSession().common.r == 0);
    CHECK(Ask<LinkSocialTransferRequest>(account).user.id == former.playerId);
    // The repeated post is answered like the first, whereas a transfer asked for anew in the next
    // line is refused.
    CHECK(client.PostAgain().common.r == 0);
    CHECK(Try<LinkSocialTransferRequest>(account) == Code::Impossible);
    CHECK(Code(former.OpenSession().common.r) == Code::Expected);
}

TEST_CASE_FIXTURE(Accounts, "an account has one player and a player one account, until he is deleted")
{
    Become("beginner");
    // Become replaces the player in client, and the copy is needed later to delete the first one.
    Client first = client;
    const LinkSocialPostData account{.socialId = Service("create", minami).userId};
    Ask<LinkSocialConnectRequest>(account);
    const std::string second = Service("create", {.email = "other@example.com", .password = "another-1"}).userId;
    // The player has an account already, so a second one is refused. Below, the reverse is tried:
    // another player for the first account.
    CHECK(Try<LinkSocialConnectRequest>({.socialId = second}) == Code::Impossible);

    Become("beginner");
    CHECK(Try<LinkSocialConnectRequest>(account) == Code::Impossible);
    CHECK(Ask<LinkSocialListRequest>().user_link->empty());

    // Deleting the player frees the account, which the second player can then take.
    REQUIRE(first.Post("api/user/delete").common.r == 0);
    CHECK(Ask<LinkSocialGetRequest>(account).link_transfer_after.user.id.empty());
    Ask<LinkSocialConnectRequest>(account);
    CHECK(Ask<LinkSocialListRequest>().user_link->size() == 1);
}
