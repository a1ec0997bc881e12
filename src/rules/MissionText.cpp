/*
 * Turns a mission cell into a sentence: it splits off the id, looks up the mission's row and fills
 * the row's text with the arguments. Only the first argument can become a name, and only for two
 * types of mission; the others go in as written.
 */
#include "rules/MissionText.h"

#include "api/userdata/CardUtil.h"
#include "engine/base/Format.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleMission.h"
#include "masterdata/tables/Member.h"

namespace
{
constexpr char SECTION_SEPARATOR = '|';
constexpr char VALUE_SEPARATOR = '-';

/// Members and attributes stand in the cell by their numbers.
std::string Named(const DTOBattleMission& mission, std::string_view argument)
{
    // An argument that is no number passes both cases and comes back unchanged.
    const auto id = Cells::TryInt(argument);
    if (id && mission.type == "DeckMember")
        return Master<MemberMasterAccessor>().GetMemberName(*id);
    if (id && mission.type == "DeckAttribute")
        return CardUtil::GetAttributeName(static_cast<AttributeType>(*id));
    return std::string(argument);
}
} // namespace

std::string GetMissionText(std::string_view mission)
{
    const auto sections = Cells::Split(mission, SECTION_SEPARATOR);
    const auto id = Cells::TryInt(sections[0]);
    const DTOBattleMission* row = id ? Master<BattleMissionMasterAccessor>().Find(*id) : nullptr;
    if (!row)
        return {};
    // Without arguments the row's text goes out as it stands, unformatted.
    if (sections.size() < 2 || sections[1].empty())
        return row->explain;
    const auto pieces = Cells::Split(sections[1], VALUE_SEPARATOR);
    const std::string first = Named(*row, pieces[0]);
    // For "2|101-3" the values start as 101 and 3; if mission 2 is of the type "DeckMember", the
    // member's name then replaces 101.
    std::vector<FormatArg> values(pieces.begin(), pieces.end());
    values[0] = first;
    return FormatText(row->explain, std::span(values));
}
