/*
 * Compares, copies and fills records at run time by walking the descriptions of their types, with
 * the values passed as untyped pointers. The functions branch on a field's kind and descend into
 * items and records until they reach texts, numbers and flags. Copy casts by kind, so its two
 * types must satisfy Fits; CopyRecord checks that for each pair of fields when the record types
 * differ.
 */
#include "world/server/Fields.h"

namespace server
{

namespace
{

template<class Visit>
void Each(const FieldType& type, const void* at, Visit visit)
{
    // `each` takes a plain function and a context, so the visitor travels as the context and is
    // cast back inside. The const_cast lets one helper serve readers and Stamp, which writes;
    // visitors of const data must leave it alone.
    type.each(const_cast<void*>(at), &visit,
              [](void* context, std::string_view key, void* item) { (*static_cast<Visit*>(context))(key, item); });
}

std::vector<const void*> Items(const FieldType& type, const void* at)
{
    // These point into the container and hold only until it changes.
    std::vector<const void*> items;
    items.reserve(type.count(at));
    Each(type, at, [&](std::string_view, const void* item) { items.push_back(item); });
    return items;
}

std::vector<std::string> Keys(const FieldType& type, const void* at)
{
    std::vector<std::string> keys;
    // For other kinds the list stays empty, so AreSame finds the keys equal and goes by the items.
    if (type.kind == FieldKind::Map)
        Each(type, at, [&](std::string_view key, const void*) { keys.emplace_back(key); });
    return keys;
}

/// Of numbers and flags; 0 for all else.
std::size_t SizeOf(FieldKind kind)
{
    switch (kind)
    {
    case FieldKind::Bool:
        return sizeof(bool);
    case FieldKind::Int32:
    case FieldKind::UInt32:
    case FieldKind::Float:
        return 4;
    case FieldKind::Int64:
    case FieldKind::Double:
        return 8;
    // With a size of 0, memcmp finds any two values equal and memcpy copies nothing.
    default:
        return 0;
    }
}

const FieldType& Held(const FieldType& type)
{
    // Takes off one Optional, so that an optional value and a plain one can be matched.
    return type.kind == FieldKind::Optional ? *type.item : type;
}

void CopyRecord(const RecordType& fromType, const void* from, const RecordType& toType, void* to)
{
    for (const RecordType::Field& field : fromType.fields)
    {
        // Within one type each field is its own partner and needs no check. Between two types,
        // fields without a fitting partner are passed over, and the target keeps what it had
        // there.
        const RecordType::Field* into = &fromType == &toType ? &field : toType.Find(field.name);
        if (into && (into == &field || Fields::Fits(*field.type, *into->type)))
            Fields::Copy(*field.type, field.In(from), *into->type, into->In(to));
    }
}

} // namespace

bool Fields::AreSame(const FieldType& type, const void* a, const void* b)
{
    switch (type.kind)
    {
    case FieldKind::Text:
        return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
    case FieldKind::Record:
        return std::ranges::all_of(type.record().fields, [&](const RecordType::Field& field)
                                   { return AreSame(*field.type, field.In(a), field.In(b)); });
    case FieldKind::List:
    case FieldKind::Map:
    case FieldKind::Optional:
        // Keys count as well as items: {"a":1} and {"b":1} differ. Items are compared in order, so
        // the same rows in another order are not the same.
        return type.count(a) == type.count(b) && Keys(type, a) == Keys(type, b) &&
               std::ranges::equal(Items(type, a), Items(type, b),
                                  [&](const void* one, const void* other) { return AreSame(*type.item, one, other); });
    default:
        // Compared by bytes: 0.0 and -0.0 differ, and a NaN equals one with the same bits.
        return std::memcmp(a, b, SizeOf(type.kind)) == 0;
    }
}

bool Fields::Fits(const FieldType& from, const FieldType& to)
{
    // Containers are followed down to their items: a list of Int32 fits a list of optional Int32,
    // but not one of Int64. Two records fit whatever their fields are, as CopyRecord sorts those
    // out.
    return Held(from).kind == Held(to).kind && (!Held(from).item || Fits(*Held(from).item, *Held(to).item));
}

void Fields::Copy(const FieldType& fromType, const void* from, const FieldType& toType, void* to)
{
    // Optionals are unwrapped first, so the branches below see the plain kinds. An empty one
    // visits nothing and leaves the target untouched.
    if (fromType.kind == FieldKind::Optional)
        Each(fromType, from, [&](std::string_view, const void* held) { Copy(*fromType.item, held, toType, to); });
    else if (toType.kind == FieldKind::Optional)
        Copy(fromType, from, *toType.item, toType.append(to));
    else if (toType.kind == FieldKind::Text)
        *static_cast<std::string*>(to) = *static_cast<const std::string*>(from);
    else if (toType.kind == FieldKind::Record)
        CopyRecord(fromType.record(), from, toType.record(), to);
    else if (toType.item)
    {
        // The target ends up with the source's items alone, so the two must not be the same
        // container.
        toType.clear(to);
        Each(fromType, from, [&](std::string_view key, const void* item)
             { Copy(*fromType.item, item, *toType.item, toType.insert ? toType.insert(to, key) : toType.append(to)); });
    }
    else
        std::memcpy(to, from, SizeOf(toType.kind));
}

void Fields::CopyChanged(const FieldType& fromType, const void* before, const void* from, const FieldType& toType,
                         void* to)
{
    if (fromType.kind != FieldKind::List)
    {
        if (!AreSame(fromType, before, from))
            Copy(fromType, from, toType, to);
        return;
    }
    // Rows are compared place by place: [A, B] before and [A, C, D] now append C and D. The target
    // is not cleared, so several states can add to one list. A list that merely lost its last row
    // adds nothing.
    const std::vector<const void*> then = Items(fromType, before), now = Items(fromType, from);
    for (std::size_t i = 0; i < now.size(); ++i)
        if (i >= then.size() || !AreSame(*fromType.item, then[i], now[i]))
            Copy(*fromType.item, now[i], *toType.item, toType.append(to));
}

void Fields::Stamp(const RecordType& type, void* record, const std::string& userId, int eventId)
{
    for (const RecordType::Field& field : type.fields)
    {
        // The row type of a list, map or optional, or else the field's own type. Records deeper
        // inside the rows are not visited.
        const FieldType& rowType = field.type->item ? *field.type->item : *field.type;
        if (rowType.kind != FieldKind::Record)
            continue;
        // Looked up once for each field instead of once for each row. The casts below need
        // `userId` to be a text and `eventId` an int.
        const auto stamp = [&, user = rowType.record().Find("userId"),
                            event = rowType.record().Find("eventId")](std::string_view, void* row)
        {
            if (user && static_cast<std::string*>(user->In(row))->empty())
                *static_cast<std::string*>(user->In(row)) = userId;
            if (event && *static_cast<int*>(event->In(row)) == 0)
                *static_cast<int*>(event->In(row)) = eventId;
        };
        // A single record goes through the same function as rows do, with an empty key that it
        // ignores.
        if (field.type->item)
            Each(*field.type, field.In(record), stamp);
        else
            stamp({}, field.In(record));
    }
}

} // namespace server
