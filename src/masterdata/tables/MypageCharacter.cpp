/*
 * Chooses what a member says on my page. FindLine narrows the lines by member, term, story and
 * time of day and draws one at random, while FindTargetMember draws among several members and
 * checks only the term. Both judge terms by the game clock, so the same arguments can give another
 * line later.
 */
#include "masterdata/tables/MypageCharacter.h"

#include "core/util/GameClock.h"
#include "core/util/IListExtensions.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/MypageTerm.h"
#include "masterdata/tables/MypageTime.h"

namespace
{
bool IsCurrent(const DTOMypageTerm& term)
{
    return DateUtil::IsBetween(term.startAt, term.endAt, GameClock::Now());
}

/// 0 between the terms.
int CurrentTerm()
{
    // Several terms may be current at once; a single one has to be settled on, as FindLine
    // compares against one termId.
    const DTOMypageTerm* term = LastWhere(Master<MypageTermMasterAccessor>().All(), IsCurrent);
    return term ? term->termId : 0;
}
} // namespace

const DTOMypageCharacter* MypageCharacterMasterAccessor::FindLine(int memberId, int latestStoryId)
{
    const int term = CurrentTerm();
    // Since CurrentTerm gives 0 between terms, lines with termId 0 fit then and drop out once a
    // term with another id is current.
    auto lines = AllWhere(All(),
                          [&](const DTOMypageCharacter& line)
                          {
                              return line.memberId == memberId && line.termId == term &&
                                     (line.storyId == latestStoryId || line.storyId <= 0) && IsBetweenTime(line.timeId);
                          });

    // A line about the latest story takes the place of the general ones.
    const auto isAboutStory = [](const DTOMypageCharacter* line) { return line->storyId > 0; };
    // With latest story 7 and lines for stories 0, 0 and 7, only the line for 7 stays in the draw.
    if (std::ranges::any_of(lines, isAboutStory))
        std::erase_if(lines, [](const DTOMypageCharacter* line) { return line->storyId == 0; });
    return IListExtensions::RandomOrDefault(lines);
}

const DTOMypageCharacter& MypageCharacterMasterAccessor::FindTargetMember(const std::vector<int>& memberIds)
{
    const auto lines = AllWhere(All(),
                                [&](const DTOMypageCharacter& line)
                                {
                                    const DTOMypageTerm* term = Master<MypageTermMasterAccessor>().Find(line.termId);
                                    return term && IsCurrent(*term) && std::ranges::count(memberIds, line.memberId) > 0;
                                });
    // The draw below is dereferenced at once, so an empty list must not reach it.
    if (lines.empty())
        throw MissingRow(FilePath, "for any of the members now");
    return *IListExtensions::Random(lines);
}

bool MypageCharacterMasterAccessor::IsBetweenTime(int timeId)
{
    auto& times = Master<MypageTimeMasterAccessor>();
    const DTOMypageTime* start = times.Find(timeId);
    // The partner row ends the window: id 3 runs from row 3 to row 4, and id 4 from row 4 back to
    // row 3. If either row is absent, the answer is false.
    const DTOMypageTime* end = times.Find(timeId % 2 == 1 ? timeId + 1 : timeId - 1);
    return start && end && DateUtil::IsBetweenTime(start->at, end->at, GameClock::Now(), "HH:mm:ss");
}
