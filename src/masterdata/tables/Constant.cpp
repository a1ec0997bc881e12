/*
 * Reads constants by id or by name and converts their text on each call. The string getters answer
 * a missing constant with empty text, while the number getters go through Require and throw.
 */
#include "masterdata/tables/Constant.h"

#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Rows.h"

std::string ConstantMasterAccessor::GetStrValue(int id)
{
    const DTOConstant* constant = Find(id);
    return constant ? constant->value : std::string();
}

std::string ConstantMasterAccessor::GetStrValue(std::string_view constName)
{
    const DTOConstant* constant = FirstWith(All(), &DTOConstant::name, constName);
    return constant ? constant->value : std::string();
}

int ConstantMasterAccessor::GetIntValue(int id)
{
    return Require(id).AsInt();
}

float ConstantMasterAccessor::GetFloatValue(int id)
{
    return Cells::TryFloat(Require(id).value).value_or(0.f);
}

std::chrono::milliseconds ConstantMasterAccessor::GetHourlyTimeSpan(int id)
{
    constexpr std::chrono::milliseconds hour = std::chrono::hours(1);
    // Text that is no number also arrives here as 0, and so ends in the throw below.
    const double perHour = GetFloatValue(id);
    if (perHour == 0)
        throw std::runtime_error(fmt::format("constant {} is 0, so its time span has no end", id));
    // A value of 4 gives 3600000 / 4 = 900000 ms, a quarter of an hour; fractions round to the
    // nearest millisecond.
    return std::chrono::milliseconds(std::llround(static_cast<double>(hour.count()) / perHour));
}

int ConstantMasterAccessor::GetStaminaMaxCount(StaminaType staminaType)
{
    // The id of the constant row, not the limit itself.
    constexpr int staminaLimit = 25;
    return staminaType == StaminaType::STAMINA ? GetIntValue(staminaLimit) : 0;
}

const DTOConstant& ConstantMasterAccessor::Require(std::string_view constName)
{
    if (const DTOConstant* constant = FirstWith(All(), &DTOConstant::name, constName))
        return *constant;
    throw MissingRow(FilePath, constName);
}
