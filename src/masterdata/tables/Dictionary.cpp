#include "masterdata/tables/Dictionary.h"

#include "masterdata/Rows.h"

const DTODictionary* DictionaryMasterAccessor::GetByName(std::string_view name)
{
    // When several rows share the name, the last one wins.
    return LastWith(All(), &DTODictionary::name, name);
}
