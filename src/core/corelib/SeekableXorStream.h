#pragma once

#include <cstdint>
#include <string_view>

/// Bundles and movies are stored with their leading bytes scrambled by a key byte made from the bundle's name.
/// CryptoUtil::Xor with that byte scrambles and unscrambles a whole file image.
struct SeekableXorStream
{
    static std::uint8_t CaculateKey(std::string_view assetBundleName);
};
