// Stands on: engine/view

#include "engine/base/Log.h"
#include "engine/view/asset/AssetBundle.h"
#include "engine/view/draw/Sprite.h"
#include "tests/support/DecodeDamaged.h"

// A bundle from the disk, with the pictures and lists inside it. Behind an archive's checksums no damaged byte would
// reach their readers, so these get the input by itself too.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    const std::string_view file(reinterpret_cast<const char*>(data), size);
    const auto bundle = AssetBundle::OpenNow(file, "bundle");
    bundle->All<Sprite>();
    bundle->All<TextAsset>();
    bundle->First<AssetManifest>();

    // Textures are made by the size that the head tells.
    const auto bytes = std::as_bytes(std::span(file));
    if (const auto picture = DecodeDamaged(bytes);
        picture && Picture::SizeOf(bytes) != std::pair(picture->width, picture->height))
        std::abort();
    AssetManifest(file).AllDependencies(file.substr(0, file.find('\t')));
    return 0;
}
