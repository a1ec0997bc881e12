#pragma once

#include "engine/base/Record.h"

namespace server
{

/// The form in which the game and its server talk: a common part in clear JSON, a body enciphered with the device's id,
/// and both together enciphered with the 32 characters that stand in front.
struct Envelope
{
    /// Who asks, with what, and the proofs of it.
    struct RequestCommon : Record
    {
        std::string appLanguage;
        std::string osType;
        std::string appVersion;
        std::string playerId;
        std::string deviceId;
        std::string deviceAdid;
        std::string osVersion;
        std::string deviceModel;
        std::string osLocation;
        std::string market;
        std::string resourceVersion;
        std::string masterVersion;
        std::string maskData;
        std::string authorization;
        std::string requestId;
        std::string signature;
        FIELDS(Record, appLanguage, osType, appVersion, playerId, deviceId, deviceAdid, osVersion, deviceModel,
               osLocation, market, resourceVersion, masterVersion, maskData, authorization, requestId, signature)
    };

    struct Request : Record
    {
        RequestCommon c;
        std::string d;
        FIELDS(Record, c, d)
    };

    struct AnswerCommon : Record
    {
        int r = 0; // the result code; 0 is success
        std::string authorizationKey;
        std::string sessionKey;
        std::string ed; // what went wrong, for the player
        std::string t;  // the server's time
        FIELDS(Record, r, authorizationKey, sessionKey, ed, t)
    };

    struct Answer : Record
    {
        AnswerCommon c;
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
