/*
 * Plays battles on a small set of tables and checks how the phases get along with the screen: what
 * is shown and when, what happens when an effect fails, is cancelled or outlives its page, and
 * what the player may do at which moment. A test replaces the rows it cares about, sets up a party
 * and then makes a ShownBattle, which records the calls it gets. Effects finish at once unless
 * playEffects is replaced before the battle starts, so most checks can follow PlayOnAuto directly.
 */
#include "battle/log/QuestInGameActionLogger.h"
#include "battle/log/QuestInGameLogger.h"
#include "tests/battle/SmallWorld.h"

namespace
{
/// Writes down what is said and which cut-ins play, and lets a test decide how effects play.
class ShownBattle final : public BattleByRules
{
public:
    explicit ShownBattle(BattleChance chance = {}) : BattleByRules(smallStage, std::move(chance)) {}

    std::vector<std::string> shown;
    std::vector<int> enemySkills; // whose cut-ins played
    // The default is a task that has already ended. A test puts in one that throws, or one that
    // waits until the test lets it go.
    std::function<Task<>()> playEffects = [] { return Task<>(); };
    // Overwritten by each action, so after a battle it holds the results of the last one.
    SkillResults lastResults;
    bool isLeaving = false;

private:
    bool IsSceneChanging() const override { return isLeaving; }
    void PlayVoice(int voiceId) override { shown.push_back(fmt::format("voice {}", voiceId)); }
    Task<> ShowMessage(std::string text) override
    {
        // The turn in front lets a test check when a line was said, not just that it was.
        shown.push_back(fmt::format("{}: {}", model.currentTurn, text));
        return {};
    }
    Task<> PlayCardSkillCutIn(CardSkillCutIn cutIn) override
    {
        // Joined into one text, so a test sees the voice or the movie, whichever the cut-in has.
        shown.push_back(cutIn.voiceId + cutIn.moviePath);
        return {};
    }
    Task<> PlayEnemySkillCutIn(const EnemyData*, std::shared_ptr<const ActiveSkill> skill) override
    {
        enemySkills.push_back(skill->id);
        return {};
    }
    void PrepareVisualEffects(const SkillResults& results, bool) override { lastResults = results; }
    Task<> PlayVisualEffects() override { return playEffects(); }
};

// Collects log lines for as long as it lives. The receiver holds the address of this object, so it
// must not be copied or moved, and the destructor takes the receiver away before the list is gone.
struct LogLines : std::vector<std::string>
{
    LogLines()
    {
        SetLogReceiver([this](LogLevel, std::string_view line) { emplace_back(line); });
    }
    ~LogLines() { SetLogReceiver({}); }
};

// Replaces the table of active skills by a single row, id 1, with the given columns added as raw
// JSON. Doubled braces are how fmt writes a single one.
std::pair<std::string, std::string> NormalAttack(std::string_view columns)
{
    return {"/card/activeskill",
            fmt::format(R"([{{"id": 1, "skillType1": 102, "skillMainTarget1": 1, {}}}])", columns)};
}
} // namespace

TEST_CASE("the first enemy says each of its lines once, and none that it has fallen past")
{
    using Lines = std::vector<std::string>;
    // With 400 a blow the middle line comes in turn 3 and the last in turn 5. A blow of 1400 goes
    // past the middle line, so the last one follows in turn 2.
    for (const auto& [damage, lines] : {std::pair(400, Lines{"voice 91", "1: Hello", "3: Not bad", "5: Oh dear"}),
                                        {1400, Lines{"voice 91", "1: Hello", "2: Oh dear"}}})
    {
        UseSmallWorld({NormalAttack(fmt::format(R"("skillEffectSize1": {})", damage))});
        UseParty({{.cardId = 1}});
        ShownBattle battle;
        battle.PlayOnAuto();
        CHECK(battle.shown == lines);
    }
}

TEST_CASE("a skill's rank chooses its cut-in")
{
    // Rank 1 gives a voice, rank 2 a movie even without a skillMovie, rank 3 a movie only with
    // one. Where no cut-in plays, the greeting stays the last thing shown.
    const std::pair<const char*, const char*> cases[] = {
        {R"("skillRank": 1)", "11"},
        {R"("skillRank": 2)", "raw/movie/ingame/skillcutin/21_mp4"},
        {R"("skillRank": 3, "skillMovie": 8)", "raw/movie/ingame/skillcutin/8_mp4"},
        {R"("skillRank": 3)", "1: Hello"},
        {R"("skillRank": 4, "skillMovie": 8)", "1: Hello"},
    };
    for (const auto& [columns, shownLast] : cases)
    {
        // The blow is big enough to win in the first turn, so no line of a later turn can follow
        // the cut-in.
        UseSmallWorld({NormalAttack(fmt::format(R"("skillEffectSize1": 2000, {})", columns))});
        UseParty({{.cardId = 1}}, true);
        ShownBattle battle;
        battle.PlayOnAuto();
        CHECK(battle.shown.back() == shownLast);
    }
}

TEST_CASE("an enemy who fails in panic shows a miss, and no cut-in")
{
    // Answers every draw with the least value, which makes the failure in panic certain instead of
    // a matter of luck.
    struct Lowest final : QuestInGameRandom
    {
        int Range(int min, int) override { return min; }
        float Range(float min, float) override { return min; }
    };
    for (const bool isInPanic : {false, true})
    {
        CAPTURE(isInPanic);
        UseSmallWorld();
        UseParty({{.cardId = 1}});
        ShownBattle battle({.own = std::make_shared<Lowest>()});
        if (isInPanic)
        {
            const auto panic = std::make_shared<StatusEffectBase>();
            panic->condition = StatusCondition::Panic;
            // The status has to last until the enemy acts, so it must not run out.
            panic->isPermanence = true;
            battle.model.enemyList[0]->AddStatusEffect(panic);
        }
        // After one turn the player retires, so the last action recorded is the enemy's. The check
        // of the owner below makes sure of it.
        battle.PlayOnAuto(1);
        CHECK(battle.enemySkills == (isInPanic ? std::vector<int>() : std::vector{1}));
        REQUIRE(battle.lastResults.size() == 1);
        CHECK(battle.lastResults[0]->owner == battle.model.enemyList[0].get());
        CHECK(battle.lastResults[0]->result == !isInPanic);
    }
}

TEST_CASE("a screen that fails does not stop the battle")
{
    UseSmallWorld({{"/battle/ingametext", "[]"}});
    UseParty({{.cardId = 1, .level = 50}});
    // Made after the tables are loaded, so that it holds what is logged from here on.
    const LogLines log;
    ShownBattle battle;
    // The body awaits nothing, so it is a plain function and throws during the call, before there
    // is a task. The battle has to bear that as well.
    battle.playEffects = []() -> Task<> { throw std::runtime_error("no such effect"); };
    battle.PlayOnAuto();

    CHECK(battle.isOver);
    CHECK(battle.model.isClear);
    CHECK(log.back().contains("no such effect"));
}

TEST_CASE("a battle goes on when what it shows is cancelled, unless the player is on the way to another page")
{
    for (const bool isLeaving : {false, true})
    {
        CAPTURE(isLeaving);
        UseSmallWorld();
        UseParty({{.cardId = 1}});
        ShownBattle battle;
        battle.isLeaving = isLeaving;
        battle.playEffects = []() -> Task<> { throw Cancelled(); };
        battle.PlayOnAuto();
        // A battle that was stopped on purpose must stay so, however many frames pass; the other
        // has time to end.
        for (int frame = 0; frame < 20; ++frame)
            Engine::Step(0);
        CHECK(battle.isOver == !isLeaving);
    }
}

TEST_CASE("a skill whose row is at fault does nothing, and the battle goes on")
{
    // Each row is broken in one way: a target that does not exist, a 105 without its second size,
    // and a 301 while the icon table is empty. The text beside it has to appear in the last log
    // line.
    const std::pair<const char*, const char*> faults[] = {
        {R"("skillMainTarget1": 7, "skillType1": 102)", "Invalid mainTarget 7"},
        {R"("skillMainTarget1": 1, "skillType1": 105)", "no status with a size"},
        {R"("skillMainTarget1": 3, "skillType1": 301)", "/battle/icon"},
    };
    for (const auto& [columns, complaint] : faults)
    {
        UseSmallWorld({{"/card/activeskill", fmt::format(R"([{{"id": 1, {}}}])", columns)}, {"/battle/icon", "[]"}});
        UseParty({{.cardId = 1}});
        const LogLines log;
        ShownBattle battle;
        battle.PlayOnAuto();
        // The broken skill is the card's normal attack. The battle must reach its end although
        // that attack does nothing.
        CHECK(battle.isOver);
        REQUIRE(!log.empty());
        CHECK(log.back().contains(complaint));
    }
}

TEST_CASE("a battle whose page has gone does nothing more, even when an effect plays on to its end")
{
    UseSmallWorld();
    UseParty({{.cardId = 1}});
    ShownBattle battle;
    const Completion<> effect;
    battle.playEffects = [&] { return effect.Wait(); };
    battle.PlayOnAuto();
    // The damage is already counted while the effect still plays, so the battle is halfway through
    // the turn when the page closes.
    REQUIRE(battle.model.enemyList[0]->hp() < 2000);

    battle.ClosePage();
    // Wakes what waited for the effect, after its page has gone. The card's full HP shows that the
    // enemy did not get its turn.
    effect.Set();
    CHECK(battle.model.cardDataList[0]->hp() == 1000);
    CHECK(!battle.isOver);
}

TEST_CASE("a passive skill that sets itself off twice does not make a turn endless")
{
    // Each of the two effects sets off the skill again, so without a limit the number of runs
    // would double each time: 2, 4, 8. The card has many HP so that it lasts until turn 21, where
    // PlayOnAuto(20) retires.
    UseSmallWorld({
        {"/card", R"([{"id": 1, "rarity": 1, "growthType": 1, "actionId": 1, "normalAttack": 1, "hpMin": 9000,
                       "passiveLevelSkillId": "1-1"}])"},
        {"/card/passiveskill", R"([{"id": 1, "startCondition": 8,
                                    "skillType1": 311, "skillMainTarget1": 3, "skillEffectSize1": 1,
                                    "skillType2": 412, "skillMainTarget2": 3, "skillEffectSize2": 1}])"},
    });
    UseParty({{.cardId = 1}});
    BattleByRules battle(smallStage);
    battle.PlayOnAuto(20);
    CHECK(battle.model.currentTurn == 21);
}

TEST_CASE("the player marks enemies and retires only while choosing")
{
    // Two enemies divided by a bar stand side by side; the colon in the tutorial test below puts
    // one after the other.
    UseSmallWorld({{"/battle/love/member/1", R"([{"id": 1, "enemyId": "1|1"}])"}});
    UseParty({{.cardId = 1}});
    ShownBattle played;
    Battle& battle = *played.battle;
    const Completion<> effect;
    played.playEffects = [&] { return effect.Wait(); };
    played.phases.Start();

    // Marking the same enemy again takes the mark away, hence 0 in the middle. The card is unit 1
    // and the enemies are 2 and 3.
    for (const int marked : {3, 0, 3})
    {
        battle.SetTarget(*battle.model.enemyList[1]);
        CHECK(battle.skillTarget.activeTarget == marked);
    }
    // The turn now hangs on its effect. Until that ends, a new mark and the wish to retire must
    // both be ignored.
    played.phases.StartTurn();
    Engine::Step(0);
    battle.SetTarget(*battle.model.enemyList[0]);
    played.phases.Retire();
    CHECK(battle.skillTarget.activeTarget == 3);
    CHECK(!battle.model.isRetire);

    effect.Set();
    played.phases.Retire();
    Engine::Step(0);
    CHECK(played.isOver);
    CHECK(battle.model.isRetire);
    // The first turn was played to its end, and the player retired while choosing in the second.
    CHECK(battle.model.currentTurn == 2);
}

TEST_CASE("the tutorial holds its battle after an action and after a change of phase")
{
    UseSmallWorld(
        {{"/battle/love/member/1", R"([{"id": 1, "enemyId": "1:1"}])"}, NormalAttack(R"("skillEffectSize1": 2000)")});
    UseParty({{.cardId = 1}}, true);
    ShownBattle battle;
    std::map<int, int>& flags = battle.model.tutorialFlags;
    // Must be set before the turn starts, as it holds the battle after the action.
    battle.model.isPauseAttack = true;
    battle.phases.Start();
    battle.phases.StartTurn();
    // Steps two frames and then joins the numbers of the flags that are set. The map is sorted, so
    // flags 3 and 2 read as 23 whichever came first.
    const auto flagsSet = [&]
    {
        Engine::Step(0);
        Engine::Step(0);
        std::string set;
        for (const auto& [flag, value] : flags)
            set += value ? std::to_string(flag) : "";
        return set;
    };

    CHECK(flagsSet() == "2");
    battle.model.isPauseAttack = false;
    CHECK(flagsSet() == "23");
    flags[TutorialFlag::stopperExplained] = 1;
    // One of the two new flags was set by the test, the other is the battle's answer to it.
    CHECK(flagsSet() == "1234");
}

TEST_CASE("the developers' logs keep lines by level and category, and sum up what units have dealt and taken")
{
    const LogLines printed;
    QuestInGameLogger log;
    // Below the logger's level, so it is neither printed nor kept.
    log.Trace("too small");
    log.Warn({"turn", "3"}, "Attack");
    log.enableLog = false;
    log.Info("quiet");
    // Switching the log off stops the printing, yet the line is still kept, as the next check
    // shows. A line without a category is filed under Default.
    CHECK(printed.back() == "[QuestInGame],Warn,Attack,turn,3,");
    CHECK(log.CreateLogContent() == "Warn,Attack,turn,3,Info,Default,quiet,");
    // The separator divides level, category and text. The commas inside the text were put there
    // when the line was written.
    CHECK(log.CreateLogContent({"Attack"}, ';') == "Warn;Attack;turn,3,");

    UseSmallWorld(
        {NormalAttack(R"("skillEffectSize1": 2000, "skillType2": 301, "skillMainTarget2": 3, "skillDuration2": 2)")});
    UseParty({{.cardId = 1}});
    ShownBattle battle;
    battle.PlayOnAuto();
    QuestInGameActionLogger actions;
    actions.WriteAction(*battle.model.cardDataList[0], nullptr, {}, battle.lastResults);
    // The status counts down after it was logged. The duration of 2 below proves that the log took
    // a copy of the value.
    battle.lastResults.at(1)->addedStatusEffects.at(0)->ProcessTurn();
    CHECK(actions.summaries().at(1).giveDamages == 2000);
    CHECK(actions.summaries().at(2).takenDamageCount == 1);
    CHECK(std::get<SkillLog>(actions.logs()[0]).results[1].addedStatusEffects[0].duration == 2);
}
