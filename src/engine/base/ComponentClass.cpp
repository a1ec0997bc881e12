/*
 * Keeps the register of component types by name and answers lookups by name, tag, live object or
 * method. Entries come in through Add and are handed out as pointers into one map, whose elements
 * stay in place when others are added.
 */
#include "engine/base/ComponentClass.h"

#include <charconv>
#include <typeinfo>

namespace engine
{

namespace
{
/// Registered before main runs, so the first one makes the list.
std::map<std::string, ComponentClass, std::less<>>& Classes()
{
    static std::map<std::string, ComponentClass, std::less<>> classes;
    return classes;
}
} // namespace

const ComponentClass& ComponentClass::Add(ComponentClass type)
{
    // The key is built before the value, so the name is copied before the move takes it.
    const auto [entry, added] = Classes().emplace(type.name, std::move(type));
    assert(added && "two component types have the same name");
    return entry->second;
}

const ComponentClass* ComponentClass::Find(std::string_view name)
{
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : &found->second;
}

const ComponentClass* ComponentClass::FindByTag(const void* tag)
{
    for (const auto& [name, type] : Classes())
        if (type._tag == tag)
            return &type;
    return nullptr;
}

const ComponentClass* ComponentClass::FindOf(const Component& component)
{
    static std::unordered_map<std::string_view, const ComponentClass*> byType;
    // The object's dynamic type counts here, so a base type's entry does not match a derived
    // component.
    const std::string_view typeName = typeid(component).name();
    const ComponentClass*& known = byType[typeName];
    // Only a hit is remembered; a type that was not found is searched for again at the next call.
    if (!known)
        for (const auto& [name, type] : Classes())
            if (type._typeName == typeName)
                known = &type;
    return known;
}

const ComponentClass& ComponentClass::Of(const Component& component)
{
    const ComponentClass* known = FindOf(component);
    assert(known && "the component's source file lacks its COMPONENT line");
    return *known;
}

std::vector<const ComponentClass*> ComponentClass::All()
{
    std::vector<const ComponentClass*> all;
    for (const auto& [name, type] : Classes())
        all.push_back(&type);
    return all;
}

const ComponentMethod* ComponentClass::FindMethod(const Component& component, std::string_view name)
{
    // IsInstance also accepts base types, so a method registered with a base is found for a
    // component derived from it.
    for (const auto& [typeName, type] : Classes())
        for (const ComponentMethod& method : type.methods)
            if (method.name == name && type.IsInstance(component))
                return &method;
    return nullptr;
}

bool ComponentMethod::ReadArgument(const FieldType& type, std::string_view text, void* value)
{
    return ParseField(type, text, value);
}

} // namespace engine
