#pragma once

#include "api/client/RequestRecords.h"

/// How requests and answers travel: the body is enciphered for the device and put beside the common part, and the whole
/// is enciphered again with a key that its own first characters tell. What cannot be read throws std::runtime_error.
struct RequestEnvelope
{
    /// The key seed that belongs to a key text: its halves swapped. An odd last character is dropped.
    static std::string CreateCryptKey(std::string_view baseKey);

    /// With an empty key the bytes stay as they are.
    static std::string EncryptData(std::string_view bytes, std::string_view key);
    static std::string DecryptData(std::string bytes, std::string_view key);

    /// The JSON of the common part and the enciphered body.
    static std::string Pair(const RequestCommonData& common, std::string_view bodyJson);

    /// The text that is sent; a new GUID and the local time make its first characters.
    static std::string Wrap(std::string_view json, std::string_view guid, std::string_view time);
    static std::string Unwrap(std::string text);

    struct Answer
    {
        ResponseCommonData common;
        std::optional<std::string> bodyJson;
    };
    /// Reads what came back for a request of this device.
    static Answer ReadAnswer(std::string text, std::string_view deviceId);
};
