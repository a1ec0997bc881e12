#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <vector>

/// A record says its fields once; reading, writing, copying and binding all come from that line:
///
///     struct DTOItem : BaseDto
///     {
///         std::string name;
///         int type = 0;
///         FIELDS(BaseDto, name, type)
///     };
///
/// A record without a base of its own derives engine::Record. The names reach the visitor as one text and the members
/// as references, so that a new record costs the compiler next to nothing; and only where its fields are asked for,
/// which is why VisitFields is a template. (Records inside a function cannot have one: put them beside it.)
#define FIELDS(Base, ...)                                                                                              \
    using FieldsBase = Base;                                                                                           \
    template<class Visitor>                                                                                            \
    void VisitFields(Visitor& visitor)                                                                                 \
    {                                                                                                                  \
        Base::VisitFields(visitor);                                                                                    \
        visitor.Take(#__VA_ARGS__, {__VA_ARGS__});                                                                     \
    }

/// An enumeration whose members are known by name, for layouts, settings and log lines:
///     NAMED_ENUM(PopupSizeType, int, SIZE_LL = 0, SIZE_L, SIZE_M, SIZE_S)
/// Inside a class, write MEMBER_ENUM instead.
#define NAMED_ENUM(Name, Type, ...)                                                                                    \
    enum class Name : Type                                                                                             \
    {                                                                                                                  \
        __VA_ARGS__                                                                                                    \
    };                                                                                                                 \
    inline const char* EnumMembers(Name)                                                                               \
    {                                                                                                                  \
        return #__VA_ARGS__;                                                                                           \
    }

#define MEMBER_ENUM(Name, Type, ...)                                                                                   \
    enum class Name : Type                                                                                             \
    {                                                                                                                  \
        __VA_ARGS__                                                                                                    \
    };                                                                                                                 \
    friend const char* EnumMembers(Name)                                                                               \
    {                                                                                                                  \
        return #__VA_ARGS__;                                                                                           \
    }

namespace engine
{

struct FieldType;
struct RecordType;
class FieldVisitor;
class Object;

/// The base of records that have no other.
struct Record
{
    void VisitFields(FieldVisitor&) {}
};

enum class FieldKind : std::uint8_t
{
    Bool,
    Int32,
    UInt32,
    Int64,
    Float,
    Double,
    Text,
    Record,
    List,     // std::vector
    Map,      // std::map with text keys
    Optional, // std::optional: remembers whether the key was there
    Rest,     // a record elsewhere, whose fields count as fields of the record that refers to it
    Other,    // only layouts know how to fill it
};

/// What a field's C++ type can do, once per type.
struct FieldType
{
    FieldKind kind = FieldKind::Other;
    bool mayStayUnbound = false;                            // a handle
    const char* enumMembers = nullptr;                      // an enumeration's declaration list
    const FieldType* item = nullptr;                        // List, Map, Optional
    const RecordType& (*record)() = nullptr;                // Record, Rest
    std::size_t (*count)(const void*) = nullptr;            // List, Map, Optional (0 or 1)
    void (*clear)(void*) = nullptr;                         // List, Map, Optional
    void* (*append)(void*) = nullptr;                       // List, Optional: a new item at the end
    void* (*target)(const void*) = nullptr;                 // Rest: the record that it refers to
    void* (*insert)(void*, std::string_view key) = nullptr; // Map: the item of that key, new or old
    void (*each)(void*, void* context, void (*visit)(void* context, std::string_view key, void* item)) = nullptr;
    bool (*parse)(void*, std::string_view text) = nullptr;       // from its text form in a layout
    const void* refersTo = nullptr;                              // a handle: the tag of what it refers to
    void (*bind)(void*, Object*) = nullptr;                      // a handle: to that object
    void (*listen)(void*, std::function<void()> call) = nullptr; // an event: one more subscriber
};

template<class T>
const FieldType& FieldTypeOf();

template<class T>
const RecordType& RecordTypeOf();

/// One member of a live record.
struct FieldRef
{
    template<class T>
    FieldRef(T& member) : type(&FieldTypeOf<T>()), at(&member)
    {
    }

    const FieldType* type;
    void* at;
};

class FieldVisitor
{
public:
    /// The names stand in one text, separated by commas, in the order of the members.
    virtual void Take(const char* names, std::initializer_list<FieldRef> members) = 0;

protected:
    ~FieldVisitor() = default;
};

/// A record type's fields by name and offset, worked out when first asked for.
struct RecordType
{
    struct Field
    {
        std::string name;
        const FieldType* type = nullptr;
        std::size_t offset = 0;

        void* In(void* record) const { return static_cast<char*>(record) + offset; }
        const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
    };

    std::vector<Field> fields; // in declaration order, those of the bases first
    Field rest;                // where texts find those that are not among them; without a type there are none

    const Field* Find(std::string_view name) const;

    RecordType(void* sample, void (*visit)(void* sample, FieldVisitor&));
    ~RecordType();
    RecordType(const RecordType&) = delete;
    RecordType& operator=(const RecordType&) = delete;

private:
    std::unordered_map<std::string_view, const Field*> _byName;
};

template<class T>
const RecordType& RecordTypeOf()
{
    static const RecordType type = []
    {
        T sample;
        return RecordType(&sample,
                          [](void* record, FieldVisitor& visitor) { static_cast<T*>(record)->VisitFields(visitor); });
    }();
    return type;
}

/// Reads a plain value from its text form: numbers, "true" and "false", the names of an enumeration, texts, and what
/// FieldType::parse knows. False when the text is none of the type.
bool ParseField(const FieldType& type, std::string_view text, void* at);

/// Says how a type outside this file is bound; specialise it beside the type.
template<class T>
struct FieldTraits
{
};

/// The value of an enumeration's member by its name, and the name of a value; empty when there is none.
std::optional<std::int64_t> EnumValue(const char* members, std::string_view name);
std::string_view EnumName(const char* members, std::int64_t value);

template<class E>
    requires std::is_enum_v<E>
std::string_view NameOf(E value)
{
    return EnumName(EnumMembers(value), static_cast<std::int64_t>(value));
}

namespace fields
{

template<class T>
concept Named = requires(T value) { EnumMembers(value); };

template<class T>
constexpr FieldKind IntegerKind()
{
    static_assert(sizeof(T) == 4 || sizeof(T) == 8, "fields are 32-bit or 64-bit integers");
    if (sizeof(T) == 8)
        return FieldKind::Int64;
    return std::is_unsigned_v<T> ? FieldKind::UInt32 : FieldKind::Int32;
}

template<class T>
struct Maker
{
    static FieldType Make()
    {
        if constexpr (std::is_same_v<T, bool>)
            return {.kind = FieldKind::Bool};
        else if constexpr (std::is_same_v<T, float>)
            return {.kind = FieldKind::Float};
        else if constexpr (std::is_same_v<T, double>)
            return {.kind = FieldKind::Double};
        else if constexpr (std::is_same_v<T, std::string>)
            return {.kind = FieldKind::Text};
        else if constexpr (Named<T>)
            return {.kind = IntegerKind<std::underlying_type_t<T>>(), .enumMembers = EnumMembers(T{})};
        else if constexpr (std::is_enum_v<T>)
            return {.kind = IntegerKind<std::underlying_type_t<T>>()};
        else if constexpr (std::is_integral_v<T>)
            return {.kind = IntegerKind<T>()};
        else if constexpr (requires { FieldTraits<T>::Make(); })
            return FieldTraits<T>::Make();
        else
            return {.kind = FieldKind::Record, .record = &RecordTypeOf<T>};
    }
};

template<class T>
struct Maker<std::vector<T>>
{
    using List = std::vector<T>;
    static FieldType Make()
    {
        static_assert(!std::is_same_v<T, bool>, "a list of flags has no addressable items: use int");
        return {
            .kind = FieldKind::List,
            .item = &FieldTypeOf<T>(),
            .count = [](const void* list) { return static_cast<const List*>(list)->size(); },
            .clear = [](void* list) { static_cast<List*>(list)->clear(); },
            .append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); },
            .each =
                [](void* list, void* context, auto visit)
            {
                for (T& item : *static_cast<List*>(list))
                    visit(context, {}, &item);
            },
        };
    }
};

template<class T>
struct Maker<std::optional<T>>
{
    using Value = std::optional<T>;
    static FieldType Make()
    {
        return {
            .kind = FieldKind::Optional,
            .item = &FieldTypeOf<T>(),
            .count = [](const void* value) -> std::size_t { return static_cast<const Value*>(value)->has_value(); },
            .clear = [](void* value) { static_cast<Value*>(value)->reset(); },
            .append = [](void* value) -> void* { return &static_cast<Value*>(value)->emplace(); },
            .each =
                [](void* value, void* context, auto visit)
            {
                if (auto& held = *static_cast<Value*>(value))
                    visit(context, {}, &*held);
            },
        };
    }
};

template<class T>
struct Maker<std::map<std::string, T>>
{
    using Map = std::map<std::string, T>;
    static FieldType Make()
    {
        return {
            .kind = FieldKind::Map,
            .item = &FieldTypeOf<T>(),
            .count = [](const void* map) { return static_cast<const Map*>(map)->size(); },
            .clear = [](void* map) { static_cast<Map*>(map)->clear(); },
            .insert = [](void* map, std::string_view key) -> void*
            { return &(*static_cast<Map*>(map))[std::string(key)]; },
            .each =
                [](void* map, void* context, auto visit)
            {
                for (auto& [key, item] : *static_cast<Map*>(map))
                    visit(context, key, &item);
            },
        };
    }
};

} // namespace fields

template<class T>
const FieldType& FieldTypeOf()
{
    static const FieldType type = fields::Maker<T>::Make();
    return type;
}

} // namespace engine
