/*
 * Wraps OpenSSL's hashes, AES and RSA for strings and adds two simple XOR forms. The public
 * functions size their results and leave the calls to a few helpers; a failed call goes through
 * Require(), which turns it into an exception. Seeds are hashed into an AES key and vector first,
 * so both forms of the AES functions end in the same Cipher().
 */
#include "core/corelib/CryptoUtil.h"

#include "core/corelib/Hex.h"
#include "core/corelib/RSAPublicKey.h"
#include "core/corelib/StringUtil.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rsa.h>
#include <simdjson.h>
#include <stdexcept>

namespace
{
const unsigned char* In(std::string_view bytes)
{
    return reinterpret_cast<const unsigned char*>(bytes.data());
}
unsigned char* Out(std::string& bytes)
{
    return reinterpret_cast<unsigned char*>(bytes.data());
}

void Require(bool succeeded, const char* failure)
{
    if (!succeeded)
        throw std::runtime_error(failure);
}

std::string Digest(std::string_view data, const EVP_MD* kind)
{
    // The algorithm decides the size: 20 bytes for SHA-1, 32 for SHA-256.
    std::string digest(static_cast<std::size_t>(EVP_MD_get_size(kind)), '\0');
    Require(EVP_Digest(data.data(), data.size(), Out(digest), nullptr, kind, nullptr) == 1, "hash failed");
    return digest;
}

// The numbers are what EVP_CipherInit_ex2 expects as its direction, so they must not change.
enum class Direction
{
    Decipher = 0,
    Encipher = 1,
};

/// In the data's own memory: a copy of megabytes takes as long as the work.
void Cipher(std::string& data, const CryptoUtil::AESKey& key, Direction direction)
{
    constexpr std::size_t ivSize = 16;
    constexpr std::size_t keySize = 32;
    // OpenSSL gets bare pointers and reads 32 and 16 bytes from them whatever the strings hold, so
    // the lengths must be checked before.
    Require(key.iv.size() == ivSize && key.key.size() == keySize, "cipher key or vector has the wrong length");

    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    bool succeeded = false;
    const std::size_t size = data.size();
    // The operation given to resize_and_overwrite must not throw. It therefore only notes the
    // outcome, and Require() throws once the string is whole again.
    const auto run = [&](char* buffer, std::size_t)
    {
        auto* bytes = reinterpret_cast<unsigned char*>(buffer);
        int length = 0;
        int last = 0;
        // Input and output are the same address, which OpenSSL allows. The final step writes the
        // last block behind the others; when deciphering it also checks the padding and fails on
        // data that is not a multiple of 16 bytes.
        succeeded = context &&
                    EVP_CipherInit_ex2(context.get(), EVP_aes_256_cbc(), In(key.key), In(key.iv),
                                       static_cast<int>(direction), nullptr) == 1 &&
                    EVP_CipherUpdate(context.get(), bytes, &length, bytes, static_cast<int>(size)) == 1 &&
                    EVP_CipherFinal_ex(context.get(), bytes + length, &last) == 1;
        return succeeded ? static_cast<std::size_t>(length + last) : 0;
    };
    // Padding adds 1 to 16 bytes: 20 bytes become 32, and 32 become 48. Deciphering needs no extra
    // room, and the returned length then cuts the string to fit.
    data.resize_and_overwrite(direction == Direction::Encipher ? size + EVP_MAX_BLOCK_LENGTH : size, run);
    Require(succeeded, direction == Direction::Encipher ? "enciphering failed" : "data does not decipher");
}
} // namespace

std::string CryptoUtil::Sha1(std::string_view bytes)
{
    return Hex::Encode(Digest(bytes, EVP_sha1()));
}

std::string CryptoUtil::Sha256(std::string_view data)
{
    return Hex::Encode(Sha256ToBytes(data));
}

std::string CryptoUtil::Sha256ToBytes(std::string_view data)
{
    return Digest(data, EVP_sha256());
}

std::string CryptoUtil::HMACSHA1(std::string_view key, std::string_view data)
{
    std::string mac(static_cast<std::size_t>(EVP_MD_get_size(EVP_sha1())), '\0');
    // HMAC returns a null pointer on failure, which becomes false here.
    Require(HMAC(EVP_sha1(), key.data(), static_cast<int>(key.size()), In(data), data.size(), Out(mac), nullptr),
            "message authentication failed");
    return mac;
}

CryptoUtil::AESKey CryptoUtil::AESKey::FromSeeds(std::string_view ivSeed, std::string_view keySeed)
{
    // Hashing lets seeds of any length fit: the vector takes the first 16 of 32 bytes, the key
    // takes all 32. Equal seeds give equal keys, so both sides need only the seeds.
    return {.iv = Sha256ToBytes(ivSeed).substr(0, 16), .key = Sha256ToBytes(keySeed)};
}

std::string CryptoUtil::AESEncrypt(std::string_view data, std::string_view ivSeed, std::string_view keySeed)
{
    return AESEncrypt(data, AESKey::FromSeeds(ivSeed, keySeed));
}

std::string CryptoUtil::AESEncrypt(std::string_view data, const AESKey& key)
{
    // This also makes the copy that Cipher() may overwrite, since the caller's view must stay as
    // it is.
    std::string text = StringUtil::BytesToString(data);
    Cipher(text, key, Direction::Encipher);
    return text;
}

std::string CryptoUtil::AESDecrypt(std::string data, std::string_view ivSeed, std::string_view keySeed)
{
    return AESDecrypt(std::move(data), AESKey::FromSeeds(ivSeed, keySeed));
}

std::string CryptoUtil::AESDecrypt(std::string data, const AESKey& key)
{
    constexpr std::string_view byteOrderMark = "\xef\xbb\xbf";
    Cipher(data, key, Direction::Decipher);
    if (data.starts_with(byteOrderMark))
        data.erase(0, byteOrderMark.size());
    // Valid text goes back in its own memory; only text with broken UTF-8 pays for a conversion.
    if (simdjson::validate_utf8(data))
        return data;
    return StringUtil::BytesToString(data);
}

std::string CryptoUtil::RSAEncrypt(std::string_view data, std::string_view publicKey)
{
    const RSAPublicKey::Key key = RSAPublicKey::FromXml(publicKey);
    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(
        EVP_PKEY_CTX_new_from_pkey(nullptr, key.get(), nullptr), &EVP_PKEY_CTX_free);
    // The result is as long as the key's modulus. A key of 2048 bits gives 256 bytes, of which the
    // padding needs at least 11, so the data may have up to 245.
    std::string result(static_cast<std::size_t>(EVP_PKEY_get_size(key.get())), '\0');
    std::size_t length = result.size();
    Require(context && EVP_PKEY_encrypt_init(context.get()) > 0 &&
                EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) > 0 &&
                EVP_PKEY_encrypt(context.get(), Out(result), &length, In(data), data.size()) > 0,
            "data does not fit the public key");
    result.resize(length);
    return result;
}

std::string& CryptoUtil::Xor(std::string& a, std::string_view b)
{
    // An empty b would make the remainder below divide by zero; with an empty a the loop does not
    // run.
    Require(!b.empty() || a.empty(), "empty key");
    for (std::size_t i = 0; i < a.size(); i++)
        a[i] ^= b[i % b.size()];
    return a;
}

void CryptoUtil::Xor(std::string& bytes, int key, int xorLengthMax)
{
    // Only the low byte counts: 1000 bytes and key 30 give 1030, so the mask is 6. The size is
    // part of it, so unscrambling needs the file at its full length, not just the first bytes.
    auto mask = static_cast<std::uint8_t>(bytes.size() + static_cast<std::size_t>(key));
    // A zero mask would change nothing: 250 bytes and key 6 add up to 256, whose low byte is 0, so
    // the mask becomes 6.
    if (mask == 0)
        mask = static_cast<std::uint8_t>(key);
    // A negative limit counts as 0, and a limit beyond the end stops at the last byte.
    const std::size_t count = std::min(bytes.size(), static_cast<std::size_t>(std::max(xorLengthMax, 0)));
    for (std::size_t i = 0; i < count; i++)
        bytes[i] ^= static_cast<char>(mask);
}

std::string CryptoUtil::AssetBundleNameToHash(std::string_view assetBundleName)
{
    // The slash goes in after two of the 40 digits, which leaves 38 for the file's name.
    return Sha1(assetBundleName).insert(2, 1, '/');
}
