/*
 * Finds the name closest to a mistyped word by counting single-letter insertions, removals and
 * replacements.
 */
#include "engine/base/Nearest.h"

namespace engine
{

namespace
{

/// How many letters have to change to make one word of the other.
std::size_t Distance(std::string_view a, std::string_view b)
{
    std::vector<std::size_t> row(b.size() + 1);
    for (std::size_t j = 0; j <= b.size(); ++j)
        row[j] = j;
    for (std::size_t i = 1; i <= a.size(); ++i)
    {
        std::size_t diagonal = std::exchange(row[0], i);
        for (std::size_t j = 1; j <= b.size(); ++j)
        {
            // Here row[j] is still the value for one letter less of a, row[j - 1] is already the
            // new one, and diagonal is the old row[j - 1].
            const std::size_t change = diagonal + (a[i - 1] != b[j - 1]);
            diagonal = row[j];
            row[j] = std::min({row[j] + 1, row[j - 1] + 1, change});
        }
    }
    return row[b.size()];
}

} // namespace

std::string Nearest(std::string_view wanted, const std::vector<std::string>& names)
{
    const std::string* best = nullptr;
    // With the strict comparison below, five letters start at 3 and accept at most 2 changes;
    // among equals the first name wins.
    std::size_t bestDistance = wanted.size() / 2 + 1;
    for (const std::string& name : names)
    {
        const std::size_t distance = Distance(wanted, name.starts_with('_') ? std::string_view(name).substr(1) : name);
        if (distance < bestDistance)
        {
            bestDistance = distance;
            best = &name;
        }
    }
    return best ? fmt::format(", did you mean {}?", *best) : std::string();
}

} // namespace engine
