#pragma once

#include "engine/view/draw/DrawList.h"

namespace engine
{

/// Where a list draws something else than the list before it did. It looks at what was recorded, not at who changed, so
/// a change of something hidden, or one that is taken back in the same frame, damages nothing.
class Damage
{
public:
    /// One rectangle to be drawn anew, and the batches that it needs.
    struct Part
    {
        Rect area;
        int firstBatch = 0;      // all before it is covered
        bool isCovered = false;  // the background too
        bool reusesBlur = false; // that batch is a blur of things that have not changed
    };

    /// Empty when the screen can stay as it is. `pixel` is the size of one, in the view's units.
    const std::vector<Part>& Compare(const DrawList& list, const Rect& view, float pixel);
    /// The next list counts as all new.
    void Forget() { _isAllNew = true; }

    /// Whether a batch of the list that was compared last draws there.
    bool Touches(int batch, const Rect& area) const;

private:
    struct Mark
    {
        std::uint64_t hash = 0; // of all that decides its pixels
        Rect area;
        int batch = 0;
        bool isOpaque = false;
    };

    void Read(const DrawList& list, const Rect& view);
    /// Adds the areas of the marks that only one of the lists has.
    void AddDifferences(float margin);
    void Add(Rect area);
    Part PartOf(const Rect& area) const;

    std::vector<Mark> _marks;
    std::vector<Mark> _marksBefore;
    std::vector<Rect> _batchAreas;
    std::vector<Rect> _areas;
    std::vector<Part> _parts;
    int _lastBlur = -1;           // batch
    std::uint64_t _belowBlur = 0; // the hash of all up to that blur
    std::uint64_t _blurred = 0;   // the same of the blur that the renderer still holds
    bool _reusesBlur = false;
    bool _isAllNew = true;
};

} // namespace engine
