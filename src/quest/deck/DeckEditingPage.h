/*
 * Ties a deck editor to the context of its page, so that an open slot survives leaving the page.
 * CreateDecks subscribes to the selection of slots and writes deck number and index into the
 * context, and ReactiveBySceneBack refreshes the editor and opens that slot again.
 */
#pragma once

#include "api/userdata/UserSupporter.h"
#include "quest/deck/QuestDeckController.h"
#include "shell/page/BaseLayoutSceneController.h"

/// A page with the deck editor. Its context remembers the slot whose card list was open, for the player's return.
template<class Context>
class DeckEditingPage : public BaseLayoutSceneController
{
public:
    Ptr<QuestDeckController> _questDeckController;
    FIELDS(BaseLayoutSceneController, _questDeckController)

    void ReactiveBySceneBack() override
    {
        BaseLayoutSceneController::ReactiveBySceneBack();
        _questDeckController->Refresh();
        _questDeckController->OpenIndex(GetContext().selectedDeckNo, GetContext().selectedIndex);
    }

protected:
    Context& GetContext() const { return GetSceneContext<Context>(); }

    void CreateDecks(SupportTab supportCardMode, int eventId)
    {
        // The mode is kept in the shared store, not in the page. Mode and subscription are both in
        // place before the decks are created, so a slot selected during creation is recorded too.
        Store<UserSupporter>().supportCardMode = supportCardMode;
        Keep(_questDeckController->onSlotSelected.Subscribe(
            [this](int deckNo, int index)
            {
                GetContext().selectedDeckNo = deckNo;
                GetContext().selectedIndex = index;
            }));
        _questDeckController->CreateQuestDeck(eventId);
    }
};
