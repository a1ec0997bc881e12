/*
 * Keeps a movie's current frame in a texture and has a worker read the next one ahead. At most one
 * reading is under way, since the file serves one thread at a time.
 */
#include "engine/view/movie/MovieFrames.h"

#include "engine/base/Worker.h"

namespace engine
{

MovieFrames::MovieFrames(std::shared_ptr<MovieFile> file, std::optional<Picture> first)
    : _file(std::move(file)), _texture(Texture::MakeChanging(_file->GetFacts().width, _file->GetFacts().height))
{
    if (first)
        Take(0, std::move(*first));
}

/// To give a decoder's megabytes back to the system takes a good part of a frame.
MovieFrames::~MovieFrames()
{
    RunOnWorker([remains = std::make_shared<std::pair<decltype(_file), decltype(_coming)>>(
                     std::move(_file), std::move(_coming))] { *remains = {}; });
}

void MovieFrames::Show(int frame, bool waits)
{
    waits |= _shown < 0;
    if (frame != _shown && _coming.valid() &&
        (waits || _coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready))
        Take(_comingFrame, _coming.get());
    // Reading here is possible because a pending result was taken just above, so no worker uses
    // the file now.
    if (waits && frame != _shown)
        Take(frame, _file->Read(frame, std::move(_spare)));

    // After the last frame comes 0, ready for a loop; when the wanted frame is not shown yet, that
    // one is read instead.
    const int next = frame == _shown ? (frame + 1) % _file->GetFacts().frames : frame;
    if (_coming.valid() || next == _shown)
        return;
    const auto reading = std::make_shared<std::packaged_task<Picture()>>(
        [file = _file, next, spare = std::move(_spare)]() mutable { return file->Read(next, std::move(spare)); });
    _coming = reading->get_future();
    _comingFrame = next;
    RunOnWorker([reading] { (*reading)(); });
}

void MovieFrames::Take(int frame, Picture picture)
{
    _spare = _texture->Change(std::move(picture));
    _shown = frame;
}

} // namespace engine
