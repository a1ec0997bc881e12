/*
 * Answers whether a costume is new and records it in the same step, so ask once for each showing.
 */
#include "api/localsave/LocalSaveCard.h"

bool LocalSaveCard::GetIsNewCostumeAndSave(int memberId, int costumeId)
{
    // Both ids must match: costume 10 seen with member 3 is still new with member 4.
    for (const NewCostumeInfo& known : newCostumeInfo)
        if (known.memberId == memberId && known.costumeId == costumeId)
            return false;
    NewCostumeInfo& added = newCostumeInfo.emplace_back();
    added.memberId = memberId;
    added.costumeId = costumeId;
    Save();
    return true;
}
