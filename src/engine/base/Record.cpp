/*
 * Lists a struct's members by name, type and offset, and reads text into single fields. The
 * RecordType constructor has a visitor measure a sample object, so that a field found by name can
 * be located in other objects of the type. Enumerations stay the text of their declaration list,
 * walked anew for each lookup. ParseField goes by the field's type and tries member names before
 * numbers.
 */
#include "engine/base/Record.h"

#include "engine/base/Trim.h"

#include <cassert>
#include <charconv>

namespace engine
{

namespace
{

/// Cuts the part before the next comma off the text.
std::string_view NextItem(std::string_view& text)
{
    // Without a comma the whole rest is the item and `text` becomes empty, which ends the loop in
    // EachMember.
    const auto comma = text.find(',');
    const std::string_view item = Trim(text.substr(0, comma));
    text = comma == std::string_view::npos ? std::string_view() : text.substr(comma + 1);
    return item;
}

/// Walks the members of an enumeration's declaration list, counting on where no value is written.
template<class Visit>
void EachMember(std::string_view members, Visit visit)
{
    // For "A, B = 5, C" the visitor gets A with 0, B with 5 and C with 6.
    std::int64_t value = 0;
    while (!members.empty())
    {
        std::string_view name = NextItem(members);
        if (const auto equals = name.find('='); equals != std::string_view::npos)
        {
            std::string_view number = Trim(name.substr(equals + 1));
            name = Trim(name.substr(0, equals));
            // std::from_chars accepts no "0x" prefix, so it is cut off and the base chosen here.
            const bool hex = number.starts_with("0x");
            if (hex)
                number.remove_prefix(2);
            std::from_chars(number.data(), number.data() + number.size(), value, hex ? 16 : 10);
        }
        // Blanks after a last comma give an empty name, which is skipped. The visitor returns true
        // to stop.
        if (!name.empty() && visit(name, value))
            return;
        ++value;
    }
}

class Collector final : public FieldVisitor
{
public:
    Collector(void* sample, std::vector<RecordType::Field>& fields) : _sample(sample), _fields(fields) {}

    void Take(const char* names, std::initializer_list<FieldRef> members) override
    {
        std::string_view rest = names;
        for (const FieldRef& member : members)
        {
            // A distance instead of an address, so that it holds for other objects of the type
            // too.
            const auto offset = static_cast<char*>(member.at) - static_cast<char*>(_sample);
            _fields.push_back({std::string(NextItem(rest)), member.type, static_cast<std::size_t>(offset)});
        }
        assert(rest.empty());
    }

private:
    void* _sample;
    std::vector<RecordType::Field>& _fields;
};

} // namespace

RecordType::RecordType(void* sample, void (*visit)(void* sample, FieldVisitor&))
{
    Collector collector(sample, fields);
    visit(sample, collector);
    const auto isRest = [](const Field& field) { return field.type->kind == FieldKind::Rest; };
    // Has to come before the index is built: that points into `fields`, and a later erase would
    // shift the elements under its pointers. Find does not know this field.
    if (const auto found = std::ranges::find_if(fields, isRest); found != fields.end())
    {
        rest = std::move(*found);
        fields.erase(found);
    }
    for (const Field& field : fields)
        _byName.emplace(field.name, &field);
}

RecordType::~RecordType() = default;

const RecordType::Field* RecordType::Find(std::string_view name) const
{
    const auto found = _byName.find(name);
    return found == _byName.end() ? nullptr : found->second;
}

std::optional<std::int64_t> EnumValue(const char* members, std::string_view name)
{
    std::optional<std::int64_t> result;
    EachMember(members,
               [&](std::string_view member, std::int64_t value)
               {
                   if (member == name)
                       result = value;
                   return result.has_value();
               });
    return result;
}

// The first member with the value wins, so 0 in "A, B = 0" gives "A". The result points into
// `members`, and is empty without a match.
std::string_view EnumName(const char* members, std::int64_t wanted)
{
    std::string_view result;
    EachMember(members,
               [&](std::string_view member, std::int64_t value)
               {
                   if (value == wanted)
                       result = member;
                   return value == wanted;
               });
    return result;
}

namespace
{

template<class T>
bool ParseNumber(std::string_view text, void* at)
{
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, *static_cast<T*>(at));
    // The number must use up the text: "12px" fails, though 12 is already written by then.
    return error == std::errc() && stop == end;
}

} // namespace

bool ParseField(const FieldType& type, std::string_view text, void* at)
{
    // Comes before the trim, so that strings keep their outer blanks.
    if (type.kind == FieldKind::Text)
    {
        *static_cast<std::string*>(at) = text;
        return true;
    }
    text = Trim(text);
    if (type.enumMembers)
    {
        if (const auto value = EnumValue(type.enumMembers, text))
        {
            if (type.kind == FieldKind::Int64)
                *static_cast<std::int64_t*>(at) = *value;
            else
                *static_cast<std::int32_t*>(at) = static_cast<std::int32_t>(*value);
            return true;
        }
    }
    // An enumeration field gets here when its text is no member name, so "3" is still read as a
    // number.
    switch (type.kind)
    {
    case FieldKind::Bool:
        *static_cast<bool*>(at) = text == "true";
        return text == "true" || text == "false";
    case FieldKind::Int32:
        return ParseNumber<std::int32_t>(text, at);
    case FieldKind::UInt32:
        return ParseNumber<std::uint32_t>(text, at);
    case FieldKind::Int64:
        return ParseNumber<std::int64_t>(text, at);
    case FieldKind::Float:
        return ParseNumber<float>(text, at);
    case FieldKind::Double:
        return ParseNumber<double>(text, at);
    default:
        return type.parse && type.parse(at, text);
    }
}

} // namespace engine
