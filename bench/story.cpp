// What opening a long script costs, and typing a line.
// Stands on: story

#include "engine/base/Utf8.h"
#include "engine/view/ui/Label.h"
#include "story/script/StoryReading.h"
#include "story/script/StoryScript.h"

#include <ctime>

namespace
{

/// Milliseconds of the processor, at the best of several times.
double Best(const std::function<void()>& work)
{
    // Higher than any round will take, so that the first round replaces it.
    double best = 1e9;
    for (int round = 0; round < 15; ++round)
    {
        // These are ticks of processor time, so waiting does not count. At 1,000,000 ticks to the
        // second, a difference of 42,000 becomes 42 ms.
        const std::clock_t start = std::clock();
        work();
        best = std::min(best, static_cast<double>(std::clock() - start) * 1e3 / CLOCKS_PER_SEC);
    }
    return best;
}

constexpr std::string_view Line = "ようこそ。僕はハル、代筆屋だよ。\nミツさんに頼まれて、迎えにきたんだ。";

std::string LongScript(int rows)
{
    std::string text;
    for (const RecordType::Field& field : RecordTypeOf<StoryData>().fields)
        text += field.name + ',';
    // Each name brought a comma, and the last one becomes the end of the header. This needs at
    // least one field, since an empty text has no back().
    text.back() = '\n';
    // The header follows StoryData's fields, but these cells are placed by counting commas: a
    // field added or moved there shifts them against their names. The spoken text is quoted
    // because it contains a line break.
    for (int id = 1; id <= rows; ++id)
        text += fmt::format("{},ハル,\"{}\",,,,#101/happy,1,#102/laugh,,,,,,park,1,3,,101001,,,,,,,\n", id, Line);
    return text;
}

} // namespace

int main()
{
    const std::string script = LongScript(2000);
    const double opening = Best(
        [&]
        {
            // Parsing stands inside the measured work, so each round reads the script anew; only
            // its making is left out.
            const StoryReading reading(StoryUtil::ParseCsv(script));
            std::set<std::string> bundles;
            for (const StoryData& row : reading.Rows())
                for (std::string& name : StoryUtil::GetAssetNames(row))
                    bundles.insert(std::move(name));
        });
    fmt::print("a script of 2,000 rows is read and its bundles are listed in {:.1f} ms (target: 50)\n", opening);

    Label& label = Node::Create("Line", Tree::Root()).Add<Label>();
    label.GetNode().SetSize({866, 110});
    const auto type = [&](const std::function<void(int shown)>& show)
    {
        // Emptied first, so that no round begins with the text that the round before has left.
        label.SetText({});
        for (int shown = 1; shown <= Utf8::Count(Line); ++shown)
        {
            show(shown);
            label.GetLayout().Parts(0, shown);
        }
    };
    // Sets the same whole text at each step and moves only the count of visible characters, where
    // lengthen hands over a different text each time.
    const auto uncover = [&](int shown)
    {
        label.SetText(std::string(Line));
        label.SetVisibleCharacters(shown);
    };
    const auto lengthen = [&](int shown) { label.SetText(std::string(Utf8::First(Line, shown))); };
    const double once = Best([&] { type(uncover); });
    const double eachLetter = Best([&] { type(lengthen); });
    fmt::print("typing a line: {:.2f} ms, {:.1f} times less than laying it out for each letter\n", once,
               eachLetter / once);
    Tree::Clear();
}
