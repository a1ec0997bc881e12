/*
 * Starts the game inside a test and drives it frame by frame. Package builds an app package from
 * the layouts in assets and adds small pages, views and popups for the tests; the constructor
 * points the settings at it before it loads the main scene. Tests then open pages through the
 * scene manager, tap nodes and wait with StepUntil. TestPage notes its life in static events, and
 * log lines other than Info gather in errors; both begin empty with each screen.
 */
#include "tests/support/GameScreen.h"

#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/corelib/SeekableXorStream.h"
#include "core/corelib/VyxFilePath.h"
#include "core/util/AppSettings.h"
#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/Clock.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Json.h"
#include "engine/base/Layout.h"
#include "engine/base/Log.h"
#include "engine/base/Worker.h"
#include "engine/view/asset/AssetBundleBuilder.h"
#include "engine/view/ui/Touch.h"
#include "resources/AssetBundleData.h"
#include "resources/ResourceManager.h"
#include "shell/PageReturn.h"
#include "shell/Scenes.h"
#include "shell/YarboInitialStatusManager.h"
#include "shell/contexts/TitleContexts.h"
#include "shell/page/PageScheduler.h"
#include "shell/page/YarboUiChangeSceneManager.h"
#include "tests/TemporaryFolder.h"
#include "tests/support/SourcePath.h"

#include <fstream>
#include <zlib.h>

using YarboLayoutPathConfig::LayoutSceneName::TOP;

// Lets a layout name the class, as the page bundles below do.
COMPONENT(TestPage)

namespace
{

using TestTitleScheduler = PageScheduler<TopPageSceneContext, TOP>;
PAGE(TestTitleScheduler)
FILL_DOOR(destroyTutorial, [] {})

/// An app package with all layouts of the shell and the popups.
class Package
{
public:
    // Built at the first call and kept until the process ends, so all screens share one package.
    static const std::string& Path()
    {
        static const Package package;
        return package._folder.path;
    }

private:
    Package()
    {
        for (const char* folder : {"scenes", "common/prefabs"})
            for (const auto& file : std::filesystem::recursive_directory_iterator(_assets + folder))
                if (file.path().extension() == ".xml")
                    AddFile(std::filesystem::relative(file.path(), _assets).replace_extension().string());
        for (const char* page : {"a", "b", "c", "d", "e", "f", "g", TOP})
            Add(page, "page", R"(<node anchor="fill"><TestPage/></node>)");
        // One view for each way of opening. Its single node V serves both as the root and as the
        // content.
        for (const char* kind : {"NONE", "FADE", "SCALE", "SCALE_BACK_FADE", "SCALE_VERTICAL"})
            Add(std::string("view/") + kind, "view",
                fmt::format(R"(<node name="V" anchor="fill"><CanvasGroup/><TestView openType="{}" rootRect="V"
                    rootCanvasGroup="V" contentCanvasGroup="V"/></node>)",
                            kind));
        Add("order", "order",
            R"(<node anchor="fill"><OrderPopup showPositiveButton="true" autoClose="false"/></node>)");
        Add("target", "target", "<node><SubCameraTarget/></node>");
        // The only page layout here that lacks the TestPage component.
        Add("broken", "page", R"(<node anchor="fill"/>)");

        AssetBundleStreamingIncludedData list;
        for (const auto& [name, bundle] : _bundles)
            Write(name, bundle.Build(), list);
        AssetBundleBuilder manifest;
        // Each line names a bundle and, after a tab, another one that it needs.
        manifest.Add(AssetType::Manifest, {.name = "assetbundlemanifest"},
                     "common/prefabs/managers/createmanagercontroller_prefab\tcommon/prefabs/managers/managers\n"
                     "common/prefabs/popup/userdatepickympopup_prefab\tcommon/prefabs/popup/datepickcell_prefab\n"
                     "common/prefabs/popup/userdatepickymalbumpopup_prefab\tcommon/prefabs/popup/datepickcell_prefab\n",
                     ".txt");
        Write("assetbundlemanifest", manifest.Build(), list);
        // The list is written last, because Write adds each bundle's name to it. Write has also
        // created the folder by now, which gzopen would not do.
        const gzFile names = gzopen((_folder.path + "/AssetBundles/streamingAssetList.json").c_str(), "wb");
        const std::string json = WriteJson(list);
        gzwrite(names, json.data(), static_cast<unsigned>(json.size()));
        gzclose(names);
    }

    void AddFile(const std::string& path)
    {
        const std::string text = FileUtil::Read(_assets + path + ".xml");
        // Files with a picture element stay out of the package.
        if (text.starts_with("<picture") || text.contains("\n<picture"))
            return;
        std::vector<std::string> problems;
        const auto read = [&](const std::string& used) -> std::optional<std::string>
        { return FileUtil::Read(_assets + used + ".xml"); };
        const std::string flat = Layout::Flatten(path, read, problems);
        // The part before .bundle/ names the bundle and the last part the asset: x.bundle/y gives
        // bundle x with asset y. Without such a folder find gives npos, and the whole path becomes
        // the bundle's name.
        const std::size_t folder = path.find(".bundle/");
        Add(path.substr(0, folder), path.substr(path.rfind('/') + 1), flat);
    }

    void Add(const std::string& bundle, const std::string& asset, std::string layout)
    {
        _bundles[bundle].Add(AssetType::Layout, {.name = asset}, std::move(layout), ".xml");
    }

    void Write(const std::string& name, std::string bytes, AssetBundleStreamingIncludedData& list)
    {
        // The key comes from the plain name, though the file is stored under the hash. Default
        // settings fit here because the screen resets the current ones to the same defaults before
        // it asks for the package.
        CryptoUtil::Xor(bytes, SeekableXorStream::CaculateKey(name), AppSettings().scrambledBytes);
        list.data.push_back(CryptoUtil::AssetBundleNameToHash(name));
        const std::filesystem::path path = _folder.path + "/AssetBundles/" + list.data.back();
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path, std::ios::binary) << bytes;
    }

    const std::string _assets = SourcePath("assets/");
    TemporaryFolder _folder;
    std::map<std::string, AssetBundleBuilder> _bundles;
};

} // namespace

// ---- Pages ----

Task<> TestPage::OnCreate()
{
    events.push_back("create " + GetScheduler()->GetSceneSettingData().sceneName);
    // The event is noted before the throw, so a test sees the attempt even when it fails.
    if (fails)
        throw std::runtime_error("the page does not want to");
    return {};
}

void TestPage::ReactiveBySceneBack()
{
    BaseLayoutSceneController::ReactiveBySceneBack();
    events.push_back("again " + GetScheduler()->GetSceneSettingData().sceneName);
}

void TestPage::Destroyed()
{
    // A page without a scheduler has no scene name to tell.
    if (GetScheduler())
        events.push_back("gone " + GetScheduler()->GetSceneSettingData().sceneName);
}

// ---- The screen ----

GameScreen::GameScreen()
{
    // One device folder serves all screens of the process, so what is saved there outlasts a
    // single screen.
    static const TemporaryFolder device;
    AppSettings::Current() = {};
    AppSettings::Current().streamingAssetPath = Package::Path();
    AppSettings::Current().saveIvSeed = "iv";
    AppSettings::Current().saveKeySeed = "key";
    VyxFilePath::persistentDataPath = device.path;
    // A status left by an earlier screen could have isInitDone set and end the wait below at once.
    YarboInitialStatusManager::Instance() = {};
    TestPage::events.clear();
    TestPage::fails = false;
    // The package has no pictures, so complaints about a missing Sprite are expected and not kept.
    SetLogReceiver(
        [this](LogLevel level, std::string_view line)
        {
            if (level != LogLevel::Info && !line.starts_with("there is no Sprite"))
                errors.emplace_back(line);
        });
    Finish(Scenes::Load(Scenes::MAIN));
    StepUntil([] { return YarboInitialStatusManager::Instance().isInitDone; });
    Finished();
}

GameScreen::~GameScreen()
{
    // The log receiver holds this, so it goes last, when the engine and the workers have come to
    // rest.
    Engine::ShutDown();
    FinishWorkers();
    SetLogReceiver({});
}

void GameScreen::Step(double seconds)
{
    // Measured on the game's Clock in frames of a sixtieth of a second; zero seconds run no frame.
    for (const double end = Clock::Now() + seconds; Clock::Now() < end;)
        Engine::Step(1 / 60.f);
}

void GameScreen::StepUntil(const std::function<bool()>& condition)
{
    // The limit is real time, so a condition that never comes true ends in an exception after 20
    // seconds instead of a hang. One that already holds costs no frame.
    const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition())
    {
        if (std::chrono::steady_clock::now() > giveUp)
            throw std::runtime_error("waited in vain");
        WaitForPost(0.001);
        Engine::Step(1 / 60.f);
    }
}

std::shared_ptr<TestScheduler> GameScreen::Open(const std::string& page, bool addScene)
{
    auto scheduler = std::make_shared<TestScheduler>(page);
    YarboUiChangeSceneManager::Instance()->ProcessScene(scheduler, addScene);
    Finished();
    return scheduler;
}

void GameScreen::Finished()
{
    StepUntil(
        []
        {
            return YarboUiChangeSceneManager::Instance()->GetChangeSceneStatus() ==
                   YarboUiChangeSceneManager::ChangeSceneStatus::FINISH;
        });
}

void GameScreen::Tap(Node& node)
{
    const Vec2 point = node.ToWorld(node.Area().Centre());
    // Press and release fall into separate frames, so the game sees the finger down before it is
    // lifted.
    Touch::Press(0, point);
    Engine::Step(1 / 60.f);
    Touch::Release(0, point);
    Engine::Step(1 / 60.f);
}

Node& GameScreen::Get(std::string_view name)
{
    return In(Tree::Root(), name);
}

Node& GameScreen::In(Node& node, std::string_view path)
{
    Node* found = node.Find(path);
    // Throws instead of giving null, so callers can use the reference at once.
    if (!found)
        throw std::runtime_error(fmt::format("there is no {} in {}", path, node.Path()));
    return *found;
}
