#include "world/pack/Packer.h"

#include "api/userdata/InformationModel.h"
#include "core/corelib/CryptoUtil.h"
#include "core/corelib/FileUtil.h"
#include "core/util/AppSettings.h"
#include "engine/base/Json.h"
#include "engine/base/Nearest.h"
#include "engine/view/asset/AssetBundleBuilder.h"
#include "world/pack/EffectChecks.h"
#include "world/pack/GZip.h"
#include "world/pack/Layouts.h"
#include "world/pack/MediaFile.h"
#include "world/pack/Memory.h"
#include "world/pack/Movie.h"
#include "world/pack/Parallel.h"
#include "world/pack/Plan.h"
#include "world/pack/Recipe.h"
#include "world/pack/ScriptChecks.h"
#include "world/pack/Sound.h"
#include "world/pack/TableChecks.h"

#include <atomic>
#include <fstream>
#include <mutex>

namespace pack
{

namespace
{

constexpr const char* ManifestName = "assetbundlemanifest";

/// assets/pack.json. Bundles are named by how their names begin, and take with them what they need.
struct PackSettings : Record
{
    std::string resourceVersion;
    std::string masterVersion;
    std::vector<std::string> inApp;
    std::vector<std::string> initialDownload;

    FIELDS(Record, resourceVersion, masterVersion, inApp, initialDownload)
};

/// The content of a bundle while it is being made.
struct Making
{
    explicit Making(const Sources& sources) : inputs(sources) {}

    Inputs inputs;
    std::map<std::string, std::string> layouts; // by their files
    PackedBundle record;
};

AssetType TypeOfFile(std::string_view path)
{
    const std::string_view end = path.substr(std::min(path.rfind('.'), path.size()));
    if (end == ".png" || end == ".jpg")
        return AssetType::Sprite;
    if (end == ".wav" || end == ".ogg" || end == ".mp3")
        return AssetType::Sound;
    if (end == ".txt" || end == ".csv" || end == ".json")
        return AssetType::Text;
    return AssetType::Raw;
}

class Packer
{
public:
    explicit Packer(const PackOptions& options)
        : _options(options), _out(options.out), _assets(options.assets), _tables(options.tables, _result.problems)
    {
    }

    PackResult Run()
    {
        ReadSettings();
        Recall();
        CheckTables(_tables, _result.problems);
        CheckNews();
        _plan = MakePlan(_assets, _tables, _result.problems);
        CheckScripts(_assets, _plan, _result.problems);
        CheckStories(_tables, _plan, _result.problems);
        CheckSkillEffects(_tables, _plan, _result.problems);
        PackLayouts();
        AddMissingPictures();
        MakeBundles();
        CheckUses();
        WriteOutput();

        for (const auto& [name, bundle] : _memory.bundles)
            _result.standIns.insert(_result.standIns.end(), bundle.standIns.begin(), bundle.standIns.end());
        _result.bundles = _memory.bundles.size();
        std::ranges::sort(_result.problems);
        return std::move(_result);
    }

private:
    void ReadSettings()
    {
        const Sources::File* file = _assets.Find("pack.json");
        const std::string error = file ? ReadJson(file->text, _settings) : "there is no such file";
        if (!error.empty())
            throw std::runtime_error(fmt::format("{}/pack.json: {}", _options.assets, error));
        _bundleFolder = _out / "resource" / _settings.resourceVersion / "Android";
    }

    void Recall()
    {
        std::ifstream file(_out / "packed.json", std::ios::binary);
        const std::string text{std::istreambuf_iterator(file), {}};
        if (!text.empty() && !ReadJson(text, _before).empty())
            _before = {};
    }

    /// Takes a bundle over from the last run if everything that it is made of is the same.
    bool IsUnchanged(const std::string& name, const std::string& made)
    {
        const auto before = _before.bundles.find(name);
        if (before == _before.bundles.end() || before->second.made != made ||
            !Inputs::AreSame(_assets, before->second.files))
            return false;
        std::error_code missing;
        const auto size = std::filesystem::file_size(_bundleFolder / before->second.row.assetBundleName, missing);
        if (missing || size != std::uintmax_t(before->second.row.fileSize))
            return false;
        _memory.bundles[name] = std::move(before->second);
        return true;
    }

    std::string MadeOf(const PlannedBundle& planned) const
    {
        return CryptoUtil::Sha1(planned.Description() + _options.code + (planned.IsMovie() ? _options.movieCode : ""));
    }

    /// Layouts come first, since they say which pictures are wanted. Whether one is right depends on all components of
    /// the game, and so on this program as a whole.
    void PackLayouts()
    {
        for (const auto& [name, planned] : _plan)
        {
            const auto isLayout = [](const PlannedAsset& asset) { return asset.kind == PlannedAsset::Kind::Layout; };
            if (std::ranges::none_of(planned.assets, isLayout) || IsUnchanged(name, MadeOf(planned) + _options.program))
                continue;
            auto making = std::make_unique<Making>(_assets);
            making->record.made = MadeOf(planned) + _options.program;
            const std::size_t problems = _result.problems.size();
            for (const PlannedAsset& asset : planned.assets)
                if (isLayout(asset))
                {
                    PackedLayout layout =
                        PackLayout(asset.source, asset.recipe, making->inputs, _options.namedLayouts, _result.problems);
                    making->layouts[asset.source] = std::move(layout.flat);
                    making->record.uses.insert(making->record.uses.end(), layout.uses.begin(), layout.uses.end());
                }
            if (_result.problems.size() == problems)
                _making[name] = std::move(making);
            else
                _refused.insert(name);
        }
    }

    template<class Visit>
    void ForEachUse(Visit visit)
    {
        for (const auto& [name, bundle] : _memory.bundles)
            for (const std::string& use : bundle.uses)
                visit(name, Use(use));
        for (const auto& [name, making] : _making)
            for (const std::string& use : making->record.uses)
                visit(name, Use(use));
    }

    void AddMissingPictures()
    {
        const std::string sprite(NameOf(AssetType::Sprite));
        ForEachUse(
            [&](const std::string&, const Use& use)
            {
                if (use.type != sprite)
                    return;
                PlannedBundle& planned = _plan[use.bundle];
                const bool isThere = std::ranges::any_of(planned.assets, [&](const PlannedAsset& asset)
                                                         { return use.asset.empty() || asset.name == use.asset; });
                const std::string name = use.asset.empty() ? use.bundle.substr(use.bundle.rfind('/') + 1) : use.asset;
                if (!isThere)
                    planned.assets.push_back({name, PlannedAsset::Kind::Picture, {}, "<picture/>"});
            });
    }

    void MakeBundles()
    {
        std::vector<std::string> changed;
        std::map<std::string, std::vector<std::string>> sameMovies; // by what they are made of
        for (const auto& [name, planned] : _plan)
        {
            if (_memory.bundles.contains(name) || _refused.contains(name))
                continue;
            if (!_making.contains(name))
            {
                if (IsUnchanged(name, MadeOf(planned)))
                    continue;
                _making[name] = std::make_unique<Making>(_assets);
                _making[name]->record.made = MadeOf(planned);
            }
            if (planned.IsMovie())
                sameMovies[planned.assets[0].source + planned.assets[0].recipe].push_back(name);
            else
                changed.push_back(name);
        }

        std::vector<std::vector<std::string>> jobs; // movies first: they take longest
        for (auto& [recipe, names] : sameMovies)
            jobs.push_back(std::move(names));
        for (std::string& name : changed)
            jobs.push_back({std::move(name)});
        for (const std::vector<std::string>& names : jobs)
            _result.made += names.size();

        std::atomic<std::size_t> done = 0;
        ForEach(jobs.size(),
                [&](std::size_t i)
                {
                    MakeAlike(jobs[i]);
                    if (_options.progress)
                        _options.progress(done += jobs[i].size(), _result.made);
                });
    }

    /// Makes the first of the bundles, and stores its bytes under all the names.
    void MakeAlike(const std::vector<std::string>& names)
    {
        Making& first = *_making.at(names[0]);
        const std::optional<std::string> made = MakeBytes(names[0], _plan.at(names[0]), first);
        if (!made)
            return;
        for (const std::string& name : names)
        {
            PackedBundle& record = _making.at(name)->record;
            std::string bytes = *made;
            record.row = Scramble(name, bytes, AppSettings().scrambledBytes);
            record.files = first.inputs.Hashes();
            WriteFile(_bundleFolder / record.row.assetBundleName, bytes);
            const std::lock_guard lock(_mutex);
            _memory.bundles[name] = std::move(record);
        }
    }

    /// A movie is stored bare, since a player reads that very file; all else goes into an archive.
    std::optional<std::string> MakeBytes(const std::string& name, const PlannedBundle& planned, Making& making)
    {
        AssetBundleBuilder builder;
        for (const PlannedAsset& asset : planned.assets)
        {
            try
            {
                if (planned.IsMovie())
                    return MovieOf(asset, making.inputs);
                AddAsset(name, asset, making, builder);
            }
            catch (const std::runtime_error& failure)
            {
                const std::lock_guard lock(_mutex);
                _result.problems.push_back(
                    fmt::format("assets/{}: {}: {}", planned.source, asset.name, failure.what()));
                return std::nullopt;
            }
        }
        return builder.Build();
    }

    static std::string MovieOf(const PlannedAsset& asset, Inputs& inputs)
    {
        if (asset.recipe.empty())
            return *inputs.Read(asset.source);
        pugi::xml_document recipe;
        recipe.load_string(asset.recipe.c_str());
        return MakeMovie(recipe.document_element(), inputs);
    }

    static void AddAsset(const std::string& bundle, const PlannedAsset& asset, Making& making,
                         AssetBundleBuilder& builder)
    {
        pugi::xml_document recipe;
        recipe.load_string(asset.recipe.c_str());
        switch (asset.kind)
        {
        case PlannedAsset::Kind::Layout:
            making.record.layouts.push_back(asset.name);
            return builder.Add(AssetType::Layout, {.name = asset.name}, std::move(making.layouts[asset.source]),
                               ".xml");
        case PlannedAsset::Kind::Sound:
            return builder.Add(AssetType::Sound, {.name = asset.name},
                               CompressSound(MakeSound(recipe.document_element())), ".ogg");
        case PlannedAsset::Kind::File:
            return builder.Add(TypeOfFile(asset.source), {.name = asset.name}, *making.inputs.Read(asset.source),
                               asset.source.substr(std::min(asset.source.rfind('.'), asset.source.size())));
        case PlannedAsset::Kind::Movie:
            throw std::runtime_error("a movie needs a bundle of its own");
        case PlannedAsset::Kind::Picture:
            break;
        }
        PackedPicture picture = MakePicture(recipe.document_element(), asset.name, making.inputs);
        if (!picture.entry.lacks.empty())
            making.record.standIns.push_back(fmt::format("{}:{} ({})", bundle, asset.name, picture.entry.lacks));
        picture.entry.name = asset.name;
        builder.Add(AssetType::Sprite, std::move(picture.entry), std::move(picture.png), ".png");
    }

    /// The server reads them itself, and what is wrong there would meet the player on my page.
    void CheckNews()
    try
    {
        const std::string news = _tables.Fill(FileUtil::Read(_options.news), "world/news.json");
        InformationDocument document;
        if (const std::string error = ReadJson(news, document); !error.empty())
            throw std::runtime_error("world/news.json: " + error);
    }
    catch (const std::runtime_error& error)
    {
        _result.problems.emplace_back(error.what());
    }

    /// Missing pictures have been drawn by now; whatever else is missing is a wrong name.
    void CheckUses()
    {
        _making.clear();
        std::vector<std::string> names;
        for (const auto& [name, planned] : _plan)
            names.push_back(name);
        ForEachUse(
            [&](const std::string& user, const Use& use)
            {
                if (!_plan.contains(use.bundle))
                    _result.problems.push_back(fmt::format("assets/{}: there is no {} {}{}", _plan[user].source,
                                                           use.type, use.bundle, Nearest(use.bundle, names)));
            });
        for (const NamedLayout& layout : _options.namedLayouts)
            if (!_plan.contains(layout.path))
                _result.problems.push_back(fmt::format("{}: there is no layout {}{}", PlaceOf(layout), layout.path,
                                                       Nearest(layout.path, names)));
    }

    void WriteOutput()
    {
        std::string manifest;
        std::map<std::string, std::set<std::string>> needs;
        for (const auto& [name, bundle] : _memory.bundles)
            for (const std::string& use : bundle.uses)
                if (Use(use).bundle != name)
                    needs[name].insert(Use(use).bundle);
        for (const auto& [name, needed] : needs)
            manifest += fmt::format("{}\t{}\n", name, fmt::join(needed, " "));
        StoreManifest(manifest);

        const AssetManifest lookup(manifest);
        const std::set<std::string> inApp = WithNeeds(_settings.inApp, lookup);
        const std::set<std::string> initial = WithNeeds(_settings.initialDownload, lookup);

        AssetBundleDataList catalog;
        PackageList package;
        std::set<std::string> stored{"catalog.bytes", "catalog.bytes.hash"};
        for (const auto& [name, bundle] : _memory.bundles)
        {
            AssetBundleData& row = catalog.data.emplace_back(bundle.row);
            row.location = initial.contains(name);
            row.streaming = inApp.contains(name) || name == ManifestName;
            stored.insert(row.assetBundleName);
            if (row.streaming)
                package.data.push_back(row.assetBundleName);
        }
        std::ranges::sort(catalog.data, {}, &AssetBundleData::assetBundleName);
        std::ranges::sort(package.data);

        Versions versions;
        versions.resourceVersion = _settings.resourceVersion;
        versions.masterVersion = _settings.masterVersion;
        versions.androidCatalogHash = WriteWithHash(_bundleFolder / "catalog.bytes", GZip(WriteJson(catalog)));
        versions.allByteHash = WriteWithHash(_out / "master" / _settings.masterVersion / "all.bytes", _tables.Pack());
        WriteFile(_out / "versions.json", WriteJson(versions));
        WriteFile(_out / "packed.json", WriteJson(_memory));
        RemoveOthers(_bundleFolder, stored);
        WriteAppPackage(package);
    }

    void StoreManifest(const std::string& manifest)
    {
        AssetBundleBuilder builder;
        builder.Add(AssetType::Manifest, {.name = ManifestName}, manifest, ".txt");
        std::string bytes = builder.Build();
        PackedBundle& record = _memory.bundles[ManifestName];
        record.row = Scramble(ManifestName, bytes, AppSettings().scrambledBytes);
        WriteFile(_bundleFolder / record.row.assetBundleName, bytes);
    }

    std::set<std::string> WithNeeds(const std::vector<std::string>& beginnings, const AssetManifest& manifest) const
    {
        std::set<std::string> names;
        for (const auto& [name, bundle] : _memory.bundles)
            if (std::ranges::any_of(beginnings, [&](const std::string& start) { return name.starts_with(start); }))
            {
                names.insert(name);
                for (std::string& needed : manifest.AllDependencies(name))
                    names.insert(std::move(needed));
            }
        return names;
    }

    void WriteAppPackage(const PackageList& package)
    {
        const std::filesystem::path folder = _out / "app" / "AssetBundles";
        WriteFile(folder / "streamingAssetList.json", GZip(WriteJson(package)));
        std::set<std::string> stored{"streamingAssetList.json"};
        for (const std::string& name : package.data)
        {
            LinkFile(_bundleFolder / name, folder / name);
            stored.insert(name);
        }
        RemoveOthers(folder, stored);
    }

    PackOptions _options;
    std::filesystem::path _out;
    std::filesystem::path _bundleFolder;
    PackSettings _settings;
    PackResult _result;
    Sources _assets;
    Tables _tables;
    Plan _plan;
    Memory _before;
    Memory _memory;
    std::map<std::string, std::unique_ptr<Making>> _making;
    std::set<std::string> _refused;
    std::mutex _mutex; // for _result and _memory while bundles are made
};

} // namespace

PackResult Pack(const PackOptions& options)
{
    return Packer(options).Run();
}

} // namespace pack
