// A player is linked to an e-mail account, and handed over to the device on which that signs in.

#include "api/endpoints/AccountRequests.h"
#include "world/server/Handler.h"
#include "world/server/MailAccounts.h"
#include "world/server/subjects/Account.h"

namespace server::link
{

namespace
{

/// A post names the account by its id alone, which is no proof: a sign-in of a moment ago is.
MailAccount& SignedIn(Call& call, const LinkSocialPostData& post)
{
    MailAccount* account = FindRow(MailAccounts::All(call), &MailAccount::id, post.socialId);
    Require(account && account->HasJustSignedIn(call), "もう一度メールアドレスでログインしてください");
    return *account;
}

Rows<UserLinkModel> LinksOf(Call& call)
{
    Rows<UserLinkModel> links;
    if (const MailAccount* account = FindRow(MailAccounts::All(call), &MailAccount::playerId, call.PlayerId()))
        links.push_back(MakeRow(UserLinkModel{.userId = account->playerId, .socialId = account->id}));
    return links;
}

void List(Call& call, LinkSocialListResponse& answer)
{
    answer.user_link = LinksOf(call);
}

/// The game takes the beginners' missions that the answer lists for achieved ones, and linking achieves none of them.
struct ConnectAnswer : BaseYarboResponse
{
    Rows<UserLinkModel> user_link;
    FIELDS(BaseYarboResponse, user_link)
};

struct ConnectRequest : LinkSocialConnectRequest
{
    using Response = ConnectAnswer;
};

void Connect(Call& call, const LinkSocialPostData& post, ConnectAnswer& answer)
{
    MailAccount& account = SignedIn(call, post);
    if (account.playerId != call.PlayerId())
    {
        Require(!call.Other(account.playerId), "このメールアドレスは、ほかのプレイヤーが使っています");
        Require(LinksOf(call).empty(), "すでにほかのメールアドレスが登録されています");
        account.playerId = call.PlayerId();
        Report(call, {Did::LinkAccount});
    }
    answer.user_link = LinksOf(call);
}

void Get(Call& call, const LinkSocialPostData& post, LinkSocialGetResponse& answer)
{
    if (std::optional<Call> linked = call.Other(SignedIn(call, post).playerId))
        answer.link_transfer_after.user = linked->User();
    if (!call.PlayerId().empty())
        answer.link_transfer_before.user = call.User();
}

void Transfer(Call& call, const LinkSocialPostData& post, LinkSocialTransferResponse& answer)
{
    MailAccount& account = SignedIn(call, post);
    Require(call.Other(account.playerId).has_value(), "引き継げるデータがありません");
    account.signedInUntil.clear(); // a sign-in hands over once
    call.Become(account.playerId);
    account::HandOutKey(call);
    answer.user = call.User();
}

const Subject subject({.endpoints = {
                           Handles<LinkSocialListRequest>(List),
                           Handles<ConnectRequest>(Connect),
                           Handles<LinkSocialGetRequest>(Get, Needs::Nothing),
                           Handles<LinkSocialTransferRequest>(Transfer, Needs::Nothing),
                       }});

} // namespace

} // namespace server::link
