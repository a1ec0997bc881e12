/*
 * Finds the rectangles of the screen that must be drawn anew by comparing this frame's list with
 * the last one. Read boils a list down to marks, a hash and an area for each visible quad and each
 * blur. AddDifferences sends the areas of unmatched marks to Add, which keeps them few, and PartOf
 * finds the batch from which an area has to be drawn. Compare runs them in that order, as each
 * builds on members that the one before has set.
 */
#include "engine/view/draw/Damage.h"

namespace engine
{
namespace
{

constexpr std::size_t MostAreas = 6; // each costs a walk through the list

Rect Around(const Rect& a, const Rect& b)
{
    return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
            {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}

Rect Common(const Rect& a, const Rect& b)
{
    // Rectangles that lie apart give one with min beyond max. SizeOf counts it as 0, and Touches
    // looks at the sign of its sides.
    return {{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)},
            {std::min(a.max.x, b.max.x), std::min(a.max.y, b.max.y)}};
}

Rect Grown(const Rect& rect, float by)
{
    return {rect.min - Vec2{by, by}, rect.max + Vec2{by, by}};
}

float SizeOf(const Rect& rect)
{
    // Sides are clamped one by one, or two negative ones such as -2 and -3 would make an area of
    // 6.
    return std::max(0.0f, rect.Size().x) * std::max(0.0f, rect.Size().y);
}

bool Holds(const Rect& outer, const Rect& inner)
{
    return outer.min.x <= inner.min.x && outer.min.y <= inner.min.y && outer.max.x >= inner.max.x &&
           outer.max.y >= inner.max.y;
}

/// Mixes in values that have no padding.
template<class... Values>
std::uint64_t Hash(std::uint64_t hash, const Values&... values)
{
    const auto mix = [&](const auto& value)
    {
        const std::string_view bytes(reinterpret_cast<const char*>(&value), sizeof value);
        // The rotation makes the order of the values count.
        hash = (std::rotl(hash, 23) ^ std::hash<std::string_view>()(bytes)) * 0x9E3779B97F4A7C15;
    };
    (mix(values), ...);
    return hash;
}

} // namespace

void Damage::Read(const DrawList& list, const Rect& view)
{
    using Kind = DrawList::Batch::Kind;
    // The marks of the previous call become the old ones, so Read must run once for each list that
    // is compared.
    std::swap(_marks, _marksBefore);
    _marks.clear();
    // Masks and blurs keep the whole view as their area; the batches of quads get theirs below.
    _batchAreas.assign(list._batches.size(), view);
    _lastBlur = -1;
    int masks = 0; // a mask's own picture counts as inside it
    bool isMask = false;
    for (int index = 0; index < std::ssize(list._batches); ++index)
    {
        const DrawList::Batch& batch = list._batches[index];
        masks += (batch.kind == Kind::BeginMask) - (batch.kind == Kind::PopMask);
        if (batch.kind == Kind::Blur)
        {
            // The blur's own mark goes in before the sum is taken, so another amount changes
            // _belowBlur too.
            _marks.push_back({Hash(0, batch.amount), view, index});
            _lastBlur = index;
            _belowBlur = 0;
            for (const Mark& mark : _marks)
                _belowBlur = Hash(_belowBlur, mark.hash);
        }
        if (batch.kind != Kind::Quads)
        {
            isMask = batch.kind == Kind::BeginMask;
            continue;
        }

        const Rect clip = batch.clip < 0 ? view : Common(view, list._clips[batch.clip]);
        std::uint64_t state = Hash(0, batch.blend, masks, isMask);
        if (batch.effect >= 0)
        {
            const auto& effect = list._effects[batch.effect];
            state =
                Hash(state, effect.hue, effect.saturation, effect.blur, effect.gradient, effect.step, effect.colors);
        }
        const bool isPlain = masks == 0 && batch.effect < 0 && batch.blend == Blend::Normal;
        std::optional<Rect> all;
        for (int quad = batch.first; quad < batch.first + batch.count; ++quad)
        {
            const DrawList::Vertex* at = &list._vertices[4 * quad];
            Rect area{at[0].at, at[0].at};
            for (int corner = 1; corner < 4; ++corner)
                area = Around(area, {at[corner].at, at[corner].at});
            area = Common(area, clip);
            // Pack multiplies colours by their opacity, so 0 draws nothing with the normal blend.
            // With a mask, an effect or another blend it may still matter.
            if (SizeOf(area) <= 0 || (at[0].color == 0 && isPlain))
                continue;
            // Only an upright quad fills its whole area; a turned one leaves the corners of its
            // bounds uncovered.
            const bool isUpright = at[0].at.y == at[1].at.y && at[1].at.x == at[2].at.x && at[2].at.y == at[3].at.y &&
                                   at[3].at.x == at[0].at.x;
            const DrawList::Source& source = list._sources[quad];
            // The clipped area is part of the hash, so a quad that is cut differently counts as
            // changed.
            _marks.push_back({Hash(state, at[0], at[1], at[2], at[3], source.stamp, area), area, index,
                              isPlain && isUpright && source.isOpaque && at[0].color >> 24 == 255});
            all = all ? Around(*all, area) : area;
        }
        // A batch that shows nothing gets a point outside the view, so that Touches denies it for
        // areas within the view.
        _batchAreas[index] = all.value_or(Rect{view.min - view.Size(), view.min - view.Size()});
    }
}

/// Marks are matched in their order. Matching the wrong ones of equal marks only damages more than it must.
void Damage::AddDifferences(float margin)
{
    // Skips the equal beginning, which is the whole list when nothing has changed.
    const auto [now, before] = std::ranges::mismatch(_marks, _marksBefore, {}, &Mark::hash, &Mark::hash);
    if (now == _marks.end() && before == _marksBefore.end())
        return;

    std::unordered_map<std::uint64_t, std::vector<int>> places; // of the old ones, ascending
    // The first old mark that is neither matched nor dropped; it only moves forward.
    int next = int(before - _marksBefore.begin());
    for (int place = next; place < std::ssize(_marksBefore); ++place)
        places[_marksBefore[place].hash].push_back(place);
    const auto dropUpTo = [&](int place)
    {
        for (; next < place; ++next)
            Add(Grown(_marksBefore[next].area, margin));
    };
    // With A B C before and A C D now, C matches and drops B on the way, and D is found nowhere:
    // the areas of B and D are damaged. Marks that trade places count as changed, since their
    // order decides what lies on top.
    for (const Mark& mark : std::ranges::subrange(now, _marks.end()))
    {
        const std::vector<int>& equal = places[mark.hash];
        if (const auto place = std::ranges::lower_bound(equal, next); place != equal.end())
        {
            dropUpTo(*place);
            ++next;
        }
        else
            Add(Grown(mark.area, margin));
    }
    dropUpTo(int(_marksBefore.size()));
}

void Damage::Add(Rect area)
{
    // Areas that overlap are joined, since what is drawn twice would cost twice.
    for (;;)
    {
        // Overlapping areas get -1 and so come first. For others it is what joining would draw
        // needlessly: two 10 by 10 squares side by side waste 200 - 100 - 100 = 0 and are joined.
        const auto waste = [&](const Rect& other)
        { return SizeOf(Common(area, other)) > 0 ? -1 : SizeOf(Around(area, other)) - SizeOf(area) - SizeOf(other); };
        const auto nearest = std::ranges::min_element(_areas, {}, waste);
        if (nearest == _areas.end() || (waste(*nearest) > 0 && _areas.size() < MostAreas))
            return _areas.push_back(area);
        // The joined area may now overlap others, so the loop checks it again.
        area = Around(area, *nearest);
        _areas.erase(nearest);
    }
}

Damage::Part Damage::PartOf(const Rect& area) const
{
    // From the top down: the first opaque mark that holds the area hides all below it, so drawing
    // can begin there.
    for (const Mark& mark : _marks | std::views::reverse)
    {
        if (mark.isOpaque && Holds(mark.area, area))
            return {area, mark.batch, true};
        if (mark.batch == _lastBlur && _reusesBlur)
            return {area, mark.batch, true, true};
    }
    return {area};
}

const std::vector<Damage::Part>& Damage::Compare(const DrawList& list, const Rect& view, float pixel)
{
    Read(list, view);
    _areas.clear();
    _parts.clear();
    AddDifferences(2 * pixel); // corners snap to whole pixels, and so do the areas
    const bool isAllNew = std::exchange(_isAllNew, false);
    if (_areas.empty() && !isAllNew)
        return _parts;

    // A blur spreads whatever changes below it, and needs the whole screen to be made anew.
    _reusesBlur = !isAllNew && _lastBlur >= 0 && _blurred == _belowBlur && list._batches[_lastBlur].amount >= 1;
    // The single area is the view itself, so below, the first part speaks for all of them.
    if (isAllNew || (_lastBlur >= 0 && !_reusesBlur))
        _areas = {view};
    for (const Rect& area : _areas)
        _parts.push_back(PartOf(Common(area, view)));
    // Remembers a blur only if drawing starts at or below it. If something opaque covers it, the
    // renderer does not make it, and 0 keeps a later frame from reusing it.
    if (!_reusesBlur)
        _blurred = _lastBlur >= 0 && _parts.front().firstBatch <= _lastBlur ? _belowBlur : 0;
    return _parts;
}

bool Damage::Touches(int batch, const Rect& area) const
{
    const Rect common = Common(_batchAreas[batch], area);
    // Rectangles that merely share an edge count as touching.
    return common.Size().x >= 0 && common.Size().y >= 0;
}

} // namespace engine
