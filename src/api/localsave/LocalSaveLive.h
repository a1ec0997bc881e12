/*
 * Stores one progress value for each chapter and answers questions about it by threshold. Both
 * setters go through SetChapterStatus and both queries through IsChapterHaveState.
 */
#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"

/// What the player has seen of each chapter. A status only rises.
struct LocalSaveLive : LocalSaveSingleton<LocalSaveLive>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveLive";

    // The values are saved and compared as numbers, so their order carries the meaning: a later
    // stage needs a higher value.
    MEMBER_ENUM(Status, int, NONE = 0, RELEASED = 1, SHOWED = 2)

    struct ChapterStatus : Record
    {
        int chapterId = 0;
        int status = 0;
        FIELDS(Record, chapterId, status)
    };

    std::vector<ChapterStatus> statusList;
    FIELDS(Record, statusList)

    void SetChapterStatus(int chapterId, Status status)
    {
        int& stored = Entries::FindOrAdd(statusList, &ChapterStatus::chapterId, chapterId).status;
        // Keeps a late release from undoing a showing: with 2 stored, RELEASED gives max(2, 1) =
        // 2.
        stored = std::max(stored, static_cast<int>(status));
        Save();
    }
    void SetChapterReleased(int chapterId) { SetChapterStatus(chapterId, Status::RELEASED); }
    void SetChapterShowed(int chapterId) { SetChapterStatus(chapterId, Status::SHOWED); }

    bool IsChapterHaveState(int chapterId, Status status) const
    {
        const ChapterStatus* chapter = Entries::Find(statusList, &ChapterStatus::chapterId, chapterId);
        // A chapter that was showed also counts as released, since 2 >= 1. Without an entry the
        // answer is false, even for NONE.
        return chapter && chapter->status >= static_cast<int>(status);
    }
    bool IsChapterReleased(int chapterId) const { return IsChapterHaveState(chapterId, Status::RELEASED); }
    bool IsChapterShowed(int chapterId) const { return IsChapterHaveState(chapterId, Status::SHOWED); }
};
