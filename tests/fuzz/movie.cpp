// Stands on: engine/view

#include "engine/view/movie/MovieFile.h"

// A movie from the disk: its description, its sound, and frames in and out of their order.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    try
    {
        MovieFile movie({reinterpret_cast<const char*>(data), size}, MovieAlphaPacking(size % 3));
        const int last = std::min(movie.GetFacts().frames - 1, 20);
        for (const int frame : {0, last, last / 2, last / 2})
            movie.Read(frame);
        movie.ReadSound();
    }
    catch (const std::runtime_error&)
    {
    }
    return 0;
}
