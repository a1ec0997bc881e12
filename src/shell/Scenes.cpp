#include "shell/Scenes.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/util/AppSettings.h"
#include "engine/base/Layout.h"
#include "engine/base/Worker.h"
#include "engine/view/asset/AssetBundle.h"
#include "engine/view/asset/AssetSource.h"
#include "resources/ResourceManager.h"

namespace
{

std::string ReadBundle(const std::string& name)
{
    std::string bytes =
        FileUtil::Read(ResourceManager::StreamingAssetPath() + "/" + CryptoUtil::AssetBundleNameToHash(name));
    const int key = SeekableXorStream::CaculateKey(name);
    CryptoUtil::Xor(bytes, key, AppSettings::Current().scrambledBytes);
    return bytes;
}

/// While it lives, layouts find their pictures in the scene's own bundle.
struct OwnPictures
{
    explicit OwnPictures(AssetBundle& bundle)
    {
        AssetSource::find = [&bundle](AssetType type, std::string_view, std::string_view asset)
        { return bundle.Find(type, asset); };
    }
    ~OwnPictures() { AssetSource::find = std::move(before); }

    std::function<AssetSource::Finder> before = AssetSource::find;
};

} // namespace

Task<> Scenes::Load(std::string name)
{
    const std::string bundleName = "scenes/" + name;
    const auto bundle =
        co_await AssetBundle::Open(co_await OnWorker([bundleName] { return ReadBundle(bundleName); }), bundleName);
    const auto layout = bundle->First<Layout>();
    if (!layout)
        throw std::runtime_error("there is no scene " + name);
    const OwnPictures pictures(*bundle);
    layout->Instantiate(Tree::Root()).name = name;
}

void Scenes::Unload(const std::string& name)
{
    for (Node* scene : Tree::Root().Children())
        if (scene->name == name)
            scene->Destroy();
}

bool Scenes::IsLoaded(const std::string& name)
{
    return std::ranges::any_of(Tree::Root().Children(), [&](const Node* scene) { return scene->name == name; });
}
