#pragma once

#include "engine/base/Record.h"

#include <memory>

namespace server
{

/// A record in which a subject keeps what it knows of a player. It makes itself known by being used.
struct StateType
{
    const char* name; // under which it is kept
    bool perEvent;
    const FieldType& (*type)();
    std::shared_ptr<void> (*make)(const void* original); // a copy, or a new one for null

    const RecordType& Record() const { return type().record(); }

    static std::vector<const StateType*>& All();
    static const StateType* Add(const StateType& type);

    /// Whether a field of this name goes into answers: "user", and those like "user_deck".
    static bool IsWireName(std::string_view name) { return name == "user" || name.contains('_'); }

    /// The state, not of an event, that has the field. Null when none has.
    static const StateType* WithWireName(std::string_view name);

    /// Throws std::logic_error when two states share a name or, outside events, a key of the answers.
    static void CheckAll();
};

template<class T>
std::shared_ptr<void> MakeState(const void* original)
{
    return original ? std::make_shared<T>(*static_cast<const T*>(original)) : std::make_shared<T>();
}

template<class T, bool perEvent>
inline const StateType* const stateTypeOf = StateType::Add({T::Name, perEvent, FieldTypeOf<T>, MakeState<T>});

} // namespace server
