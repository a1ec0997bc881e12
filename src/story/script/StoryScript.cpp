/*
 * Turns the CSV text of a story into rows and takes their packed cells apart: numbers split by
 * '|', character cells marked with '@' or '#', and bare asset names. ParseCsv comes first; the
 * cell readers then work on a row or a single cell. GetAssetNames puts these readers and the path
 * builders together to list the bundles a row names. Nothing is kept between calls.
 */
#include "story/script/StoryScript.h"

#include "core/util/CSVParser.h"
#include "masterdata/Cells.h"

namespace
{
// Places count from 0: "12|5" gives 12 at place 0, 5 at place 1 and 0 at place 2. A missing number
// therefore looks the same to the callers as a written 0.
int NumberAt(std::string_view cell, std::size_t place)
{
    if (cell.empty())
        return 0;
    const auto parts = Cells::Split(cell, '|');
    return place < parts.size() ? Cells::TryInt(parts[place]).value_or(0) : 0;
}
} // namespace

std::string StoryUtil::GetStoryCSVPath(StoryType storyType, int storyId, int memberId, int eventId, bool isDuoChoice)
{
    switch (storyType)
    {
    case StoryType::LOVE:
        return fmt::format("misc/story/love/{}_csv", storyId);
    case StoryType::KARESHI:
        return fmt::format("misc/story/kareshi/{}_csv", storyId);
    case StoryType::EVENT:
        // Only a duo chance puts the member into the path: event 7, member 3, story 2 gives
        // misc/story/event/7/duochance/3/2_csv, otherwise misc/story/event/7/2_csv.
        return isDuoChoice ? fmt::format("misc/story/event/{}/duochance/{}/{}_csv", eventId, memberId, storyId)
                           : fmt::format("misc/story/event/{}/{}_csv", eventId, storyId);
    default:
        return {};
    }
}

std::vector<StoryData> StoryUtil::ParseCsv(std::string_view text)
{
    std::vector<StoryData> rows = CSVParser<StoryData>::Parse(text);
    for (StoryData& row : rows)
    {
        // Breaks go in after the parse, when a new line inside a cell can no longer be taken for
        // the end of a row.
        row.message = WithLineBreaks(std::move(row.message));
        row.choice = WithLineBreaks(std::move(row.choice));
    }
    return rows;
}

std::string StoryUtil::WithLineBreaks(std::string text)
{
    // The search resumes at the replaced place; the new character is no backslash, so it cannot
    // match again.
    for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;)
        text.replace(at, 2, "\n");
    return text;
}

std::vector<CharaSet> StoryUtil::GetCharaSets(const StoryData& row)
{
    std::vector<CharaSet> seen;
    const auto add = [&](const std::string& cell, int action)
    {
        // Skipping an empty cell closes the gap: with only chara1 and chara3 filled, chara3 ends
        // at index 1, so an index here is no slot number.
        if (!cell.empty())
            seen.push_back({IsCharaMovieAsset(cell), GetCharaAssetBundleName(cell), static_cast<StoryAction>(action)});
    };
    add(row.chara1, row.chara1Action);
    add(row.chara2, row.chara2Action);
    add(row.chara3, row.chara3Action);
    add(row.chara4, row.chara4Action);
    return seen;
}

int StoryUtil::GetBgEffectValue(std::string_view cell)
{
    return NumberAt(cell, 0);
}

int StoryUtil::GetBgEffectSecondValue(std::string_view cell)
{
    return NumberAt(cell, 1);
}

bool StoryUtil::IsPhoneRow(const StoryData& row)
{
    // The back effect has no say in this.
    return GetBgEffectValue(row.bgEffectFront) == StoryConst::BG_EFFECT_PHONE_MODE;
}

Vec2 StoryUtil::GetImgPosition(std::string_view cell)
{
    // Without a '|' even a number is ignored: "40" gives the default position, "40|10" gives x 40
    // and y 10.
    if (!cell.contains('|'))
        return {};
    return {static_cast<float>(NumberAt(cell, 0)), static_cast<float>(NumberAt(cell, 1))};
}

std::vector<int> StoryUtil::GetGotoIds(std::string_view cell)
{
    std::vector<int> ids;
    // Order and duplicates are kept: "3|x|3" gives 3 and 3.
    for (const std::string_view part : Cells::Split(cell, '|'))
        if (const auto id = Cells::TryInt(part))
            ids.push_back(*id);
    return ids;
}

bool StoryUtil::IsCharaMovieAsset(std::string_view cell)
{
    return !cell.contains('#');
}

std::string StoryUtil::GetCharaAssetBundleName(std::string cell)
{
    // The kind must be read before the marks are erased, for without its '#' a picture cell would
    // count as a movie. "a#" becomes a _png path, "a" a _mp4 path.
    const bool isMovie = IsCharaMovieAsset(cell);
    std::erase(cell, '@');
    std::erase(cell, '#');
    return isMovie ? "raw/movie/" + cell + "_mp4" : "misc/textures/103_story/member/" + cell + "_png";
}

std::string StoryUtil::GetBgAssetPath(std::string_view bg)
{
    return fmt::format("misc/textures/103_story/bg/{}_jpg", bg);
}

std::string StoryUtil::GetFrontAssetPath(std::string_view frontImg)
{
    return fmt::format("misc/textures/103_story/bg/{}_png", frontImg);
}

std::string StoryUtil::GetBgAssetBundleName(std::string_view movie)
{
    return fmt::format("raw/movie/story/{}_mp4", movie);
}

std::string StoryUtil::GetBgEffectAssetPath(int effect)
{
    return fmt::format("misc/prefabs/page/story/effect/bgeffect{}_prefab", effect);
}

std::string StoryUtil::GetStampAssetPath(int stampId)
{
    return fmt::format("misc/textures/story/stamp/{}_png", stampId);
}

std::string StoryUtil::GetAssetAudioPath(std::string_view folder, std::string_view name)
{
    return fmt::format("misc/audio/{}/{}_mp3", folder, name);
}

std::vector<std::string> StoryUtil::GetAssetNames(const StoryData& row)
{
    // Names are not made unique: two slots with the same character list its bundle twice.
    std::vector<std::string> names;
    if (!row.bg.empty())
        names.push_back(GetBgAssetPath(row.bg));
    for (const std::string* cell : {&row.bgEffectFront, &row.bgEffectBack})
    {
        const int effect = GetBgEffectValue(*cell);
        if (effect > 0)
            names.push_back(GetBgEffectAssetPath(effect));
        // A stamp needs a second bundle, the picture, whose id is the second number of the cell; 0
        // there adds no picture.
        if (effect == StoryConst::BG_EFFECT_STAMP && GetBgEffectSecondValue(*cell) != 0)
            names.push_back(GetStampAssetPath(GetBgEffectSecondValue(*cell)));
    }
    if (!row.frontImg.empty())
        names.push_back(GetFrontAssetPath(row.frontImg));
    for (CharaSet& chara : GetCharaSets(row))
        names.push_back(std::move(chara.assetName));
    if (!row.movie.empty())
        names.push_back(GetBgAssetBundleName(row.movie));
    // The list takes its element type from the first pair, which is why that one alone is spelled
    // out.
    for (const auto& [folder, name] : {std::pair{"bgm", &row.bgm}, {"se", &row.se}, {"voice", &row.voice}})
        if (!name->empty())
            names.push_back(GetAssetAudioPath(folder, *name));
    return names;
}
