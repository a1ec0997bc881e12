#pragma once

#include "api/client/RequestRecords.h"
#include "engine/base/Json.h"
#include "engine/base/Task.h"

namespace engine
{
struct HttpResponse;
}

/// One request to the game server, whatever it sends and gets.
class BaseRequest
{
public:
    virtual ~BaseRequest() = default;

    /// The path below the server's address.
    virtual std::string GetApiName() const = 0;

protected:
    /// A background request reports nothing, never waits and never updates the player's data.
    virtual bool IsBackgroundApi() const { return false; }

    /// Whether the answer carries a key, masked for this request alone.
    virtual bool IsUserAuth() const { return false; }

    /// For a request that has more to say of the app, the device or the player than all others.
    virtual void OverrideCommonData(RequestCommonData& /*common*/) {}

    /// Takes over the body of a successful answer.
    virtual void OnReceiveData() {}

    virtual std::string WriteBody() const = 0;
    /// Fills a fresh body; gives what is wrong, or an empty text.
    virtual std::string ReadBody(const std::string& json) = 0;

    Task<> Send();

    /// The answer's body as the server wrote it; empty until there is one.
    const std::string& GetOriginalBodyJson() const { return _originalBodyJson; }

    /// Whether a successful answer without a body is one that cannot be used.
    virtual bool NeedsBody() const { return false; }

    bool ok = false;
    std::string guid; // masks the keys of a user-auth answer
    ResponseCommonData common;

private:
    std::string Envelope(const std::string& path);
    /// Gives why there is no answer that can be used, or an empty text.
    std::string SetResult(HttpResponse response);
    void Decode(std::string text);

    std::string _deviceId; // as sent
    std::string _originalBodyJson;
};

/// How a request ended that was not cancelled.
///
///     const auto deck = co_await DeckUpdateRequest().Post({.deckNo = 1});
///     if (!deck.ok)
///         co_return ShowRefusal(deck.common.r);
///     Show(deck->user_deck);
template<class ResponseBody>
struct [[nodiscard("the server may have refused: look at ok")]] Answer
{
    bool ok = false; // false: the server refused, with a result code that the caller is to expect
    ResponseCommonData common;
    std::string guid;
    ResponseBody body;

    const ResponseBody* operator->() const { return &body; }
    const ResponseBody& operator*() const { return body; }
};

/// An endpoint's path, as a template argument.
template<std::size_t Size>
struct ApiPath
{
    char text[Size];
    consteval ApiPath(const char (&path)[Size]) { std::copy_n(path, Size, text); }
};

template<ApiPath path, class PostBody, class ResponseBody>
class BaseStandardRequest : public BaseRequest
{
public:
    using Response = ResponseBody;

    PostBody requestBody;

    /// Sends a copy of the request, so that it may be forgotten. Throws Cancelled when the app gave the request up; the
    /// player's data is untouched then. An answer that cannot be read counts as a failure of the network.
    template<class Request>
    Task<Answer<ResponseBody>> Post(this Request self)
    {
        co_await self.Send();
        co_return Answer<ResponseBody>{self.ok, std::move(self.common), std::move(self.guid),
                                       std::move(self._response)};
    }
    template<class Request>
    Task<Answer<ResponseBody>> Post(this Request self, PostBody body)
    {
        self.requestBody = std::move(body);
        return std::move(self).Post();
    }

    std::string GetApiName() const override { return path.text; }

protected:
    const ResponseBody& GetResultBody() const { return _response; }

    ResponseBody _response;

private:
    std::string WriteBody() const override { return WriteJson(requestBody); }
    std::string ReadBody(const std::string& json) override
    {
        _response = ResponseBody();
        return ReadJson(json, json.capacity(), RecordTypeOf<ResponseBody>(),
                        &_response); // its spare memory saves a copy
    }
};

/// A request whose answer carries a key.
template<ApiPath path, class PostBody, class ResponseBody>
class BaseUserAuthRequest : public BaseStandardRequest<path, PostBody, ResponseBody>
{
protected:
    bool IsUserAuth() const override { return true; }
};
