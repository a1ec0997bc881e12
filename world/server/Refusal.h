#pragma once

#include "masterdata/Master.h"

#include <stdexcept>

namespace server
{

/// The result codes. Their hundred thousands tell the game what to do.
enum class Code
{
    Impossible = 100001, // 1: shows the message and stays on the page
    Lacking = 100002,
    LimitReached = 100003,
    Closed = 200001,      // 2: and goes to my page
    NotLoggedIn = 300001, // 3, 5: and goes to the title page
    ServerFault = 500000,
    Expected = 600001,      // 6: shows nothing, the page that asked answers it
    BattleTooLate = 600301, // the battle leaves for my page, which shows the message
    EventOver = 900001,     // 9: shows the message and goes to the event's top page
};

/// Ends a request. Whatever its handler had changed is undone.
struct Refusal : std::runtime_error
{
    explicit Refusal(const std::string& message, Code code = Code::Impossible) : runtime_error(message), code(code) {}

    Code code;
};

/// The message is for the player.
inline void Require(bool holds, const char* message, Code code = Code::Impossible)
{
    if (!holds)
        throw Refusal(message, code);
}

/// Whether the table has a row of these keys and this id, whatever a post has made of them.
template<class Accessor, class... Keys>
bool IsKnown(Keys... keysAndId)
{
    const std::array<int, sizeof...(Keys)> numbers{keysAndId...};
    const auto hasTable = [&]<std::size_t... place>(std::index_sequence<place...>)
    { return Master<Accessor>().IsExists(numbers[place]...); };
    return (sizeof...(Keys) == 1 || hasTable(std::make_index_sequence<sizeof...(Keys) - 1>())) &&
           Master<Accessor>().IsExistsId(keysAndId...);
}

/// The row that a post names; refuses when there is none. Known<EventItemMasterAccessor>(post.eventId, post.itemId)
template<class Accessor, class... Keys>
const typename Accessor::Dto& Known(Keys... keysAndId)
{
    Require(IsKnown<Accessor>(keysAndId...), "選んだものが見つかりません");
    return *Master<Accessor>().Find(keysAndId...);
}

/// A number of things that a post asks for, small enough to be multiplied by a price; refuses any other.
inline int Count(int posted, int most = 9999)
{
    Require(posted >= 1 && posted <= most, "この数は選べません");
    return posted;
}

/// What a player typed; refuses it when it has fewer or more characters.
const std::string& Typed(const std::string& posted, int least, int most);

/// For what other players get to see. Refuses line breaks, and the words of "/ngword" that have this type or "all".
void RequireDecent(std::string_view posted, std::string_view type);

} // namespace server
