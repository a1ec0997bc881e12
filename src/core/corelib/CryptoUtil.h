#pragma once

#include <string>
#include <string_view>

/// Hashes, ciphers and signatures. Everything is a pure function, free to run on any thread; failures are thrown as
/// std::runtime_error. Keys are never kept here.
struct CryptoUtil
{
    /// 40 hex characters.
    static std::string Sha1(std::string_view bytes);

    /// 64 hex characters.
    static std::string Sha256(std::string_view data);

    /// 32 raw bytes.
    static std::string Sha256ToBytes(std::string_view data);

    /// 20 raw bytes.
    static std::string HMACSHA1(std::string_view key, std::string_view data);

    /// AES-256-CBC with PKCS#7 padding.
    struct AESKey
    {
        std::string iv;  // 16 bytes
        std::string key; // 32 bytes

        static AESKey FromSeeds(std::string_view ivSeed, std::string_view keySeed);
    };

    /// Enciphers text; bytes that are not UTF-8 become replacement characters. The result is raw bytes.
    static std::string AESEncrypt(std::string_view data, std::string_view ivSeed, std::string_view keySeed);
    static std::string AESEncrypt(std::string_view data, const AESKey& key);

    /// The deciphered text. Fails when the data is damaged or the key is another one. The text takes the data's own
    /// memory, so move long data in.
    static std::string AESDecrypt(std::string data, std::string_view ivSeed, std::string_view keySeed);
    static std::string AESDecrypt(std::string data, const AESKey& key);

    /// RSA with PKCS#1 v1.5 padding. The key is an XML text: RSAKeyValue with Modulus and Exponent.
    static std::string RSAEncrypt(std::string_view data, std::string_view publicKey);

    /// Combines a in place with b, repeated as often as needed, and returns a.
    static std::string& Xor(std::string& a, std::string_view b);

    /// Scrambles or unscrambles the first bytes of a whole file image in place.
    static void Xor(std::string& bytes, int key, int xorLengthMax);

    /// The relative path at which a downloaded bundle is stored: its hashed name in a folder of the first two digits.
    static std::string AssetBundleNameToHash(std::string_view assetBundleName);
};
