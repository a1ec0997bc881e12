/*
 * Reads JSON into records and writes records as JSON, led by run-time descriptions of their fields
 * instead of code for each record. On reading, the object's keys are matched to fields, and each
 * known value goes to a reader for its kind, which calls back for records, lists, maps and
 * optionals inside it. The parser walks the text forwards, so values are consumed in the order
 * they stand. Writing makes the same descent and appends to one string. Readers hand back an error
 * code that stops the whole read, and the entry point turns it into a message with a byte
 * position.
 */
#include "engine/base/Json.h"

#include <charconv>
#include <fmt/format.h>
#include <simdjson.h>

namespace engine
{

namespace
{

namespace json = simdjson::ondemand;
using simdjson::error_code;

// Values go by reference: copying them took half of the time.
error_code ReadValue(json::value& value, const FieldType& type, void* at);

/// Most texts hold a record's keys in the order of its fields, so the fields after the last one are tried first.
class FieldGuess
{
public:
    // One guess serves one object: it remembers its position from key to key, so it must not be
    // shared between records.
    explicit FieldGuess(const RecordType& type) : _type(type) {}

    /// Where to put the value of a key; nowhere when the record has no such field.
    struct Place
    {
        const FieldType* type = nullptr;
        void* at = nullptr;
    };
    // With fields id, name, level and keys id, level: "id" matches at 0 and _next becomes 1;
    // "level" is compared with name, then matches at 2, and _next becomes 3. Keys that the run of
    // names does not match are looked up by name among all fields, and last among those of the
    // rest record.
    Place Find(json::field& field, void* record)
    {
        const char* key = field.key().raw(); // ends with a quote, and more may be read behind it
        for (std::size_t i = _next; i < _type.fields.size(); i++)
        {
            const std::string& name = _type.fields[i].name;
            // The quote must stand right behind the name, so field "id" does not match a key
            // "idx". A key written with escapes fails here and is found by the unescaped look-up
            // below.
            if (key[name.size()] == '"' && std::memcmp(key, name.data(), name.size()) == 0)
            {
                _next = i + 1;
                return {_type.fields[i].type, _type.fields[i].In(record)};
            }
        }
        std::string_view name;
        // A key whose escapes cannot be decoded counts as unknown, so its value is passed over.
        if (field.unescaped_key().get(name))
            return {};
        if (const RecordType::Field* found = _type.Find(name))
        {
            // The guess moves to the field just found, even backwards, so a block of fields in
            // another place is quick again from its second key on.
            _next = static_cast<std::size_t>(found - _type.fields.data()) + 1;
            return {found->type, found->In(record)};
        }
        // Fields of the rest record stand in the same JSON object as the record's own. A match
        // there leaves _next alone, since that index counts the outer fields.
        if (_type.rest.type)
        {
            const FieldType& rest = *_type.rest.type;
            if (const RecordType::Field* found = rest.record().Find(name))
                return {found->type, found->In(rest.target(_type.rest.In(record)))};
        }
        return {};
    }

private:
    const RecordType& _type;
    // Index behind the last match; it may equal the number of fields, and then the quick loop does
    // not run at all.
    std::size_t _next = 0;
};

// Reads in 64 bits first, so that a number too large for T is noticed instead of cut off:
// 3000000000 for an Int32 is above 2147483647, gives NUMBER_OUT_OF_RANGE and leaves the field
// untouched.
template<class T, class Wide>
simdjson_inline error_code ReadInteger(json::value& value, void* at)
{
    Wide wide = 0;
    error_code error;
    if constexpr (std::is_signed_v<Wide>)
        error = value.get_int64().get(wide);
    else
        error = value.get_uint64().get(wide);
    if (error)
        return error;
    if (wide < static_cast<Wide>(std::numeric_limits<T>::min()) ||
        wide > static_cast<Wide>(std::numeric_limits<T>::max()))
        return simdjson::NUMBER_OUT_OF_RANGE;
    *static_cast<T*>(at) = static_cast<T>(wide);
    return simdjson::SUCCESS;
}

simdjson_inline error_code ReadText(json::value& value, void* at)
{
    // The view points into the parser's own buffer, which the next document overwrites, so the
    // field needs its own copy.
    std::string_view text;
    if (const error_code error = value.get_string().get(text))
        return error;
    *static_cast<std::string*>(at) = std::string(text); // assign takes longer for short ones
    return simdjson::SUCCESS;
}

// Goes through the keys once. Fields without a key keep their value, and an error leaves those
// already read in place.
error_code ReadObject(json::object object, const RecordType& type, void* record)
{
    FieldGuess guess(type);
    for (auto entry : object)
    {
        json::field field;
        if (const error_code error = std::move(entry).get(field))
            return error;
        const auto [known, at] = guess.Find(field, record);
        if (!known)
            continue;
        // Nearly all columns of the large tables are numbers and texts, so they take the short way.
        const FieldKind kind = known->kind;
        // A failed short way is no error yet: ReadValue below tries the same value again and tells
        // null from a wrong type.
        if (kind == FieldKind::Int32 && !ReadInteger<std::int32_t, std::int64_t>(field.value(), at))
            continue;
        if (kind == FieldKind::Text && !ReadText(field.value(), at))
            continue;
        if (const error_code error = ReadValue(field.value(), *known, at))
            return error;
    }
    return simdjson::SUCCESS;
}

error_code ReadList(json::value& value, const FieldType& type, void* at)
{
    json::array items;
    if (const error_code error = value.get_array().get(items))
        return error;
    // Cleared only once the value has proved to be an array, so the new items replace the old ones
    // and a wrong type leaves the list as it was.
    type.clear(at);
    for (auto entry : items)
    {
        json::value item;
        if (const error_code error = std::move(entry).get(item))
            return error;
        // The address of the new item is used up before the next append, so it does not matter if
        // growing the list moves its items.
        if (const error_code error = ReadValue(item, *type.item, type.append(at)))
            return error;
    }
    return simdjson::SUCCESS;
}

error_code ReadMap(json::value& value, const FieldType& type, void* at)
{
    json::object entries;
    if (const error_code error = value.get_object().get(entries))
        return error;
    type.clear(at);
    for (auto entry : entries)
    {
        json::field field;
        if (const error_code error = std::move(entry).get(field))
            return error;
        // The key has to be taken before the value, because the parser does not go back.
        std::string_view key;
        if (const error_code error = field.unescaped_key().get(key))
            return error;
        void* item = type.insert(at, key);
        if (const error_code error = ReadValue(field.value(), *type.item, item))
            return error;
    }
    return simdjson::SUCCESS;
}

/// False as well for a damaged value, which then fails where it is read.
bool IsNull(json::value& value)
{
    bool null = false;
    return !value.is_null().get(null) && null;
}

// Each case returns when its value was read and breaks when it was not; the check behind the
// switch then decides whether null explains it. The first error is dropped there, so a number out
// of range is reported as INCORRECT_TYPE, just like a text in a number field.
error_code ReadValue(json::value& value, const FieldType& type, void* at)
{
    switch (type.kind)
    {
    case FieldKind::Int32:
        if (const error_code error = ReadInteger<std::int32_t, std::int64_t>(value, at); !error)
            return simdjson::SUCCESS;
        break;
    case FieldKind::UInt32:
        if (const error_code error = ReadInteger<std::uint32_t, std::uint64_t>(value, at); !error)
            return simdjson::SUCCESS;
        break;
    case FieldKind::Int64:
        if (const error_code error = ReadInteger<std::int64_t, std::int64_t>(value, at); !error)
            return simdjson::SUCCESS;
        break;
    case FieldKind::Text:
        if (!ReadText(value, at))
            return simdjson::SUCCESS;
        break;
    case FieldKind::Bool:
        if (!value.get_bool().get(*static_cast<bool*>(at)))
            return simdjson::SUCCESS;
        break;
    case FieldKind::Float:
    {
        double number = 0;
        if (!value.get_double().get(number))
        {
            *static_cast<float*>(at) = static_cast<float>(number);
            return simdjson::SUCCESS;
        }
        break;
    }
    case FieldKind::Double:
        if (!value.get_double().get(*static_cast<double*>(at)))
            return simdjson::SUCCESS;
        break;
    case FieldKind::Record:
    {
        json::object object;
        if (!value.get_object().get(object))
            return ReadObject(object, type.record(), at);
        break;
    }
    case FieldKind::List:
        // Null is tested beforehand, because errors from inside a list or map are returned
        // directly. A null list or map keeps its present content.
        if (!IsNull(value))
            return ReadList(value, type, at);
        break;
    case FieldKind::Map:
        if (!IsNull(value))
            return ReadMap(value, type, at);
        break;
    case FieldKind::Optional:
        // Unlike a list, an optional is emptied before the null test, so null really takes its
        // value away.
        type.clear(at);
        if (!IsNull(value))
            return ReadValue(value, *type.item, type.append(at));
        break;
    // The value is not looked at; the parser skips it on its way to the next key.
    case FieldKind::Rest:
    case FieldKind::Other:
        return simdjson::SUCCESS;
    }
    // An empty value stands for the field's default; anything else is of the wrong type.
    bool null = false;
    if (const error_code error = value.is_null().get(null))
        return error;
    return null ? simdjson::SUCCESS : simdjson::INCORRECT_TYPE;
}

void WriteText(std::string& out, std::string_view text)
{
    out += '"';
    for (const char character : text)
    {
        switch (character)
        {
        case '"':
            out += "\\\"";
            break;
        case '\\':
            out += "\\\\";
            break;
        case '\b':
            out += "\\b";
            break;
        case '\f':
            out += "\\f";
            break;
        case '\n':
            out += "\\n";
            break;
        case '\r':
            out += "\\r";
            break;
        case '\t':
            out += "\\t";
            break;
        default:
            if (static_cast<unsigned char>(character) < 0x20)
                out += fmt::format("\\u{:04x}", static_cast<int>(character));
            else
                out += character;
        }
    }
    out += '"';
}

// Uses to_chars, which ignores the locale and writes the shortest digits that read back as the
// same number; 40 characters are more than the longest double needs.
template<class T>
void WriteNumber(std::string& out, T number)
{
    if constexpr (std::is_floating_point_v<T>)
    {
        if (!std::isfinite(number))
            number = 0; // JSON has no word for it
    }
    char digits[40];
    const auto end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    out.append(digits, end);
    if constexpr (std::is_floating_point_v<T>)
    {
        // Keeps the number recognisable as a fraction: 3 becomes 3.0, while 0.5 and 1e+20 stay as
        // they are.
        if (std::string_view(digits, end).find_first_of(".e") == std::string_view::npos)
            out += ".0";
    }
}

void WriteObject(std::string& out, const RecordType& type, const void* record);

void WriteValue(std::string& out, const FieldType& type, const void* at)
{
    // The visitors below capture nothing, so the output, the item type and the comma state travel
    // through the context pointer. For kinds without an item type the reference is bound to the
    // type itself, just to have a target.
    struct Walk
    {
        std::string& out;
        const FieldType& item;
        bool first = true;
    } walk{out, *(type.item ? type.item : &type)};
    // The walk takes a non-const address; the const_cast is fine as long as the visitors here do
    // nothing but read.
    const auto each = [&](auto visit) { type.each(const_cast<void*>(at), &walk, visit); };

    switch (type.kind)
    {
    case FieldKind::Bool:
        out += *static_cast<const bool*>(at) ? "true" : "false";
        break;
    case FieldKind::Int32:
        WriteNumber(out, *static_cast<const std::int32_t*>(at));
        break;
    case FieldKind::UInt32:
        WriteNumber(out, *static_cast<const std::uint32_t*>(at));
        break;
    case FieldKind::Int64:
        WriteNumber(out, *static_cast<const std::int64_t*>(at));
        break;
    case FieldKind::Float:
        WriteNumber(out, *static_cast<const float*>(at));
        break;
    case FieldKind::Double:
        WriteNumber(out, *static_cast<const double*>(at));
        break;
    case FieldKind::Text:
        WriteText(out, *static_cast<const std::string*>(at));
        break;
    case FieldKind::Record:
        WriteObject(out, type.record(), at);
        break;
    case FieldKind::List:
        out += '[';
        each(
            [](void* context, std::string_view, void* item)
            {
                auto& [out, itemType, first] = *static_cast<Walk*>(context);
                if (!std::exchange(first, false))
                    out += ',';
                WriteValue(out, itemType, item);
            });
        out += ']';
        break;
    case FieldKind::Map:
        out += '{';
        each(
            [](void* context, std::string_view key, void* item)
            {
                auto& [out, itemType, first] = *static_cast<Walk*>(context);
                if (!std::exchange(first, false))
                    out += ',';
                WriteText(out, key);
                out += ':';
                WriteValue(out, itemType, item);
            });
        out += '}';
        break;
    // Written as null or as the bare item, without brackets, which is what ReadValue takes back.
    case FieldKind::Optional:
        if (type.count(at) == 0)
            out += "null";
        each([](void* context, std::string_view, void* item)
             { WriteValue(static_cast<Walk*>(context)->out, static_cast<Walk*>(context)->item, item); });
        break;
    case FieldKind::Rest:
    case FieldKind::Other:
        out += "null";
        break;
    }
}

void WriteFields(std::string& out, const RecordType& type, const void* record)
{
    for (const RecordType::Field& field : type.fields)
    {
        // An open brace at the end means that no field was written yet, for a finished value ends
        // otherwise. So the test also works when the rest record's fields carry on in the same
        // object.
        if (out.back() != '{')
            out += ',';
        out += '"';
        out += field.name;
        out += "\":";
        WriteValue(out, *field.type, field.In(record));
    }
    if (type.rest.type)
        WriteFields(out, type.rest.type->record(), type.rest.type->target(type.rest.In(record)));
}

void WriteObject(std::string& out, const RecordType& type, const void* record)
{
    out += '{';
    WriteFields(out, type, record);
    out += '}';
}

} // namespace

std::string ReadJson(std::string_view text, std::size_t readable, const RecordType& type, void* record)
{
    // Keeps its buffers for the next call on this thread. It serves one document at a time, so
    // nothing that runs during a read may call ReadJson again on the same thread.
    thread_local json::parser parser;
    simdjson::padded_string copy;
    simdjson::padded_string_view padded(text, std::max(readable, text.size()));
    // The parser reads in blocks beyond the end of the text and needs SIMDJSON_PADDING bytes
    // there. A text of 100 bytes with readable 100 is copied, with 164 it is read in place. The
    // copy is declared outside, since the document refers to it until the end.
    if (readable < text.size() + simdjson::SIMDJSON_PADDING)
    {
        copy = simdjson::padded_string(text);
        padded = copy;
    }

    json::document document;
    if (const error_code error = parser.iterate(padded).get(document))
        return simdjson::error_message(error); // the document has no location to ask for

    json::object object;
    error_code error = document.get_object().get(object);
    if (!error)
        error = ReadObject(object, type, record);
    const char* where = nullptr;
    // No location means that the text was used up. After a good read, a location left over means
    // that something follows the object, which is an error too.
    const bool atEnd = document.current_location().get(where) != simdjson::SUCCESS;
    if (!error && !atEnd)
        error = simdjson::TRAILING_CONTENT;
    if (!error)
        return {};
    if (atEnd)
        return simdjson::error_message(error);
    // The position counts from the start of the padded text, so it is the same whether the text
    // was copied or not.
    return fmt::format("{} (at byte {})", simdjson::error_message(error), where - padded.data());
}

std::string WriteJson(const RecordType& type, const void* record)
{
    std::string out;
    WriteObject(out, type, record);
    return out;
}

std::string QuoteJson(std::string_view text)
{
    std::string out;
    WriteText(out, text);
    return out;
}

} // namespace engine
