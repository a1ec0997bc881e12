/*
 * Registers the palette's names in the initialiser of a constant, so no call is needed; a new
 * colour needs its own line here.
 */
#include "core/util/Look.h"

namespace
{
[[maybe_unused]] const bool named = []
{
    Color::Name("night", Look::Night);
    Color::Name("ink", Look::Ink);
    Color::Name("quiet", Look::Quiet);
    Color::Name("rose", Look::Rose);
    Color::Name("dusk", Look::Dusk);
    Color::Name("lamp", Look::Lamp);
    Color::Name("mist", Look::Mist);
    Color::Name("paper", Look::Paper);
    Color::Name("line", Look::Line);
    Color::Name("veil", Look::Veil);
    return true;
}();
} // namespace
