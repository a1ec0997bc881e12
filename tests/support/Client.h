#pragma once

#include "engine/base/Json.h"
#include "world/server/Envelope.h"

/// The least that speaks to the server as the game does.
class Client
{
public:
    explicit Client(std::string address) : _address(std::move(address)) {}

    std::string deviceId = "0123456789abcdef";
    std::string playerId, commonKey, sessionKey;

    struct Reply
    {
        int status = 0; // of HTTP; 0 when the connection failed
        ResponseCommonData common;
        std::string body;

        template<class T>
        T As() const
        {
            T record;
            ReadJson(body, record);
            return record;
        }
    };

    /// Takes the keys that registration and login hand out.
    Reply Register(const std::string& nickName = "みなみ");
    Reply OpenSession();

    Reply Post(const std::string& path, const std::string& body = "{}");

    /// The same bytes as the last Post.
    Reply PostAgain();

    struct File
    {
        int status = 0; // 0 when the connection failed
        std::string content;
    };
    File Get(const std::string& path);

    /// Tells the server what to do, for the tests' sake.
    File Order(const std::string& path, const std::string& json = "{}");
    int Control(const std::string& path, const std::string& json = "{}") { return Order(path, json).status; }

private:
    Reply Send();

    std::string _address, _path, _sent, _mask;
};
