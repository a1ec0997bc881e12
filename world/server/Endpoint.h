#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "world/server/Call.h"
#include "world/server/Refusal.h"

namespace server
{

enum class Needs
{
    Nothing,
    Player,  // a registered one who proves who he is
    Session, // and has signed the request with the key of his last login
};

/// One address of the game's interface, made by Handles.
struct Endpoint
{
    std::string_view path;
    Needs needs;
    const RecordType& (*post)();
    /// From the post's JSON to the answer's. Throws a Refusal.
    std::function<std::string(Call&, const std::string&)> handle;
};

template<ApiPath path, class Post, class Response>
constexpr std::string_view PathOf(const BaseStandardRequest<path, Post, Response>*)
{
    return path.text;
}

/// A handler may take the request's post, a base of it, or a record derived from it that reads further keys.
template<class Request, class Taken, class Handler>
Endpoint MakeEndpoint(Needs needs, Handler handler)
{
    using Sent = decltype(Request::requestBody);
    using Post = std::conditional_t<std::derived_from<Taken, Sent>, Taken, Sent>;
    using Response = typename Request::Response;
    const auto handle = [handler](Call& call, const std::string& body)
    {
        Post post;
        Require(ReadJson(body, post).empty(), "送られた内容を読めませんでした");
        Response answer, blank;
        if constexpr (std::derived_from<Response, BaseYarboResponse>)
            answer.changes = call.changes;
        handler(call, post, answer);
        call.Complete(RecordTypeOf<Response>(), &answer, &blank);
        return WriteJson(answer);
    };
    return {PathOf(static_cast<const Request*>(nullptr)), needs, RecordTypeOf<Post>, handle};
}

/// Ties a handler to the game's own declaration of a request, which says path, post and answer. The handler takes the
/// call and, where it needs them, the post and the answer.
template<class Request, class Post, class Response>
Endpoint Handles(void (*handler)(Call&, const Post&, Response&), Needs needs = Needs::Session)
{
    return MakeEndpoint<Request, Post>(needs, handler);
}

template<class Request, class Either>
Endpoint Handles(void (*handler)(Call&, Either&), Needs needs = Needs::Session)
{
    const auto pass = [handler](Call& call, auto& post, auto& answer)
    {
        if constexpr (std::is_const_v<Either>)
            handler(call, post);
        else
            handler(call, answer);
    };
    return MakeEndpoint<Request, std::remove_const_t<Either>>(needs, pass);
}

template<class Request>
Endpoint Handles(void (*handler)(Call&), Needs needs = Needs::Session)
{
    return MakeEndpoint<Request, Record>(needs, [handler](Call& call, auto&, auto&) { handler(call); });
}

/// For a request that the states answer by themselves.
template<class Request>
Endpoint Handles(Needs needs = Needs::Session)
{
    return MakeEndpoint<Request, Record>(needs, [](Call&, auto&, auto&) {});
}

} // namespace server
