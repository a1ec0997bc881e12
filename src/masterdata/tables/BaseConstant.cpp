/*
 * Parses the constant's text anew on each call, throwing with its id, name and text on failure.
 */
#include "masterdata/tables/BaseConstant.h"

#include "masterdata/Cells.h"

int BaseDTOConstant::AsInt() const
{
    if (const auto number = Cells::TryInt(value))
        return *number;
    throw std::runtime_error(fmt::format("constant {} {} is no number: \"{}\"", id, name, value));
}
