/*
 * Turns an RSA public key from its XML form into an OpenSSL key. ReadNumber decodes modulus and
 * exponent from Base64, NumberParameter wraps them for the library, and FromXml builds the key
 * from both. It throws std::runtime_error when a number is missing or OpenSSL refuses them.
 */
#include "core/corelib/RSAPublicKey.h"

#include "core/corelib/Base64.h"

#include <openssl/core_names.h>
#include <openssl/evp.h>
#include <openssl/params.h>
#include <pugixml.hpp>
#include <stdexcept>

namespace
{
// The library takes numbers in the machine's own byte order, the text holds them with the highest byte first.
std::string ReadNumber(const pugi::xml_node& parent, const char* name)
{
    // pugixml gives an empty text for an absent element.
    std::string number = Base64::Decode(parent.child(name).text().get());
    if (number.empty())
        throw std::runtime_error(std::string("public key without ") + name);
    if constexpr (std::endian::native == std::endian::little)
        std::ranges::reverse(number);
    return number;
}

// The parameter only points into the string, which therefore must stay alive and unchanged until
// EVP_PKEY_fromdata has run.
OSSL_PARAM NumberParameter(const char* name, std::string& number)
{
    return OSSL_PARAM_construct_BN(name, reinterpret_cast<unsigned char*>(number.data()), number.size());
}
} // namespace

RSAPublicKey::Key RSAPublicKey::FromXml(std::string_view xml)
{
    pugi::xml_document document;
    document.load_buffer(xml.data(), xml.size());
    const pugi::xml_node value = document.child("RSAKeyValue");
    std::string modulus = ReadNumber(value, "Modulus");
    std::string exponent = ReadNumber(value, "Exponent");
    std::array parameters = {NumberParameter(OSSL_PKEY_PARAM_RSA_N, modulus),
                             NumberParameter(OSSL_PKEY_PARAM_RSA_E, exponent), OSSL_PARAM_construct_end()};

    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(
        EVP_PKEY_CTX_new_from_name(nullptr, "RSA", nullptr), &EVP_PKEY_CTX_free);
    EVP_PKEY* key = nullptr;
    // OpenSSL reports failure here with zero or a negative number, so both are tested.
    if (!context || EVP_PKEY_fromdata_init(context.get()) <= 0 ||
        EVP_PKEY_fromdata(context.get(), &key, EVP_PKEY_PUBLIC_KEY, parameters.data()) <= 0)
        throw std::runtime_error("public key is not usable");
    // The key is handed out together with its release function; the context is freed on return.
    return {key, &EVP_PKEY_free};
}
