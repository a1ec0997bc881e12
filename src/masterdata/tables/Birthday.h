#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What a player of an age group may spend.
struct DTOBirthday : BaseDto
{
    std::string name;
    int limit = 0; // money; below 1: no limit
    FIELDS(BaseDto, name, limit)
};

class BirthdayMasterAccessor : public BaseMasterDataAccessor<DTOBirthday, "/birthday">
{
public:
    static constexpr int CONSTANT_ID_AGE_GROUP_1 = 1;
    static constexpr int CONSTANT_ID_AGE_GROUP_2 = 2;
    static constexpr int CONSTANT_ID_AGE_GROUP_3 = 3;

    /// In whole years, as of the last day of the birth month. Never below 0. Throws a std::runtime_error when
    /// there is no such month.
    static int GetAge(int year, int month);

    int GetLimitMound(int year, int month) { return GetLimitMound(GetAge(year, month)); }
    int GetLimitMound(int age);
};
