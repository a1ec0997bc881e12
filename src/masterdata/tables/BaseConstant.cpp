#include "masterdata/tables/BaseConstant.h"

#include "masterdata/Cells.h"

namespace
{
template<class Number>
Number Checked(std::optional<Number> number, const BaseDTOConstant& constant)
{
    if (number)
        return *number;
    throw std::runtime_error(
        fmt::format("constant {} {} is no number: \"{}\"", constant.id, constant.name, constant.value));
}
} // namespace

int BaseDTOConstant::AsInt() const
{
    return Checked(Cells::TryInt(value), *this);
}

float BaseDTOConstant::AsFloat() const
{
    return Checked(Cells::TryFloat(value), *this);
}
