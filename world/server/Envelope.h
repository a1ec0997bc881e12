#pragma once

#include "api/client/RequestRecords.h"

namespace server
{

/// The form in which the game and its server talk: a common part in clear JSON, a body enciphered with the device's id,
/// and both together enciphered with the 32 characters that stand in front.
struct Envelope
{
    struct Request : Record
    {
        RequestCommonData c;
        std::string d;
        FIELDS(Record, c, d)
    };

    struct Answer : Record
    {
        ResponseCommonData c;
        std::string d;
        FIELDS(Record, c, d)
    };

    /// The whole message as it is sent, and back. Open throws std::runtime_error when the text is none.
    static std::string Seal(std::string_view text);
    static std::string Open(std::string_view sent);

    /// The body part; without a device id it is only written in Base64.
    static std::string SealBody(std::string_view json, const std::string& deviceId);
    static std::string OpenBody(std::string_view sealed, const std::string& deviceId);

    /// The proofs that a request carries, in Base64.
    static std::string Authorization(const std::string& playerId, const std::string& commonKey);
    static std::string Signature(const std::string& path, const std::string& requestId, const std::string& sessionKey);
};

} // namespace server
