#include "world/server/StateType.h"

#include <deque>
#include <set>

namespace server
{

std::vector<const StateType*>& StateType::All()
{
    static std::vector<const StateType*> all;
    return all;
}

const StateType* StateType::Add(const StateType& type)
{
    static std::deque<StateType> types;
    return All().emplace_back(&types.emplace_back(type));
}

const StateType* StateType::WithWireName(std::string_view name)
{
    if (IsWireName(name))
        for (const StateType* type : All())
            if (!type->perEvent && type->Record().Find(name))
                return type;
    return nullptr;
}

void StateType::CheckAll()
{
    std::set<std::string_view> names;
    for (const StateType* type : All())
    {
        if (!names.insert(type->name).second)
            throw std::logic_error(fmt::format("two states are named {}, or one is used in both ways", type->name));
        for (const RecordType::Field& field : type->Record().fields)
            if (!type->perEvent && IsWireName(field.name) && WithWireName(field.name) != type)
                throw std::logic_error(fmt::format("two states hold {}", field.name));
    }
}

} // namespace server
