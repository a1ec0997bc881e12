/*
 * Keeps, card by card, the skills that growth has unlocked until they are looked at.
 * SetCardNewkills fills the list, the queries read it and ResetNewOwnSkillFlag empties it. Both
 * changes save before they publish updateObservable, so listeners run after the save.
 */
#include "api/localsave/LocalDataCardSkill.h"

#include "api/localsave/Entries.h"
#include "api/userdata/CardUtil.h"
#include "api/userdata/UserCard.h"

const LocalDataCardSkill::SkillData* LocalDataCardSkill::GetByCardId(int cardId) const
{
    return Entries::Find(cardSkillList, &SkillData::cardId, cardId);
}

void LocalDataCardSkill::AddNewSkillId(int cardId, int skillId)
{
    Entries::FindOrAdd(cardSkillList, &SkillData::cardId, cardId).newSkillIds.push_back(skillId);
}

void LocalDataCardSkill::SetCardNewkills(const UserCardModel& prevCard, const UserCardModel& userCardModel)
{
    const auto before = CardUtil::GetActiveSkillIds(prevCard.cardId, prevCard.level, prevCard.evolve);
    const auto now = CardUtil::GetActiveSkillIds(userCardModel.cardId, userCardModel.level, userCardModel.evolve);
    // With 1 and 2 active before, 1, 2 and 3 now, and 3 not in activeSkillIds, skill 3 alone is
    // added.
    for (const int skillId : now)
        if (!Entries::Contains(before, skillId) && !Entries::Contains(userCardModel.activeSkillIds, skillId))
            AddNewSkillId(userCardModel.cardId, skillId);
    Save();
    updateObservable.Publish();
}

bool LocalDataCardSkill::HasNewOwnSkills(int cardId) const
{
    const SkillData* data = GetByCardId(cardId);
    // An entry can be there with an empty list, as after a reset.
    return data && !data->newSkillIds.empty();
}

bool LocalDataCardSkill::IsNewOwnSkill(int cardId, int skillId) const
{
    const SkillData* data = GetByCardId(cardId);
    return data && Entries::Contains(data->newSkillIds, skillId);
}

void LocalDataCardSkill::ResetNewOwnSkillFlag(int cardId)
{
    // Without this, FindOrAdd would create an entry for a card that has none.
    if (!GetByCardId(cardId))
        return;
    Entries::FindOrAdd(cardSkillList, &SkillData::cardId, cardId).newSkillIds.clear();
    Save();
    updateObservable.Publish();
}
