#include "world/pack/Series.h"

#include "engine/base/Nearest.h"

#include <charconv>
#include <sstream>
#include <stdexcept>

namespace pack
{

namespace
{

std::string TakePiece(std::string_view& text, char separator)
{
    const std::size_t end = std::min(text.find(separator), text.size());
    const std::string piece(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));
    return piece;
}

/// "lower" and "upper"; "D4" for at least four digits; "2" for the second of the pieces between "-"; "last3" for the
/// last three characters.
std::string Format(std::string value, const std::string& format)
{
    if (format == "lower" || format == "upper")
    {
        std::ranges::transform(value, value.begin(), [&](unsigned char c)
                               { return char(format == "lower" ? std::tolower(c) : std::toupper(c)); });
        return value;
    }
    const std::size_t digits = std::min(format.find_first_of("0123456789"), format.size());
    const std::string_view kind = std::string_view(format).substr(0, digits);
    int number = 0;
    if (std::from_chars(format.data() + digits, format.data() + format.size(), number).ec != std::errc() ||
        (kind != "" && kind != "D" && kind != "last"))
        throw std::runtime_error("there is no format " + format);
    if (kind == "D")
        return std::string(std::size_t(std::max(0, number - int(value.size()))), '0') + value;
    if (kind == "last")
        return value.substr(value.size() - std::min(value.size(), std::size_t(number)));
    std::string_view rest = value;
    std::string piece;
    for (int i = 0; i < number; ++i)
        piece = TakePiece(rest, '-');
    return piece;
}

class Filler
{
public:
    Filler(const Tables& tables, std::string table, Tables::Row row)
        : _tables(tables), _table(std::move(table)), _row(std::move(row))
    {
    }

    void Fill(pugi::xml_node element)
    {
        while (pugi::xml_node value = element.child("value"))
        {
            FillAttributes(value);
            Choose(value);
            element.remove_child(value);
        }
        FillAttributes(element);
        if (element.text())
            element.text() = Fill(element.text().get()).c_str();
        for (const pugi::xml_node child : element.children())
            if (child.type() == pugi::node_element)
                Fill(child);
    }

private:
    void FillAttributes(pugi::xml_node element)
    {
        for (pugi::xml_attribute attribute : element.attributes())
            attribute = Fill(attribute.value()).c_str();
    }

    std::string Fill(std::string_view text) const
    {
        std::string filled;
        for (;;)
        {
            const std::size_t start = text.find('{');
            const std::size_t end = text.find('}', std::min(start, text.size()));
            filled += text.substr(0, end == std::string_view::npos ? end : start);
            if (end == std::string_view::npos)
                return filled;
            filled += Value(text.substr(start + 1, end - start - 1));
            text.remove_prefix(end + 1);
        }
    }

    /// "image", "image:2", or "memberId.name": the name in the row that memberId refers to.
    std::string Value(std::string_view expression) const
    {
        std::string_view path = expression;
        std::string_view formats = expression.substr(std::min(expression.find(':'), expression.size()));
        path.remove_suffix(formats.size());

        const Tables::Row* row = &_row;
        std::string table = _table;
        std::string column = TakePiece(path, '.');
        while (!path.empty())
        {
            const std::string* target = _tables.Reference(table, column);
            if (!target)
                throw std::runtime_error(fmt::format("{}.{} refers to no table", table, column));
            row = RowOf(*target, Column(*row, column));
            table = *target;
            column = TakePiece(path, '.');
        }
        std::string value = Column(*row, column);
        formats.remove_prefix(std::min<std::size_t>(1, formats.size()));
        while (!formats.empty())
            value = Format(std::move(value), TakePiece(formats, ':'));
        return value;
    }

    const Tables::Row* RowOf(const std::string& table, const std::string& id) const
    {
        if (const auto* rows = _tables.Find(table))
            for (const Tables::Row& row : *rows)
                if (const auto own = row.find("id"); own != row.end() && own->second == id)
                    return &row;
        throw std::runtime_error(fmt::format("{} has no row {}", table, id));
    }

    static const std::string& Column(const Tables::Row& row, const std::string& column)
    {
        if (const auto found = row.find(column); found != row.end())
            return found->second;
        std::vector<std::string> names;
        for (const auto& [name, value] : row)
            names.push_back(name);
        throw std::runtime_error(fmt::format("there is no {{{}}}{}", column, Nearest(column, names)));
    }

    /// <value name="pose" of="sr" r="normal" sr="happy" else="wink"/> makes {pose} for the whole element.
    void Choose(pugi::xml_node value)
    {
        pugi::xml_attribute chosen = value.attribute(value.attribute("of").value());
        if (!chosen)
            chosen = value.attribute("else");
        if (!chosen)
            throw std::runtime_error(
                fmt::format("{} knows no \"{}\"", value.attribute("name").value(), value.attribute("of").value()));
        _row[value.attribute("name").value()] = chosen.value();
    }

    const Tables& _tables;
    std::string _table;
    Tables::Row _row;
};

/// Compares the steps of a table's name with those of "/event/krs/*/story". What the stars stand for becomes the
/// columns "1", "2" and so on.
bool Matches(std::string_view table, std::string_view pattern, Tables::Row& matched)
{
    while (!table.empty() && !pattern.empty())
    {
        const std::string step = TakePiece(table, '/');
        const std::string wanted = TakePiece(pattern, '/');
        if (wanted == "*")
            matched[std::to_string(matched.size() + 1)] = step;
        else if (wanted != step)
            return false;
    }
    return table.empty() && pattern.empty();
}

/// "/event/krs/{0}/story", as references.json names such tables.
std::string PatternOf(std::string each)
{
    int number = 0;
    for (std::size_t star; (star = each.find('*')) != std::string::npos;)
        each.replace(star, 1, fmt::format("{{{}}}", number++));
    return each;
}

} // namespace

std::vector<std::string> Words(const std::string& list)
{
    std::vector<std::string> words;
    if (const std::size_t dots = list.find(".."); dots != std::string::npos && std::isdigit(list[0]))
        for (int i = std::atoi(list.c_str()); i <= std::atoi(list.c_str() + dots + 2); ++i)
            words.push_back(std::to_string(i));
    else
    {
        std::istringstream stream(list);
        for (std::string word; stream >> word;)
            words.push_back(word);
    }
    return words;
}

void ForEachIn(const Tables& tables, pugi::xml_node element, const std::function<void(pugi::xml_node)>& visit)
{
    const std::string each = element.attribute("each").value();
    if (each.empty())
        return visit(element);

    const auto visitWith = [&](const std::string& table, const Tables::Row& row)
    {
        pugi::xml_document copy;
        pugi::xml_node filled = copy.append_copy(element);
        filled.remove_attribute("each");
        filled.remove_attribute("and");
        Filler(tables, table, row).Fill(filled);
        visit(filled);
    };
    if (!each.starts_with('/'))
    {
        for (const std::string& word : Words(each))
            visitWith({}, {{"it", word}});
        return;
    }
    const std::vector<std::string> words = Words(element.attribute("and").value());
    bool isThere = false;
    for (const auto& [table, rows] : tables.All())
    {
        Tables::Row matched;
        if (!Matches(table, each, matched))
            continue;
        isThere = true;
        for (const Tables::Row& row : rows)
        {
            Tables::Row filled = row;
            filled.insert(matched.begin(), matched.end());
            if (words.empty())
                visitWith(PatternOf(each), filled);
            for (const std::string& word : words)
            {
                filled["it"] = word;
                visitWith(PatternOf(each), filled);
            }
        }
    }
    if (!isThere)
        throw std::runtime_error("there is no table " + each);
}

} // namespace pack
