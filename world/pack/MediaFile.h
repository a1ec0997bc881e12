#pragma once

#include "engine/view/movie/Ffmpeg.h"

#include <optional>
#include <string>

namespace pack
{

/// A file that FFmpeg writes into memory: the same content always makes the same bytes. Throws std::runtime_error.
class MediaFile
{
public:
    explicit MediaFile(const char* format);
    ~MediaFile() { TakeBytes(); }
    MediaFile(const MediaFile&) = delete;

    AVFormatContext& Context() const { return *_file; }
    /// After all tracks are open.
    void Begin() const;
    std::string Finish();

private:
    std::string TakeBytes();

    engine::ffmpeg::Owned<AVFormatContext> _file;
};

/// One stream of the file with its encoder.
struct Track
{
    engine::ffmpeg::Owned<AVCodecContext> codec;
    engine::ffmpeg::Owned<AVFrame> frame{av_frame_alloc()};
    AVStream* stream = nullptr;

    explicit Track(const char* encoder);
    void Open(const MediaFile& file, const char* settings);
    /// Null after the last frame.
    void Write(const MediaFile& file, const AVFrame* next) const;
};

/// The track of a WAV file as MakeSound makes it.
class SoundTrack
{
public:
    SoundTrack(const MediaFile& file, std::string wav, const char* encoder, const char* settings);

    /// All of it, or so many seconds.
    void Write(const MediaFile& file, std::optional<double> seconds = {}) const;

private:
    std::string _wav;
    Track _track;
};

/// The same sound in a tenth of the bytes.
std::string CompressSound(std::string wav);

} // namespace pack
