#pragma once

#include <map>
#include <memory>
#include <typeindex>

/// One object of each type, for those who know only the type.
class ServiceLocator
{
public:
    /// In place of an earlier one.
    template<class T>
    void Register(std::shared_ptr<T> instance)
    {
        _container[typeid(T)] = std::move(instance);
    }

    /// Throws std::out_of_range when nothing was ever registered for the type.
    template<class T>
    std::shared_ptr<T> Resolve() const
    {
        return std::static_pointer_cast<T>(_container.at(typeid(T)));
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> _container;
};
