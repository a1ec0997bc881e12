#pragma once

#include "masterdata/Cells.h"
#include "masterdata/KeyedMasterDataAccessor.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/BaseConstant.h"

/// The constants of one kind of event, by name.
template<class TDto, TablePath Path>
class EventConstantMasterAccessor : public KeyedMasterDataAccessor<TDto, Path>
{
public:
    /// Empty when the event has no such constant.
    std::string GetStrValue(int eventId, std::string_view constName)
    {
        const TDto* constant = FirstWith(this->All(eventId), &TDto::name, constName);
        return constant ? constant->value : std::string();
    }

    /// Throws a std::runtime_error when the event has no such constant or when it is no whole number.
    int GetIntValue(int eventId, std::string_view constName)
    {
        if (const TDto* constant = FirstWith(this->All(eventId), &TDto::name, constName))
            return constant->AsInt();
        throw MissingRow(KeyedTableName(Path, std::array{eventId}), constName);
    }

    /// 0 when the event has no such constant or when it is no number.
    float GetFloatValue(int eventId, std::string_view constName)
    {
        return Cells::TryFloat(GetStrValue(eventId, constName)).value_or(0.f);
    }
};
