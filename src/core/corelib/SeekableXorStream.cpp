#include "core/corelib/SeekableXorStream.h"

std::uint8_t SeekableXorStream::CaculateKey(std::string_view assetBundleName)
{
    std::uint8_t key = 0;
    for (const char c : assetBundleName)
        key += static_cast<std::uint8_t>(c);
    return key;
}
