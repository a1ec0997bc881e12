/*
 * Runs a real battle in a test, with no page and no player. UseParty fills the local stores with a
 * player and a deck, and has to come before a BattleByRules is made. That object is itself the
 * screen of its battle: it creates the Battle and a node with the phases, and answers their calls
 * at once, so that a battle on auto play runs to its end inside PlayOnAuto. A turn limit, kept in
 * _lastTurn, makes endless battles end by retiring.
 */
#pragma once

#include "api/userdata/Store.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserDeck.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserSupporter.h"
#include "battle/Battle.h"
#include "battle/InstantBattleScreen.h"
#include "battle/phases/QuestInGameStateMachineComponent.h"
#include "engine/base/Engine.h"

struct PartyCard : Record
{
    int cardId = 0; // 0: the slot is empty
    int level = 1;
    int evolve = 0;
    std::vector<int> activeSkillIds;
    std::vector<AccessoriesModel> accessories;
    bool supporter = false; // only the last can be lent
    int imageId = 0;
    FIELDS(Record, cardId, level, evolve, activeSkillIds, accessories, supporter)
};

/// Makes the player one who has these cards as deck 1, and nothing else.
inline void UseParty(const std::vector<PartyCard>& party, bool isTutorial = false)
{
    // Everything below adds to the stores, so what an earlier party left there has to go first.
    ServerData::Reset();
    Store<UserInfo>().user =
        MakeRow(UserModel{.id = "me", .tutorialCompletedAt = isTutorial ? "" : "2026-01-01 00:00:00"});
    UserDeckModel deck{.deckNo = 1};
    for (const PartyCard& card : party)
    {
        // The number is the place in the deck, counted before the push: the first card is card1.
        // Empty and lent cards push an empty id, which keeps the places of the others.
        const std::string id = fmt::format("card{}", deck.userCardIds.size() + 1);
        deck.userCardIds.push_back(card.supporter || card.cardId == 0 ? "" : id);
        // Built for own cards too, because the loop below collects the ids of worn accessories in
        // it.
        SupportersModel lent{
            .support_user = {.userId = "friend"},
            .support_user_card = {{}, id, card.cardId, card.level, card.evolve, 0, card.activeSkillIds, card.imageId}};
        std::vector<std::string>& worn = lent.support_user_card.userAccessoryIds;
        for (const AccessoriesModel& one : card.accessories)
        {
            // The size is read before the push, so the first card's accessories are card1-0 and
            // card1-1. The lines after it rely on back() being this new id.
            worn.push_back(fmt::format("{}-{}", id, worn.size()));
            lent.support_user_accessory.push_back({{}, worn.back(), one.accessoryId, one.level});
            if (!card.supporter)
                Store<UserAccessory>().MergedLocalData::Update(
                    {MakeRow(UserAccessoryModel{{}, "me", worn.back(), one.accessoryId, one.level})}, false);
        }
        // A lent card goes to the supporters together with its accessories; an own card is stored
        // under the id that the deck names. An empty slot stores nothing.
        if (card.supporter)
            Store<UserSupporter>().UpdateSupporter(1, MakeRow(lent));
        else if (card.cardId != 0)
            Store<UserCard>().UpdateMap({MakeRow(UserCardModel{{},
                                                               "me",
                                                               id,
                                                               card.cardId,
                                                               card.level,
                                                               0,
                                                               card.evolve,
                                                               0,
                                                               card.activeSkillIds,
                                                               card.imageId,
                                                               worn})},
                                        false);
    }
    Store<UserDeck>().Update({MakeRow(deck)}, true);
}

/// A battle without a page. It tells the server nothing, unless a test says so before it starts.
class BattleByRules : public InstantBattleScreen
{
public:
    // The members are initialised in the order of their declaration: model reads battle, and _node
    // reads phases. Keep that order when fields are moved.
    explicit BattleByRules(const BattleInfo& stage, BattleChance chance = {})
        : battle(std::make_shared<Battle>(QuestIngameInput{stage, 1}, *this, std::move(chance))), model(battle->model),
          phases(Node::Create("Battle", Tree::Root()).Add<QuestInGameStateMachineComponent>()), _node(&phases.GetNode())
    {
        battle->isOfflineMode = true;
        phases.SetBattle(battle);
    }
    // The page goes first, then one frame runs while the battle and this screen still exist, since
    // waiting tasks may refer to them.
    ~BattleByRules() override
    {
        ClosePage();
        Engine::Step(0); // what still waits for a frame ends here
    }

    const std::shared_ptr<Battle> battle;
    QuestInGameModelManager& model;
    QuestInGameStateMachineComponent& phases;
    bool isOver = false; // the page was asked to leave

    /// To the end; the player retires in the turn after the last.
    void PlayOnAuto(int lastTurn = 100)
    {
        // The limit must be set before Start, which can play the whole battle before it returns.
        _lastTurn = lastTurn;
        model.SetAutoPlay(true);
        phases.Start();
    }

    void ClosePage()
    {
        // A test may have closed the page before the destructor does so again.
        if (_node)
            _node->DestroyNow();
    }

    Task<> ResetAttackState() override
    {
        // Auto play would go straight on to the next attack. Switching it off makes the battle
        // wait for a choice, and retiring counts only then.
        if (IsPastLastTurn())
            model.SetAutoPlay(false);
        return {};
    }
    void SetMenuEnable(bool enable) override
    {
        // The menu opens when the player may choose. After PlayOnAuto(20) this retires in turn 21.
        if (enable && IsPastLastTurn())
            phases.Retire();
    }
    Task<> QuestEnd() override
    {
        isOver = true;
        return {};
    }

private:
    bool IsPastLastTurn() const { return model.currentTurn > _lastTurn; }

    Ptr<Node> _node;
    // Battles started without PlayOnAuto have no limit and do not retire by themselves.
    int _lastTurn = std::numeric_limits<int>::max();
};
