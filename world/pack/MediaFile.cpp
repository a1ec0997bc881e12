/*
 * Writes media files with FFmpeg into memory. MediaFile holds the container, a Track joins an
 * encoder to one stream of it, and SoundTrack feeds the samples of a WAV through a Track. The
 * order is fixed: open the tracks, call Begin, write the frames, write a null frame to drain each
 * encoder, then call Finish.
 */
#include "world/pack/MediaFile.h"

namespace pack
{

using namespace engine::ffmpeg;

MediaFile::MediaFile(const char* format)
{
    Silence();
    AVFormatContext* file = nullptr;
    Check(avformat_alloc_output_context2(&file, nullptr, format, nullptr), "FFmpeg cannot write this kind of file");
    _file.reset(file);
    // Keeps changeable data, such as the version of the library, out of the file.
    file->flags |= AVFMT_FLAG_BITEXACT;
    Check(avio_open_dyn_buf(&file->pb), "there is no room for the file");
}

void MediaFile::Begin() const
{
    Check(avformat_write_header(_file.get(), nullptr), "the file cannot be written");
}

std::string MediaFile::Finish()
{
    Check(av_write_trailer(_file.get()), "the file cannot be written");
    return TakeBytes();
}

std::string MediaFile::TakeBytes()
{
    // After Finish the buffer is already taken, so the call from the destructor ends here. If
    // Finish was never reached, that call frees the buffer.
    if (!_file || !_file->pb)
        return {};
    std::uint8_t* written = nullptr;
    const int size = avio_close_dyn_buf(std::exchange(_file->pb, nullptr), &written);
    std::string bytes(reinterpret_cast<const char*>(written), std::size_t(size));
    av_free(written);
    return bytes;
}

Track::Track(const char* encoder)
{
    const AVCodec* found = avcodec_find_encoder_by_name(encoder);
    if (!found)
        throw std::runtime_error(std::string("FFmpeg has no encoder ") + encoder);
    codec.reset(avcodec_alloc_context3(found));
    codec->flags |= AV_CODEC_FLAG_BITEXACT | AV_CODEC_FLAG_GLOBAL_HEADER;
    // With one thread the bytes cannot depend on how the work was divided.
    codec->thread_count = 1;
}

void Track::Open(const MediaFile& file, const char* settings)
{
    AVDictionary* options = nullptr;
    av_dict_parse_string(&options, settings, "=", " ", 0);
    const int result = avcodec_open2(codec.get(), nullptr, &options);
    // avcodec_open2 leaves the options it did not use in the dictionary, so this comes before
    // Check can throw.
    av_dict_free(&options);
    Check(result, "the encoder cannot start");
    stream = avformat_new_stream(&file.Context(), nullptr);
    stream->time_base = codec->time_base;
    Check(avcodec_parameters_from_context(stream->codecpar, codec.get()), "the encoder cannot start");
}

void Track::Write(const MediaFile& file, const AVFrame* next) const
{
    Check(avcodec_send_frame(codec.get(), next), "a frame cannot be encoded");
    const Owned<AVPacket> packet(av_packet_alloc());
    // One frame may yield no packet or several. EAGAIN means that the encoder wants more input,
    // EOF that it is drained.
    for (int result;
         (result = avcodec_receive_packet(codec.get(), packet.get())) != AVERROR(EAGAIN) && result != AVERROR_EOF;)
    {
        Check(result, "a frame cannot be encoded");
        if (codec->codec_type == AVMEDIA_TYPE_VIDEO)
            packet->duration = 1;
        // The muxer may pick another time base for the stream when it writes the header, so each
        // packet is converted.
        av_packet_rescale_ts(packet.get(), codec->time_base, stream->time_base);
        packet->stream_index = stream->index;
        Check(av_interleaved_write_frame(&file.Context(), packet.get()), "a frame cannot be written");
    }
}

SoundTrack::SoundTrack(const MediaFile& file, std::string wav, const char* encoder, const char* settings)
    : _wav(std::move(wav)), _track(encoder)
{
    constexpr std::size_t RateAt = 24;
    AVCodecContext& codec = *_track.codec;
    std::memcpy(&codec.sample_rate, _wav.data() + RateAt, 4);
    codec.time_base = {1, codec.sample_rate};
    codec.sample_fmt = AV_SAMPLE_FMT_FLTP;
    av_channel_layout_default(&codec.ch_layout, 1);
    _track.Open(file, settings);
}

void SoundTrack::Write(const MediaFile& file, std::optional<double> seconds) const
{
    constexpr std::size_t SamplesAt = 44;
    const AVCodecContext& codec = *_track.codec;
    // Samples are mono and take two bytes: 96044 bytes hold 48000 of them after the header of 44.
    auto count = std::int64_t(_wav.size() - SamplesAt) / 2;
    if (seconds)
        count = std::min(count, std::int64_t(*seconds * codec.sample_rate));
    // The encoder sets its frame size when it opens. With 1024, a count of 2500 makes frames of
    // 1024, 1024 and 452 samples.
    for (std::int64_t first = 0; first < count; first += codec.frame_size)
    {
        AVFrame& frame = *_track.frame;
        av_frame_unref(&frame);
        frame.format = codec.sample_fmt;
        frame.nb_samples = int(std::min<std::int64_t>(codec.frame_size, count - first));
        frame.pts = first;
        av_channel_layout_default(&frame.ch_layout, 1);
        Check(av_frame_get_buffer(&frame, 0), "there is no room for the sound");
        for (int i = 0; i < frame.nb_samples; ++i)
        {
            std::int16_t sample;
            std::memcpy(&sample, _wav.data() + SamplesAt + (first + i) * 2, 2);
            // Maps -32768 to -1, and 32767 to just below 1.
            reinterpret_cast<float*>(frame.data[0])[i] = float(sample) / 32768;
        }
        _track.Write(file, &frame);
    }
    _track.Write(file, nullptr);
}

std::string CompressSound(std::string wav)
{
    MediaFile file("ogg");
    const SoundTrack track(file, std::move(wav), "libvorbis", "b=48000");
    file.Begin();
    track.Write(file);
    return file.Finish();
}

} // namespace pack
