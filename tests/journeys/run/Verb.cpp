/*
 * Maps step words to their functions in one table, filled while Verbs are constructed.
 */
#include "Verb.h"

namespace
{
std::map<std::string, Verb::Action>& Actions()
{
    // Made on first use, so that Verbs in other files may be constructed in any order.
    static std::map<std::string, Verb::Action> actions;
    return actions;
}
} // namespace

Verb::Verb(std::string word, Action action)
{
    if (!Actions().emplace(word, action).second)
        throw std::logic_error("two steps are called " + word);
}

Verb::Action Verb::Of(const std::string& word)
{
    const auto found = Actions().find(word);
    if (found == Actions().end())
        throw std::runtime_error("there is no step " + word + "; tests/journeys/README.md tells them");
    return found->second;
}
