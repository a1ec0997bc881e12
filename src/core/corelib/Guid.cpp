/*
 * Builds random GUIDs from 16 bytes of OpenSSL's generator, with the version and variant bits set
 * over the random ones.
 */
#include "core/corelib/Guid.h"

#include "core/corelib/Hex.h"

#include <openssl/rand.h>
#include <stdexcept>

std::string Guid::Create()
{
    std::string guid = CreateWithoutHyphens();
    // The positions count the hyphens already put in, so they must be taken in ascending order.
    for (const std::size_t position : {8, 13, 18, 23})
        guid.insert(position, 1, '-');
    return guid;
}

std::string Guid::CreateWithoutHyphens()
{
    std::array<unsigned char, 16> bytes;
    if (RAND_bytes(bytes.data(), bytes.size()) != 1)
        throw std::runtime_error("no random bytes to be had");
    bytes[6] = (bytes[6] & 0x0f) | 0x40; // version 4: random
    bytes[8] = (bytes[8] & 0x3f) | 0x80; // the common variant
    return Hex::Encode({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}
