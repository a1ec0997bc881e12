/*
 * Builds the text of a request and opens that of an answer. The result of Pair is meant as the
 * input of Wrap; ReadAnswer goes the other way, through Unwrap, the JSON reader and DecryptData.
 * The inner layer depends on the device id, which must be the same on both ways, while the outer
 * one needs only the text itself.
 */
#include "api/client/RequestEnvelope.h"

#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "engine/base/Json.h"

#include <stdexcept>

namespace
{
constexpr std::size_t headLength = 32;

struct EncryptPostData : Record
{
    RequestCommonData c;
    std::string d;
    FIELDS(Record, c, d)
};

struct EncryptBaseResponseData : Record
{
    ResponseCommonData c;
    std::optional<std::string> d;
    FIELDS(Record, c, d)
};

/// The key that the first characters of a sent text tell: the even ones make the key, the odd ones the vector.
CryptoUtil::AESKey KeyOf(std::string_view head)
{
    std::string even;
    std::string odd;
    // Reads 32 characters without a check, so callers must supply them. Each half gets 16: a head
    // that starts with "abcd" gives "ac" and "bd".
    for (std::size_t i = 0; i < headLength; i += 2)
    {
        even += head[i];
        odd += head[i + 1];
    }
    return CryptoUtil::AESKey::FromSeeds(odd, RequestEnvelope::CreateCryptKey(even));
}
} // namespace

std::string RequestEnvelope::CreateCryptKey(std::string_view baseKey)
{
    const std::size_t half = baseKey.size() / 2;
    // "abcdef" becomes "defabc"; "abcde" has a half of 2 and becomes "cdab".
    return std::string(baseKey.substr(half, half)) + std::string(baseKey.substr(0, half));
}

std::string RequestEnvelope::EncryptData(std::string_view bytes, std::string_view key)
{
    return key.empty() ? std::string(bytes) : CryptoUtil::AESEncrypt(bytes, key, CreateCryptKey(key));
}

std::string RequestEnvelope::DecryptData(std::string bytes, std::string_view key)
{
    return key.empty() ? bytes : CryptoUtil::AESDecrypt(std::move(bytes), key, CreateCryptKey(key));
}

std::string RequestEnvelope::Pair(const RequestCommonData& common, std::string_view bodyJson)
{
    EncryptPostData data;
    data.c = common;
    // Enciphered bytes are binary and JSON needs text, hence Base64. With an empty device id the
    // body is still Base64, only not enciphered.
    data.d = Base64::Encode(EncryptData(bodyJson, common.deviceId));
    return WriteJson(data);
}

std::string RequestEnvelope::Wrap(std::string_view json, std::string_view guid, std::string_view time)
{
    // The GUID and the time together must be long enough to fill the head, since KeyOf reads all
    // of it.
    const std::string head = Base64::Encode(fmt::format("{}{}", guid, time)).substr(0, headLength);
    return head + Base64::Encode(CryptoUtil::AESEncrypt(json, KeyOf(head)));
}

std::string RequestEnvelope::Unwrap(std::string text)
{
    if (text.size() < headLength)
        throw std::runtime_error("text is too short for its head");
    // The key has to be taken before the head is erased, because it is made from it.
    const CryptoUtil::AESKey key = KeyOf(text);
    text.erase(0, headLength);
    return CryptoUtil::AESDecrypt(Base64::Decode(std::move(text)), key);
}

RequestEnvelope::Answer RequestEnvelope::ReadAnswer(std::string text, std::string_view deviceId)
{
    EncryptBaseResponseData data;
    const std::string json = Unwrap(std::move(text));
    // The string's spare memory saves the reader a copy of it.
    const std::string error = ReadJson(json, json.capacity(), RecordTypeOf<EncryptBaseResponseData>(), &data);
    if (!error.empty())
        throw std::runtime_error(error);

    Answer answer{.common = std::move(data.c)};
    // A missing or empty `d` leaves bodyJson unset, so callers can tell that there was no body.
    if (data.d && !data.d->empty())
        answer.bodyJson = DecryptData(Base64::Decode(std::move(*data.d)), deviceId);
    return answer;
}
