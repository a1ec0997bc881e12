/*
 * Records which gachas were looked at and which group was chosen in each. A gacha is new until its
 * id is in the read list, except that a finished beginner gacha is not new even if it was never
 * opened.
 */
#include "api/localsave/LocalSaveGacha.h"

#include "api/localsave/Entries.h"
#include "api/userdata/UserGachaCount.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Gacha.h"

void LocalSaveGacha::UpdateReadGacha(int gachaId)
{
    Entries::AddOnce(readGachaIds, gachaId);
    Save();
}

bool LocalSaveGacha::isNewGacha(int gachaId) const
{
    const DTOGacha& gacha = Master<GachaMasterAccessor>().Require(gachaId);
    // The type is tested first, so the user's counts are consulted for beginner gachas only.
    if (gacha.type == "Beginner" && Store<UserGachaCount>().IsBeginnerGachaDone(gachaId))
        return false;
    return !Entries::Contains(readGachaIds, gachaId);
}

void LocalSaveGacha::UpdateSelectGroup(int gachaId, int groupId)
{
    // Choosing again for the same gacha overwrites its group.
    Entries::FindOrAdd(_selectGroup, &GachaSelectionData::gachaId, gachaId).groupId = groupId;
    Save();
}

int LocalSaveGacha::GetSelectGroupId(int gachaId) const
{
    const GachaSelectionData* data = Entries::Find(_selectGroup, &GachaSelectionData::gachaId, gachaId);
    return data ? data->groupId : 0;
}
