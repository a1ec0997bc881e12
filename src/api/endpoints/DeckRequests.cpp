/*
 * Puts the decks from the answer, not the posted values, into the UserDeck store.
 */
#include "api/endpoints/DeckRequests.h"

void DeckUpdateRequest::OnYarboReceiveData()
{
    Store<UserDeck>().Update(GetResultBody().user_deck, false);
}
