#pragma once

#include "api/userdata/LevelProgress.h"
#include "api/userdata/StatusGrowth.h"

#include <string>
#include <string_view>
#include <vector>

struct DTOCardActiveskill;
struct DTOCardPassiveskill;
struct SupportersModel;
struct UserCardModel;
enum class AttributeType : int;
enum class CardSortType : int;

/// The rules of cards.
struct CardUtil
{
    /// At that level, without accessories. A row that the tables lack throws a std::runtime_error.
    using CardStatusData = StatusGrowth::Status;
    static CardStatusData GetStatus(int cardId, int level);
    static CardStatusData GetStatus(const UserCardModel& userCard);
    static CardStatusData GetStatus(const SupportersModel& supporter);
    static CardStatusData GetMinStatus(int cardId);
    static CardStatusData GetMaxStatus(int cardId);

    /// Empty for a value that has no name.
    static std::string GetAttributeName(AttributeType attribute);
    static std::string GetSortMessage(CardSortType sortType);

    /// The pictures that a card can have: first those that come with a level, then those of a rank-up.
    static std::vector<int> ConvertImageIds(int cardId);
    static int GetCardImageIdCount(int cardId) { return static_cast<int>(ConvertImageIds(cardId).size()); }
    /// The one that it shows when it is new; 0 for a card without pictures.
    static int GetFirstImageId(int cardId);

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

    using CardExpData = LevelProgress;
    /// Within the limits that are open now.
    static CardExpData GetExpData(const UserCardModel& card);
    /// As it was before the last update.
    static CardExpData GetPrevExpData(int cardId);
    /// Of a total experience, by the level table alone.
    static CardExpData GetExpData(int exp);
    static int GetCurrentMaxLevel(const UserCardModel& card);
    /// The experience that it lacks to that level.
    static int GetMaxNeedExp(const UserCardModel& card);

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
    static bool CanUseSeriesEvolveItem(int cardId) { return ConvertEvoRankUpRequItemData(cardId).size() > 1; }
    /// The highest rank-up step of the card's rarity; 0 when it has none.
    static int GetTopRank(int cardId);

    /// What a card text like "1-101|20-102" releases from which level or step on. Throws std::runtime_error when the
    /// pieces are no numbers.
    struct Release
    {
        int from = 0;
        int id = 0;
    };
    static std::vector<Release> Releases(std::string_view text);
};
