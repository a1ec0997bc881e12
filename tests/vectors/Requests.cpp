#include "api/client/RequestEnvelope.h"
#include "api/client/RequestKeys.h"
#include "engine/base/Json.h"
#include "tests/vectors/Vector.h"

namespace
{
void SwapHalves(Vector& vector)
{
    vector.Expect("result", RequestEnvelope::CreateCryptKey(vector.Text("text")));
}

void Request(Vector& vector)
{
    RequestCommonData common;
    if (const auto error = ReadJson(simdjson::minify(vector.Input("common")), common); !error.empty())
        throw Vector::Mismatch(error);
    const std::string inner = RequestEnvelope::Pair(common, vector.Text("bodyJson"));
    const std::string sent = RequestEnvelope::Wrap(inner, vector.Text("guid"), vector.Text("time"));
    vector.Expect("innerJson", inner);
    vector.Expect("sent", sent);
    vector.Expect("head", sent.substr(0, 32));
    if (RequestEnvelope::Unwrap(sent) != inner)
        throw Vector::Mismatch("cannot be read back");
}

void Answer(Vector& vector)
{
    const auto answer = RequestEnvelope::ReadAnswer(vector.Text("received"), vector.Text("deviceId"));
    const std::string common = simdjson::minify(vector.Expected("common"));
    if (WriteJson(answer.common) != common)
        throw Vector::Mismatch("common is " + WriteJson(answer.common) + " instead of " + common);
    if (answer.bodyJson)
        vector.Expect("bodyJson", *answer.bodyJson);
    else if (!vector.Expected("bodyJson").is_null())
        throw Vector::Mismatch("has no body");
}

void Authorization(Vector& vector)
{
    vector.Expect("authorization", RequestKeys::Authorization(vector.Text("playerId"), vector.Text("commonKey")));
}

void RequestId(Vector& vector)
{
    vector.Expect("requestId",
                  RequestKeys::RequestId(vector.Text("deviceId"), vector.Text("path"), vector.Text("timeText")));
}

void Signature(Vector& vector)
{
    vector.Expect("signature",
                  RequestKeys::Signature(vector.Text("path"), vector.Text("requestId"), vector.Text("sessionKey")));
}

void CommonKey(Vector& vector)
{
    vector.Expect("commonKey", RequestKeys::CommonKey(vector.Text("authorizationKey"), vector.Text("guid")));
}

void SessionKey(Vector& vector)
{
    vector.Expect("sessionKey",
                  RequestKeys::SessionKey(vector.Text("sessionKey"), vector.Text("commonKey"), vector.Text("guid")));
}

const Vector::Kinds UNNAMED = {{"swapHalves", SwapHalves},       {"request", Request},      {"answer", Answer},
                               {"authorization", Authorization}, {"requestId", RequestId},  {"signature", Signature},
                               {"commonKey", CommonKey},         {"sessionKey", SessionKey}};
} // namespace
