#include "core/util/StringUtil.h"

bool StringUtil::IsBlank(std::string_view value)
{
    static constexpr std::array<std::string_view, 25> whiteSpace = {
        " ",      "\t",     "\n",     "\v",     "\f",     "\r",     "\u0085", "\u00A0", "\u1680",
        "\u2000", "\u2001", "\u2002", "\u2003", "\u2004", "\u2005", "\u2006", "\u2007", "\u2008",
        "\u2009", "\u200A", "\u2028", "\u2029", "\u202F", "\u205F", "\u3000"};
    while (!value.empty())
    {
        const auto space = std::ranges::find_if(whiteSpace, [&](auto one) { return value.starts_with(one); });
        if (space == whiteSpace.end())
            return false;
        value.remove_prefix(space->size());
    }
    return true;
}
