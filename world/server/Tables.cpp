#include "world/server/Tables.h"

#include "core/corelib/FileUtil.h"
#include "core/corelib/GZipUtil.h"
#include "masterdata/MasterDataFile.h"

#include <charconv>
#include <ranges>

namespace server
{

namespace
{

struct ConstantRow : Record
{
    static constexpr const char* Table = "/constant";
    int id = 0;
    std::string value;
    FIELDS(Record, id, value)
};

int ToNumber(std::string_view text)
{
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

} // namespace

Tables Tables::FromFile(const std::string& path)
{
    const std::string content = GZipUtil::Decompress(FileUtil::Read(path));
    MasterDataFile::Tables found;
    MasterDataFile::Split(content, found);
    Tables tables;
    for (const auto& [name, text] : found)
        tables._texts.emplace(name, text);
    return tables;
}

Tables Tables::FromFolder(const std::string& path)
{
    Tables tables;
    for (const auto& file : std::filesystem::recursive_directory_iterator(path))
        if (file.path().extension() == ".json")
        {
            const auto name = std::filesystem::relative(file.path(), path).replace_extension();
            tables._texts.emplace("/" + name.generic_string(), FileUtil::Read(file.path()));
        }
    return tables;
}

int Tables::ConstantNumber(int id) const
{
    return ToNumber(ConstantText(id));
}

std::string Tables::ConstantText(int id) const
{
    const ConstantRow* row = Find<ConstantRow>(id);
    return row ? row->value : std::string();
}

std::string_view Tables::Text(const std::string& name) const
{
    const auto text = _texts.find(name);
    return text == _texts.end() ? std::string_view("{}") : std::string_view(text->second);
}

std::vector<std::vector<int>> NumberLists(std::string_view text)
{
    std::vector<std::vector<int>> lists;
    for (const auto entry : std::views::split(text, '|'))
    {
        std::vector<int>& list = lists.emplace_back();
        for (const auto number : std::views::split(entry, '-'))
            list.push_back(ToNumber(std::string_view(number.begin(), number.end())));
    }
    return lists;
}

} // namespace server
