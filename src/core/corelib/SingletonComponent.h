#pragma once

#include "engine/base/Node.h"

/// A manager: a component of which one lives at a time. A second one removes its own node.
///
///     class YarboManager : public SingletonComponent<YarboManager> { void OnAwake() override; };
template<class T>
class SingletonComponent : public Component
{
public:
    /// Null when none lives.
    static T* Instance() { return _instance; }
    static bool Exists() { return Instance() != nullptr; }

    /// Destroys the node of the living one, if any.
    static void DestroyInstance()
    {
        if (T* living = std::exchange(_instance, nullptr))
            living->GetNode().Destroy();
    }

protected:
    /// Where the manager sets itself up; Instance() is set by then.
    virtual void OnAwake() {}

private:
    void Created() final
    {
        if (Exists())
        {
            GetNode().Destroy();
            return;
        }
        _instance = static_cast<T*>(this);
        OnAwake();
    }

    inline static Ptr<T> _instance; // reads as empty once the component is destroyed
};
