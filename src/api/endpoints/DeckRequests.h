/*
 * Describes the request that saves one deck. The post replaces name and cards together, and the
 * answer's deck rows go to the UserDeck store.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/userdata/UserDeck.h"

struct DeckUpdatePostData : BaseYarboPostBody
{
    int deckNo = 0;
    std::string name;
    // Position carries meaning, so an empty place must be sent and not dropped: {"a", "", "b"}
    // keeps b in the third place.
    std::vector<std::string> userCardIds; // in the deck's order; an empty text is an empty place
    FIELDS(BaseYarboPostBody, deckNo, name, userCardIds)
};

struct DeckUpdateResponse : BaseYarboResponse
{
    Rows<UserDeckModel> user_deck;
    FIELDS(BaseYarboResponse, user_deck)
};

class DeckUpdateRequest : public BaseYarboStandardRequest<"api/deck/update", DeckUpdatePostData, DeckUpdateResponse>
{
    void OnYarboReceiveData() override;
};
