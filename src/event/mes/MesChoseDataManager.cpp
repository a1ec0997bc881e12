/*
 * Keeps the answers a player gives in a lane story, with their hearts and the rank of each answer.
 * Earlier answers are turned into picks from the stored run or, for a story read from the
 * collection, from its history. While reading, a new choice is built from its script entry, sent
 * to the server unless this is a trial, and only then added to the same list. The final result is
 * drawn from that list, so remembered and fresh answers count alike.
 */
#include "event/mes/MesChoseDataManager.h"

#include "api/endpoints/EventMesStoryRequests.h"
#include "core/util/CollectionExtensions.h"
#include "masterdata/Cells.h"
#include "rules/EventMesStoryUtil.h"
#include "story/player/StoryController.h"
#include "story/script/StoryScript.h"

namespace
{

// The initializer does the registration at static initialisation; the variable itself is never
// read.
[[maybe_unused]] const bool isMesKnown = StoryEventExtras::Add<MesChoseDataManager>(EventUtil::Kind::Mes);

// Places count from zero: in "Yes-3-1" place 1 is 3 and place 2 is 1. A missing place or a piece
// that is not a number gives nothing.
std::optional<int> NumberIn(std::string_view entry, std::size_t place)
{
    const std::vector<std::string_view> pieces = Cells::Split(entry, '-');
    return place < pieces.size() ? Cells::TryInt(pieces[place]) : std::nullopt;
}

/// An answer without a number of hearts is worth `unreadable`; with none it is left out.
MesStoryResultType RankIn(const StoryData& row, int heartPoint, std::optional<int> unreadable)
{
    std::vector<int> offered;
    // For "A|B-2" a fallback of 0 offers 0 and 2, while no fallback offers only 2.
    for (const std::string_view entry : Cells::Split(row.choice, '|'))
        if (const auto hearts = NumberIn(entry, 1); hearts || unreadable)
            offered.push_back(hearts ? *hearts : *unreadable);
    return static_cast<MesStoryResultType>(EventMesStoryUtil::ChoiceStoryResultType(offered, heartPoint));
}

} // namespace

MesStoryChoiceData::MesStoryChoiceData(int lineId, int choiceId, std::string_view entry, int gotoId)
    : ChoiceId(choiceId), HeartPoint(NumberIn(entry, 1).value_or(0)), HiddenHeartPoint(NumberIn(entry, 2).value_or(0))
{
    LineId = lineId;
    // Without a dash find returns npos, and the whole entry becomes the message.
    Message = entry.substr(0, entry.find('-'));
    GotoId = gotoId;
    IsDone = choiceId != 0;
}

MesChoseDataManager::MesChoseDataManager(StoryController& story) : MesChoseDataManager(story.Context(), story.Reading())
{
}

std::vector<int> MesChoseDataManager::RememberedChoiceIds() const
{
    if (_context.fromCollection)
    {
        const auto history = Store<EventMesUserStoryChoiceHistory>().Get(_context.eventId, _context.storyId);
        return history ? history->choiceIds : std::vector<int>();
    }
    const EventMesUserStoryProcessModel& run = Store<EventMesUserStoryProcess>().GetData();
    const int place =
        CollectionExtensions::FindIndex(run.releaseStoryIds, [&](int id) { return id == _context.storyId; });
    // The two lists run in parallel, but the choices may be shorter: with stories 11, 12, 13 and
    // choices 2, 1, story 12 gives 1 and story 13 gives nothing.
    if (place < 0 || place >= std::ssize(run.choiceIds))
        return {};
    return {run.choiceIds[place]};
}

// Appends without clearing, so a second call would store the same picks again.
void MesChoseDataManager::ReadyChoiceData()
{
    const std::vector<int> remembered = RememberedChoiceIds();
    for (const StoryData& row : _reading.Rows())
    {
        if (row.choice.empty())
            continue;
        const std::vector<std::string_view> entries = Cells::Split(row.choice, '|');
        const std::vector<int> targets = StoryUtil::GetGotoIds(row.gotoId);
        for (const int number : remembered)
        {
            // Choice numbers start at 1 and need both an entry and a target: with three entries
            // and two targets, 3 is skipped, as is 0.
            if (number < 1 || number > std::min(std::ssize(entries), std::ssize(targets)))
                continue;
            auto& pick = ChoseDataList->emplace_back(row.id, number, entries[number - 1], targets[number - 1]);
            pick.StoryResultType = RankIn(row, pick.HeartPoint, std::nullopt);
        }
    }
}

bool MesChoseDataManager::HasPick(int lineId) const
{
    return CollectionExtensions::Contains(*ChoseDataList, lineId, &IChoiceData::LineId);
}

std::shared_ptr<IChoiceData> MesChoseDataManager::CreateChoiceData(int lineId, int choiceId, std::string_view entry,
                                                                   int gotoId)
{
    auto choice = std::make_shared<MesStoryChoiceData>(lineId, choiceId, entry, gotoId);
    // In a row without a pick every answer is enabled; once answers are remembered, only those can
    // be chosen again.
    choice->IsEnable =
        !HasPick(lineId) || std::ranges::any_of(*ChoseDataList, [&](const MesStoryChoiceData& pick)
                                                { return pick.LineId == lineId && pick.ChoiceId == choiceId; });
    return choice;
}

Task<> MesChoseDataManager::ChooseByType(std::shared_ptr<IChoiceData> choice, int choiceId)
{
    // A row that already has a pick is neither sent nor stored a second time.
    if (HasPick(choice->LineId))
        co_return;
    // The cast relies on the choice coming from CreateChoiceData; the copy leaves the shown choice
    // unchanged.
    MesStoryChoiceData pick = static_cast<MesStoryChoiceData&>(*choice);
    // Ranked before the request, while the row of this choice is still the current one.
    pick.StoryResultType = RankIn(*_reading.Current(), pick.HeartPoint, 0);
    const auto picks = ChoseDataList;
    if (!_context.readTrial)
    {
        const auto answer = co_await EventMesStoryChoiceRequest().Post({.eventId = _context.eventId,
                                                                        .storyId = _context.storyId,
                                                                        .choiceId = choiceId,
                                                                        .heartPoint = pick.HeartPoint,
                                                                        .hiddenPoint = pick.HiddenHeartPoint});
        // Thrown before the pick is stored, so the list never holds an answer the server did not
        // accept.
        if (!answer.ok)
            throw Cancelled();
    }
    picks->push_back(std::move(pick));
}

/// A row counts once, however many answers are remembered of it.
int MesChoseDataManager::SumHeartPoint() const
{
    int sum = 0;
    std::set<int> rows;
    // Only the first pick of a row is added: picks of 3 and 1 in one row and 2 in another make 5.
    for (const MesStoryChoiceData& pick : *ChoseDataList)
        if (rows.insert(pick.LineId).second)
            sum += pick.HeartPoint;
    return sum;
}

std::optional<StoryResultParameter> MesChoseDataManager::GetChoiceResult() const
{
    if (ChoseDataList->empty())
        return {};
    // The rank comes from the first pick alone, while the hearts are the sum over all rows.
    return StoryResultParameter{ChoseDataList->front().StoryResultType, SumHeartPoint()};
}
