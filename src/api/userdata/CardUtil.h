#pragma once

#include "api/userdata/StatusGrowth.h"

#include <string_view>
#include <vector>

struct DTOCardActiveskill;
struct DTOCardPassiveskill;
struct UserCardModel;

/// The rules of cards.
struct CardUtil
{
    /// At that level, without accessories. A row that the tables lack throws a std::runtime_error.
    using CardStatusData = StatusGrowth::Status;
    static CardStatusData GetStatus(int cardId, int level);
    static CardStatusData GetStatus(const UserCardModel& userCard);

    /// A skill and what unlocks it: a level or a rank-up step. The other is 0.
    template<class Skill>
    struct SkillData
    {
        int level = 0;
        int step = 0;
        const Skill* skill = nullptr;
    };
    using CardActiveSkillData = SkillData<DTOCardActiveskill>;
    using CardPassiveSkillData = SkillData<DTOCardPassiveskill>;

    /// All skills that a card can have: first those that come with a level, then those of a rank-up.
    static std::vector<CardActiveSkillData> ConvertCardActiveSkill(int cardId);
    static std::vector<CardPassiveSkillData> ConvertCardPassiveSkill(int cardId);

    /// Those of a card at that level and rank-up step, in the same order.
    static std::vector<int> GetActiveSkillIds(int cardId, int level, int step);
    static std::vector<CardPassiveSkillData> GetUnlockedPassiveSkill(int cardId, int level, int evolve);

    // The following throw a std::runtime_error for a card that the player does not own, and for rows that lack.

    /// A card's level as its gauge shows it; full at the limit.
    struct CardExpData
    {
        int level = 0;
        int exp = 0;     // gained within the level
        int needExp = 0; // that the level needs in all
        int nextLevel = 0;
        int maxLevel = 0; // with the limits that are open now
    };
    static CardExpData GetExpData(const UserCardModel& card);
    /// As it was before the last update.
    static CardExpData GetPrevExpData(int cardId);

    /// What finds the row of a card's next level limit, or of the last when all are open.
    struct ExceedFindData
    {
        int rarity = 0;
        int attribute = 0;
        int step = 0;
    };
    static ExceedFindData ConvertNextExceedFindData(int cardId);
    /// -1 for a card that has no such steps.
    static int GetExceedMaxStep(int cardId);

    /// The items that raise the card's rank: that of its series, then that of its rarity.
    static std::vector<int> ConvertEvoRankUpRequItemData(int cardId);

    /// What a card text like "1-101|20-102" releases from which level or step on. Throws std::runtime_error when the
    /// pieces are no numbers.
    struct Release
    {
        int from = 0;
        int id = 0;
    };
    static std::vector<Release> Releases(std::string_view text);
};
