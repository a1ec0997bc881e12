#pragma once

/// The player's choice at a turning point: three lines of two hints, filled in order. Buttons count from 1 to 6.
class HintChoice
{
public:
    HintChoice() = default;
    /// `cleared`: the combinations that were tried, each as "5,8,12".
    HintChoice(std::vector<int> allHints, const std::vector<std::string>& cleared);

    void Choose(int button) { _buttons.at(LineOf(button)) = button; }
    bool IsChosen(int button) const { return _buttons.at(LineOf(button)) == button; }
    bool IsAvailable(int button) const { return LineOf(button) == 0 || _buttons.at(LineOf(button) - 1) != 0; }

    /// Line by line; 0 where there is none yet.
    std::vector<int> HintIds() const;
    /// The two lines between the chosen buttons: "14" and "45".
    std::array<std::string, 2> Links() const;
    /// Whether it is one of those that were tried.
    bool IsCleard() const;
    bool CanStart() const { return std::ranges::count(_buttons, 0) == 0 && !IsCleard(); }

    const std::vector<int>& AllHints() const { return _allHints; }
    /// Those that were tried, each in the order of the lines.
    const std::vector<std::vector<int>>& History() const { return _history; }

private:
    static std::size_t LineOf(int button) { return static_cast<std::size_t>(button - 1) / 2; }

    std::vector<int> _allHints;
    std::vector<std::vector<int>> _history;
    std::array<int, 3> _buttons{};
};
