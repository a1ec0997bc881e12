#include "api/userdata/CardUtil.h"

#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"

namespace
{
template<class Accessor, class Data>
void AddSkills(std::vector<Data>& skills, std::string_view text, int Data::* unlockedBy)
{
    for (const auto& [from, id] : CardUtil::Releases(text))
    {
        Data& data = skills.emplace_back();
        data.*unlockedBy = from;
        data.skill = Master<Accessor>().Find(id);
    }
}
template<class Data>
bool IsUnlocked(const Data& skill, int level, int step)
{
    return (skill.level >= 1 && skill.level <= level) || (skill.step >= 1 && skill.step <= step);
}
} // namespace

std::vector<CardUtil::Release> CardUtil::Releases(std::string_view text)
{
    std::vector<Release> releases;
    for (const std::string_view piece : Cells::Split(text, '|'))
    {
        if (!piece.contains('-')) // "" and "0" stand for none
            continue;
        const std::vector<int> numbers = Cells::Ints(piece, '-');
        releases.push_back({numbers[0], numbers[1]});
    }
    return releases;
}

std::vector<CardUtil::CardActiveSkillData> CardUtil::ConvertCardActiveSkill(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    std::vector<CardActiveSkillData> skills;
    AddSkills<CardActiveskillMasterAccessor>(skills, card.activeLevelSkillId, &CardActiveSkillData::level);
    AddSkills<CardActiveskillMasterAccessor>(skills, card.activeEvolveSkillId, &CardActiveSkillData::step);
    return skills;
}

std::vector<CardUtil::CardPassiveSkillData> CardUtil::ConvertCardPassiveSkill(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    std::vector<CardPassiveSkillData> skills;
    AddSkills<CardPassiveskillMasterAccessor>(skills, card.passiveLevelSkillId, &CardPassiveSkillData::level);
    AddSkills<CardPassiveskillMasterAccessor>(skills, card.passiveEvolveSkillId, &CardPassiveSkillData::step);
    return skills;
}

std::vector<int> CardUtil::GetActiveSkillIds(int cardId, int level, int step)
{
    std::vector<int> ids;
    for (const CardActiveSkillData& skill : ConvertCardActiveSkill(cardId))
        if (skill.skill && IsUnlocked(skill, level, step))
            ids.push_back(skill.skill->id);
    return ids;
}

std::vector<CardUtil::CardPassiveSkillData> CardUtil::GetUnlockedPassiveSkill(int cardId, int level, int evolve)
{
    std::vector<CardPassiveSkillData> skills = ConvertCardPassiveSkill(cardId);
    std::erase_if(skills, [=](const CardPassiveSkillData& skill) { return !IsUnlocked(skill, level, evolve); });
    return skills;
}
