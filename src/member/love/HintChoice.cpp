/*
 * Turns pressed buttons into hint ids and checks them against the combinations already tried. The
 * constructor sorts the tried ones into the order of the hint list; after that only the buttons
 * change.
 */
#include "member/love/HintChoice.h"

#include "masterdata/Cells.h"

HintChoice::HintChoice(std::vector<int> allHints, const std::vector<std::string>& cleared)
    : _allHints(std::move(allHints))
{
    const auto placeOf = [this](int hintId)
    {
        const auto hint = std::ranges::find(_allHints, hintId);
        // A hint that is not in the list gets -1 and so sorts first.
        return hint == _allHints.end() ? -1 : hint - _allHints.begin();
    };
    for (const std::string& combination : cleared)
        std::ranges::stable_sort(_history.emplace_back(Cells::Ints(combination, ',')), {}, placeOf);
}

std::vector<int> HintChoice::HintIds() const
{
    std::vector<int> ids;
    for (const int button : _buttons)
        ids.push_back(button == 0 ? 0 : _allHints.at(static_cast<std::size_t>(button - 1)));
    return ids;
}

std::array<std::string, 2> HintChoice::Links() const
{
    // With only button 1 chosen these are "10" and "0".
    return {std::to_string(_buttons[0] * 10 + _buttons[1]), std::to_string(_buttons[1] * 10 + _buttons[2])};
}

bool HintChoice::IsCleard() const
{
    // Order does not matter, and the 0 of an unfilled line matches only a tried list that holds 0.
    const auto holdsTheChoice = [chosen = HintIds()](const std::vector<int>& tried)
    { return std::ranges::all_of(chosen, [&](int hintId) { return std::ranges::count(tried, hintId) > 0; }); };
    return std::ranges::any_of(_history, holdsTheChoice);
}
