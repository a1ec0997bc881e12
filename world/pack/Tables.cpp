#include "world/pack/Tables.h"

#include "masterdata/MasterDataFile.h"
#include "masterdata/NamedCells.h"
#include "world/pack/GZip.h"

#include <simdjson.h>

namespace pack
{

namespace
{

constexpr std::string_view Folder = "world/tables"; // in messages

std::string Minify(const std::string& json)
{
    std::string text(json.size() + simdjson::SIMDJSON_PADDING, '\0');
    std::size_t length = 0;
    (void)simdjson::minify(json.data(), json.size(), text.data(), length);
    text.resize(length);
    return text;
}

} // namespace

Tables::Tables(const std::string& folder, std::vector<std::string>& problems) : _sources(folder)
{
    simdjson::dom::parser parser;
    for (const auto& [path, file] : _sources.All())
    {
        if (!path.ends_with(".json"))
            continue;
        const std::string name = "/" + path.substr(0, path.size() - 5);
        std::string& text = _filled[name] = file.text;
        try
        {
            text = Fill(text, fmt::format("{}/{}", Folder, path));
        }
        catch (const std::runtime_error& error)
        {
            problems.emplace_back(error.what());
        }
        simdjson::dom::object content;
        if (const auto error = parser.parse(text).get(content))
        {
            problems.push_back(fmt::format("{}/{}: {}", Folder, path, simdjson::error_message(error)));
            continue;
        }
        if (path == "references.json")
        {
            for (const auto& [column, target] : content)
                _references.emplace(column, target.get_string().value());
            continue;
        }
        simdjson::dom::array rows;
        if (content["data"].get(rows))
        {
            problems.push_back(fmt::format("{}/{}: there is no list \"data\"", Folder, path));
            continue;
        }
        auto& table = _tables[name];
        for (const simdjson::dom::element element : rows)
        {
            Row& row = table.emplace_back();
            simdjson::dom::object columns;
            if (element.get(columns))
                problems.push_back(fmt::format("{}/{}: row {} is no object", Folder, path, table.size()));
            else
                for (const auto& [column, value] : columns)
                    row.emplace(column, value.is_string() ? std::string(value.get_string().value())
                                                          : std::string(simdjson::minify(value)));
        }
    }
}

const std::vector<Tables::Row>* Tables::Find(std::string_view table) const
{
    const auto found = _tables.find(table);
    return found == _tables.end() ? nullptr : &found->second;
}

const std::string* Tables::Reference(std::string_view table, std::string_view column) const
{
    const auto found = _references.find(column.empty() ? std::string(table) : fmt::format("{}.{}", table, column));
    return found == _references.end() ? nullptr : &found->second;
}

std::string Tables::Place(const std::string& table, const Row* row) const
{
    const std::string path = table.substr(1) + ".json";
    std::string place = fmt::format("{}/{}", Folder, path);
    const auto id = row ? row->find("id") : Row::const_iterator();
    if (!row || id == row->end())
        return place;
    // One row a line, as everywhere in the tables.
    const std::string& text = _sources.Find(path)->text;
    for (const std::string_view start : {"{\"id\": ", "{\"id\":"})
        if (const std::size_t at = text.find(fmt::format("{}{},", start, id->second)); at != std::string::npos)
            return fmt::format("{}:{}", place, 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(at), '\n'));
    return place;
}

std::string Tables::Fill(std::string_view text, std::string_view place) const
{
    const auto jsonOf = [this](const std::string& table)
    {
        const Sources::File* file = _sources.Find(table.substr(1) + ".json");
        return file ? file->text : "";
    };
    return NamedCells::Fill(text, place, jsonOf);
}

std::string Tables::Pack() const
{
    std::string content;
    for (const auto& [name, rows] : _tables)
        MasterDataFile::Append(content, name, Minify(_filled.at(name)));
    return GZip(content);
}

} // namespace pack
