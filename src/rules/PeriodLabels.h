#pragma once

#include <optional>
#include <string>

/// What badges say of the periods that run now; nothing while none does. The tables are read again when a period begins
/// or ends, when the clock goes back, and when they are loaded anew.
struct PeriodLabels
{
    /// The "hsup" campaign for love battles (location 1) or for an event (2). Of several, the one that sorts last.
    static std::optional<std::string> Campaign(int location, int eventId);

    /// The term of the material quests, unless it is the usual one. Who asks first during a term chooses its name.
    static std::optional<std::string> MaterialTerm(bool isShortName);
};
