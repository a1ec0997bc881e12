// A player chooses skills by what their texts promise.

#include "battle/skills/SkillFactoryService.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Accessory.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "tests/TemporaryFolder.h"
#include "tests/support/SourcePath.h"
#include "world/server/World.h"

#include <regex>
#include <set>

namespace
{
/// "180%", "2ターン", "1人" ...
using Figures = std::set<std::string>;

/// Also both ends of "160～400%".
Figures FiguresOf(const std::string& text)
{
    // The unit is matched in a lookahead and so not consumed. In "160～400%" the search finds 160
    // with the unit behind the range, goes on right after it and finds 400 as well, which gives
    // "160%" and "400%".
    static const std::regex figure("(\\d+)(?=(?:～\\d+)?(%|ターン|回復|つ|回|人))");
    Figures figures;
    for (std::sregex_iterator found(text.begin(), text.end(), figure), end; found != end; ++found)
        figures.insert((*found)[1].str() + (*found)[2].str());
    return figures;
}

// Collects what a text is expected to say about these effects. Values that go without saying are
// left out, such as odds of 100 or a duration of 0.
void AddFigures(Figures& figures, const SkillEffects& effects)
{
    using enum SkillEffectType;
    for (const auto& effect : effects)
    {
        const SkillEffectType type = effect->skillType;
        const auto add = [&](int number, const char* unit) { figures.insert(fmt::format("{}{}", number, unit)); };
        if (effect->odds < 100)
            add(effect->odds, "%");
        // Relies on the order of the enum: the moods have to stay at Nervous and above. Their odds
        // have been added by then.
        if (type >= Nervous) // a mood, which its name tells
            continue;
        if (effect->effectSize != 0)
            add(effect->effectSize, type == RemoveNegativeStatus || type == RemoveDebuff ? "つ"
                                    : type == RecoverSp                                  ? "回復"
                                                                                         : "%");
        // These types keep a second percentage in effectSubSize, which must begin with a number or
        // stoi throws.
        if (type == LowHpBasedAttack || type == HighHpBasedAttack || type == HpSuckAttack)
            add(std::stoi(effect->effectSubSize), "%");
        // From "3|150" the part behind the bar is taken, giving "150%". Without a bar find returns
        // npos, and npos + 1 wraps to 0, so the whole text is read.
        if (type == StatusAttack) // "status|power"
            add(std::stoi(effect->effectSubSize.substr(effect->effectSubSize.find('|') + 1)), "%");
        if (effect->duration != 0)
            add(effect->duration, "ターン");
        // A single target is named just when the effect has no subTarget; from two targets on the
        // number is always told.
        if (effect->skillNum > 1 || (effect->skillNum == 1 && effect->subTarget == SkillSubTarget::None))
            add(effect->skillNum, "人");
    }
}

Figures FiguresOf(const PassiveSkill& skill)
{
    Figures figures;
    AddFigures(figures, skill.effects());
    // The text counts one turn more than the table: a conditionValue of 2 reads as "3ターン".
    // TurnPassed with 0 has no figure.
    if (skill.startCondition == PassiveSkillTrigger::TurnSpan ||
        (skill.startCondition == PassiveSkillTrigger::TurnPassed && skill.conditionValue > 0))
        figures.insert(fmt::format("{}ターン", skill.conditionValue + 1));
    if (skill.startCondition == PassiveSkillTrigger::Hp)
        figures.insert(fmt::format("{}%", skill.conditionValue));
    return figures;
}

// Takes the skill as non-const because TakeBranch switches it, and effects and repeat count are
// then those of the chosen branch. The skill is left on its last branch.
Figures FiguresOf(ActiveSkill& skill)
{
    Figures figures;
    if (skill.branchTrigger == SkillTrigger::Hp)
        figures.insert(fmt::format("{}%", skill.branchValue));
    if (skill.branchTrigger == SkillTrigger::Turn)
        figures.insert(fmt::format("{}ターン", skill.branchValue));
    for (std::size_t branch = 0; branch < skill.branchData.size(); branch++)
    {
        // Branch 0 is taken with false and branch 1 with true, so the figures of both end up in
        // one set, as one text describes them together.
        skill.TakeBranch(branch == 1);
        AddFigures(figures, skill.effects());
        // One hit is not worth a mention, so "1回" is not expected.
        if (const int times = skill.GetRepeatCount(1); times > 1)
            figures.insert(fmt::format("{}回", times));
    }
    return figures;
}
} // namespace

TEST_CASE("the figures in a skill's text are those that the battle reckons with")
{
    const TemporaryFolder folder;
    // The tables are the real ones from the source tree; what the world writes goes to the
    // temporary folder. LoadContent has to come before the Master accessors below are read.
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    // Both sides are sorted sets, so neither order nor repetition in the text matters. They are
    // compared as joined strings, so that a failure prints both in full.
    const auto check = [](const std::string& text, const Figures& figures)
    {
        CAPTURE(text);
        CHECK(fmt::format("{}", fmt::join(FiguresOf(text), " ")) == fmt::format("{}", fmt::join(figures, " ")));
    };
    for (const auto& row : Master<CardActiveskillMasterAccessor>().All())
        check(row.description, FiguresOf(*SkillFactoryService::CreateFromCardActiveSkillId(row.id, false)));
    for (const auto& row : Master<CardPassiveskillMasterAccessor>().All())
        check(row.description, FiguresOf(*SkillFactoryService::Create(row)));
    for (const auto& row : Master<AccessoryPassiveskillMasterAccessor>().All())
        check(row.description, FiguresOf(*SkillFactoryService::Create(row, "")));
}
