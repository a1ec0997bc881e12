// A story's script, and a reader who moves through it as its own bytes tell him. He always comes to its end.
// Stands on: story

#include "core/util/ParseFailedException.h"
#include "engine/base/Log.h"
#include "rules/StoryText.h"
#include "story/script/StoryReading.h"
#include "story/script/StoryScript.h"

namespace
{

/// Null at the end.
const StoryData* GoOn(StoryReading& reading, std::size_t pick)
{
    const StoryData* row = reading.Current();
    // A null row has no targets, so Next is asked. The remainder keeps any pick within the list:
    // with three targets, 7 takes the one at index 1.
    const std::vector<int> targets = row ? StoryUtil::GetGotoIds(row->gotoId) : std::vector<int>();
    return targets.empty() ? reading.Next() : reading.Jump(targets[pick % targets.size()]);
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    StoryReading reading;
    try
    {
        reading = StoryReading(StoryUtil::ParseCsv({reinterpret_cast<const char*>(data), size}));
    }
    catch (const ParseFailedException&)
    {
        return 0;
    }

    for (const StoryData& row : reading.Rows())
    {
        StoryUtil::GetAssetNames(row);
        StoryUtil::GetImgPosition(row.frontImgXy);
        StoryUtil::ReplaceUserName(row.message, "[:lastName]", "<b>", "{0}");
    }
    // At most 200 bytes are used as moves: 4 goes back, 17 jumps to the further of the next choice
    // and the next movie, and 5 reads on with 5 as its pick.
    for (const std::uint8_t move : std::span(data, std::min<std::size_t>(size, 200)))
    {
        if (move % 4 == 0)
            reading.Back();
        else if (move % 16 == 1)
            reading.Jump(std::max(reading.GetNextChoiceStory(), reading.GetNextMovieStory()));
        else
            GoOn(reading, move);
        reading.GetLastBgm();
    }
    // From wherever the moves ended, the first target is taken each time. More steps than there
    // are rows means that a row came twice, so the reader would go round for ever.
    for (std::size_t steps = 0; GoOn(reading, 0); ++steps)
        if (steps > reading.Rows().size())
            std::abort();
    return 0;
}
