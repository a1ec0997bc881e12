/*
 * Compares neighbouring characters across a text and records the byte offset between them where a
 * phrase may end. A newline always ends one; punctuation does so only once the phrase holds words,
 * and a change of script only when words are asked for.
 */
#include "engine/view/draw/Phrases.h"

#include "engine/base/Utf8.h"

namespace engine
{
namespace
{

bool IsOneOf(char32_t character, std::u32string_view characters)
{
    return characters.contains(character);
}

bool EndsClause(char32_t character)
{
    return IsOneOf(character, U"、。！？!?…♪」』） 　\n");
}

bool IsHiragana(char32_t character)
{
    return character >= U'ぁ' && character <= U'ゖ';
}

bool AreTwoClauses(char32_t before, char32_t after)
{
    // In 」と the particle stays with the quote before it.
    const bool isParticleOfQuote = IsOneOf(before, U"」』）") && IsHiragana(after);
    return EndsClause(before) && !EndsClause(after) && !isParticleOfQuote;
}

bool AreTwoWords(char32_t before, char32_t after)
{
    const bool isPolitePrefix = IsOneOf(before, U"おご");
    const bool isKatakana = after >= U'ァ' && after <= U'ヺ';
    const bool isKanji = after >= U'一' && after <= U'鿿';
    return IsHiragana(before) && !isPolitePrefix && (isKatakana || isKanji || IsOneOf(after, U"「『（"));
}

} // namespace

std::vector<int> PhraseEnds(std::string_view text, PhraseLength length)
{
    std::vector<int> ends;
    char32_t before = 0;
    bool hasWords = false; // dots that open a clause belong to it
    for (std::size_t at = 0; at < text.size();)
    {
        const auto start = static_cast<int>(at);
        const char32_t character = Utf8::Next(text, at);
        // "…あ、い" gives 9 and 12: the opening dots are no phrase, and い starts at byte 9.
        if (before == U'\n' || (hasWords && AreTwoClauses(before, character)) ||
            (length == PhraseLength::Word && AreTwoWords(before, character)))
        {
            ends.push_back(start);
            hasWords = false;
        }
        hasWords |= !EndsClause(character);
        before = character;
    }
    // Every earlier end lies below the size, so this never repeats one; empty text gives a single
    // 0.
    ends.push_back(static_cast<int>(text.size()));
    return ends;
}

} // namespace engine
