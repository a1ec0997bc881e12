#pragma once

#include "controls/list/ListCell.h"

class QuestDeckCardUnit;

struct DeckInView
{
    int deckNo = 0;
    int eventId = 0; // of the page
};

/// One deck in the carousel, and the editing of its slots. It shows what the stores hold, and changes nothing but them.
class QuestDeckUnit : public ListCell<DeckInView>
{
public:
    std::vector<Ptr<QuestDeckCardUnit>> _cardList;
    FIELDS(ListCell, _cardList)

    Task<> OnClickCard(int index);
    Task<> OnLongTapCard(int index);

protected:
    void UpdateContent(const DeckInView& deck) override;
};
