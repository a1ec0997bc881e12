// Lets the rules play every stage of the local game. Whoever changes enemies, cards or skills sees here what it does.

#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BattleLoveBranch.h"
#include "masterdata/tables/BattleLoveMember.h"
#include "masterdata/tables/BattleMaterialQuestStage.h"
#include "masterdata/tables/EventKrsDate.h"
#include "masterdata/tables/EventKrsQuest.h"
#include "masterdata/tables/EventKrsRewardEmotion.h"
#include "masterdata/tables/EventKrsSpecialdate.h"
#include "masterdata/tables/EventMesLoverank.h"
#include "masterdata/tables/EventMesQuestStage.h"
#include "masterdata/tables/EventMesStoryConditionLoverank.h"
#include "masterdata/tables/EventSmrFlashbattleStage.h"
#include "masterdata/tables/EventSmrQuestStage.h"
#include "masterdata/tables/EventSmrQuestStorygauge.h"
#include "masterdata/tables/Events.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/TutorialDeckorder.h"
#include "masterdata/tables/UserLevel.h"
#include "tests/TemporaryFolder.h"
#include "tests/battle/BattleByRules.h"
#include "tests/support/SourcePath.h"
#include "world/server/World.h"

namespace
{
// A row of whichever stage table, reduced to what the checks ask. AddStages fills the fields by
// position and the first test unpacks them by position, so a new or moved field has to be followed
// in both places.
struct Stage
{
    BattleInfo info;
    int difficulty;
    bool isHard;            // of the highest difficulty in its table
    bool isLast;            // the goal of an event, for a deck that was raised well
    bool endsRoute = false; // the last battle of a love route, and its turning point
};

// Serves as isLast for tables without a final goal. It takes the base row, so it fits tables of
// different row types.
bool Never(const BaseBattleStage&)
{
    return false;
}

// Appends the rows that one table holds under the given keys. The info comes by value: type,
// member and event stay the same for the whole table, and the copy gets a new battleId before each
// push.
template<class Accessor, class... Keys>
void AddStages(std::vector<Stage>& stages, BattleInfo info, auto isLast, Keys... keys)
{
    // AllStages tries every event with each event table, so a combination without rows is to be
    // expected and adds nothing.
    if (!Master<Accessor>().IsExists(keys...))
        return;
    const auto& rows = Master<Accessor>().All(keys...);
    for (const auto& row : rows)
    {
        info.battleId = row.id;
        // The highest among the rows under these keys. With difficulties 1, 2 and 3 the row of 3
        // is hard; where each row has difficulty 1, none is.
        const int highest = std::ranges::max(rows, {}, &BaseBattleStage::difficulty).difficulty;
        // A branch stage ends a route by its type. A table with a stageId replaces that answer:
        // there the rows with the largest stageId end it. The projection names
        // DTOBattleLoveMember, so another table with such a column would need a projection of its
        // own.
        bool endsRoute = info.stageType == BattleStageType::Branch;
        if constexpr (requires { row.stageId; })
            endsRoute = row.stageId == std::ranges::max(rows, {}, &DTOBattleLoveMember::stageId).stageId;
        stages.push_back(
            {info, row.difficulty, row.difficulty > 1 && row.difficulty == highest, isLast(row), endsRoute});
    }
}

std::vector<Stage> AllStages()
{
    using Type = BattleStageType;
    // These three pick the rows that the first test gives to its best deck and expects the raised
    // deck to lose.
    const auto isHardest = [](const BaseBattleStage& row) { return row.difficulty == 3; };
    const auto isBeyond = [](const BaseBattleStage& row) { return row.difficulty == 4; };
    const auto endsLane = [](const DTOEventSmrQuestStage& row) { return row.level == 5; };
    std::vector<Stage> stages;
    AddStages<BattleLoveBranchMasterAccessor>(stages, {Type::Branch}, Never);
    AddStages<BattleMaterialQuestStageMasterAccessor>(stages, {Type::Material}, Never);
    for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
    {
        // The fourth value of BattleInfo, where one is given, tells the stage tables of one event
        // apart, like kind below. The battleId is left out because AddStages sets it.
        AddStages<EventMesQuestStageMasterAccessor>(stages, {Type::Event, 0, event.id}, isBeyond, event.id);
        AddStages<EventSmrQuestStageMasterAccessor>(stages, {Type::Event, 0, event.id, 1}, endsLane, event.id);
    }
    for (const DTOMember& member : Master<MemberMasterAccessor>().All())
    {
        AddStages<BattleLoveMemberMasterAccessor>(stages, {Type::Normal, member.id}, Never, member.id);
        // The tables below are keyed by event and member together, so each pair is tried.
        for (const DTOEvents& event : Master<EventsMasterAccessor>().All())
        {
            const auto of = [&](int kind) { return BattleInfo{Type::Event, member.id, event.id, kind}; };
            AddStages<EventSmrFlashbattleStageMasterAccessor>(stages, of(2), isHardest, event.id, member.id);
            AddStages<EventKrsQuestMasterAccessor>(stages, of(1), Never, event.id, member.id);
            AddStages<EventKrsDateMasterAccessor>(stages, of(2), Never, event.id, member.id);
            AddStages<EventKrsSpecialdateMasterAccessor>(stages, of(3), isHardest, event.id, member.id);
        }
    }
    return stages;
}

// Gives every card the same level and rank and no accessories, so that two decks made here differ
// by their cards, their level and their rank alone.
std::vector<PartyCard> Deck(std::vector<int> cardIds, int level, int rank = 0)
{
    std::vector<PartyCard> deck;
    for (const int cardId : cardIds)
    {
        std::vector<int> skills = CardUtil::GetActiveSkillIds(cardId, level, rank);
        // Keeps the first skills up to the limit: of four skills with a limit of three, the fourth
        // is dropped. The min matters for a card with fewer skills, where resize would otherwise
        // append skills with id 0.
        skills.resize(std::min<std::size_t>(skills.size(), Constant::CARD_ACTIVESKILL_MAX_COUNT()));
        deck.push_back({.cardId = cardId, .level = level, .evolve = rank, .activeSkillIds = skills});
    }
    return deck;
}

std::vector<int> FirstCardIds()
{
    std::vector<int> ids;
    for (const DTOTutorialDeckorder& row : Master<TutorialDeckorderMasterAccessor>().All())
        ids.push_back(row.cardId);
    // A longer list is cut to the size of a deck. A shorter one would be filled up with 0, which
    // PartyCard takes for an empty slot.
    ids.resize(Constant::DECK_SLOT_MAX_COUNT());
    return ids;
}

/// Of ten battles on auto play.
int Wins(const BattleInfo& stage, const std::vector<PartyCard>& deck)
{
    // Party and seed are set once for all ten battles. The battles go on through one sequence of
    // random numbers, so they can take different courses, while each call starts again from the
    // same numbers and its count can be compared with that of another deck.
    UseParty(deck);
    Random::Seed(1);
    int wins = 0;
    for (int i = 0; i < 10; i++)
    {
        BattleByRules battle(stage);
        // A battle that is not decided after 30 turns ends in turn 31, when the player retires,
        // and adds no win.
        battle.PlayOnAuto(30);
        wins += battle.model.isClear;
    }
    return wins;
}
} // namespace

TEST_CASE("the first deck wins the first stages on auto play; a love route's end asks for a little ink, the hard ones "
          "for more")
{
    const TemporaryFolder folder;
    // The tables come straight from the source tree, so a changed row is tested as it stands. Data
    // and content point to the temporary folder instead, which keeps the test out of the source
    // tree.
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    const std::vector<int> firstCardIds = FirstCardIds();
    const auto first = Deck(firstCardIds, 1);
    const auto inked = Deck(firstCardIds, 5);   // an evening's ink
    const auto raised = Deck(firstCardIds, 30); // nothing has to be drawn from the gacha
    const auto best = Deck({10131, 10231, 10331, 10431, 10531}, 50);

    const std::vector<Stage> stages = AllStages();
    // Without stages the loop below would pass without a single check.
    REQUIRE(stages.size() > 100);
    for (const auto& [stage, difficulty, isHard, isLast, endsRoute] : stages)
    {
        const std::string name =
            fmt::format("battle {} of member {} in event {}", stage.battleId, stage.memberId, stage.eventId);
        CAPTURE(name);
        // The bounds leave room for luck: 8 of 10 means that a deck is strong enough, 2 of 10 that
        // it is not. A last stage must meet both, won by the best deck and lost by the raised one.
        CHECK(Wins(stage, isLast ? best : raised) >= 8);
        if (isLast)
            CHECK(Wins(stage, raised) <= 2);
        // The easiest stages are meant for the first deck; at the end of a route it is the inked
        // one that has to win.
        if (difficulty == 1)
            CHECK(Wins(stage, endsRoute ? inked : first) >= 8);
        // Branch stages end a route too, but the test for Normal leaves them out. An easy last
        // love battle is thus held from two sides: at least 8 wins at level 5 and at most 5 at
        // level 1.
        if (isHard)
            CHECK(Wins(stage, first) <= 2);
        else if (endsRoute && stage.stageType == BattleStageType::Normal)
            CHECK(Wins(stage, first) <= 5); // with every favourite, the third battle leads to the ink
    }
}

TEST_CASE("of a card's four skills, the three that suit the deck win the hard love battles twice as often")
{
    const TemporaryFolder folder;
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    // Deck keeps the first skills of each card, so this party fights with whatever comes first in
    // the list, without a choice.
    const auto plain = Deck(FirstCardIds(), 22, 3);
    auto chosen = plain;
    const int healer = chosen[2].cardId;
    chosen[2].activeSkillIds = CardUtil::GetActiveSkillIds(healer, 22, 3);
    // The healer's full list is fetched again and loses its first skill. With four skills, plain
    // has the first three and chosen the last three; the other cards are the same in both decks.
    chosen[2].activeSkillIds.erase(chosen[2].activeSkillIds.begin()); // saves his SP for everybody's HP

    int winsOfPlain = 0;
    int winsOfChosen = 0;
    for (const DTOMember& member : Master<MemberMasterAccessor>().All())
    {
        // The last row of a member is taken as the hard battle, so this depends on the order of
        // the rows in the table.
        const int battleId = Master<BattleLoveMemberMasterAccessor>().All(member.id).back().id;
        const BattleInfo stage{.stageType = BattleStageType::Normal, .memberId = member.id, .battleId = battleId};
        winsOfPlain += Wins(stage, plain);
        winsOfChosen += Wins(stage, chosen);
    }
    // The lower bound gives the comparison its meaning: with no win on either side the two checks
    // below would hold as well. The division drops the half: 7 plain wins ask for at least 10
    // chosen ones and allow 21.
    CHECK(winsOfPlain >= 6);
    CHECK(winsOfChosen >= winsOfPlain * 3 / 2);
    CHECK(winsOfChosen <= winsOfPlain * 3); // nobody has to know the one right choice
}

TEST_CASE("in the last stages of the lane story event the attribute decides between two decks that are equally raised")
{
    const TemporaryFolder folder;
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    using enum AttributeType;
    // The last two cards are the same in every deck. What decides between the decks is their first
    // three cards.
    const std::map<AttributeType, std::vector<int>> cardIds = {{Love, {10131, 10621, 10411, 10431, 10231}},
                                                               {Intelligent, {10331, 10121, 10611, 10431, 10231}},
                                                               {Casual, {10531, 10321, 10111, 10431, 10231}}};
    // The key is the attribute of the stage, the pair names the deck that must win there and the
    // one that must lose. Against a Love stage the Intelligent deck needs 8 wins and the Casual
    // one may have 2.
    const std::map<AttributeType, std::pair<AttributeType, AttributeType>> strongAndWeak = {
        {Love, {Intelligent, Casual}}, {Casual, {Love, Intelligent}}, {Intelligent, {Casual, Love}}};
    for (const DTOEventMesQuestStage& row : Master<EventMesQuestStageMasterAccessor>().All(902))
        if (row.difficulty == 4)
        {
            CAPTURE(row.id);
            const BattleInfo stage{BattleStageType::Event, 0, 902, 0, row.id};
            const auto [strong, weak] = strongAndWeak.at(AttributeType(row.attribute));
            CHECK(Wins(stage, Deck(cardIds.at(strong), 45)) >= 8);
            CHECK(Wins(stage, Deck(cardIds.at(weak), 45)) <= 2);
        }
}

TEST_CASE("who spends one full bar of stamina a day misses no talk and no chapter of an event")
{
    const TemporaryFolder folder;
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    const int bar = Master<UserLevelMasterAccessor>().Find(6)->maxStamina; // the level of the first evening

    // The talk of a day asks for three hearts on that day.
    for (const int memberId : {101, 104, 105})
        for (int day = 1; day <= 6; day++)
        {
            CAPTURE(memberId);
            CAPTURE(day);
            // The member's first quest is the measure for what a heart costs in stamina.
            const DTOEventKrsQuest& quest = Master<EventKrsQuestMasterAccessor>().All(901, memberId).front();
            const int hearts = 3 * Master<EventKrsRewardEmotionMasterAccessor>().GetHeartMax(901, memberId, day);
            // Hearts divided by what one quest gives are the quests needed, and each costs its
            // stamina. Multiplying first leaves the rounding to the last step: 100 hearts at 10
            // stamina for 30 hearts come to 33.
            CHECK(hearts * quest.stamina / quest.emotionExperience <= bar);
        }

    // One ending, also for who begins in the second week
    const DTOEventMesQuestStage& letter = Master<EventMesQuestStageMasterAccessor>().All(902).front();
    // The last condition of the story names the rank to reach, and the rank table turns it into
    // points. Six bars stand for six days of play.
    const int rank = Master<EventMesStoryConditionLoverankMasterAccessor>().All(902).back().number;
    const int points = Master<EventMesLoverankMasterAccessor>().FindRank(902, rank)->eventPoint;
    CHECK(points * letter.stamina / letter.eventPoint <= 6 * bar);

    // All three lanes
    const DTOEventSmrQuestStage& walk = Master<EventSmrQuestStageMasterAccessor>().All(903).front();
    // Later rows overwrite earlier ones, so each lane is left with the total of its last step in
    // the table.
    std::map<int, int> gauges;
    for (const DTOEventSmrQuestStorygauge& step : Master<EventSmrQuestStorygaugeMasterAccessor>().All(903))
        gauges[step.laneId] = step.totalStoryGaugeExperience;
    CHECK(gauges.size() == 3);
    for (const auto& [laneId, gauge] : gauges)
        CHECK(gauge * walk.stamina / walk.storyGaugeEffect <= 6 * bar);
}

// The guide waits for these in this order, and the battle waits for the guide: any other course would hold both.
TEST_CASE("with every favourite the tutorial's battle changes phase in its second turn and is won in its third")
{
    const TemporaryFolder folder;
    server::World({.data = folder.path, .content = folder.path, .tables = SourcePath("world/tables")}).LoadContent();
    for (const DTOMember& member : Master<MemberMasterAccessor>().All())
    {
        CAPTURE(member.id);
        // Sets up a player who has not finished the tutorial, anew for each member, so that
        // nothing is left over from the battle before.
        UseParty(Deck(FirstCardIds(), 1), true);
        const int battleId = Master<BattleLoveMemberMasterAccessor>().Find(member.id, 0, QuestDifficulty::NORMAL)->id;
        BattleByRules battle({.stageType = BattleStageType::Normal, .memberId = member.id, .battleId = battleId});
        // A reference to the battle's own map: the test sees what the phases set and answers the
        // battle by setting flags itself. A flag that nobody has set reads as 0.
        std::map<int, int>& flags = battle.model.tutorialFlags;
        // Phases that wait for the next frame go on only when the engine steps. Five frames
        // without any time passing are enough for what is checked here.
        const auto settle = []
        {
            for (int frame = 0; frame < 5; ++frame)
                Engine::Step(0);
        };
        // The choice must be on the card before the turn starts. Too few SP stop the test here,
        // since the battle would then take another course than the guide expects.
        const auto useSkillOf = [&](int place)
        {
            CardData& card = *battle.model.cardDataList.at(place);
            REQUIRE(card.sp() >= card.GetMinSkillSp());
            card.selectedSkillIndex = 1;
            battle.phases.StartTurn();
            settle();
        };

        battle.phases.Start();
        // The first turn is played without choosing a skill.
        battle.phases.StartTurn();
        settle();
        CHECK(flags[TutorialFlag::secondTurn] == 1);
        useSkillOf(0);
        CHECK(flags[TutorialFlag::stopperHandled] == 1);
        // The test takes the part of the guide. The battle holds after the change of phase until
        // this flag is set, and the third turn comes after that.
        flags[TutorialFlag::stopperExplained] = 1;
        settle();
        CHECK(flags[TutorialFlag::thirdTurn] == 1);
        useSkillOf(1);
        CHECK(battle.model.isClear);
    }
}
