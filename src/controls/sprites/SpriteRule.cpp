/*
 * Turns a rule's patterns and arguments into the source that gets loaded.
 */
#include "controls/sprites/SpriteRule.h"

SpriteSource SpritePattern::Source(fmt::format_args arguments) const
{
    SpriteSource source{.bundle = fmt::vformat(name, arguments), .ifMissing = ifMissing, .isNativeSize = isNativeSize};
    // The formatted name becomes the asset, and the atlas takes its place as the bundle.
    if (atlas)
        source.asset = std::exchange(source.bundle, atlas);
    if (otherName)
        source.otherBundle = fmt::vformat(otherName, arguments);
    return source;
}
