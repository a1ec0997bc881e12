/*
 * Shows and hides small marks around a deck: a balloon with its bonus percentages, and covers over
 * the quest buttons that lift once the deck holds a card.
 */
#include "quest/deck/DeckMarks.h"

#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "quest/deck/DeckQuestUtil.h"

COMPONENT(DeckSpecialEffect)
COMPONENT(ActiveDeckButton)

void DeckSpecialEffect::SetData(int photoPercent, int emblemPercent)
{
    _ballon->SetActive(photoPercent > 0 || emblemPercent > 0);
    _photoText->SetText(photoPercent > 0 ? fmt::format("フォト:{}%", photoPercent) : "");
    _emblemText->SetText(emblemPercent > 0 ? fmt::format("称号:{}%", emblemPercent) : "");
    // The gap belongs between two texts, so one bonus alone leaves it out.
    _space->SetActive(photoPercent > 0 && emblemPercent > 0);
}

void ActiveDeckButton::ShowUnorganizedButton(int tabIndex, int currentDeckNum)
{
    _isShow = false;
    // On another tab the covers stay as they were, while IsShow() already answers false.
    if (tabIndex != 0)
        return;
    // One card is enough: the ids {0, 0, 7} lift the covers, {0, 0, 0} put them back.
    _isShow = std::ranges::any_of(DeckQuestUtil::GetCardIdList(*Store<UserDeck>().GetByDeckNo(currentDeckNum)),
                                  [](int cardId) { return cardId != 0; });
    for (const Ptr<Node>& cover : _questHideButtons)
        cover->SetActive(!_isShow);
}
