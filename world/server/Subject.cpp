#include "world/server/Subject.h"

#include "masterdata/Cells.h"

#include <charconv>
#include <set>

namespace server
{

std::vector<const Subject::Parts*>& Subject::All()
{
    static std::vector<const Parts*> all;
    return all;
}

std::vector<const Endpoint*> Subject::Endpoints()
{
    std::vector<const Endpoint*> endpoints;
    for (const Parts* subject : All())
        for (const Endpoint& endpoint : subject->endpoints)
            endpoints.push_back(&endpoint);
    return endpoints;
}

std::pair<const Endpoint*, int> Subject::FindEndpoint(std::string_view path)
{
    for (const Endpoint* endpoint : Endpoints())
    {
        const std::size_t place = endpoint->path.find("{0}");
        if (place == std::string_view::npos)
        {
            if (path == endpoint->path)
                return {endpoint, 0};
            continue;
        }
        if (!path.starts_with(endpoint->path.substr(0, place)))
            continue;
        int number = 0;
        const auto rest = std::from_chars(path.data() + place, path.data() + path.size(), number);
        if (rest.ec == std::errc() && std::string_view(rest.ptr, path.end()) == endpoint->path.substr(place + 3))
            return {endpoint, number};
    }
    return {nullptr, 0};
}

const Line& Subject::LineOf(std::string_view word)
{
    for (const Parts* subject : All())
        for (const Line& line : subject->lines)
            if (line.word == word)
                return line;
    throw std::runtime_error("no subject knows this word");
}

void Subject::Prepare(Call& call, const std::string& lines)
{
    for (const std::string_view line : Cells::Split(lines, '\n'))
        try
        {
            Words words(line.substr(0, line.find('#')));
            if (words.More())
                LineOf(words.Word()).apply(call, words);
            if (words.More())
                throw std::runtime_error("too many words");
        }
        catch (const std::exception& error)
        {
            throw std::runtime_error(fmt::format("{}: {}", line, error.what()));
        }
}

void Subject::CheckAll()
{
    std::set<std::string_view> names;
    const auto once = [&](std::string_view name)
    {
        if (!names.insert(name).second)
            throw std::logic_error(fmt::format("{} is registered twice", name));
    };
    for (const Parts* subject : All())
    {
        for (const Endpoint& endpoint : subject->endpoints)
            once(endpoint.path);
        for (const Line& line : subject->lines)
            once(line.word);
    }
}

} // namespace server
