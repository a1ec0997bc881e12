/*
 * Finds the line for a pair of member and expression. A miss throws and never returns null, so
 * callers may dereference the result unchecked.
 */
#include "masterdata/tables/Lightmessage.h"

#include "masterdata/Rows.h"

const DTOLightmessage* LightmessageMasterAccessor::Find(int memberId, std::string_view expression)
{
    const DTOLightmessage* line = FirstWhere(All(), [&](const DTOLightmessage& line)
                                             { return line.memberId == memberId && line.expression == expression; });
    if (!line)
        throw MissingRow(FilePath, fmt::format("for member {}'s {}", memberId, expression));
    return line;
}
