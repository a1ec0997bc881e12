/*
 * Keeps the state of the player's quests and tells which are being played. The yes-or-no checks
 * build on the lookups, so a missing record reads as not playing.
 */
#pragma once

#include "api/userdata/BaseEventModel.h"
#include "api/userdata/BaseLocalData.h"

// The eventId that goes into the store's key comes from BaseEventModel.
struct UserQuestStatusModel : BaseEventModel
{
    int spotId = 0;
    int stageId = 0;
    int status = 0; // 1: playing
    int deckNo = 0;
    FIELDS(BaseEventModel, spotId, stageId, status, deckNo)
};

class UserQuestStatus : public BaseLocalData<UserQuestStatusModel>
{
public:
    /// Null when there is none.
    Row<UserQuestStatusModel> GetQuestStatus(int spotId, int stageId) const;
    // The first in the order of All() when several are playing.
    Row<UserQuestStatusModel> GetPlayingQuestStatus() const;

    bool IsPlaying(int spotId, int stageId) const;
    bool IsAnyQuestPlaying() const { return GetPlayingQuestStatus() != nullptr; }

protected:
    void CreateMapData(const Rows<UserQuestStatusModel>& list) override;
};
