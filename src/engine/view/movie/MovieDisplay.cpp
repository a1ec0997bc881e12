/*
 * Fits the player's current picture into the node's area and draws it; the player is asked for it
 * only when something would be seen, since that may cost decoding.
 */
#include "engine/view/movie/MovieDisplay.h"

#include "engine/base/ComponentClass.h"
#include "engine/view/movie/MediaPlayer.h"

namespace engine
{

COMPONENT(MovieDisplay)

void MovieDisplay::Draw(DrawList& list)
{
    const Affine& world = GetNode().World();
    Rect area = GetNode().Area();
    const Vec2 room = area.Size();
    const bool isSeen = list.alpha * _color.a > 0 && world.a * world.d != world.b * world.c && room.x > 0 && room.y > 0;
    MediaPlayer* player = GetNode().GetInParents<MediaPlayer>();
    if (!player || !isSeen)
        return;
    Sprite frame(player->Show());
    if (!frame)
        return;

    if (_fit == MovieFit::Inside)
    {
        const Vec2 half = frame.size * (std::min(room.x / frame.width, room.y / frame.height) / 2);
        area = {area.Centre() - half, area.Centre() + half};
    }
    else if (_fit == MovieFit::Cover)
    {
        // The part of the picture that has the room's shape, cut from its middle: a frame of 200
        // by 100 in a room of 100 by 100 keeps 100 by 100, starting at x 50.
        frame.size = room * std::min(frame.width / room.x, frame.height / room.y);
        frame.x = (frame.width - frame.size.x) / 2;
        frame.y = (frame.height - frame.size.y) / 2;
        frame.width = frame.size.x;
        frame.height = frame.size.y;
    }
    list.transform = world;
    list.Image(area, frame, {.tint = _color, .blend = _blend});
}

} // namespace engine
