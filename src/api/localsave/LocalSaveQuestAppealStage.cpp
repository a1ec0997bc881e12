/*
 * Finds the entry for a member and a chapter or appends one, so that reading and writing share one
 * lookup.
 */
#include "api/localsave/LocalSaveQuestAppealStage.h"

LocalSaveQuestAppealStage::AppealChapter& LocalSaveQuestAppealStage::Chapter(int memberid, int chapterid)
{
    for (AppealChapter& chapter : members)
        if (chapter.memberId == memberid && chapter.chapterId == chapterid)
            return chapter;
    AppealChapter& added = members.emplace_back();
    added.memberId = memberid;
    added.chapterId = chapterid;
    return added;
}

void LocalSaveQuestAppealStage::SetChapterStage(int memberid, int chapterid, int stageid)
{
    Chapter(memberid, chapterid).stageId = stageid;
    Save();
}

// Asking for an unknown pair adds an entry in memory without saving it; the next Save writes it
// along.
int LocalSaveQuestAppealStage::GetChapterStage(int memberid, int chapterid)
{
    return Chapter(memberid, chapterid).stageId;
}
