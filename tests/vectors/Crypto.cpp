#include "core/corelib/CryptoUtil.h"
#include "core/corelib/RSAPublicKey.h"
#include "tests/vectors/Vector.h"

#include <openssl/bn.h>
#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>

namespace
{
void Hash(Vector& vector)
{
    vector.Expect("sha1", CryptoUtil::Sha1(vector.Text("text")));
    vector.Expect("sha256", CryptoUtil::Sha256(vector.Text("text")));
}

void HmacSha1(Vector& vector)
{
    vector.Expect("macBase64", CryptoUtil::HMACSHA1(vector.Text("keyText"), vector.Text("dataText")));
}

void Aes(Vector& vector)
{
    const std::string text = vector.Text("text");
    const std::string ivSeed = vector.Text("ivSeed");
    const std::string keySeed = vector.Text("keySeed");
    const auto key = CryptoUtil::AESKey::FromSeeds(ivSeed, keySeed);
    vector.Expect("ivHex", key.iv);
    vector.Expect("keyHex", key.key);
    const std::string cipher = CryptoUtil::AESEncrypt(text, ivSeed, keySeed);
    vector.Expect("cipherHex", cipher);
    if (CryptoUtil::AESDecrypt(cipher, key) != text)
        throw Vector::Mismatch("does not decipher to the same text");
}

void Xor(Vector& vector)
{
    std::string data = vector.Text("dataHex");
    vector.Expect("resultHex", CryptoUtil::Xor(data, vector.Text("keyHex")));
}

using Prepare = int (*)(EVP_PKEY_CTX*);
using Operation = int (*)(EVP_PKEY_CTX*, unsigned char*, std::size_t*, const unsigned char*, std::size_t);

std::string Run(EVP_PKEY* key, Prepare prepare, Operation operation, int padding, std::string_view data)
{
    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(
        EVP_PKEY_CTX_new_from_pkey(nullptr, key, nullptr), &EVP_PKEY_CTX_free);
    std::string result(static_cast<std::size_t>(EVP_PKEY_get_size(key)), '\0');
    std::size_t length = result.size();
    if (prepare(context.get()) <= 0 || EVP_PKEY_CTX_set_rsa_padding(context.get(), padding) <= 0 ||
        operation(context.get(), reinterpret_cast<unsigned char*>(result.data()), &length,
                  reinterpret_cast<const unsigned char*>(data.data()), data.size()) <= 0)
        throw std::runtime_error("the key does not take the data");
    result.resize(length);
    return result;
}

std::string Number(const EVP_PKEY* key, const char* name)
{
    BIGNUM* number = nullptr;
    EVP_PKEY_get_bn_param(key, name, &number);
    std::string bytes(static_cast<std::size_t>(BN_num_bytes(number)), '\0');
    BN_bn2bin(number, reinterpret_cast<unsigned char*>(bytes.data()));
    BN_free(number);
    return bytes;
}

void Rsa(Vector& vector)
{
    const std::string xml = vector.Text("publicKeyXml");
    const std::string message = vector.Text("messageText");

    const RSAPublicKey::Key publicKey = RSAPublicKey::FromXml(xml);
    vector.Expect("modulusHex", Number(publicKey.get(), OSSL_PKEY_PARAM_RSA_N));
    std::int64_t exponent = 0;
    for (const char byte : Number(publicKey.get(), OSSL_PKEY_PARAM_RSA_E))
        exponent = exponent << 8 | static_cast<std::uint8_t>(byte);
    vector.Expect("exponent", exponent);

    // Encryption takes new padding each time, so the key is tried with the padding laid by hand ...
    using namespace std::string_literals;
    const std::string block = "\0\2"s + vector.Text("paddingHex") + "\0"s + message;
    vector.Expect("cipherBase64", Run(publicKey.get(), EVP_PKEY_encrypt_init, EVP_PKEY_encrypt, RSA_NO_PADDING, block));

    // ... and the encryption itself with the private key.
    const std::string der = vector.Text("privateKeyBase64");
    const auto* start = reinterpret_cast<const unsigned char*>(der.data());
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> privateKey(
        d2i_AutoPrivateKey(nullptr, &start, static_cast<long>(der.size())), &EVP_PKEY_free);
    const std::string cipher = CryptoUtil::RSAEncrypt(message, xml);
    if (Run(privateKey.get(), EVP_PKEY_decrypt_init, EVP_PKEY_decrypt, RSA_PKCS1_PADDING, cipher) != message)
        throw Vector::Mismatch("does not decipher to the same message");
}

const Vector::Kinds UNNAMED = {{"hash", Hash}, {"hmacSha1", HmacSha1}, {"aes", Aes}, {"xor", Xor}, {"rsa", Rsa}};
} // namespace
