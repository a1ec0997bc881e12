/*
 * Builds a card for battle from its deck entry and the tables. The constructor collects voices,
 * accessories and skills first and then raises the base stats, which also fills the HP. After that
 * the skills stay fixed, and the index of an active skill serves as its key in both
 * selectedSkillIndex and skillExecuted.
 */
#include "battle/units/CardData.h"

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "battle/DeckCard.h"
#include "battle/QuestInGameUtil.h"
#include "battle/skills/Numbers.h"
#include "battle/skills/SkillFactoryService.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardIngamemember.h"

CardData::CardData(const DeckCard& card)
    : InGameBasicStatsBase(GROUP_ID, card.slot), userCard(card.userCard), supportersModel(card.supporter),
      dtoCard(Master<CardMasterAccessor>().Require(card.userCard->cardId))
{
    const DTOCardIngamemember& member = Master<CardIngamememberMasterAccessor>().Require(dtoCard.actionId);
    cutInVoices = QuestInGameUtil::CreateStringList(member.cutinVoice, false);
    skillMovies = QuestInGameUtil::CreateStringList(member.skillMovie, false);
    for (const auto& accessory : card.userAccessories)
        accessories.push_back(InGameAccessory::Create(accessory->accessoryId, accessory->level));
    CreateSkills();

    const auto status = card.Status();
    baseAvoidance = dtoCard.avoidance;
    // The accessories' own values are not added, since the deck card's status includes them.
    RaiseBaseStats(status.hp, status.attack, status.defense);
}

void CardData::CreateSkills()
{
    // Must be the first one pushed, because a selected index of 0 means the normal attack.
    _activeSkills.push_back(SkillFactoryService::CreateFromCardActiveSkillId(dtoCard.normalAttack, true));
    for (const int skillId : userCard->activeSkillIds)
        _activeSkills.push_back(SkillFactoryService::CreateFromCardActiveSkillId(skillId, false));
    // One counter for each active skill, so it has to follow the last push.
    skillExecuted.resize(_activeSkills.size());

    for (const auto& unlocked : CardUtil::GetUnlockedPassiveSkill(id(), userCard->level, userCard->evolve))
    {
        if (!unlocked.skill)
            throw std::runtime_error(fmt::format("a passive skill of the card {} has no row", id()));
        _passiveSkills.push_back(SkillFactoryService::Create(*unlocked.skill));
    }
}

// Adds to what is there, so a second call raises the stats further.
void CardData::RaiseBaseStats(int hp, int attack, int guard)
{
    baseAttack = Sum(baseAttack, attack);
    baseGuard = Sum(baseGuard, guard);
    maxHp = baseMaxHp = Sum(baseMaxHp, hp);
    SetHp(maxHp);
}

int CardData::id() const
{
    return dtoCard.id;
}

int CardData::memberId() const
{
    return dtoCard.memberId;
}

AttributeType CardData::attribute() const
{
    return AttributeType(dtoCard.attribute);
}

int CardData::GetMinSkillSp() const
{
    // Starting from maxSp also caps the answer: with a maximum of 100, a sole skill costing 120
    // gives 100.
    int least = maxSp;
    for (const auto& skill : _activeSkills)
        if (!skill->isNormalAttack)
            least = std::min(least, skill->sp);
    return least;
}
