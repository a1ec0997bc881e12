// Battles that are left to chance: in what their units can do, and in what the player's fingers do.

#include "battle/Battle.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "battleview/QuestInGameViewManager.h"
#include "battleview/QuestIngameLayoutSceneController.h"
#include "battleview/units/QuestCardMember.h"
#include "battleview/units/QuestCardStatusUnit.h"
#include "battleview/units/StatusEffectUnit.h"
#include "engine/base/AtExit.h"
#include "engine/base/Engine.h"
#include "engine/base/Random.h"
#include "engine/view/ui/Stage.h"
#include "engine/view/ui/Touch.h"
#include "shell/contexts/BattleContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/YarboUiPopupManager.h"
#include "tests/journeys/run/Verb.h"

#include <SDL2/SDL.h>

namespace
{

using Page = QuestIngameLayoutSceneController;

// Random choices that repeat with the seed. Both ends of a range are included here, unlike in
// RandomGenerator.
class Chance
{
public:
    explicit Chance(int seed) : _random(seed) {}

    int Int(int least, int most) { return _random.Int(least, most + 1); }
    // A value listed several times is drawn more often: {0, 0, 0, 1} gives 1 in a quarter of the
    // cases.
    int OneOf(std::initializer_list<int> values) { return values.begin()[Int(1, static_cast<int>(values.size())) - 1]; }

    /// Gives every unit other skills, with effects of all kinds.
    void Rearm(const QuestInGameModelManager& model)
    {
        for (const InGameBasicStatsBase* unit : model.units())
        {
            for (const auto& skill : unit->activeSkills())
            {
                // The cost can only fall: a skill of 12 with a draw of 17 stays at 12, with a draw
                // of 5 it drops to 5.
                skill->sp = std::min(skill->sp, Int(0, 20));
                for (BranchSkillData& branch : skill->branchData)
                {
                    branch.effects = Effects();
                    branch.skillRank = OneOf({0, 0, 0, 1});
                    branch.templateId = SkillTemplateId(OneOf({1, 1, 12, 42}));
                }
            }
            for (const auto& skill : unit->passiveSkills())
            {
                skill->effectList = Effects();
                skill->startCondition = PassiveSkillTrigger(OneOf({1, 4, 6, 7}));
                // Only the Hp trigger gets a value to compare with; the others get 0.
                skill->conditionValue = skill->startCondition == PassiveSkillTrigger::Hp ? 80 : 0;
                skill->skillCount = 3;
            }
        }
    }

private:
    SkillEffects Effects()
    {
        // One to three empty places, each of which then receives an effect object of its own.
        SkillEffects effects(Int(1, 3));
        std::ranges::generate(effects, [this] { return std::make_shared<SkillEffect>(Effect()); });
        return effects;
    }

    SkillEffect Effect()
    {
        const auto condition = [this] { return std::to_underlying(_random.Pick(allStatusConditions)); };
        // One of seven is picked, and the range from 101 to 112 stands there twice to come up more
        // often. All entries are drawn each time, from left to right, so the sequence of random
        // numbers does not depend on which one wins.
        const int type = OneOf({Int(101, 112), Int(101, 112), condition(), Int(501, 509), Int(601, 605), Int(201, 204),
                                OneOf({306, 311, 406, 411, 412})});
        // Type 411 gives 411 / 100 - 1 = 3 and so 10201. A type outside 100 to 699 would make at()
        // throw.
        constexpr std::array looks{10001, 10071, 10101, 10201, 10301, 10401}; // by the type's hundreds
        return {.skillType = SkillEffectType(type),
                .mainTarget = SkillMainTarget(type < 200 ? 1 : Int(1, 6)),
                .subTarget = SkillSubTarget(OneOf({0, 10, 20, 50})),
                .skillNum = Int(0, 3),
                .effectSize = OneOf({Int(1, 30), Int(1, 100)}),
                .effectSubSize = type == 105 ? "0|150" : std::to_string(OneOf({0, 0, 50})),
                .odds = OneOf({0, 0, 70}),
                .duration = Int(0, 3),
                .critical = Int(0, 50),
                .visualEffectId = looks.at(type / 100 - 1)};
    }

    RandomGenerator _random;
};

// Both sides are put into words by this one function, so comparing them is comparing strings, and
// the message can show both. The map puts the conditions in the same order on either side.
std::string Describe(int hp, int sp, const std::map<int, int>& statuses)
{
    std::string text = fmt::format("HP {}, SP {}", hp, sp);
    for (const auto& [condition, count] : statuses)
        text += fmt::format(", {} x {}", count, condition);
    return text;
}

void CompareUnit(const QuestMemberBase& view)
{
    const InGameBasicStatsBase& unit = view.stats();
    const IMemberStatusUnit& status = view.statusUnit();
    // The rules hold one entry per effect, while an icon stands for several: two effects of one
    // condition match a single icon with a count of 2. An icon with a count of 0 still makes an
    // entry here, and so a difference.
    std::map<int, int> statuses, icons;
    for (const auto& effect : unit.statusEffects())
        statuses[std::to_underlying(effect->condition)]++;
    for (const auto& icon : status.statusEffectUnit().conditions())
        icons[std::to_underlying(icon.condition)] += icon.count;

    std::string held = Describe(unit.hp(), unit.sp(), statuses);
    std::string shown = Describe(status.hpDisplayedValue(), status.spDisplayedValue(), icons);
    // Only cards show their maximum, death and freezing in this way; other units are compared by
    // HP, SP and conditions alone.
    if (const auto* card = dynamic_cast<const QuestCardMember*>(&view))
    {
        held += fmt::format(", at most {}, down: {}, frozen: {}", unit.maxHp, unit.isDead(), unit.isFreeze());
        shown += fmt::format(", at most {}, down: {}, frozen: {}", card->cardStatusUnit().maxHpValue(),
                             card->cardStatusUnit().isDead(), card->viewState() == QuestMemberViewState::Freeze);
    }
    if (shown != held)
        throw std::runtime_error(fmt::format("unit {} shows {}; the rules hold {}", unit.targetId, shown, held));
}

/// False when the battle is over instead.
bool WaitForSelection(Player& player, const Battle& battle, int turn)
{
    // The number of the turn is checked too, because targeting being enabled does not tell the new
    // turn from the one before.
    const auto isOpen = [&] { return battle.isTargetingEnabled && battle.model.currentTurn == turn; };
    // Waits in portions of one second, so that a cut-in that holds up the battle can be tapped
    // away in between. It gives up after about ten minutes.
    for (int second = 0; !Player::StepUntil([&] { return isOpen() || battle.model.isBattleEnd; }, 1); second++)
    {
        if (second == 600)
            throw std::runtime_error(fmt::format("turn {} does not come", turn));
        if (Screen::Find({"StopperCutIn"}))
            player.Do("tap @640,200");
    }
    return isOpen();
}

void CompareUnits(const Page& page)
{
    for (const InGameBasicStatsBase* unit : page.modelManager().units())
        CompareUnit(page.viewManager().GetTargetView(unit->targetId));
}

/// Whether it has come to its end; otherwise it is given up.
bool PlayAndCompare(Player& player, Chance& chance, Ptr<Page> page)
{
    constexpr int turns = 5;
    // Held here as well as by the page, so that the battle can still be read when the page lets go
    // of it.
    const std::shared_ptr<Battle> battle = page->battle();
    WaitForSelection(player, *battle, 1);
    // Done once the first selection is open and before any skill is chosen, so every turn is
    // played with the new skills.
    chance.Rearm(battle->model);
    page->SetGameSpeed(InGameSpeed(chance.OneOf({1, 2, 2})));
    for (int turn = 1; turn <= turns; turn++)
    {
        // The dead choose nothing. Each living card needs at least one active skill, as the index
        // is drawn from 1 to their number, less one.
        for (const auto& card : battle->model.cardDataList)
            if (!card->isDead())
                card->selectedSkillIndex = chance.Int(1, static_cast<int>(card->activeSkills().size())) - 1;
        page->stateMachine().StartTurn();
        // After the fifth turn it still waits for the sixth to open, so that the results of the
        // last one are compared too.
        if (!WaitForSelection(player, *battle, turn + 1))
        {
            // The battle can be over in the model before the page has shown it all; the comparison
            // waits for the change of scene, or 120 seconds at most.
            Player::StepUntil([&] { return battle->screen().IsSceneChanging(); }, 120);
            CompareUnits(*page);
            return true;
        }
        CompareUnits(*page);
    }
    // Ends a battle that has outlasted its turns, as the caller waits for the page to go.
    page->stateMachine().Retire();
    return false;
}

/// random-battles COUNT STAGE...
void RandomBattles(Player& player, const Step& step)
{
    // Nothing is drawn while the battles run. The old function comes back however this one is
    // left, also by an exception.
    const AtExit drawAgain([draw = std::exchange(Engine::draw, nullptr)] { Engine::draw = draw; });
    int ended = 0;
    for (int seed = 1; seed <= step.Number(0); seed++)
    {
        // The number of the battle is its seed, so the one named in a message can be played again
        // the same way.
        Chance chance(seed);
        // The first thing is COUNT and the stages follow, so the draw begins at 1 and at least one
        // stage must be given.
        const int stage = static_cast<int>(step.Number(chance.Int(1, static_cast<int>(step.things.size()) - 1)));
        player.Do("prepare stamina 50");
        // Stage 12034 belongs to member 12034 / 1000 = 12.
        OpenPage(QuestIngameSceneContext{.memberId = stage / 1000, .battleId = stage, .deckNo = chance.Int(1, 2)},
                 {.recordHistory = false});
        player.Do("wait StartTurn");
        const Ptr<Page> page = Tree::FindFirst<Page>();
        ended += PlayAndCompare(player, chance, page);
        // The pointer turns empty when the page is destroyed, which is what is waited for.
        if (!Player::StepUntil([&] { return !page; }, 60))
            throw std::runtime_error(fmt::format("battle {} does not end", seed));
        player.Rest();
        if (!Screen::Find({"MyPage"}))
            player.Do("open MyPageSceneContext");
    }
    // Battles that were given up do not count. This makes sure that the end of a battle is tested
    // as well, and it means that COUNT must be at least 3.
    if (ended < 3)
        throw std::runtime_error(fmt::format("only {} of the battles have had a last turn", ended));
}

/// Two fingers and the back key, without pause, until the battle is over. Only what popups ask is left unanswered.
void Fumble(Player& player, const Step& step)
{
    Chance chance(static_cast<int>(step.Number(0)));
    const Ptr<Page> page = Tree::FindFirst<Page>();
    const std::shared_ptr<Battle> battle = page->battle();
    // One touch in three lands on any pixel of 1280 x 720, the others on a control; without
    // controls all of them land anywhere.
    const auto somewhere = [&]
    {
        const auto controls = Screen::Controls();
        if (controls.empty() || chance.Int(0, 2) == 0)
            return Screen::FromPixels(
                {static_cast<float>(chance.Int(0, 1279)), static_cast<float>(chance.Int(0, 719))});
        return controls[chance.Int(1, static_cast<int>(controls.size())) - 1].second;
    };

    const auto send = [](SDL_EventType type, int id, Vec2 point)
    {
        // SDL wants fingers from 0 to 1, counted from the top left, while points on the stage
        // start at its centre with y upwards. On a stage of 1280 x 720, (320, 180) becomes 0.75
        // and 0.25.
        const Vec2 size = Stage::Size();
        SDL_Event event{
            .tfinger = {.type = type, .fingerId = id, .x = point.x / size.x + 0.5f, .y = 0.5f - point.y / size.y}};
        SDL_PushEvent(&event);
    };

    // Where each finger rests; empty while it is lifted. This keeps the events in order: no finger
    // moves or lifts before it has touched.
    std::array<std::optional<Vec2>, 2> fingers;
    int turn = 0;
    double turnBegan = 0;
    while (!battle->model.isBattleEnd)
    {
        if (std::exchange(turn, battle->model.currentTurn) != turn || turnBegan == 0)
            turnBegan = Clock::Now();
        if (Clock::Now() > turnBegan + 180)
            throw std::runtime_error(fmt::format("the battle has stopped in turn {}", turn));

        const int id = chance.Int(0, 1);
        std::optional<Vec2>& finger = fingers[id];
        // An open popup only ever gets the back key. Otherwise a lifted finger comes down, and a
        // resting one moves in one case of four and lifts in the rest, at the place where it last
        // was.
        if (YarboUiPopupManager::Instance()->HasOpen() || chance.Int(0, 30) == 0)
            player.Back();
        else if (!finger)
            send(SDL_FINGERDOWN, id, *(finger = somewhere()));
        else if (chance.Int(0, 3) == 0)
            send(SDL_FINGERMOTION, id, *(finger = somewhere()));
        else
            send(SDL_FINGERUP, id, *std::exchange(finger, {}));
        Player::StepFor(chance.OneOf({0, 1, 1, 3, 8}) * Player::frame);
    }
    // The battle may end while a finger is still down, and the steps that follow must not inherit
    // that touch.
    Touch::ReleaseAll();
}

const Verb UNNAMED[]{{"random-battles", RandomBattles}, {"fumble", Fumble}};

} // namespace
