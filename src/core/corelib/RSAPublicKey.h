#pragma once

#include <memory>
#include <string_view>

struct evp_pkey_st;

struct RSAPublicKey
{
    using Key = std::unique_ptr<evp_pkey_st, void (*)(evp_pkey_st*)>;

    /// Reads the RSAKeyValue element of XML signatures: Modulus and Exponent in Base64. Throws std::runtime_error.
    static Key FromXml(std::string_view xml);
};
