/*
 * Derives the texts that identify and sign a request, and unmasks the keys that come back. The
 * GUID that MaskData enciphers is needed again to unmask the answer, so it must be kept until
 * then.
 */
#include "api/client/RequestKeys.h"

#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/StringUtil.h"

std::string RequestKeys::Authorization(std::string_view playerId, std::string_view commonKey)
{
    return Base64::Encode(CryptoUtil::HMACSHA1(commonKey, playerId));
}

std::string RequestKeys::RequestId(std::string_view deviceId, std::string_view path, std::string_view timeText)
{
    return CryptoUtil::Sha256(fmt::format("{}{}{}", deviceId, path, timeText));
}

std::string RequestKeys::Signature(std::string_view path, std::string_view requestId, std::string_view sessionKey)
{
    // Path "api/x" and request id "ab12" are signed as "api/x-ab12"; the hyphen is part of the
    // signed text.
    return Base64::Encode(CryptoUtil::HMACSHA1(sessionKey, fmt::format("{}-{}", path, requestId)));
}

std::string RequestKeys::MaskData(std::string_view guid, std::string_view xmlPublicKey)
{
    return Base64::Encode(CryptoUtil::RSAEncrypt(guid, xmlPublicKey));
}

std::string RequestKeys::CommonKey(std::string_view authorizationKey, std::string_view guid)
{
    std::string key = Base64::Decode(std::string(authorizationKey));
    return StringUtil::BytesToString(CryptoUtil::Xor(key, guid));
}

std::string RequestKeys::SessionKey(std::string_view sessionKey, std::string_view commonKey, std::string_view guid)
{
    std::string key = Base64::Decode(std::string(sessionKey));
    // Xor changes `key` in place, so its result can be dropped here. The next line then takes the
    // GUID off what is left.
    CryptoUtil::Xor(key, commonKey);
    return StringUtil::BytesToString(CryptoUtil::Xor(key, guid));
}
