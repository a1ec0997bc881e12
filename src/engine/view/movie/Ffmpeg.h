#pragma once

#include <memory>
#include <stdexcept>

extern "C"
{
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

/// FFmpeg's libraries, with owners for their objects and failures as exceptions.
namespace engine::ffmpeg
{

struct Free
{
    void operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(SwsContext* converter) const { sws_freeContext(converter); }
    void operator()(SwrContext* converter) const { swr_free(&converter); }
    void operator()(AVFormatContext* format) const
    {
        format->iformat ? avformat_close_input(&format) : avformat_free_context(format);
    }
    void operator()(AVIOContext* io) const
    {
        av_freep(&io->buffer);
        avio_context_free(&io);
    }
};

template<class T>
using Owned = std::unique_ptr<T, Free>;

/// Passes a result on, or throws std::runtime_error when it is an error's number.
inline int Check(int result, const char* what)
{
    if (result >= 0)
        return result;
    char reason[AV_ERROR_MAX_STRING_SIZE];
    av_strerror(result, reason, sizeof reason);
    throw std::runtime_error(std::string(what) + ": " + reason);
}

/// What goes wrong comes as a result; the libraries need not tell it to standard error as well.
inline void Silence()
{
    [[maybe_unused]] static const bool once = (av_log_set_level(AV_LOG_QUIET), true);
}

} // namespace engine::ffmpeg
