/*
 * Finds the clear rank whose band holds a duo chance's points. If bands overlap, the first row in
 * table order wins.
 */
#include "masterdata/tables/EventKrsCommunicationClearrank.h"

#include "masterdata/Rows.h"

const DTOEventKrsCommunicationClearrank* EventKrsCommunicationClearrankMasterAccessor::GetByPoint(int eventId,
                                                                                                  int point)
{
    return FirstWhere(All(eventId), [point](const DTOEventKrsCommunicationClearrank& band)
                      { return band.min <= point && point <= band.max; });
}
