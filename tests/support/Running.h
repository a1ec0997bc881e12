#pragma once

#include "api/client/AnswerChanges.h"
#include "api/endpoints/UserInfoRequests.h"
#include "tests/TemporaryFolder.h"
#include "tests/support/Client.h"
#include "world/server/Refusal.h"
#include "world/server/Server.h"

#include <doctest/doctest.h>

/// A server of its own on a free port, with the tables of the local game, and a client.
struct Running
{
    Running();

    TemporaryFolder folder;
    server::Server::Options options;
    std::unique_ptr<server::Server> server;
    Client client;

    /// The function is called while no server runs.
    void Restart(const std::function<void()>& meanwhile = {});
    /// A file of the content.
    void Write(const std::string& path, const std::string& content);

    /// As a new player, or as a prepared one with further lines.
    void LogIn();
    void Become(const std::string& name, const std::string& lines = {});
    void Prepare(const std::string& lines);
    /// "HH:mm" on a day of the calendar.
    void SetClock(int day, const std::string& time = "10:00");

    /// Sends one of the game's requests: Ask<DeckUpdateRequest>({.deckNo = 1}). The first must succeed; the second
    /// tells the result code.
    template<class Request>
    typename Request::Response Ask(const decltype(Request::requestBody)& post = {})
    {
        const Client::Reply reply = client.Post(Request().GetApiName(), WriteJson(post));
        REQUIRE_MESSAGE(reply.common.r == 0, reply.common.ed);
        return reply.As<typename Request::Response>();
    }
    template<class Request>
    server::Code Try(const decltype(Request::requestBody)& post = {})
    {
        return server::Code(client.Post(Request().GetApiName(), WriteJson(post)).common.r);
    }
    UserInfoResponseData Info() { return Ask<UserInfoRequest>(); }

    /// Does on the server what a handler would, as the client's player.
    void Act(const std::function<void(server::Call&)>& action) { server->TheGame().Act(client.playerId, action); }

    /// How many he holds of a kind and id, "4-1001".
    int Holds(const std::string& good);
    /// All that the server keeps, as one text.
    std::string Everything();
    /// How often a path was asked for.
    int Count(const std::string& path);
};
