/*
 * Keys quest records by event, stage, spot and deck, and answers questions about them by scanning
 * the list, not by key.
 */
#include "api/userdata/UserQuestStatus.h"

namespace
{
constexpr int playing = 1;
}

void UserQuestStatus::CreateMapData(const Rows<UserQuestStatusModel>& list)
{
    // Records that share spot and stage but differ in event or deck stay apart only because all
    // four are in the key.
    for (const auto& quest : list)
        AddDataMap(Identity(quest->eventId, quest->stageId, quest->spotId, quest->deckNo), quest);
}

Row<UserQuestStatusModel> UserQuestStatus::GetQuestStatus(int spotId, int stageId) const
{
    // The first match is taken; event and deck are not compared.
    for (const auto& quest : All())
        if (quest->spotId == spotId && quest->stageId == stageId)
            return quest;
    return nullptr;
}

Row<UserQuestStatusModel> UserQuestStatus::GetPlayingQuestStatus() const
{
    for (const auto& quest : All())
        if (quest->status == playing)
            return quest;
    return nullptr;
}

bool UserQuestStatus::IsPlaying(int spotId, int stageId) const
{
    const auto quest = GetQuestStatus(spotId, stageId);
    return quest && quest->status == playing;
}
