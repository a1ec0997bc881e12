#pragma once

#include <string>
#include <string_view>

struct Base64
{
    /// One line without breaks, padded with "=".
    static std::string Encode(std::string_view bytes);

    /// White space is passed over. Throws std::runtime_error when the text is not Base64. The bytes take the text's own
    /// memory, so move a long one in.
    static std::string Decode(std::string text);
};
