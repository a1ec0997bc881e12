#pragma once

#include "engine/view/draw/Texture.h"
#include "engine/view/movie/MovieFile.h"

#include <future>

namespace engine
{

/// Brings the frames of a movie into a texture. Decodes only when asked for a frame, and then one ahead, on a worker.
class MovieFrames
{
public:
    explicit MovieFrames(std::shared_ptr<MovieFile> file, std::optional<Picture> first = {});
    ~MovieFrames();

    /// The frame that the texture has; -1 before the first.
    int Shown() const { return _shown; }
    const TexturePtr& GetTexture() const { return _texture; }

    /// Comes as near to the frame as is possible without waiting; waits for it when told so, or when there is no
    /// picture at all. Throws what the file throws.
    void Show(int frame, bool waits);

private:
    void Take(int frame, Picture picture);

    std::shared_ptr<MovieFile> _file; // the worker's while a frame is coming
    TexturePtr _texture;
    int _shown = -1;
    Picture _spare; // new memory for each frame would cost more than decoding it
    std::future<Picture> _coming;
    int _comingFrame = -1;
};

} // namespace engine
