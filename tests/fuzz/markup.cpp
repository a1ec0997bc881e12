// Stands on: engine/view

#include "engine/view/draw/TextMarkup.h"

// Texts of tables, players and news.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const MarkedText marked = ReadMarkup({reinterpret_cast<const char*>(data), size});
    for (const TextSpan& span : marked.spans)
        if (span.from < 0 || span.to < span.from || span.to > static_cast<int>(marked.text.size()))
            std::abort();
    return 0;
}
