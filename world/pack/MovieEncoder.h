#pragma once

#include <cairo.h>
#include <memory>
#include <string>

namespace pack
{

/// Writes an MP4 file, frame by frame: the same frames always make the same bytes. Throws std::runtime_error.
class MovieEncoder
{
public:
    struct Format
    {
        int width = 0; // even, like the height
        int height = 0;
        int rate = 0;         // frames a second
        bool hasMask = false; // to the right of the colours
        std::string sound;    // a WAV file as MakeSound makes it, or empty
    };

    explicit MovieEncoder(const Format& format);
    ~MovieEncoder();

    void Add(cairo_surface_t* picture);
    /// The last one once more.
    void Repeat();
    /// The sound ends with the pictures.
    std::string Finish();

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

} // namespace pack
