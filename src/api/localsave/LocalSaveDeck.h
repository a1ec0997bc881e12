/*
 * Remembers the last quest deck and what the deck page shows on its cards; both changes save at
 * once.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// What the deck page shows on the cards.
NAMED_ENUM(DeckDisplayType, int, ACCESSORY = 0, STATUS = 1)

struct LocalSaveDeck : LocalSaveSingleton<LocalSaveDeck>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveDeck";

    int questLastDeckIndex = 0;
    DeckDisplayType disaPlayType = DeckDisplayType::ACCESSORY;
    FIELDS(Record, questLastDeckIndex, disaPlayType)

    void ChangeDisplayType()
    {
        // Switches between two values; a third one in the enum would lead to ACCESSORY and not be
        // reached from here.
        disaPlayType =
            disaPlayType == DeckDisplayType::ACCESSORY ? DeckDisplayType::STATUS : DeckDisplayType::ACCESSORY;
        Save();
    }
    void SetQuestLastDeckIndex(int index)
    {
        // Stored as given, without a check against the number of decks.
        questLastDeckIndex = index;
        Save();
    }
};
