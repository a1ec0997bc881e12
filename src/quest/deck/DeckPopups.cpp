/*
 * Fills the popup that lists the skills of a deck's cards, one cell for each card, and registers
 * the popup for a deck reset. SetData passes the deck's cards to the list, and each cell looks up
 * the skills of its own card.
 */
#include "quest/deck/DeckPopups.h"

#include "api/userdata/UserCard.h"
#include "controls/icon/CardSUnit.h"
#include "controls/list/ListCell.h"
#include "controls/list/ScrollRectView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/CardActiveskill.h"
#include "masterdata/tables/CardPassiveskill.h"
#include "quest/deck/DeckQuestUtil.h"

class QuestDeckSkill : public WaitingListCell<Row<UserCardModel>>
{
public:
    Ptr<CardSUnit> _cardUnit;
    Ptr<BaseText> _activeSkills;
    Ptr<BaseText> _passiveSkills;
    FIELDS(WaitingListCell, _cardUnit, _activeSkills, _passiveSkills)

protected:
    Task<> Fill(Row<UserCardModel> card) override
    {
        _activeSkills->SetText(Names(Store<UserCard>().GetActiveSkill(card->cardId)));
        _passiveSkills->SetText(Names(Store<UserCard>().GetPassiveSkill(card->cardId)));
        return _cardUnit->SetData({card->cardId, card->imageId});
    }

private:
    template<class Skill>
    static std::string Names(const std::vector<CardUtil::SkillData<Skill>>& skills)
    {
        std::string names;
        // Entries without a skill are skipped and add no separator: "A", none, "B" gives "A / B".
        for (const auto& one : skills)
            if (one.skill)
                names += (names.empty() ? "" : " / ") + one.skill->name;
        return names;
    }
};
COMPONENT(QuestDeckSkill)
COMPONENT(DeckResetPopup)
COMPONENT(DeckSkillConfirmPopup)

void DeckSkillConfirmPopup::SetData(DeckType deckType, int deckNum)
{
    _questDeckSkill->GetNode().SetActive(deckType == DeckType::QuestDeck);
    auto cards = DeckQuestUtil::GetCardList(*Store<UserDeck>().GetByDeckNo(deckNum));
    // Empty slots come as null rows, and Fill reads its card without a check, so they must go
    // first.
    std::erase(cards, nullptr);
    _questDeckSkill->SetItems(std::move(cards));
}
