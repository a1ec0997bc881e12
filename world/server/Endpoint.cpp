/*
 * Keeps the list of endpoints and finds the one for a request's path, along with the number that
 * stands where the endpoint's own path has "{0}".
 */
#include "world/server/Endpoint.h"

#include <charconv>

namespace server
{

Answer Refuse(int code, const std::string& message)
{
    Answer answer;
    answer.common.r = code;
    answer.common.ed = message;
    return answer;
}

std::vector<const Endpoint*>& Endpoint::All()
{
    // Made at the first call, so it is there even for code that runs before main, whatever the
    // order of initialization.
    static std::vector<const Endpoint*> all;
    return all;
}

std::pair<const Endpoint*, int> Endpoint::Find(std::string_view path)
{
    for (const Endpoint* endpoint : All())
    {
        const std::size_t place = endpoint->_path.find("{0}");
        if (place == std::string_view::npos)
        {
            if (path == endpoint->_path)
                return {endpoint, 0};
            continue;
        }
        if (!path.starts_with(endpoint->_path.substr(0, place)))
            continue;
        int number = 0;
        const auto rest = std::from_chars(path.data() + place, path.data() + path.size(), number);
        // The text after the digits must match too: "a/{0}/b" takes "a/12/b" with 12, but not
        // "a/12/c". A number too large for an int does not match either.
        if (rest.ec == std::errc() && std::string_view(rest.ptr, path.end()) == endpoint->_path.substr(place + 3))
            return {endpoint, number};
    }
    return {nullptr, 0};
}

} // namespace server
