#pragma once

#include "Player.h"
#include "core/util/Unnamed.h"

/// A word with which a step begins. One line in any file of steps/ makes it known:
///     const Verb UNNAMED[]{{"shake", [](Player& player, const Step& step) { ... }}};
/// What finds something wrong throws std::runtime_error.
class Verb
{
public:
    using Action = void (*)(Player& player, const Step& step);

    Verb(std::string word, Action action);

    /// Throws std::runtime_error for a word that nobody has made known.
    static Action Of(const std::string& word);
};

/// Throws std::runtime_error with what should have held.
inline void Require(bool holds, const std::string& what)
{
    if (!holds)
        throw std::runtime_error(what);
}
