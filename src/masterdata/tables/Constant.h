#pragma once

#include "masterdata/BaseMasterDataAccessor.h"
#include "masterdata/tables/BaseConstant.h"

enum class StaminaType : int;

struct DTOConstant : BaseDTOConstant
{
};

/// The game's limits, defaults and fixed ids. Code reads them through Constant.
class ConstantMasterAccessor : public BaseMasterDataAccessor<DTOConstant, "/constant">
{
public:
    /// Empty when there is no such constant.
    std::string GetStrValue(int id);
    std::string GetStrValue(std::string_view constName);

    /// Throws a std::runtime_error when there is no such constant or when it is no whole number.
    int GetIntValue(int id);

    /// 0 when the value is no number. Throws a std::runtime_error when there is no such constant.
    float GetFloatValue(int id);

    /// The time of each when the constant says how many there are in an hour.
    std::chrono::milliseconds GetHourlyTimeSpan(int id);

    int GetStaminaMaxCount(StaminaType staminaType);

    using BaseMasterDataAccessor::Require;
    const DTOConstant& Require(std::string_view constName);
};
