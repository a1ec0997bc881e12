#pragma once

#include <string_view>
#include <vector>

struct DTOCardActiveskill;
struct DTOCardPassiveskill;

/// The rules of cards.
struct CardUtil
{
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

    /// What a card text like "1-101|20-102" releases from which level or step on. Throws std::runtime_error when the
    /// pieces are no numbers.
    struct Release
    {
        int from = 0;
        int id = 0;
    };
    static std::vector<Release> Releases(std::string_view text);
};
