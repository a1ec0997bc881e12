/*
 * Remembers for each card which picture step is shown, beginning with 0.
 */
#include "api/localsave/LocalDataCardCollection.h"

#include "api/localsave/Entries.h"
#include "api/localsave/FirstMember.h"

LocalDataCardCollection::LocalDataCardCollection() : selectedMemberId(FirstMemberId()) {}

int LocalDataCardCollection::GetSelectedExceed(int cardId)
{
    if (const SelectPhotoItem* item = Entries::Find(selectPhotoList, &SelectPhotoItem::cardId, cardId))
        return item->selectedExceed;
    // Reading can write: an unknown card gets a saved entry here, so the next call finds it and
    // does not save again.
    SetSelectedExceed(cardId, 0);
    return 0;
}

void LocalDataCardCollection::SetSelectedExceed(int cardId, int exceed)
{
    Entries::FindOrAdd(selectPhotoList, &SelectPhotoItem::cardId, cardId).selectedExceed = exceed;
    Save();
}
