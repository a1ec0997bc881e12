/*
 * Turns packed table text into lists and numbers. The list readers cut the text with Pieces and
 * convert what it yields, and the single-value readers go through Number, which treats "0" like a
 * missing value. Unusable input ends as a shorter list or the caller's fallback.
 */
#include "battle/QuestInGameUtil.h"

#include "masterdata/Cells.h"

namespace
{
// The pieces are views into `text`, so they must not outlive it.
std::vector<std::string_view> Pieces(std::string_view text, bool checkNullText, char separator)
{
    if (text.empty() || (checkNullText && !QuestInGameUtil::IsValidText(text)))
        return {};
    return Cells::Split(text, separator);
}

std::optional<int> Number(std::string_view text)
{
    return QuestInGameUtil::IsValidText(text) ? Cells::TryInt(text) : std::nullopt;
}
} // namespace

std::vector<std::string> QuestInGameUtil::CreateStringList(std::string_view text, bool checkNullText, char separator)
{
    const auto pieces = Pieces(text, checkNullText, separator);
    return {pieces.begin(), pieces.end()};
}

std::vector<int> QuestInGameUtil::CreateIntListFromString(std::string_view text, bool checkNullText, char separator)
{
    std::vector<int> numbers;
    // Skipped pieces leave no gap: "3|x|7" gives 3 and 7, so a position in the result need not be
    // the one in the text.
    for (const std::string_view piece : Pieces(text, checkNullText, separator))
        if (const auto number = Cells::TryInt(piece))
            numbers.push_back(*number);
    return numbers;
}

std::vector<std::vector<int>> QuestInGameUtil::CreateIntJaggedListFromString(std::string_view text,
                                                                             char sectionSeparator, char valueSeparator)
{
    std::vector<std::vector<int>> sections;
    // No null check on either level, so "0" gives one section holding 0. A section without numbers
    // stays as an empty list and keeps the later ones in place.
    for (const std::string_view section : Pieces(text, false, sectionSeparator))
        sections.push_back(CreateIntListFromString(section, false, valueSeparator));
    return sections;
}

int QuestInGameUtil::StrToInt(std::string_view text, int otherwise)
{
    return Number(text).value_or(otherwise);
}

float QuestInGameUtil::StrToPercentage(std::string_view text, float otherwise)
{
    const auto number = Number(text);
    // The cast comes before the division to keep the fraction: "25" gives 0.25 and "150" gives
    // 1.5.
    return number ? static_cast<float>(*number) / 100 : otherwise;
}
