#include "world/pack/Plan.h"

#include "world/pack/Recipe.h"
#include "world/pack/Series.h"

#include <stdexcept>

namespace pack
{

namespace
{

/// Material that bundles are made from, and no bundles themselves.
constexpr std::string_view Materials[] = {"drawings/", "series/", "ui/"};

int LineOf(const std::string& text, std::ptrdiff_t offset)
{
    return 1 + int(std::count(text.begin(), text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, text.size()), '\n'));
}

class Planner
{
public:
    Planner(const Sources& sources, const Tables& tables, std::vector<std::string>& problems)
        : _sources(sources), _tables(tables), _problems(problems)
    {
    }

    Plan Make()
    {
        // Files first: a picture that has a source of its own is not made by a series.
        for (const auto& [path, file] : _sources.All())
        {
            const bool isMaterial =
                std::ranges::any_of(Materials, [&](std::string_view start) { return path.starts_with(start); });
            if (!isMaterial && path.contains('/') && !path.ends_with(".md"))
                AddFile(path, file.text);
        }
        for (const std::string& path : _sources.Below("series/"))
            AddSeries(path, _sources.Find(path)->text);
        return std::move(_plan);
    }

private:
    void AddFile(const std::string& path, const std::string& text)
    {
        constexpr std::string_view FolderEnd = ".bundle/";
        const std::size_t folder = path.find(FolderEnd);
        const std::size_t nameStart = path.rfind('/') + 1;
        const std::size_t dot = path.find('.', nameStart);
        const std::string asset = path.substr(nameStart, dot - nameStart);
        const std::string bundle = path.substr(0, folder == std::string::npos ? dot : folder);

        PlannedBundle& planned = _plan[bundle];
        if (!planned.assets.empty() && folder == std::string::npos)
            return Report(path, fmt::format("{} makes the bundle {} too", planned.source, bundle));
        planned.source = path;

        if (path.ends_with(".svg"))
            planned.assets.push_back({asset, PlannedAsset::Kind::Picture, path,
                                      fmt::format("<picture drawing=\"/{}\"/>", path.substr(0, path.size() - 4))});
        else if (path.ends_with(".xml"))
            AddXml(path, text, asset, planned);
        else if (path.ends_with(".mp4"))
            planned.assets.push_back({asset, PlannedAsset::Kind::Movie, path, {}});
        else
            planned.assets.push_back({asset, PlannedAsset::Kind::File, path, {}});
        if (planned.assets.empty()) // its file was refused
            _plan.erase(bundle);
    }

    void AddXml(const std::string& path, const std::string& text, const std::string& asset, PlannedBundle& planned)
    {
        pugi::xml_document document;
        if (const auto result = document.load_string(text.c_str()); !result)
            return Report(fmt::format("{}:{}", path, LineOf(text, result.offset)), result.description());
        const pugi::xml_node root = document.document_element();
        const std::string_view kind = root.name();
        if (kind == "atlas")
            AddAtlas(path, text, root, planned);
        else if (kind == "picture")
            planned.assets.push_back({asset, PlannedAsset::Kind::Picture, path, TextOf(root)});
        else if (kind == "sound")
            planned.assets.push_back({asset, PlannedAsset::Kind::Sound, path, TextOf(root)});
        else if (kind == "movie")
            planned.assets.push_back({asset, PlannedAsset::Kind::Movie, {}, TextOf(root)});
        else
            planned.assets.push_back({asset, PlannedAsset::Kind::Layout, path, {}});
    }

    void AddAtlas(const std::string& path, const std::string& text, pugi::xml_node atlas, PlannedBundle& planned)
    {
        for (const pugi::xml_node element : atlas.children())
        {
            if (element.type() != pugi::node_element)
                continue;
            Try(path, text, element,
                [&]
                {
                    if (std::string_view(element.name()) == "all")
                        AddAll(element, planned);
                    else
                        ForEachIn(_tables, element, [&](pugi::xml_node picture) { AddPicture(picture, planned); });
                });
        }
    }

    static void AddPicture(pugi::xml_node picture, PlannedBundle& planned)
    {
        const std::string name = picture.attribute("name").value();
        const auto known = [&](const PlannedAsset& asset) { return asset.name == name; };
        if (name.empty())
            throw std::runtime_error("a picture in an atlas needs a name");
        if (std::ranges::any_of(planned.assets, known))
            throw std::runtime_error("there are two pictures " + name);
        planned.assets.push_back({name, PlannedAsset::Kind::Picture, {}, TextOf(picture)});
    }

    /// <all of="icons" style="white" suffix="-white"/>: every drawing of a folder under its own name.
    void AddAll(pugi::xml_node all, PlannedBundle& planned)
    {
        const std::string folder = fmt::format("drawings/{}/", all.attribute("of").value());
        const std::vector<std::string> paths = _sources.Below(folder);
        if (paths.empty())
            throw std::runtime_error("there are no drawings in " + folder);
        for (const std::string& path : paths)
        {
            const std::string drawing = path.substr(9, path.size() - 9 - 4);
            const std::string name = path.substr(folder.size(), path.size() - folder.size() - 4);
            pugi::xml_document document;
            pugi::xml_node picture = document.append_child("picture");
            picture.append_attribute("name") = (name + all.attribute("suffix").value()).c_str();
            picture.append_attribute("drawing") = drawing.c_str();
            picture.append_attribute("style") = all.attribute("style").value();
            AddPicture(picture, planned);
        }
    }

    void AddSeries(const std::string& path, const std::string& source)
    {
        std::string text;
        try
        {
            text = _tables.Fill(source, "assets/" + path);
        }
        catch (const std::runtime_error& failure)
        {
            return _problems.push_back(failure.what());
        }
        pugi::xml_document document;
        if (const auto result = document.load_string(text.c_str()); !result)
            return Report(fmt::format("{}:{}", path, LineOf(text, result.offset)), result.description());
        for (const pugi::xml_node element : document.document_element().children())
        {
            const auto add = [&](pugi::xml_node filled)
            {
                if (std::string_view(filled.name()) == "layout")
                    AddLayout(path, LineOf(text, element.offset_debug()), filled);
                else
                    AddBundle(path, filled);
            };
            if (element.type() == pugi::node_element)
                Try(path, text, element, [&] { ForEachIn(_tables, element, add); });
        }
    }

    static bool IsLeftOut(pugi::xml_node filled)
    {
        const pugi::xml_attribute condition = filled.attribute("if");
        return condition && !*condition.value();
    }

    void AddLayout(const std::string& path, int line, pugi::xml_node filled)
    {
        const std::string bundle = filled.attribute("name").value();
        if (bundle.empty() || !filled.first_child() || filled.first_child() != filled.last_child())
            throw std::runtime_error("a layout needs a name and one node");
        if (IsLeftOut(filled) || _plan.contains(bundle))
            return;
        // It stays on its line, for what is reported of it.
        const std::string text = std::string(std::size_t(line - 1), '\n') + TextOf(filled.first_child());
        _plan[bundle] = {path, {{bundle.substr(bundle.rfind('/') + 1), PlannedAsset::Kind::Layout, path, text}}};
    }

    void AddBundle(const std::string& path, pugi::xml_node filled)
    {
        if (IsLeftOut(filled))
            return;
        filled.remove_attribute("if");
        const std::vector<std::string> bundles = Words(filled.attribute("name").value());
        if (bundles.empty())
            throw std::runtime_error("the name is missing");
        filled.remove_attribute("name");
        const std::string_view element = filled.name();
        const PlannedAsset::Kind kind = element == "sound"   ? PlannedAsset::Kind::Sound
                                        : element == "movie" ? PlannedAsset::Kind::Movie
                                                             : PlannedAsset::Kind::Picture;
        for (const std::string& bundle : bundles)
            if (!_plan.contains(bundle))
                _plan[bundle] = {path, {{bundle.substr(bundle.rfind('/') + 1), kind, {}, TextOf(filled)}}};
    }

    template<class Call>
    void Try(const std::string& path, const std::string& text, pugi::xml_node element, Call call)
    {
        try
        {
            call();
        }
        catch (const std::runtime_error& failure)
        {
            Report(fmt::format("{}:{}", path, LineOf(text, element.offset_debug())), failure.what());
        }
    }

    void Report(std::string_view where, std::string_view what)
    {
        _problems.push_back(fmt::format("assets/{}: {}", where, what));
    }

    const Sources& _sources;
    const Tables& _tables;
    std::vector<std::string>& _problems;
    Plan _plan;
};

} // namespace

std::string PlannedBundle::Description() const
{
    std::string description;
    for (const PlannedAsset& asset : assets)
        description += fmt::format("{} {} {} {}\n", asset.name, int(asset.kind), asset.source, asset.recipe);
    return description;
}

Plan MakePlan(const Sources& sources, const Tables& tables, std::vector<std::string>& problems)
{
    return Planner(sources, tables, problems).Make();
}

} // namespace pack
