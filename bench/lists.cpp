// What a frame of a gliding grid costs besides drawing, with few items and with many.
// Stands on: controls

#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Engine.h"
#include "engine/base/Layout.h"

#include <ctime>
#include <numeric>

namespace
{

// Times a grid gliding through its list, once with 100 items and once with 10,000, so that the
// ratio tells whether a frame's cost grows with the length of the list. GlidingFrame steps the
// engine by hand while the grid scrolls. Each cell that is given a number counts itself in this
// counter, and a glide that filled too few cells throws, so a grid that stood still cannot pass
// for a fast one.
int fills = 0;

class CountCell final : public ListCell<int>
{
public:
    Ptr<BaseText> count;
    FIELDS(ListCell, count)

protected:
    void UpdateContent(const int& number) override
    {
        count->SetText(number);
        ++fills;
    }
};

constexpr const char* Grid =
    R"(<gridView size="1200 560" cellLayout="#Cell" spacing="16" cellSpacing="16" overhang="24">
  <template name="Cell"><solidColor size="130 170">
    <CountCell count="Count"/>
    <solidColor anchor="fill"/><solidColor size="40 40"/><solidColor anchor="fill-bottom" size="0 30"/>
    <label name="Count" anchor="bottom" size="120 30"><BaseText/></label>
  </solidColor></template>
</gridView>)";

/// Microseconds of this thread for a frame, in the best of several glides of 1,800 units a second.
double GlidingFrame(GridView& grid, int count)
{
    constexpr int frames = 50;
    const auto now = []
    {
        // Processor time of this thread alone, so waiting and other programs do not count.
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e6 + static_cast<double>(time.tv_nsec) / 1e3;
    };
    std::vector<int> items(static_cast<std::size_t>(count));
    std::iota(items.begin(), items.end(), 0);
    grid.SetItems(std::move(items));

    double best = 1e9;
    for (int round = 0; round < 40; ++round)
    {
        // Eight cells of 130 with gaps of 16 fit into the width of 1200, so these 64 items are
        // eight rows of 186, or 1,488 units in 50/60 of a second. With 100 items the glide runs
        // from 0 to 64, which leaves enough rows below to fill the view at its end.
        grid.JumpTo(count - 100, ListAlignment::Upper);
        grid.ScrollTo(count - 36, frames / 60.0, Ease::Linear, ListAlignment::Upper);
        fills = 0;
        const double start = now();
        for (int i = 0; i < frames; ++i)
            Engine::Step(1 / 60.0f);
        // 56 cells are seven of the eight rows that come into view.
        if (fills < 56)
            throw std::logic_error(fmt::format("the grid filled only {} cells on its way", fills));
        best = std::min(best, (now() - start) / frames);
    }
    return best;
}

} // namespace

COMPONENT(CountCell)

int main()
{
    auto& grid = *Layout("grid", Grid).Instantiate(Tree::Root()).Get<GridView>();
    const double few = GlidingFrame(grid, 100);
    const double many = GlidingFrame(grid, 10000);
    fmt::print("frame of a gliding grid: {:.1f} us with 100 items, {:.1f} us with 10,000 (at most 500); "
               "ratio {:.2f} (at most 1.2)\n",
               few, many, many / few);
    Engine::ShutDown();
}
