#pragma once

#include <memory>
#include <string>
#include <string_view>

struct evp_pkey_st;

namespace server
{

/// The server's RSA keys. The game encrypts with the public one what only this server may read.
class KeyPair
{
public:
    /// Reads the private key from the file, or makes a new pair and keeps it there, readable by its owner only.
    explicit KeyPair(const std::string& path);

    /// The public key as the game's settings hold it.
    std::string PublicXml() const;

    /// Throws std::runtime_error when the bytes were not encrypted for this key.
    std::string Decrypt(std::string_view bytes) const;

private:
    std::unique_ptr<evp_pkey_st, void (*)(evp_pkey_st*)> _key;
};

} // namespace server
