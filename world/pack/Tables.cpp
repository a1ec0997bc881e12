#include "world/pack/Tables.h"

#include "world/pack/GZip.h"

#include <simdjson.h>

namespace pack
{

namespace
{

std::string Minify(const std::string& json)
{
    std::string text(json.size() + simdjson::SIMDJSON_PADDING, '\0');
    std::size_t length = 0;
    (void)simdjson::minify(json.data(), json.size(), text.data(), length);
    text.resize(length);
    return text;
}

/// A length block: four bytes of it, and four that nobody reads.
void AppendLength(std::string& content, std::size_t length)
{
    for (int i = 0; i < 4; ++i)
        content += char(length >> (8 * i) & 255);
    content.append(4, '\0');
}

} // namespace

Tables::Tables(const std::string& folder, std::vector<std::string>& problems)
{
    const Sources sources(folder);
    simdjson::dom::parser parser;
    for (const auto& [path, file] : sources.All())
    {
        if (!path.ends_with(".json"))
            continue;
        simdjson::dom::object content;
        if (const auto error = parser.parse(file.text).get(content))
        {
            problems.push_back(fmt::format("tables/{}: {}", path, simdjson::error_message(error)));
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
            problems.push_back(fmt::format("tables/{}: there is no list \"data\"", path));
            continue;
        }
        const std::string name = "/" + path.substr(0, path.size() - 5);
        auto& table = _tables[name];
        for (const simdjson::dom::element element : rows)
        {
            Row& row = table.emplace_back();
            simdjson::dom::object columns;
            if (element.get(columns))
                problems.push_back(fmt::format("tables/{}: row {} is no object", path, table.size()));
            else
                for (const auto& [column, value] : columns)
                    row.emplace(column, value.is_string() ? std::string(value.get_string().value())
                                                          : std::string(simdjson::minify(value)));
        }
        _texts[name] = Minify(file.text);
    }
}

const std::vector<Tables::Row>* Tables::Find(std::string_view table) const
{
    const auto found = _tables.find(table);
    return found == _tables.end() ? nullptr : &found->second;
}

const std::string* Tables::Reference(std::string_view table, std::string_view column) const
{
    const auto found = _references.find(fmt::format("{}.{}", table, column));
    return found == _references.end() ? nullptr : &found->second;
}

std::string Tables::Pack() const
{
    std::string content;
    for (const auto& [name, text] : _texts)
    {
        AppendLength(content, name.size());
        content += name;
        AppendLength(content, text.size());
        content += text;
    }
    return GZip(content);
}

} // namespace pack
