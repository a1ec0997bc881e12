/*
 * Keeps a list of friend ids on the device. An update either replaces the list or appends to it,
 * and ids that occur twice are kept twice.
 */
#pragma once

#include "core/corelib/LocalSaveSingleton.h"

struct LocalSaveFriend : LocalSaveSingleton<LocalSaveFriend>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveFriend";

    std::vector<std::string> friendIdList;
    FIELDS(Record, friendIdList)

    void UpdateFriendIdList(const std::vector<std::string>& ids, bool claer)
    {
        if (claer)
            friendIdList.clear();
        friendIdList.insert(friendIdList.end(), ids.begin(), ids.end());
        Save();
    }
};
