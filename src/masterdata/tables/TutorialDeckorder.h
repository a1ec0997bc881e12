/*
 * Holds the rows of the "/tutorial/deckorder" table, each naming one card by id.
 */
#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

struct DTOTutorialDeckorder : BaseDto
{
    int cardId = 0;
    FIELDS(BaseDto, cardId)
};

class TutorialDeckorderMasterAccessor : public BaseMasterDataAccessor<DTOTutorialDeckorder, "/tutorial/deckorder">
{
};
