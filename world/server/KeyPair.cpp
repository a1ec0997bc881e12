#include "world/server/KeyPair.h"

#include "core/corelib/Base64.h"
#include "core/corelib/FileUtil.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <stdexcept>

namespace server
{

namespace
{

using Buffer = std::unique_ptr<BIO, int (*)(BIO*)>;

std::string Number(const EVP_PKEY* key, const char* name)
{
    BIGNUM* number = nullptr;
    if (!EVP_PKEY_get_bn_param(key, name, &number))
        throw std::runtime_error("the key lacks a part");
    std::string bytes(BN_num_bytes(number), '\0');
    BN_bn2bin(number, reinterpret_cast<unsigned char*>(bytes.data()));
    BN_free(number);
    return Base64::Encode(bytes);
}

} // namespace

KeyPair::KeyPair(const std::string& path) : _key(nullptr, EVP_PKEY_free)
{
    if (std::filesystem::exists(path))
    {
        const std::string text = FileUtil::Read(path);
        const Buffer read(BIO_new_mem_buf(text.data(), static_cast<int>(text.size())), BIO_free);
        _key.reset(PEM_read_bio_PrivateKey(read.get(), nullptr, nullptr, nullptr));
        if (_key)
            return;
        // Nothing is lost with it: the game learns the key from its settings at each start.
        LogWarning("no private key in {}: making a new one", path);
    }
    _key.reset(EVP_RSA_gen(2048));
    const Buffer written(BIO_new(BIO_s_mem()), BIO_free);
    if (!_key || !PEM_write_bio_PrivateKey(written.get(), _key.get(), nullptr, nullptr, 0, nullptr, nullptr))
        throw std::runtime_error("no new key can be made");
    char* text = nullptr;
    const auto size = static_cast<std::size_t>(BIO_get_mem_data(written.get(), &text));
    if (!FileUtil::WriteSafely(path, {text, size}))
        throw std::runtime_error("no new key can be kept in " + path);
}

std::string KeyPair::PublicXml() const
{
    return "<RSAKeyValue><Modulus>" + Number(_key.get(), OSSL_PKEY_PARAM_RSA_N) + "</Modulus><Exponent>" +
           Number(_key.get(), OSSL_PKEY_PARAM_RSA_E) + "</Exponent></RSAKeyValue>";
}

std::string KeyPair::Decrypt(std::string_view bytes) const
{
    std::unique_ptr<EVP_PKEY_CTX, void (*)(EVP_PKEY_CTX*)> context(EVP_PKEY_CTX_new(_key.get(), nullptr),
                                                                   EVP_PKEY_CTX_free);
    std::string text(EVP_PKEY_get_size(_key.get()), '\0');
    std::size_t length = text.size();
    if (!context || EVP_PKEY_decrypt_init(context.get()) <= 0 ||
        EVP_PKEY_CTX_set_rsa_padding(context.get(), RSA_PKCS1_PADDING) <= 0 ||
        EVP_PKEY_decrypt(context.get(), reinterpret_cast<unsigned char*>(text.data()), &length,
                         reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size()) <= 0)
        throw std::runtime_error("the masked value was not meant for this server");
    text.resize(length);
    return text;
}

} // namespace server
