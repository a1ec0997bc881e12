/*
 * Checks which answers of a story are open and what result the picks add up to. The fixture joins
 * a scene context, a reading of two rows and the manager under test. ReadyChoiceData takes in
 * stored picks first, then the reading moves on and Pick chooses on its current row. Where picks
 * come from depends on the context and on the stores, which are reset after each test.
 */
#include "event/mes/MesChoseDataManager.h"

#include "api/userdata/EventMesUserStoryChoiceHistory.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "shell/contexts/StoryContexts.h"
#include "story/script/StoryReading.h"

#include <doctest/doctest.h>

namespace
{

struct Picks
{
    ~Picks() { ServerData::Reset(); }

    // Only the row and the number of the answer matter here, so the entry and the target are
    // fixed.
    bool IsOpen(int lineId, int choiceId) { return picks.CreateChoiceData(lineId, choiceId, "a-0-0", 9)->IsEnable; }
    // Chooses on the current row, so reading.Next() has to come first. The returned task is not
    // waited for.
    void Pick(int choiceId, std::string_view entry)
    {
        picks.ChooseByType(picks.CreateChoiceData(reading.Current()->id, choiceId, entry, 9), choiceId).Forget();
    }

    StorySceneContext context{.storyId = 12, .eventId = 7, .readTrial = true};
    StoryReading reading{{{.id = 1, .choice = "a-10-0|b-30-0|c-20-0", .gotoId = "2|2|2"},
                          {.id = 2, .choice = "d-4-0|e-1-0", .gotoId = "3|3"}}};
    // Declared last, because it is built from the two members above.
    MesChoseDataManager picks{context, reading};
};

} // namespace

TEST_CASE_FIXTURE(Picks, "a chapter's result is the rank of its first pick, and the hearts of all")
{
    picks.ReadyChoiceData();
    CHECK(!picks.GetChoiceResult());

    reading.Next();
    Pick(3, "c-20-0");
    // The pick closes the other answers of its own row and leaves row 2 open.
    CHECK(!IsOpen(1, 2));
    CHECK(IsOpen(2, 2));
    reading.Next();
    Pick(1, "d-4-0");
    CHECK(picks.GetChoiceResult()->choseStoryResultType == MesStoryResultType::Good);
    // 20 from the first row and 4 from the second.
    CHECK(picks.GetChoiceResult()->choseHeartPoint == 24);
}

TEST_CASE_FIXTURE(Picks, "the run's pick is restored where a row has it, and counts once when it is made again")
{
    // The choice stands at the same position as its story: 12 is second, so its pick is 3. Row 2
    // has only two answers and stays open.
    Store<EventMesUserStoryProcess>().Update({.userId = "1", .choiceIds = {1, 3}, .releaseStoryIds = {11, 12}});
    picks.ReadyChoiceData();
    CHECK(IsOpen(1, 3));
    CHECK(!IsOpen(1, 1));
    CHECK(IsOpen(2, 1));

    reading.Next();
    Pick(3, "c-20-0");
    // The restored pick and the same pick made again give 20, not 40.
    CHECK(picks.GetChoiceResult()->choseHeartPoint == 20);
}

TEST_CASE_FIXTURE(Picks, "the collection offers every answer that was ever given, on every row")
{
    // Set after the manager was built, but before ReadyChoiceData, which is where it counts.
    context.fromCollection = true;
    Store<EventMesUserStoryChoiceHistory>().Update(
        {MakeRow(EventMesUserStoryChoiceHistoryModel{{{}, 7}, "1", 12, {2, 3}})});
    picks.ReadyChoiceData();
    CHECK(!IsOpen(1, 1));
    CHECK(IsOpen(1, 2));
    CHECK(IsOpen(1, 3));
    CHECK(!IsOpen(2, 1));
    // Without a new pick, answer 2 counts on both rows: 30 + 1.
    CHECK(picks.GetChoiceResult()->choseHeartPoint == 31);
}
