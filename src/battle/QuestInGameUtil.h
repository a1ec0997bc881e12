#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Reads the packed cells of skills, enemies and accessories. Nothing here fails: a piece that is no number is left
/// out. With `checkNullText` the text "0" stands for an empty list too.
struct QuestInGameUtil
{
    static bool IsValidText(std::string_view text) { return !text.empty() && text != "0"; }

    static std::vector<std::string> CreateStringList(std::string_view text, bool checkNullText, char separator = '|');
    static std::vector<int> CreateIntListFromString(std::string_view text, bool checkNullText, char separator = '|');

    template<class Enum>
    static std::vector<Enum> CreateEnumListFromString(std::string_view text, bool checkNullText, char separator = '|')
    {
        std::vector<Enum> values;
        for (const int number : CreateIntListFromString(text, checkNullText, separator))
            values.push_back(static_cast<Enum>(number));
        return values;
    }

    static std::vector<std::vector<int>> CreateIntJaggedListFromString(std::string_view text, char sectionSeparator,
                                                                       char valueSeparator);
    /// "1-101|5-102"
    static std::vector<std::vector<int>> CreateSkillListFromString(std::string_view text)
    {
        return CreateIntJaggedListFromString(text, '|', '-');
    }

    /// Both give `otherwise` for "0" too.
    static int StrToInt(std::string_view text, int otherwise);
    static float StrToPercentage(std::string_view text, float otherwise);
};
