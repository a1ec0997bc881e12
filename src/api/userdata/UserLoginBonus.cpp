/*
 * Files each listed bonus through the single-record Update, keyed by its loginBonusId.
 */
#include "api/userdata/UserLoginBonus.h"

void UserLoginBonus::CreateMapData(const Rows<UserLoginBonusModel>& list)
{
    for (const auto& bonus : list)
        Update(bonus);
}
