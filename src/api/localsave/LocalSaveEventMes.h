#pragma once

#include "core/corelib/LocalSaveSingleton.h"

struct LocalSaveEventMes : LocalSaveSingleton<LocalSaveEventMes>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveEventMes";

    std::string ChallengePopupOpenTime; // when it last opened by itself; empty: never
    bool isSawLastChapterUnlockDirection = false;
    FIELDS(Record, ChallengePopupOpenTime, isSawLastChapterUnlockDirection)

    void SaveChallengePopupOpenTime();
    /// Whether the popup has opened by itself on this calendar day.
    bool IsOpenForceChallengePopup() const;

    void ResetSawLastChapterUnlockDirectionFlag() { SetSawLastChapterUnlockDirection(false); }
    void SaveSawLastChapterUnlockDirection() { SetSawLastChapterUnlockDirection(true); }
    bool IsSawLastChapterUnlockDirection() const { return isSawLastChapterUnlockDirection; }

private:
    void SetSawLastChapterUnlockDirection(bool isSaw)
    {
        isSawLastChapterUnlockDirection = isSaw;
        Save();
    }
};
