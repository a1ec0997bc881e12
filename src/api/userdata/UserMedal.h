/*
 * Describes the player's medals and the store that answers how many of one are held.
 */
#pragma once

#include "api/userdata/BaseLocalData.h"

/// How many of a medal the player holds.
struct UserMedalModel : Record
{
    std::string userId;
    int medalId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, medalId, number, createdAt)
};

class UserMedal : public BaseLocalData<UserMedalModel>
{
public:
    int GetUserMedalCount(int medalId) const;

protected:
    // Must fill the master id map too, as GetUserMedalCount looks nowhere else.
    void CreateMapData(const Rows<UserMedalModel>& list) override;
};
