#include "world/pack/MovieEncoder.h"

#include "engine/view/movie/Ffmpeg.h"

namespace pack
{

using namespace engine::ffmpeg;

namespace
{

constexpr int SecondsBetweenKeyFrames = 5;

/// One stream of the file with its encoder.
struct Track
{
    Owned<AVCodecContext> codec;
    Owned<AVFrame> frame{av_frame_alloc()};
    AVStream* stream = nullptr;

    explicit Track(const char* encoder)
    {
        const AVCodec* found = avcodec_find_encoder_by_name(encoder);
        if (!found)
            throw std::runtime_error(std::string("FFmpeg has no encoder ") + encoder);
        codec.reset(avcodec_alloc_context3(found));
        codec->flags |= AV_CODEC_FLAG_BITEXACT | AV_CODEC_FLAG_GLOBAL_HEADER;
        codec->thread_count = 1;
    }

    void Open(AVFormatContext& file, const char* settings)
    {
        AVDictionary* options = nullptr;
        av_dict_parse_string(&options, settings, "=", " ", 0);
        const int result = avcodec_open2(codec.get(), nullptr, &options);
        av_dict_free(&options);
        Check(result, "the encoder cannot start");
        stream = avformat_new_stream(&file, nullptr);
        stream->time_base = codec->time_base;
        Check(avcodec_parameters_from_context(stream->codecpar, codec.get()), "the encoder cannot start");
    }

    /// Null after the last frame.
    void Write(AVFormatContext& file, const AVFrame* next) const
    {
        Check(avcodec_send_frame(codec.get(), next), "a frame cannot be encoded");
        const Owned<AVPacket> packet(av_packet_alloc());
        while (avcodec_receive_packet(codec.get(), packet.get()) == 0)
        {
            if (codec->codec_type == AVMEDIA_TYPE_VIDEO)
                packet->duration = 1;
            av_packet_rescale_ts(packet.get(), codec->time_base, stream->time_base);
            packet->stream_index = stream->index;
            Check(av_interleaved_write_frame(&file, packet.get()), "a frame cannot be written");
        }
    }
};

// From Cairo's pixels to brightness and two colour differences, as standard television has them.
constexpr std::uint32_t RedAndBlue = 0x00FF00FF;

void Brightness(const std::uint32_t* __restrict pixels, std::uint8_t* __restrict into, int count)
{
    for (int x = 0; x < count; ++x)
    {
        const std::uint16_t r = pixels[x] >> 16 & 255, g = pixels[x] >> 8 & 255, b = pixels[x] & 255;
        into[x] = std::uint8_t(std::uint16_t(66 * r + 129 * g + 25 * b + 128 + 16 * 256) >> 8);
    }
}

void Mask(const std::uint32_t* __restrict pixels, std::uint8_t* __restrict into, int count)
{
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
        const std::uint32_t outer =
            (p[0] & RedAndBlue) + (p[1] & RedAndBlue) + (p[2] & RedAndBlue) + (p[3] & RedAndBlue);
        const int r = int(outer >> 16), b = int(outer & 0xFFFF);
        const int g = int(((p[0] & 0xFF00) + (p[1] & 0xFF00) + (p[2] & 0xFF00) + (p[3] & 0xFF00)) >> 8);
        blue[x] = std::uint8_t(((112 * b - 38 * r - 74 * g + 512) >> 10) + 128);
        red[x] = std::uint8_t(((112 * r - 94 * g - 18 * b + 512) >> 10) + 128);
    }
}

} // namespace

struct MovieEncoder::Parts
{
    Format format;
    Owned<AVFormatContext> file;
    Track pictures{"libx264"};
    std::optional<Track> sound;
    int frames = 0;

    ~Parts() { TakeBytes(); }

    void OpenPictures()
    {
        AVCodecContext& codec = *pictures.codec;
        AVFrame& frame = *pictures.frame;
        frame.width = codec.width = format.width * (format.hasMask ? 2 : 1);
        frame.height = codec.height = format.height;
        frame.format = codec.pix_fmt = AV_PIX_FMT_YUV420P;
        codec.colorspace = AVCOL_SPC_SMPTE170M;
        codec.time_base = {1, format.rate};
        codec.framerate = {format.rate, 1};
        codec.gop_size = format.rate * SecondsBetweenKeyFrames;
        codec.max_b_frames = 0;
        pictures.Open(*file, "preset=veryfast crf=24 x264-params=cpu-independent=1:mbtree=0:rc-lookahead=0:scenecut=0:"
                             "weightp=0:aq-mode=0");
        Check(av_frame_get_buffer(&frame, 0), "there is no room for a frame");
        for (const int plane : {1, 2}) // the mask has no colour
            std::memset(frame.data[plane], 128, std::size_t(frame.linesize[plane]) * frame.height / 2);
    }

    void OpenSound()
    {
        constexpr std::size_t RateAt = 24;
        AVCodecContext& codec = *sound.emplace("aac").codec;
        std::memcpy(&codec.sample_rate, format.sound.data() + RateAt, 4);
        codec.time_base = {1, codec.sample_rate};
        codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
        codec.bit_rate = 64000;
        av_channel_layout_default(&codec.ch_layout, 1);
        sound->Open(*file, "aac_coder=fast");
    }

    void WriteSound()
    {
        constexpr std::size_t SamplesAt = 44;
        const AVCodecContext& codec = *sound->codec;
        const std::int64_t count = std::min(std::int64_t(format.sound.size() - SamplesAt) / 2,
                                            std::int64_t(frames) * codec.sample_rate / format.rate);
        for (std::int64_t first = 0; first < count; first += codec.frame_size)
        {
            AVFrame& frame = *sound->frame;
            av_frame_unref(&frame);
            frame.format = codec.sample_fmt;
            frame.nb_samples = int(std::min<std::int64_t>(codec.frame_size, count - first));
            frame.pts = first;
            av_channel_layout_default(&frame.ch_layout, 1);
            Check(av_frame_get_buffer(&frame, 0), "there is no room for the sound");
            for (int i = 0; i < frame.nb_samples; ++i)
            {
                std::int16_t sample;
                std::memcpy(&sample, format.sound.data() + SamplesAt + (first + i) * 2, 2);
                reinterpret_cast<float*>(frame.data[0])[i] = float(sample) / 32768;
            }
            sound->Write(*file, &frame);
        }
        sound->Write(*file, nullptr);
    }

    std::string TakeBytes()
    {
        if (!file || !file->pb)
            return {};
        std::uint8_t* written = nullptr;
        const int size = avio_close_dyn_buf(std::exchange(file->pb, nullptr), &written);
        std::string bytes(reinterpret_cast<const char*>(written), std::size_t(size));
        av_free(written);
        return bytes;
    }
};

MovieEncoder::MovieEncoder(const Format& format) : _parts(new Parts{format})
{
    Silence();
    AVFormatContext* file = nullptr;
    Check(avformat_alloc_output_context2(&file, nullptr, "mp4", nullptr), "FFmpeg cannot write MP4");
    _parts->file.reset(file);
    file->flags |= AVFMT_FLAG_BITEXACT;
    Check(avio_open_dyn_buf(&file->pb), "there is no room for the movie");
    _parts->OpenPictures();
    if (!format.sound.empty())
        _parts->OpenSound();
    Check(avformat_write_header(file, nullptr), "the movie cannot be written");
}

MovieEncoder::~MovieEncoder() = default;

void MovieEncoder::Add(cairo_surface_t* picture)
{
    const Format& format = _parts->format;
    AVFrame& frame = *_parts->pictures.frame;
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
        if (y % 2)
            Differences(row(y - 1), row(y), into(1, y / 2), into(2, y / 2), format.width / 2);
    }
    Repeat();
}

void MovieEncoder::Repeat()
{
    _parts->pictures.frame->pts = _parts->frames++;
    _parts->pictures.Write(*_parts->file, _parts->pictures.frame.get());
}

std::string MovieEncoder::Finish()
{
    _parts->pictures.Write(*_parts->file, nullptr);
    if (_parts->sound)
        _parts->WriteSound();
    Check(av_write_trailer(_parts->file.get()), "the movie cannot be written");
    return _parts->TakeBytes();
}

} // namespace pack
