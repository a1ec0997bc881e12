#pragma once

#include "masterdata/SalePeriod.h"
#include "world/server/Call.h"
#include "world/server/Refusal.h"

namespace server
{

/// A date of a table or a row; the zero date for an empty text. The way back is Format().
DateTime Date(std::string_view text);

/// Whether now lies between the row's `startAt` and `endAt`, both included; an empty one is no bound.
template<class Row>
bool IsOpen(const Row& row)
{
    return IsOnSale(row.startAt, row.endAt);
}

/// The row, or a refusal when it is not open: Open(Known<ShopItemMasterAccessor>(post.shopItemId)).
template<class Row>
const Row& Open(const Row& row, Code code = Code::Closed)
{
    Require(IsOpen(row), "いまは期間外です", code);
    return row;
}

/// Whether a time that was once now lies so far ahead that the machine's clock was wrong then. A clock that is merely
/// corrected goes back a little, too.
bool IsOfWrongClock(const Call& call, DateTime time);

/// True once, from that time on; once more when it was so while the machine's clock was ahead.
bool IsDueOnce(const Call& call, std::string_view from, bool& isDone);

/// When a count begins anew.
enum class Reset
{
    Never,
    AtResetHour, // gacha, shops, login bonuses, missions
    AtMidnight,  // material quests, supporters
};

/// When the day began that it is now; the zero date for Never.
DateTime DayBegin(const Call& call, Reset reset);

/// Whether a row's `resetAt` lies in an earlier day or is empty; it is today's afterwards.
bool BeginsNewDay(const Call& call, std::string& resetAt, Reset reset);

/// A count in a row, beside the row's `resetAt`. Making it brings both up to date.
class Counter
{
public:
    Counter(const Call& call, int& count, std::string& resetAt, Reset reset);

    /// Refuses to go beyond the limit; one below 1 is none.
    void Add(int number, int limit);

private:
    int& _count;
};

} // namespace server
