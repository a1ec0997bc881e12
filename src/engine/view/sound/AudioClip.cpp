#include "engine/view/sound/AudioClip.h"

#include "engine/base/Log.h"
#include "engine/base/Worker.h"

#include <SDL2/SDL.h>
#include <mutex>

namespace engine
{

namespace
{

// Effects and voices are this short and are decoded as they are loaded; a longer one when it is first played.
constexpr double DecodedUpTo = 20; // seconds

constexpr int OneShotsAtOnce = 32;

/// Without a sound device everything runs as with one, in silence.
void OpenDevice()
{
    static std::once_flag opened;
    std::call_once(opened,
                   []
                   {
                       const auto open = [] { return Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 2048) == 0; };
                       if (!open())
                       {
                           LogInfo("there is no sound device: {}", Mix_GetError());
                           SDL_QuitSubSystem(SDL_INIT_AUDIO);
                           SDL_SetHint(SDL_HINT_AUDIODRIVER, "dummy");
                           if (!open())
                               LogError("sounds cannot be played: {}", Mix_GetError());
                       }
                       Mix_Init(MIX_INIT_OGG | MIX_INIT_MP3);
                       Mix_AllocateChannels(OneShotsAtOnce);
                   });
}

/// The decoders set themselves up when first used, which must not happen on two threads at once.
std::mutex& Decoders()
{
    static std::mutex mutex;
    return mutex;
}

SDL_RWops* Reader(const std::string& bytes)
{
    return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

} // namespace

Task<std::shared_ptr<AudioClip>> AudioClip::Load(std::string name, std::string bytes)
{
    return Load(std::move(name), std::make_shared<std::string>(std::move(bytes)), Use::OneShot);
}

Task<std::shared_ptr<AudioClip>> AudioClip::Load(std::string name, std::shared_ptr<const std::string> bytes, Use use)
{
    OpenDevice();
    co_return co_await OnWorker(
        [name = std::move(name), bytes = std::move(bytes), use]() mutable
        {
            const std::shared_ptr<AudioClip> clip(new AudioClip(std::move(name), std::move(bytes), use));
            SDL_TLSCleanup(); // SDL does not see the worker's end
            return clip;
        });
}

AudioClip::AudioClip(std::string name, std::shared_ptr<const std::string> bytes, Use use)
    : _name(std::move(name)), _bytes(std::move(bytes))
{
    const std::scoped_lock lock(Decoders());
    _stream = Mix_LoadMUS_RW(Reader(*_bytes), 1);
    if (!_stream)
    {
        LogError("sound {} is damaged: {}", _name, Mix_GetError());
        return;
    }
    _length = std::max(0.0, Mix_MusicDuration(_stream));
    if (use == Use::OneShot && _length <= DecodedUpTo)
        _decoded = Mix_LoadWAV_RW(Reader(*_bytes), 1);
}

AudioClip::~AudioClip()
{
    if (_stream)
        Mix_FreeMusic(_stream);
    if (_decoded)
        Mix_FreeChunk(_decoded);
}

Mix_Chunk* AudioClip::Decoded()
{
    if (_stream && !_decoded)
    {
        const std::scoped_lock lock(Decoders());
        _decoded = Mix_LoadWAV_RW(Reader(*_bytes), 1);
    }
    return _decoded;
}

} // namespace engine
