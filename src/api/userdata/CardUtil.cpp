#include "api/userdata/CardUtil.h"

#include "api/userdata/UserCard.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/CardGrowth.h"
#include "masterdata/tables/CardLevel.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/CardSeries.h"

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

const UserCardModel& Owned(const Row<UserCardModel>& card, int cardId)
{
    if (!card)
        throw std::runtime_error(fmt::format("the player has no card {}", cardId));
    return *card;
}
} // namespace

CardUtil::CardStatusData CardUtil::GetStatus(int cardId, int level)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    const DTOCardGrowth& growth = Master<CardGrowthMasterAccessor>().Require(card.growthType);
    const StatusGrowth rule{{growth.range1, growth.range2, growth.range3, growth.range4, growth.range5},
                            Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(card.rarity)};
    return rule.At(level, {card.hpMin, card.attackMin, card.guardMin}, {card.hpMax, card.attackMax, card.guardMax});
}

CardUtil::CardStatusData CardUtil::GetStatus(const UserCardModel& userCard)
{
    return GetStatus(userCard.cardId, userCard.level);
}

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

CardUtil::CardExpData CardUtil::GetExpData(const UserCardModel& card)
{
    auto& levels = Master<CardLevelMasterAccessor>();
    const auto total = [&](int level) { return levels.Require(level).totalExperience; };
    const int rarity = Master<CardMasterAccessor>().Require(card.cardId).rarity;
    const int max = Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(rarity, card.exceed);
    if (card.level == max)
    {
        const int span = total(max) - total(max - 1);
        return {.level = max, .exp = span, .needExp = span, .nextLevel = max, .maxLevel = max};
    }
    const int next = std::min(card.level + 1, levels.GetMaxLevel().id);
    return {.level = card.level,
            .exp = card.experience - total(card.level),
            .needExp = total(next) - total(card.level),
            .nextLevel = next,
            .maxLevel = max};
}

CardUtil::CardExpData CardUtil::GetPrevExpData(int cardId)
{
    return GetExpData(Owned(Store<UserCard>().GetPrevCardByCardId(cardId), cardId));
}

CardUtil::ExceedFindData CardUtil::ConvertNextExceedFindData(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    const int next = Owned(Store<UserCard>().GetCardByCardId(cardId), cardId).exceed + 1;
    return {card.rarity, card.attribute, std::min(next, GetExceedMaxStep(cardId))};
}

int CardUtil::GetExceedMaxStep(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    int last = -1;
    for (const DTOCardExceed& row : Master<CardExceedMasterAccessor>().All())
        if (row.rarity == card.rarity && row.attribute == card.attribute)
            last = std::max(last, row.step);
    return last;
}

std::vector<int> CardUtil::ConvertEvoRankUpRequItemData(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    const int ofRarity = Master<CardRarityMasterAccessor>().Require(card.rarity).evolveItemId;
    if (ofRarity == 0)
        return {};
    const DTOCardSeries& series = Master<CardSeriesMasterAccessor>().Require(card.seriesId);
    const int ofSeries = CardRarity(card.rarity) == CardRarity::SSR  ? series.ssrEvolveItemId
                         : CardRarity(card.rarity) == CardRarity::SR ? series.srEvolveItemId
                                                                     : 0;
    return ofSeries == 0 ? std::vector{ofRarity} : std::vector{ofSeries, ofRarity};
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
