/*
 * Checks ciphers, key parsing and the scrambling stream where input is damaged, empty or too long.
 * Bad input has to end in an exception, not in a wrong result, and must leave the caller's data as
 * it was.
 */
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/SeekableXorStream.h"

#include <doctest/doctest.h>
#include <sstream>

TEST_CASE("What does not decipher fails instead of giving a wrong text")
{
    const std::string cipher = CryptoUtil::AESEncrypt("text", "iv", "key");
    CHECK(CryptoUtil::AESDecrypt(cipher, "iv", "key") == "text");
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt(cipher, "iv", "other key"), std::runtime_error);
    // Without its first byte the cipher no longer has the length that whole blocks give.
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt(cipher.substr(1), "iv", "key"), std::runtime_error);
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt("", "iv", "key"), std::runtime_error);
    // The key has a fitting 32 bytes, so the short iv alone causes the failure.
    CHECK_THROWS_AS(CryptoUtil::AESDecrypt(cipher, {.iv = "short", .key = std::string(32, 'k')}), std::runtime_error);
}

TEST_CASE("An unusable public key or too much data is refused")
{
    // 86 base64 characters and two fill characters make 64 bytes.
    const std::string modulus = "<Modulus>" + std::string(86, 'x') + "==</Modulus>"; // 512 bits
    const std::string key = "<RSAKeyValue>" + modulus + "<Exponent>AQAB</Exponent></RSAKeyValue>";
    // The padding takes 11 of the 64 bytes, so 53 bytes of text still fit and 54 do not.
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
    // With no data there is nothing to combine, so an empty key is accepted here.
    std::string nothing;
    CHECK(CryptoUtil::Xor(nothing, "") == "");
}

TEST_CASE("A scrambling stream gives back what it has written, from any place")
{
    std::stringbuf file;
    SeekableXorStream stream(file, SeekableXorStream::CaculateKey("movie/opening"));
    std::iostream scrambled(&stream);
    // The length is given because the zero byte would otherwise end the literal. 7, 1 and 3 bytes
    // make the 11 checked below.
    scrambled << "opening" << ' ' << std::string("\xff\0!", 3) << std::flush;
    CHECK(file.str().size() == 11);
    CHECK_FALSE(file.str().contains("open"));

    std::string text = "____________";
    scrambled.seekg(-4, std::ios::end);
    CHECK(scrambled.tellg() == 7);
    // From place 7 four bytes are left: the space, 0xff, zero and the exclamation mark. The rest
    // of the buffer must keep its underscores.
    scrambled.read(text.data() + 2, 8); // more than there is
    CHECK(scrambled.gcount() == 4);
    CHECK(text == std::string("__ \xff\0!______", 12));

    // The short read left the stream in a failed state, in which seekg would do nothing.
    scrambled.clear();
    scrambled.seekg(0);
    CHECK(scrambled.peek() == 'o');
    CHECK(scrambled.get() == 'o');
    CHECK(scrambled.get() == 'p');
}
