// What a frame costs besides drawing: a page of 1,500 nodes, 300 of them labels, that stands still, and the same page
// with every node moved. Beside them, 10,000 tasks that wait for the next frame.
// Stands on: engine/view

#include "engine/base/Engine.h"
#include "engine/base/Node.h"
#include "engine/base/Wait.h"
#include "engine/view/draw/DrawList.h"
#include "engine/view/ui/Canvas.h"
#include "engine/view/ui/Label.h"
#include "engine/view/ui/SolidColor.h"

#include <cstdlib>
#include <new>

namespace
{

// A multiple of the five nodes that make a cell, so BuildPage stops at exactly 1,500, in 300
// cells. The page node itself is not in the list.
constexpr int nodeCount = 1500;
constexpr int taskCount = 10000;

// Raised by the operator new below, so it counts for the whole program and only differences
// between two readings mean something.
long allocations = 0;

/// Microseconds of the best of several rounds, since others use the machine too.
double Measure(int repeats, const std::function<void()>& work)
{
    using Time = std::chrono::steady_clock;
    // Each round is divided by its repeats, so that reading the clock weighs little against short
    // work.
    double best = 1e9;
    for (int round = 0; round < 20; ++round)
    {
        const auto start = Time::now();
        for (int i = 0; i < repeats; ++i)
            work();
        best = std::min(best, std::chrono::duration<double, std::micro>(Time::now() - start).count() / repeats);
    }
    return best;
}

/// Cells as lists have them: a ground, a text and three pictures.
std::vector<Node*> BuildPage()
{
    std::vector<Node*> nodes;
    Node& page = Node::Create("page", Tree::Root());
    page.Stretch();
    page.Add<Canvas>();
    while (int(nodes.size()) < nodeCount)
    {
        Node& cell = Node::Create("cell", page);
        cell.SetSizeDelta({500, 100});
        cell.Add<SolidColor>();
        nodes.push_back(&cell);
        for (int i = 0; i < 4; ++i)
        {
            Node& part = Node::Create("part", cell);
            part.SetSizeDelta({200, 36});
            // The size of the list makes every label's text different: the first cell gets 1, the
            // second 6.
            if (i == 0)
                part.Add<Label>().SetText(fmt::format("名前 {}", nodes.size()));
            else
                part.Add<SolidColor>();
            nodes.push_back(&part);
        }
    }
    return nodes;
}

// Never ends: once resumed, it waits for the next frame again. That way all the tasks are there
// for every round of the measurement.
Task<> WaitEachFrame()
{
    for (;;)
        co_await NextFrame();
}

} // namespace

// Replaces the global operator for the whole program. The standard array form calls this one, so
// arrays are counted too.
void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
// Memory comes from malloc above, so both forms of delete must hand it to free.
void operator delete(void* memory) noexcept
{
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept
{
    std::free(memory);
}

int main()
{
    const std::vector<Node*> nodes = BuildPage();
    const auto step = [] { Engine::Step(1 / 60.0f); };
    // One frame ahead of the measurement, so that work done once for a new page is not counted as
    // the cost of standing still.
    step();

    // Spans all 20 rounds of 1,000 frames, so a single allocation in any of the 20,000 frames
    // shows. The difference is computed before print begins, which keeps the printing itself out
    // of it.
    const long before = allocations;
    const double idle = Measure(1000, step);
    fmt::print("frame of {} nodes that stand still: {:.2f} us (at most 20), {} allocations (none)\n", nodes.size(),
               idle, allocations - before);

    float x = 0;
    const double moved = Measure(20,
                                 [&]
                                 {
                                     // Changes with every pass, so no node is ever set to the
                                     // position it already has.
                                     ++x;
                                     for (Node* node : nodes)
                                         node->SetPosition({x, x});
                                     step();
                                     // Asks each node for its place in the world, so that work put
                                     // off until someone asks is in the time as well.
                                     for (const Node* node : nodes)
                                         node->World();
                                 });
    fmt::print("the same with every node moved: {:.0f} us (at most 500)\n", moved);

    DrawList list;
    const double recorded = Measure(20,
                                    [&]
                                    {
                                        // Without this, every pass would add to the list of the
                                        // one before.
                                        list.Clear();
                                        Canvas::DrawAll(list);
                                    });
    fmt::print("its drawing list made anew: {:.0f} us\n", recorded);

    // Forget lets each task go on without an owner; after this loop all of them wait for a frame.
    for (int i = 0; i < taskCount; ++i)
        WaitEachFrame().Forget();
    const double resumed = Measure(20, [] { FrameWait::ResumeReady(); });
    // Measure gives microseconds for one pass over all tasks: 100 us would be 100,000 ns over
    // 10,000 tasks, or 10 ns each.
    fmt::print("going on with a task that waited: {:.1f} ns (at most 20)\n", resumed * 1000 / taskCount);
    Engine::ShutDown();
}
