#pragma once

#include "api/userdata/RowMap.h"
#include "api/userdata/Store.h"

/// The base of most stores: the player's rows of one kind, by the ids that the derived store enters them under.
///
/// References to lists are good until the store's next change: whoever loops over a list and waits, or updates the
/// store in the loop, takes a copy (`for (const auto& card : Rows<UserCardModel>(store.All()))`).
template<class T>
class BaseLocalData
{
public:
    virtual ~BaseLocalData() = default;

    /// Takes rows from an answer: replaces those with the same key and adds the others. `clear` says that the list is
    /// complete, so that rows missing in it are gone.
    virtual void Update(const Rows<T>& list, bool clear)
    {
        if (clear)
        {
            masterDataIdMap.Clear();
            dataMap.Clear();
        }
        if (!list.empty())
            CreateMapData(list);
    }

    virtual const Rows<T>& All() const { return dataMap.All(); }

    /// Null when there is none.
    Row<T> GetById(std::string_view id) const { return dataMap.Find(id); }
    Row<T> GetById(std::int64_t id) const { return dataMap.Find(std::to_string(id)); }
    Row<T> GetByMasterId(int masterId) const { return masterDataIdMap.Find(masterId); }

    /// After a removal GetByMasterId finds nothing until rows are entered again.
    void RemoveById(const std::string& id) { RemoveByIds(std::vector{id}); }
    void RemoveById(std::int64_t id) { RemoveById(std::to_string(id)); }
    void RemoveByIds(const std::vector<std::string>& ids)
    {
        dataMap.Remove(ids);
        masterDataIdMap.Clear();
    }
    void RemoveByIds(const std::vector<std::int64_t>& ids)
    {
        std::vector<std::string> texts;
        for (const std::int64_t id : ids)
            texts.push_back(std::to_string(id));
        RemoveByIds(texts);
    }

    void AddDataMap(std::string_view id, const Row<T>& row) { dataMap.Set(id, row); }
    void AddMasterIdMap(int masterId, const Row<T>& row) { masterDataIdMap.Set(masterId, row); }

    /// The id of a row that only several values tell apart: Identity(row->userId, row->itemId).
    template<class... Values>
    static std::string Identity(const Values&... values)
    {
        std::string id;
        ((id += fmt::format("{}#", values)), ...);
        id.pop_back();
        return id;
    }

protected:
    /// Enters each row of a list that is not empty.
    virtual void CreateMapData(const Rows<T>& list) = 0;

    RowMap<std::string, T> dataMap;
    RowMap<int, T> masterDataIdMap;
};
