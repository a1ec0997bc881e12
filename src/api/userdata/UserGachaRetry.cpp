/*
 * Fills the master id map, keyed by gacha id.
 */
#include "api/userdata/UserGachaRetry.h"

void UserGachaRetry::CreateMapData(const Rows<UserGachaRetryModel>& list)
{
    for (const auto& retry : list)
        AddMasterIdMap(retry->gachaId, retry);
}
