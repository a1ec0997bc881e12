/*
 * Answers questions about cards from the master tables and, for some, from the player's cards in
 * the UserCard store. Many methods start at the card's row, whose rarity, attribute, growth type
 * and series lead on to other tables. Skills and pictures stand in that row as texts, which
 * Releases parses into pairs of a level or step and an id. The Convert methods for skills list all
 * that a card can have, and the lists of unlocked skills are filtered from these.
 */
#include "api/userdata/CardUtil.h"

#include "api/userdata/UserCard.h"
#include "api/userdata/UserSupporter.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardEvolve.h"
#include "masterdata/tables/CardExceed.h"
#include "masterdata/tables/CardGrowth.h"
#include "masterdata/tables/CardLevel.h"
#include "masterdata/tables/CardMaxlevel.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/CardSeries.h"
#include "masterdata/tables/Message.h"

namespace
{
// The member pointer says whether the number before the dash is a level or a rank-up step; the
// other field keeps its 0, which IsUnlocked relies on. Find is used instead of Require, so a skill
// that the table lacks is still listed, with a null pointer.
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
// The tests for at least 1 skip the field that does not apply. A skill of step 2 has level 0, and
// without the test 0 <= 50 would unlock it for any card of level 50, whatever its step.
template<class Data>
bool IsUnlocked(const Data& skill, int level, int step)
{
    return (skill.level >= 1 && skill.level <= level) || (skill.step >= 1 && skill.step <= step);
}

// Turns a missing card into an exception that names its id. Both callers use the reference within
// the same expression, while the row passed in is sure to live.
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
    // The highest level is asked for by rarity alone, without the card's exceed, so the status at
    // a given level does not depend on how far the player has raised the level limit.
    const StatusGrowth rule{{growth.range1, growth.range2, growth.range3, growth.range4, growth.range5},
                            Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(card.rarity)};
    return rule.At(level, {card.hpMin, card.attackMin, card.guardMin}, {card.hpMax, card.attackMax, card.guardMax});
}

CardUtil::CardStatusData CardUtil::GetStatus(const UserCardModel& userCard)
{
    return GetStatus(userCard.cardId, userCard.level);
}

CardUtil::CardStatusData CardUtil::GetStatus(const SupportersModel& supporter)
{
    return GetStatus(supporter.support_user_card.cardId, supporter.support_user_card.level);
}

CardUtil::CardStatusData CardUtil::GetMinStatus(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    return CardStatusData{card.hpMin, card.attackMin, card.guardMin}.WithTotal();
}

CardUtil::CardStatusData CardUtil::GetMaxStatus(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    return CardStatusData{card.hpMax, card.attackMax, card.guardMax}.WithTotal();
}

std::string CardUtil::GetAttributeName(AttributeType attribute)
{
    switch (attribute)
    {
    case AttributeType::Love:
        return Message(Msg::ATTRIBUTE_LOVE);
    case AttributeType::Intelligent:
        return Message(Msg::ATTRIBUTE_INTELLIGENT);
    case AttributeType::Casual:
        return Message(Msg::ATTRIBUTE_CASUAL);
    case AttributeType::Happy:
        return Message(Msg::ATTRIBUTE_HAPPY);
    case AttributeType::Mysterious:
        return Message(Msg::ATTRIBUTE_MYSTERIOUS);
    case AttributeType::Free:
        return Message(Msg::ATTRIBUTE_FREE);
    default:
        return {};
    }
}

std::string CardUtil::GetSortMessage(CardSortType sortType)
{
    switch (sortType)
    {
    // Both sort types share one label.
    case CardSortType::CREATE_AT:
    case CardSortType::GET:
        return Message(Msg::SORT_GET);
    case CardSortType::RARITY:
        return Message(Msg::SORT_RARITY);
    case CardSortType::MEMBER:
        return Message(Msg::SORT_MEMBER);
    case CardSortType::ATTRIBUTE:
        return Message(Msg::SORT_ATTRIBUTE);
    case CardSortType::LEVEL:
        return Message(Msg::SORT_LEVEL);
    case CardSortType::RANK:
        return Message(Msg::SORT_RANK);
    case CardSortType::TOTAL:
        return Message(Msg::SORT_TOTAL);
    case CardSortType::SKILL:
        return Message(Msg::SORT_SKILL);
    case CardSortType::HP:
        return Message(Msg::COMMON_LABEL_HP);
    case CardSortType::ATTACK:
        return Message(Msg::COMMON_LABEL_ATTACK);
    case CardSortType::DEFENSE:
        return Message(Msg::COMMON_LABEL_DEFENSE);
    case CardSortType::NUM:
        return Message(Msg::SORT_NUMBER);
    default:
        return {};
    }
}

std::vector<int> CardUtil::ConvertImageIds(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    std::vector<int> ids;
    // The level text must come first, because GetFirstImageId takes the front of this list: "1-11"
    // for levels and "1-12" for rank-ups give 11, 12, and the first picture is 11.
    for (const std::string* text : {&card.imageLevelId, &card.imageEvolveId})
        for (const Release& image : Releases(*text))
            ids.push_back(image.id);
    return ids;
}

int CardUtil::GetFirstImageId(int cardId)
{
    const std::vector<int> ids = ConvertImageIds(cardId);
    return ids.empty() ? 0 : ids.front();
}

std::vector<CardUtil::Release> CardUtil::Releases(std::string_view text)
{
    std::vector<Release> releases;
    for (const std::string_view piece : Cells::Split(text, '|'))
    {
        if (!piece.contains('-')) // "" and "0" stand for none
            continue;
        // The number before the dash is the level or step, the one after it the id, so "20-102"
        // becomes {20, 102}. The pieces keep the order of the text.
        const std::vector<int> numbers = Cells::Ints(piece, '-');
        releases.push_back({numbers[0], numbers[1]});
    }
    return releases;
}

CardUtil::CardExpData CardUtil::GetExpData(const UserCardModel& card)
{
    return LevelProgress::At(Master<CardLevelMasterAccessor>(), card.level, card.experience, GetCurrentMaxLevel(card));
}

CardUtil::CardExpData CardUtil::GetExpData(int exp)
{
    return LevelProgress::OfTotal(Master<CardLevelMasterAccessor>(), exp);
}

int CardUtil::GetCurrentMaxLevel(const UserCardModel& card)
{
    const int rarity = Master<CardMasterAccessor>().Require(card.cardId).rarity;
    // Unlike the limit in GetStatus, this one takes the exceed too, so it follows the level limits
    // that the player has opened on this card.
    return Master<CardMaxlevelMasterAccessor>().GetCardMaxLevel(rarity, card.exceed);
}

int CardUtil::GetMaxNeedExp(const UserCardModel& card)
{
    // Counts up to the limit that is open now, not the highest that the card can ever reach. If
    // that limit takes 9000 in total and the card has 2500, the answer is 6500.
    return Master<CardLevelMasterAccessor>().Require(GetCurrentMaxLevel(card)).totalExperience - card.experience;
}

int CardUtil::GetTopRank(int cardId)
{
    const int rarity = Master<CardMasterAccessor>().Require(cardId).rarity;
    int top = 0;
    for (const DTOCardEvolve& row : Master<CardEvolveMasterAccessor>().All())
        if (row.rarity == rarity)
            top = std::max(top, row.evolve);
    return top;
}

CardUtil::CardExpData CardUtil::GetPrevExpData(int cardId)
{
    // The earlier row carries its own level, experience and exceed, so the progress is measured
    // against the level limit of that time.
    return GetExpData(Owned(Store<UserCard>().GetPrevCardByCardId(cardId), cardId));
}

CardUtil::ExceedFindData CardUtil::ConvertNextExceedFindData(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    const int next = Owned(Store<UserCard>().GetCardByCardId(cardId), cardId).exceed + 1;
    // With a last step of 4, a card at exceed 2 asks for step 3, and one at 4 would ask for 5 and
    // is held at 4. For a card without such steps the last step is -1, and so is the result.
    return {card.rarity, card.attribute, std::min(next, GetExceedMaxStep(cardId))};
}

int CardUtil::GetExceedMaxStep(int cardId)
{
    const DTOCard& card = Master<CardMasterAccessor>().Require(cardId);
    // Starts below 0 so that a table whose only step is 0 can be told from having no row at all.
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
    // Without an item for the rarity there is no list at all, and the series is not even looked
    // up.
    if (ofRarity == 0)
        return {};
    const DTOCardSeries& series = Master<CardSeriesMasterAccessor>().Require(card.seriesId);
    // Only SSR and SR have an item of their own in the series row; other rarities get 0, which
    // means none.
    const int ofSeries = CardRarity(card.rarity) == CardRarity::SSR  ? series.ssrEvolveItemId
                         : CardRarity(card.rarity) == CardRarity::SR ? series.srEvolveItemId
                                                                     : 0;
    // CanUseSeriesEvolveItem tells by the size alone whether there is a series item, so a 0 must
    // never be entered here. The series item goes first.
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
    // Erasing keeps the order. A skill missing from the table stays here with its null pointer,
    // whereas GetActiveSkillIds drops it.
    std::erase_if(skills, [=](const CardPassiveSkillData& skill) { return !IsUnlocked(skill, level, evolve); });
    return skills;
}
