/*
 * Builds the world in which a vector's rule runs and clears it afterwards. Takers from several
 * files gather in one map during static initialisation; the constructor then loads the tables,
 * resets the server data, sets the clock and passes each player entry to its taker. These are
 * global states, so two Situations must not overlap.
 */
#include "tests/vectors/rules/Situation.h"

#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "core/util/GameClock.h"
#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataFile.h"

namespace
{
const Situation::Takers UNNAMED = {
    {"user", [](auto json) { Store<UserInfo>().user = MakeRow(Situation::Read<UserModel>(json)); }},
    {"user_card", [](auto json) { Store<UserCard>().UpdateMap(Situation::ReadRows<UserCardModel>(json), true); }},
    {"user_card_storage", Situation::List<UserCardStorage, UserCardStorageModel>},
    {"user_accessory", // as the base does it, which leaves the device's records alone
     [](auto json)
     { Store<UserAccessory>().MergedLocalData::Update(Situation::ReadRows<UserAccessoryModel>(json), true); }},
    {"user_item", Situation::List<UserItem, UserItemModel>},
};
} // namespace

std::map<std::string_view, Situation::Taker>& Situation::All()
{
    // Created at the first call, so takers in other files can register whatever the order of
    // static initialisation. As insert keeps existing keys, the first taker of a name stays.
    static std::map<std::string_view, Taker> all;
    return all;
}

Situation::Situation(const Vector& vector)
{
    std::string content;
    if (vector.Has("tables"))
        for (const auto [name, rows] : vector.Input("tables").get_object())
            MasterDataFile::Append(content, name, fmt::format(R"({{"data": {}}})", simdjson::minify(rows)));
    // Also runs without tables, with empty content, so that the tables of the previous vector do
    // not stay in use.
    MasterDataCache::Use(std::move(content));

    ServerData::Reset();
    const DateTime now = DateTime::Parse(vector.Has("now") ? vector.Text("now") : "2030-01-01 12:00:00").value();
    // The time is captured by copy because the clock is read after this constructor has returned.
    GameClock::source = [now] { return now; };
    if (vector.Has("player"))
        for (const auto [name, rows] : vector.Input("player").get_object())
        {
            // A misspelt name fails here instead of leaving a store silently empty.
            if (!All().contains(name))
                throw Vector::Mismatch(fmt::format("no store takes the player's {}", name));
            All().at(name)(rows);
        }
}

Situation::~Situation()
{
    ServerData::Reset();
    GameClock::source = nullptr;
}
