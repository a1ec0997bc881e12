#pragma once

#include "engine/base/Record.h"

namespace server
{

/// What the server does with records whose types it does not know.
struct Fields
{
    static bool AreSame(const FieldType& type, const void* a, const void* b);

    /// Whether the one can be copied into the other: records go by their fields' names, and a row that is shared
    /// counts as the row.
    static bool Fits(const FieldType& from, const FieldType& to);
    static void Copy(const FieldType& fromType, const void* from, const FieldType& toType, void* to);

    /// Of a list the rows that differ from those in their places before; anything else when it differs.
    static void CopyChanged(const FieldType& fromType, const void* before, const void* from, const FieldType& toType,
                            void* to);

    /// Fills each empty `userId` and each `eventId` that is 0, in the record's own records and rows.
    static void Stamp(const RecordType& type, void* record, const std::string& userId, int eventId);
};

} // namespace server
