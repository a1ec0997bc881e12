#pragma once

#include "api/userdata/StatusGrowth.h"

#include <optional>
#include <string>
#include <vector>

struct SupportersModel;
struct UserCardModel;
enum class CardSortType : int;

/// The orders of card lists. Cards that are equal in every key stay as they came; a key without a rule (NONE,
/// CREATE_AT) gives no cards. Rows that the tables lack throw a std::runtime_error.
struct SortUtil
{
    /// `descending` is the key's own order, the best first; otherwise the whole list is reversed.
    static std::vector<int> Card(const std::vector<const UserCardModel*>& cards, CardSortType type, bool descending);
    static std::vector<std::string> UserCardId(const std::vector<const SupportersModel*>& supporters, CardSortType type,
                                               bool descending);

    /// With what the card wears.
    static StatusGrowth::Status StatusOf(const UserCardModel& card);
    static StatusGrowth::Status StatusOf(const SupportersModel& supporter);

    /// The value that a list in this order shows in place of the level; null for most.
    static int StatusGrowth::Status::* ShownStatus(CardSortType type);
};
