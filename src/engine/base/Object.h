#pragma once

#include "engine/base/Record.h"

namespace engine
{

/// What can be destroyed while others still speak of it: nodes, components and all that lives on them.
///
/// Two questions are kept apart. "Does it exist?" is answered by a Ptr, which reads as empty once the object was
/// destroyed. "Is its memory there?" is answered by holds: the tree has one, and every task that runs in one of the
/// object's methods has another, so code after a wait can always read `this`.
class Object
{
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    bool Exists() const { return !_destroyed; }

    void Hold() { ++_holds; }
    void Release()
    {
        if (--_holds == 0)
            delete this;
    }

    /// What the handles of an object share: outlives it while there are handles.
    struct Life
    {
        int handles = 1;
        bool ended = false;

        void Drop()
        {
            if (--handles == 0)
                delete this;
        }
    };

    Life* GetLife()
    {
        if (!_life)
            _life = new Life{.ended = _destroyed};
        ++_life->handles;
        return _life;
    }

protected:
    virtual ~Object()
    {
        EndLife();
        if (_life)
            _life->Drop();
    }

    /// From here on the object's handles read as empty.
    void EndLife()
    {
        _destroyed = true;
        if (_life)
            _life->ended = true;
    }

private:
    int _holds = 1;
    bool _destroyed = false;
    Life* _life = nullptr;
};

/// Throws for the use of an empty handle: ObjectGone if it has been set, else a std::logic_error. `use` is the
/// signature of the handle's operator, which names its type.
[[noreturn]] void FailOnEmptyHandle(const void* handle, bool wasSet, const char* use);

/// A handle to something that may be destroyed: reads as empty from then on, and never keeps it alive.
///
/// Using one whose object is gone cancels whoever does it, so code after a wait need not ask first. As a field of a
/// component it must be bound by the layout.
template<class T>
class Ptr
{
public:
    Ptr() = default;
    Ptr(std::nullptr_t) {}
    Ptr(T* object) : _object(object), _life(object ? object->GetLife() : nullptr) {}
    Ptr(const Ptr& other) : _object(other._object), _life(other._life)
    {
        if (_life)
            ++_life->handles;
    }
    Ptr(Ptr&& other) noexcept : _object(other._object), _life(std::exchange(other._life, nullptr)) {}
    template<class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ptr(const Ptr<U>& other) : _object(other.Get()), _life(other._life)
    {
        if (_life)
            ++_life->handles;
    }
    ~Ptr()
    {
        if (_life)
            _life->Drop();
    }
    Ptr& operator=(Ptr other) noexcept
    {
        std::swap(_object, other._object);
        std::swap(_life, other._life);
        return *this;
    }

    /// To an object that is known to be a T, where T itself need not be known.
    static Ptr From(Object* object)
    {
        Ptr handle;
        if (object)
        {
            handle._object = reinterpret_cast<T*>(object);
            handle._life = object->GetLife();
        }
        return handle;
    }

    T* Get() const { return _life && !_life->ended ? _object : nullptr; }
    T* operator->() const
    {
        if (!_life || _life->ended) [[unlikely]]
            FailOnEmptyHandle(this, _life != nullptr, __PRETTY_FUNCTION__);
        return _object;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return Get() != nullptr; }
    operator T*() const { return Get(); }

private:
    template<class U>
    friend class Ptr;

    T* _object = nullptr;
    Object::Life* _life = nullptr;
};

/// A handle field that a layout may leave out.
template<class T>
class OptionalPtr : public Ptr<T>
{
public:
    using Ptr<T>::Ptr;
    OptionalPtr() = default;
    OptionalPtr(Ptr<T> handle) : Ptr<T>(std::move(handle)) {}
};

/// Tells types apart without knowing them.
template<class T>
inline constexpr char typeTag = 0;

template<class T>
struct FieldTraits<Ptr<T>>
{
    static FieldType Make()
    {
        return {.refersTo = &typeTag<T>,
                .bind = [](void* at, Object* object) { *static_cast<Ptr<T>*>(at) = Ptr<T>::From(object); }};
    }
};

template<class T>
struct FieldTraits<OptionalPtr<T>>
{
    static FieldType Make()
    {
        FieldType type = FieldTraits<Ptr<T>>::Make();
        type.mayStayUnbound = true;
        return type;
    }
};

} // namespace engine
