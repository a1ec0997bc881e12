#pragma once

#include <string>
#include <string_view>

/// How the server knows the player: a common key since the registration, a session key since the login, and a GUID for
/// each request that masks both on their way here. None of them is ever logged.
struct RequestKeys
{
    static std::string Authorization(std::string_view playerId, std::string_view commonKey);
    static std::string RequestId(std::string_view deviceId, std::string_view path, std::string_view timeText);
    static std::string Signature(std::string_view path, std::string_view requestId, std::string_view sessionKey);

    /// Only the server can read the GUID from it.
    static std::string MaskData(std::string_view guid, std::string_view xmlPublicKey);

    /// The keys that answers carry masked. They throw std::runtime_error when the text is not Base64.
    static std::string CommonKey(std::string_view authorizationKey, std::string_view guid);
    static std::string SessionKey(std::string_view sessionKey, std::string_view commonKey, std::string_view guid);
};
