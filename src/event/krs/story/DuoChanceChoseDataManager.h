#pragma once

#include "story/player/StoryEventExtras.h"
#include "story/script/StoryData.h"

/// An answer in a duo chance: "text-effect".
struct DuoChanceChoiceData : IChoiceData
{
    /// `earlier` is what was picked on that row before: only the same can be picked again.
    DuoChanceChoiceData(int lineId, std::string_view choiceText, int gotoId, const DuoChanceChoiceData* earlier);

    int EffectId = 0;
};

/// The picks of a duo chance, at most one for a row.
class DuoChanceChoseDataManager
{
public:
    explicit DuoChanceChoseDataManager(int turnNumber) : _turnNumber(turnNumber) {}

    /// Takes over the effects that were picked before, one for each row with a choice.
    void Restore(const std::vector<StoryData>& script, const std::vector<int>& choiceEffectIds);
    bool IsChoiceDataLimit() const;
    /// Null when nothing was picked there.
    const DuoChanceChoiceData* GetChoiceData(int lineId) const;
    /// Whether the server has yet to hear of a pick on that row.
    bool IsNewPick(int lineId) const;
    void SetChoiceData(const DuoChanceChoiceData& choice);

private:
    int _turnNumber;
    std::vector<DuoChanceChoiceData> _choseDataList;
};
