#include "rules/MissionText.h"

#include "api/userdata/CardUtil.h"
#include "engine/base/Format.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleMission.h"
#include "masterdata/tables/Member.h"

#include <charconv>

namespace
{
constexpr char SECTION_SEPARATOR = '|';
constexpr char VALUE_SEPARATOR = '-';

std::vector<std::string> Pieces(std::string_view text, char separator)
{
    std::vector<std::string> pieces;
    for (const auto piece : std::views::split(text, separator))
        pieces.emplace_back(piece.begin(), piece.end());
    return pieces;
}

std::optional<int> Number(std::string_view text)
{
    int number = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    return error == std::errc() && end == text.end() ? std::optional(number) : std::nullopt;
}

/// Members and attributes stand in the cell by their numbers.
std::string Named(const DTOBattleMission& mission, const std::string& argument)
{
    const auto id = Number(argument);
    if (id && mission.type == "DeckMember")
        return Master<MemberMasterAccessor>().GetMemberName(*id);
    if (id && mission.type == "DeckAttribute")
        return CardUtil::GetAttributeName(static_cast<AttributeType>(*id));
    return argument;
}
} // namespace

std::string GetMissionText(std::string_view mission)
{
    const auto sections = Pieces(mission, SECTION_SEPARATOR);
    const auto id = sections.empty() ? std::nullopt : Number(sections[0]);
    const DTOBattleMission* row = id ? Master<BattleMissionMasterAccessor>().Find(*id) : nullptr;
    if (!row)
        return {};
    auto arguments = Pieces(sections.size() > 1 ? sections[1] : "", VALUE_SEPARATOR);
    if (arguments.empty())
        return row->explain;
    arguments[0] = Named(*row, arguments[0]);
    const std::vector<FormatArg> values(arguments.begin(), arguments.end());
    return FormatText(row->explain, std::span(values));
}
