#pragma once

#include "core/corelib/LocalSaveSingleton.h"
#include "engine/base/Event.h"

struct UserCardModel;

/// Skills that became active and that the player has not looked at yet.
struct LocalDataCardSkill : LocalSaveSingleton<LocalDataCardSkill>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalDataCardSkill";

    struct SkillData : Record
    {
        int cardId = 0;
        std::vector<int> newSkillIds;
        FIELDS(Record, cardId, newSkillIds)
    };

    std::vector<SkillData> cardSkillList;
    FIELDS(Record, cardSkillList)

    inline static Event<> updateObservable;

    /// Null when the card has no entry.
    const SkillData* GetByCardId(int cardId) const;
    /// Does not save.
    void AddNewSkillId(int cardId, int skillId);
    /// Notes what a card's growth has unlocked.
    void SetCardNewkills(const UserCardModel& prevCard, const UserCardModel& userCardModel);

    bool HasNewOwnSkills(int cardId) const;
    bool IsNewOwnSkill(int cardId, int skillId) const;
    void ResetNewOwnSkillFlag(int cardId);
};
