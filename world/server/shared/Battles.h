#pragma once

#include "core/util/YarboEnum.h"
#include "masterdata/tables/BaseBattleStage.h"
#include "world/server/shared/Goods.h"

// The one course of all battles. The game decides who wins; the server keeps the books. A handler checks that its stage
// is open to the player, calls one of StartBattle, EndBattle and SkipBattle, and adds what is special to its kind: see
// subjects/Battle.cpp. `user_battle_status` and `user_battle_support_counter` reach the answers by themselves.

namespace server
{

struct Stage
{
    const BaseBattleStage& row;
    BattleStageType type;
    int memberId = 0;
    int eventId = 0;
    int eventStageType = 0;
    int dropPercent = 100; // of what its lots give
};

/// Who goes into a battle.
struct Party : Record
{
    std::vector<int> ownCardIds; // they gain its experience
    int supportCardId = 0;
    FIELDS(Record, ownCardIds, supportCardId)

    /// A borrowed card takes the deck's last slot. Refuses a deck that is not the player's, or empty.
    static Party Of(Call& call, int deckNo, int supportCardId = 0);
    std::vector<int> CardIds() const;
};

/// How a battle has ended, as the game reports it.
struct Outcome
{
    bool isWon = false;
    int turn = 0;
    int survivors = 0;
    Party party;

    /// Whether it fulfils a stage's mission cell such as "3|8"; an empty one it does.
    bool Fulfils(const std::string& mission) const;
};

/// Takes the stamina, which a defeat does not give back. A battle that was still open is forgotten.
void StartBattle(Call& call, const Stage& stage, int deckNo, const std::string& supportUserId, int supportCardId);
void StartBattle(Call& call, const Stage& stage, const auto& post)
{
    StartBattle(call, stage, post.deckNo, post.supportUserId, post.supportCardId);
}

/// Refuses unless this very battle is open. A win is paid as by PayWins, and with support points for a borrowed card.
Outcome EndBattle(Call& call, const Stage& stage, bool isWon, int turn, int survivors);
Outcome EndBattle(Call& call, const Stage& stage, const auto& post)
{
    return EndBattle(call, stage, post.isBattleClear == 1, post.turn, post.survivedNumber);
}

/// Takes the stamina and a ticket for each time, and pays as many wins.
void SkipBattle(Call& call, const Stage& stage, int deckNo, int times, const RewardModel& ticket);

/// A stage's rewards with the numbers that a running campaign makes of them, as its page shows them.
Goods Raised(Goods goods);

/// What every win gives: experience for the player and his cards, the stage's coins and its lots. Tells the missions.
void PayWins(Call& call, const Stage& stage, const Party& party, int times = 1);

/// For the handler to call when the stage was won for the first time.
void PayFirstClear(Call& call, const Stage& stage);

/// Closes the open battle, if there is one, and gives nothing.
void RetireBattle(Call& call);

} // namespace server
