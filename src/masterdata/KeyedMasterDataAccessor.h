#pragma once

#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataTable.h"

/// The path with its placeholders replaced by the keys.
std::string KeyedTableName(std::string_view path, std::span<const int> keys);

/// A table for each event, member and so on, each read when it is first needed. The keys come first in every call:
///
///     class EventItemMasterAccessor : public KeyedMasterDataAccessor<DTOEventItem, "/event/item/{0}">
///     {
///     };
///     Master<EventItemMasterAccessor>().Find(eventId, itemId)->name
///
/// When the file lacks a table or its text is damaged, the first call throws a std::runtime_error; from then on the
/// table is empty.
template<class TDto, TablePath Path>
class KeyedMasterDataAccessor
{
public:
    using Dto = TDto;
    static constexpr std::string_view FilePath = Path;
    static constexpr std::size_t KeyCount = Path.CountKeys();

    template<class... Keys>
        requires(sizeof...(Keys) == KeyCount)
    bool IsExists(Keys... keys) const
    {
        return MasterDataCache::IsExists(KeyedTableName(FilePath, std::array<int, KeyCount>{keys...}));
    }

    /// In the table's order; of rows with the same id there is only the last, in the place of the first.
    template<class... Keys>
        requires(sizeof...(Keys) == KeyCount)
    const std::vector<TDto>& All(Keys... keys)
    {
        return Table({keys...}).All();
    }

    template<class... Keys>
        requires(sizeof...(Keys) == KeyCount + 1)
    bool IsExistsId(Keys... keysAndId)
    {
        return Lookup({keysAndId...}) != nullptr;
    }

    /// Never null: a row that is asked for by its keys must be there. Throws a std::runtime_error when it is not; ask
    /// IsExistsId first, or Find(keys...).Find(id), where it may be missing.
    template<class... Keys>
        requires(sizeof...(Keys) == KeyCount + 1)
    const TDto* Find(Keys... keysAndId)
    {
        const std::array<int, KeyCount + 1> numbers{keysAndId...};
        if (const TDto* row = Lookup(numbers))
            return row;
        throw MissingRow(KeyedTableName(FilePath, std::span(numbers).first(KeyCount)), numbers.back());
    }

    /// The whole table, to be asked by id; null where it has no such row.
    template<class... Keys>
        requires(sizeof...(Keys) == KeyCount)
    const MasterDataTable<TDto>& Find(Keys... keys)
    {
        return Table({keys...});
    }

private:
    const TDto* Lookup(const std::array<int, KeyCount + 1>& keysAndId)
    {
        std::array<int, KeyCount> keys;
        std::copy_n(keysAndId.begin(), KeyCount, keys.begin());
        return Table(keys).Find(keysAndId.back());
    }

    const MasterDataTable<TDto>& Table(const std::array<int, KeyCount>& keys)
    {
        using MasterData = MasterDataTable<TDto>;
        std::shared_ptr<void>& table = _masterDataMap[keys];
        if (!table)
        {
            table = std::make_shared<MasterData>();
            table = std::make_shared<MasterData>(KeyedTableName(FilePath, keys), MasterData::Repeated::KeepLast);
        }
        return *static_cast<const MasterData*>(table.get());
    }

    // Without their type, because the map is then compiled once and not for every row type.
    std::map<std::array<int, KeyCount>, std::shared_ptr<void>> _masterDataMap;
};
