/*
 * Fills a sprite pattern's names with arguments to get the place a sprite is loaded from.
 */
#include "resources/sprites/SpriteRule.h"

SpriteSource SpritePattern::Source(fmt::format_args arguments) const
{
    SpriteSource source{.bundle = fmt::vformat(name, arguments), .ifMissing = ifMissing, .isNativeSize = isNativeSize};
    // The formatted name moves over to the asset, and the atlas, which is not formatted, takes its
    // place as the bundle.
    if (atlas.size() > 0)
        source.asset = std::exchange(source.bundle, std::string(atlas.data(), atlas.size()));
    if (otherName.size() > 0)
        source.otherBundle = fmt::vformat(otherName, arguments);
    return source;
}
