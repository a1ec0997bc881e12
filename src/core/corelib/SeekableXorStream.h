#pragma once

#include <cstdint>
#include <streambuf>
#include <string_view>

/// Bundles and movies are stored with their leading bytes scrambled by a key byte made from the bundle's name.
/// CryptoUtil::Xor with that byte scrambles and unscrambles a whole file image.
///
/// The stream scrambles all that passes through it, for a std::istream or std::ostream on top. It keeps no bytes, so
/// its place and its end are those of the stream below.
class SeekableXorStream final : public std::streambuf
{
public:
    SeekableXorStream(std::streambuf& baseStream, std::uint8_t key) : key(key), _baseStream(baseStream) {}

    static std::uint8_t CaculateKey(std::string_view assetBundleName);

    std::uint8_t key;

protected:
    pos_type seekoff(off_type offset, std::ios_base::seekdir from, std::ios_base::openmode which) override
    {
        return _baseStream.pubseekoff(offset, from, which);
    }
    pos_type seekpos(pos_type position, std::ios_base::openmode which) override
    {
        return _baseStream.pubseekpos(position, which);
    }
    int sync() override { return _baseStream.pubsync(); }

    int_type underflow() override { return Cipher(_baseStream.sgetc()); }
    int_type uflow() override { return Cipher(_baseStream.sbumpc()); }
    std::streamsize xsgetn(char* buffer, std::streamsize count) override;
    int_type overflow(int_type character) override;
    std::streamsize xsputn(const char* buffer, std::streamsize count) override;

private:
    int_type Cipher(int_type character) const;

    std::streambuf& _baseStream;
};
