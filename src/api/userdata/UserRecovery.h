#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"
#include "engine/base/Event.h"

/// How many of a stamina recovery item the player holds.
struct UserRecoveryModel : Record
{
    std::string userId;
    int recoveryId = 0;
    int number = 0;
    std::string createdAt;
    FIELDS(Record, userId, recoveryId, number, createdAt)
};

class UserRecovery
{
public:
    /// Told after every update that brought or removed something.
    Event<> Changed;

    void Update(const Rows<UserRecoveryModel>& data, bool isClear);

    int GetCount(int recoveryId) const;
    const std::map<int, int>& All() const { return _counts; } // by recovery id

private:
    std::map<int, int> _counts;
};
