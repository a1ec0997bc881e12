/*
 * Builds the state of a battle from its stage row and the player's deck, then answers questions
 * about the units in it. The stage gives the enemies, the deck gives the cards, and numbering
 * comes last because it walks both finished lists. The two lists own the units, while `_units`
 * only points at them, so a unit must not be removed or replaced without renewing that index.
 */
#include "battle/QuestInGameModelManager.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserInfo.h"
#include "battle/DeckCard.h"
#include "battle/QuestInGameUtil.h"
#include "battle/QuestIngameInput.h"
#include "battle/StageKind.h"
#include "masterdata/Master.h"
#include "masterdata/tables/BaseBattleStage.h"
#include "rules/EventCardUtil.h"

QuestInGameModelManager::QuestInGameModelManager(const QuestIngameInput& input)
    : isTutorial(Store<UserInfo>().IsNotCompleteTutorial())
{
    InitStage(input);
    InitCards(input.deckNo, input.eventId);
    NumberUnits();
}

void QuestInGameModelManager::InitStage(const BattleInfo& stage)
{
    const BaseBattleStage* row = FindStage(stage);
    // Without a row the defaults stay: a turn's SP of 1, no names and no enemies.
    if (!row)
        return;
    turnSp = row->turnSp;
    backgroundName = std::to_string(row->bg);
    bgmName = row->bgm;
    // Sections are enemies and the values in one are its phases: "101:102|205" gives enemy 0 with
    // phases 101 and 102, and enemy 1 with phase 205.
    for (const std::vector<int>& phases : QuestInGameUtil::CreateIntJaggedListFromString(row->enemyId, '|', ':'))
        enemyList.push_back(std::make_unique<EnemyData>(static_cast<int>(enemyList.size()), stage.eventId, phases));
}

void QuestInGameModelManager::InitCards(int deckNo, int eventId)
{
    for (const DeckCard& deckCard : DeckCard::AllOf(deckNo))
    {
        CardData& card = *cardDataList.emplace_back(std::make_unique<CardData>(deckCard));
        const auto bonus = EventCardUtil::GetCourtedCardBonus(eventId, card.id());
        card.RaiseBaseStats(bonus.hp, bonus.attack, bonus.defense);
    }
}

void QuestInGameModelManager::NumberUnits()
{
    const auto number = [this](const auto& side)
    {
        int place = 0;
        for (const auto& unit : side)
        {
            _units.push_back(unit.get());
            // Taken after the push, so ids start at 1 and run on across the sides, while
            // `attackOrder` restarts at 0 for each. With five cards and two enemies the enemies
            // get ids 6 and 7 and orders 0 and 1.
            unit->targetId = static_cast<int>(_units.size());
            unit->attackOrder = place++;
        }
    };
    number(cardDataList);
    number(enemyList);
}

bool QuestInGameModelManager::IsGroupMember(int groupId, int memberId) const
{
    return std::ranges::any_of(_units, [=](const auto* unit)
                               { return unit->groupId == groupId && unit->memberId() == memberId; });
}

bool QuestInGameModelManager::CheckAlive(int groupId) const
{
    // A group without units counts as not alive.
    return std::ranges::any_of(_units, [=](const auto* unit) { return unit->groupId == groupId && !unit->isDead(); });
}

int QuestInGameModelManager::survivedNumber() const
{
    return static_cast<int>(std::ranges::count(cardDataList, false, &CardData::isDead));
}

void QuestInGameModelManager::SetAutoPlay(bool on)
{
    _isAutoPlay = on;
    _isAutoPlayUsed = true;
}
