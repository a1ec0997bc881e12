#pragma once

#include "engine/base/Task.h"

#include <SDL2/SDL_mixer.h>
#include <string>

namespace engine
{

/// A sound in memory, ready to be played by any AudioSource.
class AudioClip
{
public:
    enum class Use
    {
        OneShot,
        Music, // read as it plays, however short it is
    };

    /// From the bytes of a WAV, OGG or MP3 file, decoded on a worker. A damaged one is reported and stays silent; it
    /// is never null. The name is for the log.
    static Task<std::shared_ptr<AudioClip>> Load(std::string name, std::string bytes);
    /// The same without a copy of the bytes.
    static Task<std::shared_ptr<AudioClip>> Load(std::string name, std::shared_ptr<const std::string> bytes, Use use);

    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    /// In seconds; 0 for a damaged clip.
    double Length() const { return _length; }

private:
    friend class AudioSource;

    AudioClip(std::string name, std::shared_ptr<const std::string> bytes, Use use);
    /// The whole sound at once, for one-shots.
    Mix_Chunk* Decoded();

    std::string _name;
    std::shared_ptr<const std::string> _bytes; // the stream reads them while it plays
    Mix_Music* _stream = nullptr;
    Mix_Chunk* _decoded = nullptr;
    double _length = 0;
};

} // namespace engine
