#pragma once

#include <string_view>
#include <vector>

namespace engine
{

/// Japanese has no spaces, and may be broken nearly anywhere. Short speech reads better when it is broken only here.
enum class PhraseLength
{
    Clause, // after punctuation
    Word,   // also where a word's ending in hiragana meets the next word's stem
};

/// The bytes at which the phrases end; the last is the text's size.
std::vector<int> PhraseEnds(std::string_view text, PhraseLength length);

} // namespace engine
