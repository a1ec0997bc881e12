#pragma once

#include "api/userdata/UserDeck.h"
#include "engine/base/Node.h"

class AppSnapController;
class BaseText;

/// The player's decks in a carousel, with all that can be done to the one in view: ui/deck_editor.
class QuestDeckController : public Component
{
public:
    Ptr<BaseText> _textDeckName;
    Ptr<AppSnapController> _appSnapController;
    FIELDS(Component, _textDeckName, _appSnapController)

    /// The deck in view, or what is in it, may have changed.
    Event<> onChange;
    /// The card list of a slot has opened; (0, -1) when the player has closed it.
    Event<int, int> onSlotSelected;

    void CreateQuestDeck(int eventId);
    Row<UserDeckModel> GetCurrentDeck() const;
    void Refresh();
    /// As a tap on that slot does; nothing for (0, -1).
    void OpenIndex(int deckNo, int index);

    Task<> OnClickEditName();
    Task<> OnClickAutoDeck();
    Task<> DeckReset();
    void OnClickChangeDisplay();

private:
    void UpdateDeckInfo();

    int _deckNo = 1;
};
