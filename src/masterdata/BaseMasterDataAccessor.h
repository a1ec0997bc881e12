#pragma once

#include "masterdata/MasterDataCache.h"
#include "masterdata/MasterDataTable.h"

/// A table of its own, read when it is first needed:
///
///     class ItemMasterAccessor : public BaseMasterDataAccessor<DTOItem, "/item">
///     {
///     };
///
/// Everything but IsExists throws a std::runtime_error while the file lacks the table or its text is damaged.
template<class TDto, TablePath Path>
class BaseMasterDataAccessor
{
public:
    using Dto = TDto;
    static constexpr std::string_view FilePath = Path;

    bool IsExists() const { return MasterDataCache::IsExists(FilePath); }
    bool IsExistsId(int id) { return Table().Find(id) != nullptr; }

    /// In the table's order.
    const std::vector<TDto>& All() { return Table().All(); }

    /// Null when no row has the id.
    const TDto* Find(int id) { return Table().Find(id); }

    /// The row of an id that must be there; throws a std::runtime_error when it is not.
    const TDto& Require(int id)
    {
        if (const TDto* row = Find(id))
            return *row;
        throw MissingRow(FilePath, id);
    }

private:
    using MasterData = MasterDataTable<TDto>;

    const MasterData& Table()
    {
        if (!_masterData)
            _masterData.emplace(FilePath, MasterData::Repeated::KeepAll);
        return *_masterData;
    }

    std::optional<MasterData> _masterData;
};
