/*
 * Keeps counts by recovery id, merging each update into them unless it asks to clear first.
 */
#include "api/userdata/UserRecovery.h"

void UserRecovery::Update(const Rows<UserRecoveryModel>& data, bool isClear)
{
    if (isClear)
        _counts.clear();
    for (const auto& recovery : data)
        _counts[recovery->recoveryId] = recovery->number;
    // An empty list without clearing changes nothing, so nobody is told.
    if (isClear || !data.empty())
        Changed.Publish();
}

int UserRecovery::GetCount(int recoveryId) const
{
    const auto count = _counts.find(recoveryId);
    return count == _counts.end() ? 0 : count->second;
}
