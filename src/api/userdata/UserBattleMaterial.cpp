/*
 * Enters each listed battle through the one-row Update, by battle id.
 */
#include "api/userdata/UserBattleMaterial.h"

void UserBattleMaterial::CreateMapData(const Rows<UserBattleMaterialModel>& list)
{
    for (const auto& battle : list)
        Update(battle);
}
