/*
 * Reads an Align field from one of nine words, through a parser that tells the field system
 * whether it knew the word.
 */
#include "engine/view/ui/Align.h"

namespace engine
{

FieldType FieldTraits<Align>::Make()
{
    return {.parse = [](void* at, std::string_view text)
            {
                using enum AlignAcross;
                using enum AlignDown;
                static constexpr std::pair<std::string_view, Align> words[] = {
                    {"top-left", {Left, Top}},       {"top", {Centre, Top}},       {"top-right", {Right, Top}},
                    {"left", {Left, Middle}},        {"center", {Centre, Middle}}, {"right", {Right, Middle}},
                    {"bottom-left", {Left, Bottom}}, {"bottom", {Centre, Bottom}}, {"bottom-right", {Right, Bottom}},
                };
                // The match is exact: "center" gives Centre and Middle, while "Center" or "top
                // left" is refused.
                for (const auto& [word, align] : words)
                    if (word == text)
                    {
                        *static_cast<Align*>(at) = align;
                        return true;
                    }
                // An unknown word leaves the field as it was.
                return false;
            }};
}

} // namespace engine
