#include "world/server/KeyPair.h"

#include "core/corelib/Base64.h"

#include <fcntl.h>
#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <stdexcept>
#include <sys/stat.h>

namespace server
{

namespace
{

using File = std::unique_ptr<FILE, int (*)(FILE*)>;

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
    if (File file(std::fopen(path.c_str(), "r"), std::fclose); file)
    {
        _key.reset(PEM_read_PrivateKey(file.get(), nullptr, nullptr, nullptr));
        if (!_key)
            throw std::runtime_error("no private key in " + path);
        return;
    }
    _key.reset(EVP_RSA_gen(2048));
    const int created = open(path.c_str(), O_WRONLY | O_CREAT | O_EXCL, S_IRUSR | S_IWUSR);
    File file(created < 0 ? nullptr : fdopen(created, "w"), std::fclose);
    if (!_key || !file || !PEM_write_PrivateKey(file.get(), _key.get(), nullptr, nullptr, 0, nullptr, nullptr))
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
