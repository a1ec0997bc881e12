// Plays the battles that battles.md describes.

#include "engine/base/Json.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"
#include "tests/battle/BattleByRules.h"
#include "tests/vectors/Vector.h"

#include <fmt/ranges.h>

namespace
{
// What the player does in one turn. The order lists unit numbers counted from 1. A target of -1
// and a skill of 0 leave what the battle has chosen by itself.
struct Turn : Record
{
    std::vector<int> order;
    int target = -1;
    std::vector<int> skills;
    bool isAuto = false;

    void VisitFields(FieldVisitor& visitor)
    {
        // The names are given by hand because "auto" is a keyword and cannot be the name of a
        // member.
        visitor.Take("order,target,skills,auto", {order, target, skills, isAuto});
    }
};

struct Input : Record
{
    float chance = 0;
    bool tutorial = false;
    int turnSp = 0;
    std::string enemyId;
    std::vector<PartyCard> party;
    std::vector<Turn> turns;
    FIELDS(Record, chance, tutorial, turnSp, enemyId, party, turns)
};

// A unit as the trace shows it. Cards fill sp and enemies fill phase, and the other one stays 0.
// An effect is a row of condition, size and duration, with null for one that is permanent.
struct UnitState : Record
{
    int id = 0;
    int hp = 0;
    int maxHp = 0;
    int sp = 0;
    int phase = 0;
    std::vector<std::vector<std::optional<int>>> effects;
    std::vector<int> blocked;
    FIELDS(Record, id, hp, maxHp, sp, phase, effects, blocked)
};

struct Result : Record
{
    int type = 0;
    int from = 0;
    int to = 0;
    bool ok = false;
    int hp = 0;
    int sp = 0;
    bool critical = false;
    int effectiveness = 0;
    int counter = 0;
    FIELDS(Record, type, from, to, ok, hp, sp, critical, effectiveness, counter)
};

// One entry of the trace. Its units are only those that differ from the entry before, so a unit
// that is absent has not changed.
struct Step : Record
{
    int turn = 0;
    std::string step;
    int unit = 0;
    int skill = 0;
    std::vector<Result> results;
    std::vector<UnitState> units;
    FIELDS(Record, turn, step, unit, skill, results, units)
};

template<class T>
T Read(simdjson::dom::element json)
{
    T value;
    // A vector that cannot be read fails in the same way as a battle that went differently.
    if (const std::string fault = ReadJson(simdjson::minify(json), value); !fault.empty())
        throw Vector::Mismatch(fault);
    return value;
}

/// Every draw gives the same.
class SteadyChance final : public QuestInGameRandom
{
public:
    explicit SteadyChance(float u) : _u(u) {}

    // The upper end is left out as long as the chance is below 1: 0.99 in a range from 0 to 3
    // gives 2.97 and so 2. Working in double keeps the difference of two distant integers from
    // overflowing.
    int Range(int min, int max) override { return min + static_cast<int>(double(_u) * (double(max) - min)); }
    // Stays in float throughout, unlike the one for integers. A chance of 0.25 between 1 and 3
    // gives 1.5.
    float Range(float min, float max) override
    {
        const float part = (max - min) * _u;
        return min + part;
    }

private:
    float _u;
};

UnitState StateOf(const InGameBasicStatsBase& unit)
{
    UnitState state{.id = unit.targetId, .hp = unit.hp(), .maxHp = unit.maxHp};
    // The cast below relies on there being just two kinds of units: what is no card must be an
    // EnemyData.
    if (unit.isCard())
        state.sp = unit.sp();
    else
        state.phase = static_cast<const EnemyData&>(unit).activeStopperIndex();
    for (const auto& effect : unit.statusEffects())
        state.effects.push_back({std::to_underlying(effect->condition), effect->effectSize,
                                 effect->isPermanence ? std::nullopt : std::optional(effect->duration)});
    // Places are counted from 0, in the order of the unit's active skills.
    for (int place = 0; place < std::ssize(unit.activeSkills()); place++)
        if (unit.activeSkills()[place]->isDisabled())
            state.blocked.push_back(place);
    return state;
}

// Owner, target and command are followed without a check, so a result has to have all three.
Result ResultOf(const SkillResult& result)
{
    return {.type = std::to_underlying(result.skillType()),
            .from = result.owner->targetId,
            .to = result.target->targetId,
            .ok = result.result,
            .hp = result.hpChanges,
            .sp = result.spChanges,
            .critical = result.isCritical,
            .effectiveness = std::to_underlying(result.effectiveness),
            .counter = result.command->counterNo};
}

/// Gives the player's commands, and writes down what the screen is asked to show.
class TracedBattle final : public BattleByRules
{
public:
    // Plays the whole battle before it returns. The overrides below already apply here, since the
    // base is complete by now, and the given turns are copied before the body runs.
    explicit TracedBattle(const Input& input)
        : BattleByRules({.stageType = BattleStageType::Branch, .battleId = 1},
                        {std::make_shared<SteadyChance>(input.chance), std::make_shared<SteadyChance>(input.chance)}),
          _turns(input.turns)
    {
        model.tutorialFlags[TutorialFlag::stopperExplained] = 1;
        // Noted before the phases start. No state is known yet, so this entry holds every unit in
        // full.
        Note({.step = "start"});
        phases.Start();
        // The steps let no time pass. With three turns there are at most four of them, and a
        // battle that is not over by then counts as open.
        for (std::size_t frame = 0; !isOver && frame <= _turns.size(); frame++) // auto play takes one to notice
            Engine::Step(0);
    }

    std::vector<Step> trace;

private:
    void SetMenuEnable(bool enable) override
    {
        // Switches auto play off when the menu closes, so that it lasts for one turn and the next
        // selection obeys its own entry.
        if (!enable)
            return model.SetAutoPlay(false);
        Note({.turn = model.currentTurn, .step = "selection"});
        // Turns count from 1. After two given turns, the selection of the third finds no command
        // and gives up.
        if (model.currentTurn > std::ssize(_turns))
            phases.Retire();
        else
            Command(_turns[model.currentTurn - 1]);
    }

    void Command(const Turn& turn)
    {
        // An order of 3, 1, 2 lets unit 3 attack at place 0, unit 1 at place 1 and unit 2 at place
        // 2. A number without a unit throws.
        for (int place = 0; place < std::ssize(turn.order); place++)
            model.units().at(turn.order[place] - 1)->attackOrder = place;
        if (turn.target >= 0)
            battle->skillTarget.activeTarget = turn.target;
        for (std::size_t card = 0; card < turn.skills.size(); card++)
            if (turn.skills[card] != 0)
                model.cardDataList.at(card)->selectedSkillIndex = turn.skills[card];
        // Auto play is only switched on here and gets noticed in a later step, whereas StartTurn
        // sets the turn going directly.
        if (turn.isAuto)
            model.SetAutoPlay(true);
        else
            phases.StartTurn();
    }

    void PrepareVisualEffects(const SkillResults& results, bool isActiveSkill) override
    {
        // The first result speaks for all of them, so the list must not be empty. If it has no
        // effect, the step remains a "panic" without skill or results.
        const SkillResult& first = *results.front();
        Step step{.turn = model.currentTurn, .step = "panic", .unit = first.owner->targetId};
        if (first.skillType() != SkillEffectType::NoEffects)
        {
            const bool isAccessory = first.skill->executeType == SkillExecuteType::Accessory;
            step.step = isActiveSkill ? "action" : isAccessory ? "accessory" : "passive";
            step.skill = first.skill->id;
            for (const auto& result : results)
                step.results.push_back(ResultOf(*result));
        }
        Note(std::move(step));
    }

    Task<> PlayNonExecutableSkillVisualEffect(const InGameBasicStatsBase* unit) override
    {
        Note({.turn = model.currentTurn, .step = "noAction", .unit = unit->targetId});
        return {};
    }

    Task<> ResetAttackState() override
    {
        // The turn has already been counted up when this is called, so the end belongs to the
        // number before. Ahead of the first turn there is nothing to end.
        if (!model.isFirstTurn())
            Note({.turn = model.currentTurn - 1, .step = "turnEnd"});
        return {};
    }

    Task<> QuestEnd() override
    {
        // The last turn is followed by no other, so its end is noted here under its own number. A
        // battle that was given up gets no such entry.
        if (!model.isRetire)
            Note({.turn = model.currentTurn, .step = "turnEnd"});
        return BattleByRules::QuestEnd();
    }

    /// Adds the units that have changed since the step before.
    void Note(Step step)
    {
        for (const InGameBasicStatsBase* unit : model.units())
        {
            UnitState state = StateOf(*unit);
            const std::string text = WriteJson(state);
            // Stores the new text and compares it with the old one in a single step. A unit seen
            // for the first time has an empty old text and is therefore always added.
            if (std::exchange(_states[unit->targetId], text) != text)
                step.units.push_back(std::move(state));
        }
        trace.push_back(std::move(step));
    }

    std::vector<Turn> _turns;
    std::map<int, std::string> _states;
};

void UseTables(Vector& vector, const Input& input)
{
    // The keys are views into literals and into the vector's JSON, which has to stay alive until
    // the content is put together.
    std::map<std::string_view, std::vector<std::string>> tables;
    // Row 1 is the battle that TracedBattle starts. Its values come from the inputs, so that a
    // vector need not bring this table itself.
    tables["/battle/love/branch"] = {
        fmt::format(R"({{"id":1,"turnSp":{},"enemyId":"{}"}})", input.turnSp, input.enemyId)};
    const auto add = [&tables](simdjson::dom::object more)
    {
        for (const auto& [path, rows] : more)
            for (auto& table = tables[path]; const simdjson::dom::element row : rows.get_array())
                table.push_back(simdjson::minify(row));
    };
    add(vector.Shared("tables"));
    // A vector's own tables are optional. Their rows are added behind the shared ones and do not
    // replace them.
    if (simdjson::dom::object own; vector.Inputs()["tables"].get(own) == simdjson::SUCCESS)
        add(own);

    std::string content;
    for (const auto& [path, rows] : tables)
        MasterDataFile::Append(content, path, fmt::format(R"({{"data":[{}]}})", fmt::join(rows, ",")));
    MasterDataCache::Use(std::move(content));
}

void CompareTrace(std::vector<Step> trace, simdjson::dom::array expected)
{
    std::size_t index = 0;
    for (const simdjson::dom::element json : expected)
    {
        Step step = Read<Step>(json);
        // The expected step is read and written again, so that spaces, the order of keys and the
        // form of numbers make no difference to the comparison.
        const std::string wanted = WriteJson(step);
        const std::string played = index < trace.size() ? WriteJson(trace[index]) : "missing";
        if (played != wanted)
            throw Vector::Mismatch(fmt::format("step {} is\n  {}\ninstead of\n  {}", index, played, wanted));
        index++;
    }
    // Steps beyond the expected ones are a mismatch too, of which the first is shown.
    if (index < trace.size())
        throw Vector::Mismatch(fmt::format("goes on with {}", WriteJson(trace[index])));
}

void WholeBattle(Vector& vector)
{
    const Input input = Read<Input>(vector.Inputs());
    // Tables and party have to be in place first, because the battle is played as soon as it is
    // constructed.
    UseTables(vector, input);
    UseParty(input.party, input.tutorial);
    const TracedBattle played(input);
    const QuestInGameModelManager& model = played.model;

    CompareTrace(played.trace, vector.Expected("trace"));
    // The order of the questions matters: a battle that was given up is over as well, and must not
    // pass for a lost one.
    vector.Expect("outcome", !played.isOver ? "open" : model.isRetire ? "retired" : model.isClear ? "won" : "lost");
    vector.Expect("turn", model.currentTurn);
    vector.Expect("survivors", model.survivedNumber());
    std::vector<std::string> uses;
    for (const auto& card : model.cardDataList)
        uses.push_back(fmt::format("[{}]", fmt::join(card->skillExecuted, ",")));
    // Put together without spaces, as in [[1,0],[2]], to match the minified text it is compared
    // with.
    const std::string skillUses = fmt::format("[{}]", fmt::join(uses, ","));
    if (const std::string wanted = simdjson::minify(vector.Expected("skillUses")); skillUses != wanted)
        throw Vector::Mismatch(fmt::format("skillUses is {} instead of {}", skillUses, wanted));
}

const Vector::Kinds UNNAMED = {{"battle", WholeBattle}};
} // namespace
