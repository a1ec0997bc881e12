/*
 * Enciphers messages in two independent layers and computes the HMAC proofs of a request. The
 * outer layer takes its key from the message's own head, so Open needs nothing but the message;
 * the inner one needs the same device id on both sides. Sealing and opening mirror each other, and
 * a change to how a key is derived must reach both.
 */
#include "world/server/Envelope.h"

#include "core/corelib/Base64.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/Guid.h"

#include <stdexcept>

namespace server
{

namespace
{

constexpr std::size_t headLength = 32;

// "abcdef" becomes "defabc". Of an odd length the last character is dropped: "abcde" gives "cdab".
std::string SwapHalves(std::string_view text)
{
    const std::size_t half = text.size() / 2;
    return std::string(text.substr(half, half)) + std::string(text.substr(0, half));
}

// Characters at even and odd places are parted: "abcdefgh" gives "aceg" and "bdfh", and the seeds
// are "bdfh" and "egac".
CryptoUtil::AESKey KeyFromHead(std::string_view head)
{
    std::string even, odd;
    for (std::size_t i = 0; i < head.size(); ++i)
        (i % 2 == 0 ? even : odd) += head[i];
    return CryptoUtil::AESKey::FromSeeds(odd, SwapHalves(even));
}

} // namespace

std::string Envelope::Seal(std::string_view text)
{
    // A new Guid each time, so equal texts do not give equal messages.
    const std::string head = Base64::Encode(Guid::Create()).substr(0, headLength);
    return head + Base64::Encode(CryptoUtil::AESEncrypt(text, KeyFromHead(head)));
}

std::string Envelope::Open(std::string_view sent)
{
    // Without this check substr would throw std::out_of_range, which is no std::runtime_error.
    if (sent.size() < headLength)
        throw std::runtime_error("the message is too short");
    return CryptoUtil::AESDecrypt(Base64::Decode(std::string(sent.substr(headLength))),
                                  KeyFromHead(sent.substr(0, headLength)));
}

std::string Envelope::SealBody(std::string_view json, const std::string& deviceId)
{
    return Base64::Encode(deviceId.empty() ? std::string(json)
                                           : CryptoUtil::AESEncrypt(json, deviceId, SwapHalves(deviceId)));
}

std::string Envelope::OpenBody(std::string_view sealed, const std::string& deviceId)
{
    std::string bytes = Base64::Decode(std::string(sealed));
    return deviceId.empty() ? bytes : CryptoUtil::AESDecrypt(std::move(bytes), deviceId, SwapHalves(deviceId));
}

std::string Envelope::Authorization(const std::string& playerId, const std::string& commonKey)
{
    return Base64::Encode(CryptoUtil::HMACSHA1(commonKey, playerId));
}

std::string Envelope::Signature(const std::string& path, const std::string& requestId, const std::string& sessionKey)
{
    // Path "a/b" with request id "7" is signed as "a/b-7".
    return Base64::Encode(CryptoUtil::HMACSHA1(sessionKey, path + "-" + requestId));
}

} // namespace server
