/*
 * Keeps one entry for each pair of member and chapter behind a private lookup that creates what is
 * missing.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

/// The stage that was last chosen, by member and chapter.
struct LocalSaveQuestAppealStage : LocalSaveSingleton<LocalSaveQuestAppealStage>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveQuestAppealStage";

    struct AppealChapter : Record
    {
        int memberId = 1;
        int chapterId = 1;
        int stageId = 1;
        FIELDS(Record, memberId, chapterId, stageId)
    };

    std::vector<AppealChapter> members;
    bool isSave = false;
    FIELDS(Record, members, isSave)

    void SetChapterStage(int memberid, int chapterid, int stageid);
    // Not const, because Chapter may append. A new pair gives 1, the default of stageId.
    int GetChapterStage(int memberid, int chapterid);

private:
    // The reference holds only until the next entry is appended to members.
    AppealChapter& Chapter(int memberid, int chapterid);
};
