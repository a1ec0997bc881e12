/*
 * Remembers the choices made in a story, at most one for each script line, until the number of
 * done ones reaches the limit. Restore rebuilds that list from effect ids, and the other methods
 * tell whether a line may still take a new pick.
 */
#include "event/krs/story/DuoChanceChoseDataManager.h"

#include "core/util/StringUtil.h"
#include "masterdata/Cells.h"
#include "story/script/StoryScript.h"

// The text carries its effect after a hyphen: "Hello-12" gives the message "Hello" and effect 12,
// while "Hello" alone gives effect 0 and does not count as done.
DuoChanceChoiceData::DuoChanceChoiceData(int lineId, std::string_view choiceText, int gotoId,
                                         const DuoChanceChoiceData* earlier)
{
    const auto parts = Cells::Split(choiceText, '-');
    LineId = lineId;
    GotoId = gotoId;
    Message = parts.empty() ? "" : parts[0];
    EffectId = parts.size() > 1 ? StringUtil::StringToInt(parts[1]) : 0;
    IsDone = EffectId != 0;
    // Once an earlier choice had an effect, only the choice with that same effect stays enabled.
    IsEnable = !earlier || earlier->EffectId == 0 || earlier->EffectId == EffectId;
}

void DuoChanceChoseDataManager::Restore(const std::vector<StoryData>& script, const std::vector<int>& choiceEffectIds)
{
    // Also true for an empty list, so there is nothing to restore.
    if (std::ranges::all_of(choiceEffectIds, [](int id) { return id == 0; }))
        return;
    auto picked = choiceEffectIds.begin();
    for (const StoryData& row : script)
    {
        if (row.choice.empty())
            continue;
        if (picked == choiceEffectIds.end())
            return;
        // Each row with choices uses up one id, even a 0, so the ids must follow the order of the
        // script.
        const int effectId = *picked++;
        const std::vector<int> targets = StoryUtil::GetGotoIds(row.gotoId);
        const auto entries = Cells::Split(row.choice, '|');
        // Stops at the shorter list, so an entry without a target is passed over.
        for (std::size_t i = 0; i < std::min(entries.size(), targets.size()); ++i)
            if (const DuoChanceChoiceData choice(row.id, entries[i], targets[i], nullptr); choice.EffectId == effectId)
                SetChoiceData(choice);
    }
}

bool DuoChanceChoseDataManager::IsChoiceDataLimit() const
{
    // Choices without an effect do not use up a turn.
    return std::ranges::count(_choseDataList, true, &DuoChanceChoiceData::IsDone) >= _turnNumber;
}

const DuoChanceChoiceData* DuoChanceChoseDataManager::GetChoiceData(int lineId) const
{
    const auto found = std::ranges::find(_choseDataList, lineId, &DuoChanceChoiceData::LineId);
    // Points into the list itself, so it should not be kept across SetChoiceData.
    return found == _choseDataList.end() ? nullptr : &*found;
}

bool DuoChanceChoseDataManager::IsNewPick(int lineId) const
{
    const DuoChanceChoiceData* earlier = GetChoiceData(lineId);
    return !(earlier && earlier->IsDone) && !IsChoiceDataLimit();
}

void DuoChanceChoseDataManager::SetChoiceData(const DuoChanceChoiceData& choice)
{
    // The first choice for a line stands; a second one, or one past the limit, is dropped
    // silently.
    if (!IsChoiceDataLimit() && !GetChoiceData(choice.LineId))
        _choseDataList.push_back(choice);
}
