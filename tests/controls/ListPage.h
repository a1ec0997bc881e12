/*
 * Gives tests a page to work on, a cell that can be read and a finger to move. Show builds the
 * page from a text and the templates that it uses, and returns the component to test; Seen then
 * reads the cells, while Tap and Drag touch the page with finger 0.
 */
#pragma once

#include "controls/list/ListCell.h"
#include "engine/base/Layout.h"
#include "engine/view/ui/Canvas.h"
#include "tests/controls/Sounds.h"
#include "tests/support/SourcePath.h"

#include <fmt/ranges.h>
#include <fstream>
#include <numeric>

/// A cell that remembers what it was given.
class NumberCell final : public ListCell<int>
{
public:
    // Counts over all cells and is not set back between tests, so compare it with an earlier
    // value.
    inline static int fills = 0;
    int shown = -1;

protected:
    void UpdateContent(const int& number) override
    {
        shown = number;
        ++fills;
    }
};

/// A page made of the real templates, without their pictures.
struct ListPage : SoundingPage
{
    ListPage()
    {
        AssetSource::find = [](AssetType, std::string_view, std::string_view) { return std::make_shared<Sprite>(); };
    }
    ~ListPage() { AssetSource::find = nullptr; }

    template<class T>
    T& Show(const std::string& text)
    {
        // Answers the name page with the given text and takes other names from the assets: ui/list
        // is read from assets/ui/list.xml.
        const auto read = [&](const std::string& path) -> std::optional<std::string>
        {
            std::ifstream file(SourcePath("assets/" + path + ".xml"));
            return path == "page" ? text : std::string(std::istreambuf_iterator<char>(file), {});
        };
        std::vector<std::string> errors;
        const Layout layout("page", Layout::Flatten("page", read, errors));
        // A trial build that only gathers errors and is destroyed at once. REQUIRE then ends the
        // test before the real page is made, and its message lists all errors.
        layout.BuildStrictly(errors).DestroyNow();
        REQUIRE(fmt::format("{}", fmt::join(errors, "\n")) == "");
        Node& screen = Box("Screen", root, 0, 0, 1280, 720);
        screen.Add<Canvas>();
        T& shown = *layout.Instantiate(screen).GetInChildren<T>();
        Wait(0.01);
        return shown;
    }

    static std::vector<int> Numbers(int count)
    {
        std::vector<int> numbers(static_cast<std::size_t>(count));
        std::iota(numbers.begin(), numbers.end(), 0);
        return numbers;
    }
    /// What the active cells show, in the order of their places.
    static std::string Seen(const Component& list)
    {
        std::vector<NumberCell*> cells;
        list.GetNode().CollectInChildren(cells, false);
        // Heights grow upwards, so the negated y puts the top row first; x orders the cells within
        // a row.
        std::ranges::sort(cells, {}, [](const NumberCell* cell)
                          { return std::pair(-cell->GetNode().WorldPosition().y, cell->GetNode().WorldPosition().x); });
        std::string seen;
        for (const NumberCell* cell : cells)
            seen += fmt::format("{}{}", seen.empty() ? "" : " ", cell->shown);
        return seen;
    }

    static void Tap(const Node& node)
    {
        const Vec2 point = node.ToWorld(node.Area().Centre());
        Touch::Press(0, point);
        Touch::Release(0, point);
    }
    /// From a place on the screen so far to the right and downwards, within a tenth of a second.
    static void Drag(Vec2 from, Vec2 way, bool letsGo = true)
    {
        const auto at = [&](float share) { return Point(from.x + way.x * share, from.y + way.y * share); };
        Touch::Press(0, at(0));
        for (int i = 1; i <= 10; ++i)
        {
            Touch::Move(0, at(static_cast<float>(i) / 10));
            Wait(0.01);
        }
        // Without this the finger stays down, and the caller has to lift it.
        if (letsGo)
            Touch::Release(0, at(1));
    }
};
