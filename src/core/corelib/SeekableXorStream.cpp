#include "core/corelib/SeekableXorStream.h"

std::uint8_t SeekableXorStream::CaculateKey(std::string_view assetBundleName)
{
    std::uint8_t key = 0;
    for (const char c : assetBundleName)
        key += static_cast<std::uint8_t>(c);
    return key;
}

SeekableXorStream::int_type SeekableXorStream::Cipher(int_type character) const
{
    return traits_type::eq_int_type(character, traits_type::eof()) ? character : character ^ key;
}

std::streamsize SeekableXorStream::xsgetn(char* buffer, std::streamsize count)
{
    const std::streamsize read = _baseStream.sgetn(buffer, count);
    for (std::streamsize i = 0; i < read; i++)
        buffer[i] ^= static_cast<char>(key);
    return read;
}

SeekableXorStream::int_type SeekableXorStream::overflow(int_type character)
{
    if (traits_type::eq_int_type(character, traits_type::eof()))
        return traits_type::not_eof(character);
    return Cipher(_baseStream.sputc(traits_type::to_char_type(Cipher(character))));
}

std::streamsize SeekableXorStream::xsputn(const char* buffer, std::streamsize count)
{
    std::string bytes(buffer, static_cast<std::size_t>(count));
    for (char& c : bytes)
        c ^= static_cast<char>(key);
    return _baseStream.sputn(bytes.data(), count);
}
