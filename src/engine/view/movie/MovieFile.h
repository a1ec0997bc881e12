#pragma once

#include "engine/base/Record.h"
#include "engine/view/draw/Picture.h"

#include <memory>

namespace engine
{

/// Where a movie carries its mask: the colours, as they look on black, are in the first half, and the second is white
/// where they cover what lies behind.
NAMED_ENUM(MovieAlphaPacking, int, NONE = 0, TOP_BOTTOM = 1, LEFT_RIGHT = 2)

/// Reads an MP4 file with H.264 pictures at a steady rate and, if any, AAC sound. Needs no screen and may be used on
/// any thread, by one at a time. All that is wrong with the file is thrown as std::runtime_error.
class MovieFile
{
public:
    struct Facts
    {
        int width = 0; // of the picture without its mask
        int height = 0;
        int frames = 0;
        double seconds = 0;

        /// The frame that shows at a time.
        int FrameAt(double time) const;
    };

    MovieFile(std::string bytes, MovieAlphaPacking packing);
    ~MovieFile();

    const Facts& GetFacts() const { return _facts; }

    /// Any frame; the one after the last that was read costs least.
    Picture Read(int frame, Picture into = {});

    /// The whole sound as a WAV file; empty for a silent movie.
    std::string ReadSound() const;

private:
    class Track;
    class Painter;

    std::string _bytes;
    Facts _facts;
    std::unique_ptr<Track> _pictures;
    std::unique_ptr<Painter> _painter;
    bool _hasSound = false;
    int _decoded = -1; // the frame that the track holds
};

} // namespace engine
