// Stands on: engine/view

#include "engine/base/Log.h"
#include "engine/view/asset/AssetBundle.h"
#include "engine/view/draw/Sprite.h"

// A bundle from the disk, with the pictures and lists inside it.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    SetLogReceiver([](LogLevel, std::string_view) {});
    const auto bundle = AssetBundle::OpenNow({reinterpret_cast<const char*>(data), size}, "bundle");
    bundle->All<Sprite>();
    bundle->All<TextAsset>();
    bundle->First<AssetManifest>();
    return 0;
}
