/*
 * Loads, removes and looks up scenes, which are found by name among the children of the tree's
 * root. Loading reads a scrambled bundle from the streaming assets on a worker, builds its layout
 * detached from the tree, and attaches it last. No separate list of loaded scenes is kept; the
 * tree itself is the record.
 */
#include "shell/Scenes.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/util/AppSettings.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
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
    // The key comes from the plain bundle name, not from the hashed file name, so the name must
    // match the one the bundle was scrambled with.
    const int key = SeekableXorStream::CaculateKey(name);
    CryptoUtil::Xor(bytes, key, AppSettings::Current().scrambledBytes);
    return bytes;
}

/// The scene finds its pictures in its own bundle. It must not live yet: once it does, it may change the asset source.
Node& Build(const Layout& layout, AssetBundle& bundle)
{
    // AssetSource::find is shared by the whole program, so the replacement stays only for the
    // build and nothing may be awaited in between.
    const auto before =
        std::exchange(AssetSource::find, [&bundle](AssetType type, std::string_view, std::string_view asset)
                      { return bundle.Find(type, asset); });
    std::vector<std::string> errors;
    Node& scene = layout.Build(errors);
    AssetSource::find = before;
    // Build errors are logged, and the scene is used all the same.
    for (const std::string& error : errors)
        LogError("{}", error);
    return scene;
}

} // namespace

Task<> Scenes::Load(std::string name)
{
    const std::string bundleName = "scenes/" + name;
    const auto bundle =
        co_await AssetBundle::Open(co_await OnWorker([bundleName] { return ReadBundle(bundleName); }), bundleName);
    const auto layout = bundle->First<Layout>();
    if (!layout)
        throw std::runtime_error("there is no scene " + name);
    Node& scene = Build(*layout, *bundle);
    scene.name = name;
    // Comes last, so that the scene joins the tree with its name set and the usual asset source
    // back in place.
    scene.SetParent(Tree::Root());
}

void Scenes::Unload(const std::string& name)
{
    // Removes every scene of that name; an unknown name does nothing.
    for (Node* scene : Tree::Root().Children())
        if (scene->name == name)
            scene->Destroy();
}

bool Scenes::IsLoaded(const std::string& name)
{
    return std::ranges::any_of(Tree::Root().Children(), [&](const Node* scene) { return scene->name == name; });
}
