/*
 * Speaks the server's protocol for the tests: it builds a request, seals it, sends it and opens
 * the answer. Register and then OpenSession fill the player's id and keys, from which Post makes
 * the authorization and the signature of later requests. Post also creates the mask that these two
 * take off the received key. Get and Order use plain HTTP without an envelope.
 */
#include "tests/support/Client.h"

#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/Guid.h"
#include "tests/support/SendAndWait.h"

using server::Envelope;

namespace
{

struct RegisteredUser : Record
{
    std::string id;
    FIELDS(Record, id)
};

struct RegisterAnswer : Record
{
    RegisteredUser user;
    FIELDS(Record, user)
};

} // namespace

Client::Reply Client::Register(const std::string& nickName)
{
    const Reply reply =
        Post("api/user/register",
             R"({"playerId":"","firstName":"みなみ","lastName":"星名","nickName":")" + nickName + "\"}");
    // A refused registration leaves the former id and key as they are.
    if (reply.status == 200 && reply.common.r == 0)
    {
        playerId = reply.As<RegisterAnswer>().user.id;
        commonKey = Base64::Decode(reply.common.authorizationKey);
        CryptoUtil::Xor(commonKey, _mask);
    }
    return reply;
}

Client::Reply Client::OpenSession()
{
    const Reply reply = Post("api/session/create");
    if (reply.status == 200 && reply.common.r == 0)
    {
        sessionKey = Base64::Decode(reply.common.sessionKey);
        // Two layers come off in place: the common key, which registration has to have set, and
        // the mask that this very Post sent.
        CryptoUtil::Xor(CryptoUtil::Xor(sessionKey, commonKey), _mask);
    }
    return reply;
}

Client::Reply Client::Post(const std::string& path, const std::string& body)
{
    Envelope::Request request;
    request.c.playerId = playerId;
    request.c.deviceId = deviceId;
    request.c.requestId = CryptoUtil::Sha256(Guid::Create());
    if (!playerId.empty())
        request.c.authorization = Envelope::Authorization(playerId, commonKey);
    if (!sessionKey.empty())
        request.c.signature = Envelope::Signature(path, request.c.requestId, sessionKey);
    // These requests carry a new mask, encrypted with the key found at control/key, so the server
    // has to answer control requests.
    if (path == "api/user/register" || path == "api/session/create" || path == "api/link/transfer")
    {
        _mask = Guid::CreateWithoutHyphens();
        request.c.maskData = Base64::Encode(CryptoUtil::RSAEncrypt(_mask, Get("control/key").content));
    }
    request.d = Envelope::SealBody(body, deviceId);
    _path = path;
    // Kept whole for PostAgain, which thus repeats the request id too.
    _sent = Envelope::Seal(WriteJson(request));
    return Send();
}

Client::Reply Client::PostAgain()
{
    return Send();
}

Client::Reply Client::Send()
{
    const HttpResponse response =
        SendAndWait({.url = _address + "/" + _path, .method = HttpMethod::Post, .body = _sent});
    Reply reply{.status = response.status};
    if (reply.status == 200)
    {
        Envelope::Answer answer;
        ReadJson(Envelope::Open(response.body), answer);
        reply.common = answer.c;
        reply.body = Envelope::OpenBody(answer.d, deviceId);
    }
    return reply;
}

Client::File Client::Get(const std::string& path)
{
    const HttpResponse response = SendAndWait({.url = _address + "/" + path});
    return {response.status, response.body};
}

Client::File Client::Order(const std::string& path, const std::string& json)
{
    const HttpResponse response =
        SendAndWait({.url = _address + "/control/" + path, .method = HttpMethod::Post, .body = json});
    return {response.status, response.body};
}
