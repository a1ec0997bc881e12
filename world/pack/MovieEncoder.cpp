/*
 * Encodes Cairo pictures as H.264 in an MP4 file, with AAC sound if there is any. The constructor
 * opens the tracks and writes the header. Add converts a picture into the one frame that Parts
 * keeps, and Repeat sends that frame, so Repeat alone shows the last picture again and needs an
 * Add before it. With a mask the frame is twice as wide: colours on the left, alpha as brightness
 * on the right. Finish drains the pictures, adds the sound and closes the file.
 */
#include "world/pack/MovieEncoder.h"

#include "world/pack/MediaFile.h"

namespace pack
{

using namespace engine::ffmpeg;

namespace
{

constexpr int SecondsBetweenKeyFrames = 5;

// From Cairo's pixels to brightness and two colour differences, as standard television has them.
constexpr std::uint32_t RedAndBlue = 0x00FF00FF;

void Brightness(const std::uint32_t* __restrict pixels, std::uint8_t* __restrict into, int count)
{
    for (int x = 0; x < count; ++x)
    {
        const std::uint16_t r = pixels[x] >> 16 & 255, g = pixels[x] >> 8 & 255, b = pixels[x] & 255;
        // White gives 220 * 255 + 128 + 4096 = 60324, which still fits 16 bits, and becomes 235.
        // Black gives 4224 and becomes 16.
        into[x] = std::uint8_t(std::uint16_t(66 * r + 129 * g + 25 * b + 128 + 16 * 256) >> 8);
    }
}

void Mask(const std::uint32_t* __restrict pixels, std::uint8_t* __restrict into, int count)
{
    // Takes alpha to the same range as brightness: 0 becomes 16 and 255 becomes 235.
    for (int x = 0; x < count; ++x)
        into[x] = std::uint8_t(std::uint16_t(220 * (pixels[x] >> 24) + 128 + 16 * 256) >> 8);
}

/// One pair of differences for four pixels.
void Differences(const std::uint32_t* __restrict upper, const std::uint32_t* __restrict lower,
                 std::uint8_t* __restrict blue, std::uint8_t* __restrict red, int count)
{
    for (int x = 0; x < count; ++x)
    {
        const std::uint32_t p[] = {upper[2 * x], upper[2 * x + 1], lower[2 * x], lower[2 * x + 1]};
        // Adds red and blue at once. Four times 255 is 1020, so the lower sum never runs into the
        // upper one.
        const std::uint32_t outer =
            (p[0] & RedAndBlue) + (p[1] & RedAndBlue) + (p[2] & RedAndBlue) + (p[3] & RedAndBlue);
        const int r = int(outer >> 16), b = int(outer & 0xFFFF);
        const int g = int(((p[0] & 0xFF00) + (p[1] & 0xFF00) + (p[2] & 0xFF00) + (p[3] & 0xFF00)) >> 8);
        // The shift by 10 divides by 4 for the mean and by 256 for the weights, and 512 rounds.
        // The weights add up to 0, so any grey gives 128; pure blue gives 112 + 128 = 240.
        blue[x] = std::uint8_t(((112 * b - 38 * r - 74 * g + 512) >> 10) + 128);
        red[x] = std::uint8_t(((112 * r - 94 * g - 18 * b + 512) >> 10) + 128);
    }
}

} // namespace

struct MovieEncoder::Parts
{
    Format format;
    MediaFile file{"mp4"};
    Track pictures{"libx264"};
    std::optional<SoundTrack> sound;
    int frames = 0;

    void OpenPictures()
    {
        AVCodecContext& codec = *pictures.codec;
        AVFrame& frame = *pictures.frame;
        frame.width = codec.width = format.width * (format.hasMask ? 2 : 1);
        frame.height = codec.height = format.height;
        frame.format = codec.pix_fmt = AV_PIX_FMT_YUV420P;
        codec.colorspace = AVCOL_SPC_SMPTE170M;
        // One tick is one frame, so a frame's time is simply its number.
        codec.time_base = {1, format.rate};
        codec.framerate = {format.rate, 1};
        codec.gop_size = format.rate * SecondsBetweenKeyFrames;
        codec.max_b_frames = 0;
        // cpu-independent keeps x264 from choosing methods by processor, which could change the
        // bytes.
        pictures.Open(file, "preset=veryfast crf=24 x264-params=cpu-independent=1:mbtree=0:rc-lookahead=0:scenecut=0:"
                            "weightp=0:aq-mode=0");
        Check(av_frame_get_buffer(&frame, 0), "there is no room for a frame");
        // 128 means no colour. Differences fills only the left half when there is a mask, so the
        // right half keeps this value for the whole movie.
        for (const int plane : {1, 2}) // the mask has no colour
            std::memset(frame.data[plane], 128, std::size_t(frame.linesize[plane]) * frame.height / 2);
    }
};

MovieEncoder::MovieEncoder(const Format& format) : _parts(new Parts{format})
{
    _parts->OpenPictures();
    if (!format.sound.empty())
        _parts->sound.emplace(_parts->file, format.sound, "aac", "b=64000 aac_coder=fast");
    // The header describes every stream, so both tracks have to be open by now.
    _parts->file.Begin();
}

MovieEncoder::~MovieEncoder() = default;

void MovieEncoder::Add(cairo_surface_t* picture)
{
    const Format& format = _parts->format;
    AVFrame& frame = *_parts->pictures.frame;
    // The encoder may still hold the last frame. In that case this gives the frame a buffer of its
    // own and copies the content, including the colourless half.
    Check(av_frame_make_writable(&frame), "there is no room for a frame");
    cairo_surface_flush(picture);
    const auto row = [&](int y)
    {
        return reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(picture) +
                                                      y * cairo_image_surface_get_stride(picture));
    };
    const auto into = [&](int plane, int y) { return frame.data[plane] + y * frame.linesize[plane]; };
    for (int y = 0; y < format.height; ++y)
    {
        Brightness(row(y), into(0, y), format.width);
        if (format.hasMask)
            Mask(row(y), into(0, y) + format.width, format.width);
        // Two rows share one row of colour, so it is written when the second is reached: rows 6
        // and 7 go to row 3.
        if (y % 2)
            Differences(row(y - 1), row(y), into(1, y / 2), into(2, y / 2), format.width / 2);
    }
    Repeat();
}

void MovieEncoder::Repeat()
{
    _parts->pictures.frame->pts = _parts->frames++;
    _parts->pictures.Write(_parts->file, _parts->pictures.frame.get());
}

std::string MovieEncoder::Finish()
{
    _parts->pictures.Write(_parts->file, nullptr);
    if (_parts->sound)
        _parts->sound->Write(_parts->file, double(_parts->frames) / _parts->format.rate);
    // Sound is cut where the pictures end: 45 frames at a rate of 15 leave 3 seconds. A shorter
    // sound just ends earlier.
    return _parts->file.Finish();
}

} // namespace pack
