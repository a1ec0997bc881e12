/*
 * Decodes an MP4 file held in memory into RGBA pictures and a WAV of its sound. A Track lets
 * FFmpeg read the bytes through callbacks and hands out decoded frames in order; a Painter
 * converts such a frame strip by strip and makes transparency from the mask's brightness. The
 * constructor checks index, size and length first, and the later steps rely on those limits. Read
 * remembers in _decoded where the picture track stands, so that reading in sequence needs no
 * seeking, while ReadSound uses a track of its own.
 */
#include "engine/view/movie/MovieFile.h"

#include "engine/view/movie/Ffmpeg.h"
#include "engine/view/sound/Wav.h"

namespace engine
{

using namespace ffmpeg;

namespace
{

constexpr int LongestSide = 4096;
// 216000, an hour at sixty frames a second. It also bounds the seconds, and as a position in Read
// it lies past the last possible frame.
constexpr int MostFrames = 60 * 60 * 60;
constexpr int SoundRate = 44100;
constexpr std::size_t LongestSound = 15 * 60 * SoundRate; // samples of one channel

void Require(bool holds, const char* otherwise)
{
    if (!holds)
        throw std::runtime_error(otherwise);
}

} // namespace

/// The pictures or the sound of a file, frame by frame.
class MovieFile::Track
{
public:
    Track(std::string_view file, AVCodecID kind) : _file(file)
    {
        Silence();
        constexpr int BufferSize = 16 * 1024;
        // The callbacks get this track's address, so it must stay where it was made.
        _io.reset(avio_alloc_context(static_cast<std::uint8_t*>(av_malloc(BufferSize)), BufferSize, 0, this, ReadBytes,
                                     nullptr, SeekBytes));
        AVFormatContext* format = avformat_alloc_context();
        format->pb = _io.get();
        Check(avformat_open_input(&format, nullptr, av_find_input_format("mp4"), nullptr), "it is no movie");
        // Owned only now, since avformat_open_input frees the context itself when it fails.
        _format.reset(format);

        _stream = Find(kind);
        Require(_stream, "it has no pictures of a known kind");
        for (AVStream* other : Streams())
            other->discard = other == _stream ? AVDISCARD_DEFAULT : AVDISCARD_ALL;
        // Subtracting the size avoids the overflow that adding it to a damaged position could
        // cause. In a file of 1000 bytes, an entry of 300 may start at 700 at the latest.
        for (int i = 0; i < Count(); ++i)
            Require(Entry(i).pos >= 0 && Entry(i).pos <= std::ssize(file) - Entry(i).size, "it is cut short");

        _codec.reset(avcodec_alloc_context3(avcodec_find_decoder(kind)));
        Check(avcodec_parameters_to_context(_codec.get(), _stream->codecpar), "its description is damaged");
        _codec->max_pixels = LongestSide * LongestSide;
        _codec->pkt_timebase = _stream->time_base;
        Check(avcodec_open2(_codec.get(), nullptr, nullptr), "it cannot be decoded");
    }

    AVStream* Find(AVCodecID kind) const
    {
        const auto streams = Streams();
        const auto found = std::ranges::find(streams, kind, [](AVStream* one) { return one->codecpar->codec_id; });
        return found == streams.end() ? nullptr : *found;
    }

    const AVStream& Stream() const { return *_stream; }
    int Count() const { return avformat_index_get_entries_count(_stream); }
    const AVFrame& Frame() const { return *_frame; }

    /// The last frame up to this one that can be decoded without those before it.
    int KeyFrameOf(int frame) const
    {
        while (frame > 0 && !(Entry(frame).flags & AVINDEX_KEYFRAME))
            --frame;
        return frame;
    }

    void GoTo(int keyFrame)
    {
        // Seeking counts the times at which frames show, which may lie behind those of the index.
        const double sinceStart = double(Entry(keyFrame).timestamp) - double(Entry(0).timestamp);
        // Computed as double, since the difference of two damaged times could overflow; the bound
        // keeps the cast to 64 bits defined.
        Require(std::abs(sinceStart) < 1e15, "its times are damaged");
        Check(av_seek_frame(_format.get(), _stream->index, std::int64_t(sinceStart), AVSEEK_FLAG_BACKWARD),
              "it has no such frame");
        // Drops what the decoder still holds from the old place, and lets it take packets again
        // after it had reached the end.
        avcodec_flush_buffers(_codec.get());
    }

    /// False at the end.
    bool Next()
    {
        for (;;)
        {
            const int result = avcodec_receive_frame(_codec.get(), _frame.get());
            if (result == AVERROR_EOF)
                return false;
            if (result != AVERROR(EAGAIN))
                return Check(result, "a frame is damaged") == 0;

            av_packet_unref(_packet.get());
            // A failure to read counts as the end. The null packet sent then makes the decoder
            // give out the frames it held back, before it reports AVERROR_EOF.
            const bool hasMore = av_read_frame(_format.get(), _packet.get()) >= 0;
            if (!hasMore || _packet->stream_index == _stream->index)
                Check(avcodec_send_packet(_codec.get(), hasMore ? _packet.get() : nullptr), "a frame is damaged");
        }
    }

private:
    std::span<AVStream*> Streams() const { return {_format->streams, _format->nb_streams}; }
    const AVIndexEntry& Entry(int frame) const { return *avformat_index_get_entry(_stream, frame); }

    static int ReadBytes(void* track, std::uint8_t* into, int most)
    {
        Track& self = *static_cast<Track*>(track);
        // Also keeps copy from throwing through FFmpeg's C code, as it would for a position past
        // the end, which SeekBytes accepts.
        if (self._at >= self._file.size())
            return AVERROR_EOF;
        const std::size_t count = self._file.copy(reinterpret_cast<char*>(into), std::size_t(most), self._at);
        self._at += count;
        return int(count);
    }

    static std::int64_t SeekBytes(void* track, std::int64_t to, int whence)
    {
        Track& self = *static_cast<Track*>(track);
        if (whence == AVSEEK_SIZE)
            return std::ssize(self._file);
        if (whence != SEEK_SET || to < 0)
            return AVERROR(EINVAL);
        self._at = std::size_t(to);
        return to;
    }

    std::string_view _file;
    std::size_t _at = 0;
    // Stands before _format, so that it is destroyed after the context that reads through it.
    Owned<AVIOContext> _io;
    Owned<AVFormatContext> _format;
    AVStream* _stream = nullptr;
    Owned<AVCodecContext> _codec;
    Owned<AVPacket> _packet{av_packet_alloc()};
    Owned<AVFrame> _frame{av_frame_alloc()};
};

/// Makes pictures of decoded frames, joining colours and mask.
class MovieFile::Painter
{
public:
    Painter(int width, int height, MovieAlphaPacking packing)
        : _width(width), _height(height), _maskX(packing == MovieAlphaPacking::LEFT_RIGHT ? width : 0),
          _maskY(packing == MovieAlphaPacking::TOP_BOTTOM ? height : 0)
    {
    }

    Picture Paint(const AVFrame& frame, Picture picture)
    {
        Require(frame.format == AV_PIX_FMT_YUV420P, "its colours are of an unknown kind");
        Require(frame.width >= _maskX + _width && frame.height >= _maskY + _height, "a frame is too small");
        if (!_converter)
            _converter.reset(sws_getContext(_width, _height, AV_PIX_FMT_YUV420P, _width, _height, AV_PIX_FMT_RGBA,
                                            SWS_POINT, nullptr, nullptr, nullptr));
        Require(bool(_converter), "its colours cannot be converted");

        // The converter writes whole blocks of pixels, so its rows are longer than the picture's. A strip of them
        // stays in the processor's cache.
        constexpr int Strip = 16;
        // A width of 100 is rounded up to 128 pixels, 512 bytes; sixteen such rows fill 128 blocks
        // exactly.
        const int rowBytes = FFALIGN(_width, 64) * 4;
        _strip.resize(std::size_t(rowBytes) * Strip / sizeof(Block));
        auto* const strip = reinterpret_cast<std::uint8_t*>(_strip.data());
        if (picture.width != _width || picture.height != _height)
            picture = Picture(_width, _height);
        for (int top = 0; top < _height; top += Strip)
        {
            const int rows = std::min(Strip, _height - top);
            // The two colour planes have half as many rows; top is a multiple of 16, so its half
            // is exact.
            const std::uint8_t* const planes[4] = {frame.data[0] + top * frame.linesize[0],
                                                   frame.data[1] + top / 2 * frame.linesize[1],
                                                   frame.data[2] + top / 2 * frame.linesize[2]};
            std::uint8_t* const into[4] = {strip};
            const int steps[4] = {rowBytes};
            // Passing 0 as the first row makes the strip land at the start of the buffer.
            Check(sws_scale(_converter.get(), planes, frame.linesize, 0, rows, into, steps), "a frame is damaged");
            for (int y = 0; y < rows; ++y)
            {
                std::uint8_t* row = picture.At(0, top + y);
                if (_maskX || _maskY)
                    Join(strip + y * rowBytes, frame.data[0] + (_maskY + top + y) * frame.linesize[0] + _maskX, row);
                else
                    std::memcpy(row, strip + y * rowBytes, std::size_t(_width) * 4);
            }
        }
        return picture;
    }

private:
    struct alignas(64) Block
    {
        std::uint8_t bytes[64];
    };

    /// No colour may be brighter than its mask, or what the encoder blurred would glow around the figure.
    void Join(const std::uint8_t* __restrict colors, const std::uint8_t* __restrict mask,
              std::uint8_t* __restrict row) const
    {
        const int width = _width;
        for (int x = 0; x < width; ++x)
        {
            // Black is 16 and white 235; what is nearly one of them counts as it.
            const auto level = std::uint16_t(std::clamp<std::uint8_t>(mask[x], 19, 232) - 19);
            // Stretches 0 to 213 over 0 to 255 without leaving 16 bits: 213 * 307 is 65391, and
            // shifted by 8 that is 255. A mask of 126 gives level 107 and alpha 128.
            const std::uint32_t alpha = std::uint16_t(level * 307) >> 8;
            const std::uint32_t all = alpha * 0x01010101;
            std::memcpy(row + x * 4, &all, 4);
        }
        // The converter's own alpha is 255, so the mask's value stays in the fourth byte: colours
        // 200, 90, 30 under alpha 128 become 128, 90, 30, 128.
        for (int i = 0; i < width * 4; ++i)
            row[i] = std::min(row[i], colors[i]);
    }

    int _width;
    int _height;
    int _maskX;
    int _maskY;
    Owned<SwsContext> _converter;
    std::vector<Block> _strip;
};

// Needs a length and a count above zero, which the constructor ensures. The clamp keeps the end on
// the last frame: 600 frames in 10 seconds give 600.001 at time 10, and so frame 599.
int MovieFile::Facts::FrameAt(double time) const
{
    // Six steps of a sixtieth must make a tenth, whatever the rounding says.
    return int(std::clamp(time / seconds * frames + 1e-3, 0.0, frames - 1.0));
}

// The track views the member _bytes, not the moved argument, so _bytes must be declared before
// _pictures and stay unchanged afterwards.
MovieFile::MovieFile(std::string bytes, MovieAlphaPacking packing)
    : _bytes(std::move(bytes)), _pictures(std::make_unique<Track>(_bytes, AV_CODEC_ID_H264))
{
    const AVStream& stream = _pictures->Stream();
    // The height is halved for a mask below, then rounded down to an even number: 1090 rows give
    // 545, and 544 are shown.
    _facts = {.width = stream.codecpar->width / (packing == MovieAlphaPacking::LEFT_RIGHT ? 2 : 1),
              .height = stream.codecpar->height / (packing == MovieAlphaPacking::TOP_BOTTOM ? 2 : 1) / 2 * 2,
              .frames = _pictures->Count(),
              .seconds = double(stream.duration) * av_q2d(stream.time_base)};
    Require(_facts.width > 0 && _facts.height > 0 && std::max(_facts.width, _facts.height) <= LongestSide,
            "its size cannot be shown");
    Require(_facts.frames > 0 && _facts.frames <= MostFrames && _facts.seconds > 0 && _facts.seconds <= MostFrames,
            "its length cannot be played");
    _painter = std::make_unique<Painter>(_facts.width, _facts.height, packing);
    _hasSound = _pictures->Find(AV_CODEC_ID_AAC);
}

MovieFile::~MovieFile() = default;

Picture MovieFile::Read(int frame, Picture into)
{
    assert(frame >= 0 && frame < _facts.frames);
    int at = std::exchange(_decoded, MostFrames); // after a failure, nobody knows where the track stands
    // Seeks to go back, or when a key frame ahead spares decoding. From 10 to 50 with a key frame
    // at 40 it decodes 40 to 50; from 10 to 15 without one between, 11 to 15. The frame already
    // held is painted again without decoding.
    if (const int key = _pictures->KeyFrameOf(frame); at > frame || key > at + 1)
    {
        _pictures->GoTo(key);
        at = key - 1;
    }
    for (; at < frame; ++at)
        Require(_pictures->Next(), "frames are missing");
    _decoded = frame;
    return _painter->Paint(_pictures->Frame(), std::move(into));
}

std::string MovieFile::ReadSound() const
{
    if (!_hasSound)
        return {};
    Track track(_bytes, AV_CODEC_ID_AAC);
    const Owned<SwrContext> converter(swr_alloc());
    std::vector<std::int16_t> samples;
    while (track.Next())
    {
        // Has no buffers yet, so swr_convert_frame allocates them to fit; hence a fresh frame in
        // each round.
        const Owned<AVFrame> stereo(av_frame_alloc());
        av_channel_layout_default(&stereo->ch_layout, 2);
        stereo->format = AV_SAMPLE_FMT_S16;
        stereo->sample_rate = SoundRate;
        Check(swr_convert_frame(converter.get(), stereo.get(), &track.Frame()), "its sound is damaged");
        const auto* first = reinterpret_cast<const std::int16_t*>(stereo->data[0]);
        samples.insert(samples.end(), first, first + stereo->nb_samples * 2);
        // Tested in the loop, to stop before a very long sound has filled the memory. Both
        // channels are interleaved, hence the half.
        Require(samples.size() / 2 <= LongestSound, "its sound is too long");
    }
    return samples.empty() ? std::string() : MakeWav(samples, 2, SoundRate);
}

} // namespace engine
