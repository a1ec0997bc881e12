#include "core/corelib/CryptoUtil.h"

#include <doctest/doctest.h>

TEST_CASE("What does not decipher fails instead of giving a wrong text")
{
    const std::string cipher = CryptoUtil::AESEncrypt("text", "iv", "key");
    CHECK(CryptoUtil::AESDecrypt(cipher, "iv", "key") == "text");
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt(cipher, "iv", "other key"), std::runtime_error);
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt(cipher.substr(1), "iv", "key"), std::runtime_error);
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt("", "iv", "key"), std::runtime_error);
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt(cipher, {.iv = "short", .key = std::string(32, 'k')}), std::runtime_error);
}

TEST_CASE("An unusable public key or too much data is refused")
{
    const std::string modulus = "<Modulus>" + std::string(86, 'x') + "==</Modulus>"; // 512 bits
    const std::string key = "<RSAKeyValue>" + modulus + "<Exponent>AQAB</Exponent></RSAKeyValue>";
    CHECK(CryptoUtil::RSAEncrypt(std::string(64 - 11, 'a'), key).size() == 64);
    CHECK_THROWS_AS(CryptoUtil::RSAEncrypt(std::string(64 - 10, 'a'), key), std::runtime_error);
    for (const std::string& bad :
         {std::string(), std::string("<RSAKeyValue>"), "<RSAKeyValue>" + modulus + "</RSAKeyValue>",
          std::string("<RSAKeyValue><Modulus>?</Modulus></RSAKeyValue>")})
        CHECK_THROWS_AS(CryptoUtil::RSAEncrypt("a", bad), std::runtime_error);
}

TEST_CASE("Combining with an empty key fails before it changes anything")
{
    std::string data = "abc";
    CHECK_THROWS_AS(CryptoUtil::Xor(data, ""), std::runtime_error);
    CHECK(data == "abc");
    std::string nothing;
    CHECK(CryptoUtil::Xor(nothing, "") == "");
}
