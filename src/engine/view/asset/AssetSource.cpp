/*
 * Resolves asset references from layout text through the find slot and fills sprite fields with
 * the result. FindAny logs a miss, so its callers only choose what to put in place.
 */
#include "engine/view/asset/AssetSource.h"

#include "engine/base/Log.h"
#include "engine/view/asset/StandIn.h"
#include "engine/view/draw/Sprite.h"

namespace engine
{

std::shared_ptr<const void> AssetSource::FindAny(AssetType type, std::string_view reference)
{
    const std::size_t colon = std::min(reference.find(':'), reference.size());
    // Without a colon the whole reference is the bundle and the asset stays empty, which
    // AssetBundle::Find takes as the first of the type.
    const std::string_view asset = reference.substr(std::min(colon + 1, reference.size()));
    if (auto found = find ? find(type, reference.substr(0, colon), asset) : nullptr)
        return found;
    LogError("there is no {} {}", NameOf(type), reference);
    return nullptr;
}

FieldType FieldTraits<Sprite>::Make()
{
    return {.parse = [](void* at, std::string_view text)
            {
                auto& sprite = *static_cast<Sprite*>(at);
                if (text.empty())
                    sprite = {};
                else if (const auto found = AssetSource::Find<Sprite>(text))
                    sprite = *found;
                else
                    sprite = Sprite(Texture::Make(StandInPicture()));
                return true;
            }};
}

} // namespace engine
