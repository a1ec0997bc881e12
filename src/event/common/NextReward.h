#pragma once

#include "engine/base/Node.h"

class BaseText;
class IconUnitComponent;

/// The reward that a page holds out as the next goal.
template<class Row>
struct NextReward
{
    const Row* row = nullptr; // the last one when all are obtained; null when there is none at all
    std::int64_t remaining = 0;
    bool isAllObtained = true;
};

/// The first row, of those that `counts`, whose goal the value has not reached.
template<class Row, class Goal, class Counts>
NextReward<Row> FindNextReward(const std::vector<Row>& rows, Goal goal, std::int64_t value, Counts counts)
{
    NextReward<Row> next;
    for (const Row& row : rows)
    {
        if (!counts(row))
            continue;
        next.row = &row;
        if (value < std::invoke(goal, row))
            return {&row, std::invoke(goal, row) - value, false};
    }
    return next;
}

/// The same of the rows that are picked up: FindNextPickUp(rows, &BaseDTOEventRewardPoint::eventPoint, points)
template<class Row, class Goal>
NextReward<Row> FindNextPickUp(const std::vector<Row>& rows, Goal goal, std::int64_t value)
{
    return FindNextReward(rows, goal, value, [](const Row& row) { return row.pickUpFlag == 1; });
}

/// Shows such a goal: ui/event/next_reward. The call that came last wins.
class NextRewardUnit final : public Component
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _title;
    Ptr<BaseText> _remaining;
    Ptr<Node> _allGet;
    FIELDS(Component, _icon, _title, _remaining, _allGet)

    /// The first of a table's `rewards`, and how far away it is.
    Task<> Show(const std::string& rewards, std::string remaining, bool isAllObtained);
    /// For a page that fills the icon itself.
    void ShowRemaining(std::string remaining, bool isAllObtained);

    /// The next pick-up of a table of point rewards.
    template<class Row>
    Task<> ShowPointReward(const std::vector<Row>& rows, std::int64_t points)
    {
        const auto next = FindNextPickUp(rows, &Row::eventPoint, points);
        return Show(next.row ? next.row->rewards : std::string(), RemainingPoints(next.remaining), next.isAllObtained);
    }

private:
    static std::string RemainingPoints(std::int64_t points);
};
