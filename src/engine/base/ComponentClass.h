#pragma once

#include "engine/base/Component.h"

/// Makes a component known by name, to layouts and to whoever looks for it by name, with the methods that a layout may
/// bind to a control. One line in the component's source file:
///     COMPONENT(MessagePopup, OnClickOk, OnClickClose)
/// A bound method takes nothing, or one text, number or flag that the layout gives, and returns nothing, a task that
/// goes on by itself, or a flag for who asks a condition.
#define COMPONENT(Class, ...)                                                                                          \
    [[maybe_unused]] static const ::engine::ComponentClass& Class##Registered =                                        \
        ::engine::ComponentClass::Register<Class>(#Class, {COMPONENT_METHODS(Class, __VA_ARGS__)});

#define COMPONENT_METHODS(Class, ...) __VA_OPT__(COMPONENT_EXPAND(COMPONENT_METHOD(Class, __VA_ARGS__)))
#define COMPONENT_METHOD(Class, Name, ...)                                                                             \
    ::engine::ComponentMethod::Of<&Class::Name>(#Name),                                                                \
        __VA_OPT__(COMPONENT_METHOD_AGAIN COMPONENT_PARENS(Class, __VA_ARGS__))
#define COMPONENT_METHOD_AGAIN() COMPONENT_METHOD
#define COMPONENT_PARENS ()
#define COMPONENT_EXPAND(...) COMPONENT_EXPAND4(COMPONENT_EXPAND4(COMPONENT_EXPAND4(__VA_ARGS__)))
#define COMPONENT_EXPAND4(...) COMPONENT_EXPAND3(COMPONENT_EXPAND3(COMPONENT_EXPAND3(__VA_ARGS__)))
#define COMPONENT_EXPAND3(...) COMPONENT_EXPAND2(COMPONENT_EXPAND2(COMPONENT_EXPAND2(__VA_ARGS__)))
#define COMPONENT_EXPAND2(...) __VA_ARGS__

namespace engine
{

struct ComponentMethod
{
    const char* name;
    /// Calls it with an argument in its text form. True unless the method returned false.
    bool (*call)(Component& component, std::string_view argument);
    /// Whether the argument's text can be read.
    bool (*accepts)(std::string_view argument);

    template<auto Method>
    static ComponentMethod Of(const char* name)
    {
        return Maker<Method, decltype(Method)>::Make(name);
    }

private:
    template<class T>
    static bool Read(std::string_view text, T& value)
    {
        return ReadArgument(FieldTypeOf<T>(), text, &value);
    }
    static bool ReadArgument(const FieldType& type, std::string_view text, void* value);

    template<class Result, class Call>
    static bool Finish(Call call)
    {
        if constexpr (std::is_same_v<Result, bool>)
            return call();
        else
        {
            (void)call(); // a task goes on by itself
            return true;
        }
    }

    template<auto Method, class Type>
    struct Maker;
    template<auto Method, class Result, class Class>
    struct Maker<Method, Result (Class::*)()>
    {
        static ComponentMethod Make(const char* name)
        {
            return {name, [](Component& component, std::string_view)
                    { return Finish<Result>([&] { return (static_cast<Class&>(component).*Method)(); }); },
                    [](std::string_view argument) { return argument.empty(); }};
        }
    };
    template<auto Method, class Result, class Class, class Argument>
    struct Maker<Method, Result (Class::*)(Argument)>
    {
        using Value = std::remove_cvref_t<Argument>;
        static ComponentMethod Make(const char* name)
        {
            return {name,
                    [](Component& component, std::string_view argument)
                    {
                        Value value{};
                        Read(argument, value);
                        return Finish<Result>([&] { return (static_cast<Class&>(component).*Method)(value); });
                    },
                    [](std::string_view argument)
                    {
                        Value value{};
                        return Read(argument, value);
                    }};
        }
    };
};

/// What is known of a component type by its name.
class ComponentClass
{
public:
    std::string name;
    std::vector<ComponentMethod> methods;
    Component* (*create)() = nullptr; // null for an abstract type

    bool IsInstance(const Component& component) const { return _isInstance(component); }
    /// Fields by name and offset.
    const RecordType& Fields() const { return _fields(); }

    /// Null when there is no such type.
    static const ComponentClass* Find(std::string_view name);
    static const ComponentClass* FindByTag(const void* typeTag);
    static const ComponentClass* FindOf(const Component& component);
    static const ComponentClass& Of(const Component& component);
    static std::vector<const ComponentClass*> All();

    /// The method of that name, of this type or the types that it derives from.
    static const ComponentMethod* FindMethod(const Component& component, std::string_view name);

    template<class T>
    static const ComponentClass& Register(const char* name, std::initializer_list<ComponentMethod> methods)
    {
        ComponentClass type;
        type.name = name;
        type.methods = methods;
        type._tag = &typeTag<T>;
        type._typeName = typeid(T).name();
        type._isInstance = [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; };
        if constexpr (!std::is_abstract_v<T>)
        {
            type.create = []() -> Component* { return new T; };
            type._fields = []() -> const RecordType&
            {
                static const RecordType fields = []
                {
                    T* sample = new T;
                    struct End
                    {
                        T* sample;
                        ~End() { sample->Release(); }
                    } end{sample};
                    return RecordType(sample, [](void* component, FieldVisitor& visitor)
                                      { static_cast<T*>(component)->VisitFields(visitor); });
                }();
                return fields;
            };
        }
        return Add(std::move(type));
    }

private:
    static const ComponentClass& Add(ComponentClass type);

    const void* _tag = nullptr;
    std::string_view _typeName;
    bool (*_isInstance)(const Component&) = nullptr;
    const RecordType& (*_fields)() = nullptr;
};

} // namespace engine
