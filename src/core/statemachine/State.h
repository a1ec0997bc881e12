#pragma once

#include "engine/base/Component.h"

class BaseNode;

/// What a state of the graph does. The token is cancelled when the machine stops or the state is entered anew.
class IState
{
public:
    /// At each entry, before OnEnter.
    virtual void Init(BaseNode& node) = 0;
    virtual Task<> OnEnter(CancelToken ct) = 0;
    /// Once per frame until one of the state's transitions is satisfied.
    virtual Task<> OnUpdate(CancelToken ct) = 0;
    virtual Task<> OnExit(CancelToken ct) = 0;

protected:
    ~IState() = default;
};

/// A state that does nothing, so that it is left as soon as one of its transitions is satisfied.
class BaseState final : public IState
{
public:
    void Init(BaseNode&) override {}
    Task<> OnEnter(CancelToken) override { return {}; }
    Task<> OnUpdate(CancelToken) override { return {}; }
    Task<> OnExit(CancelToken) override { return {}; }
};

/// The base of states that live as components in a layout.
class BaseStateComponent : public Component, public IState
{
public:
    void Init(BaseNode& node) override { baseNode = &node; }
    Task<> OnEnter(CancelToken) override { return {}; }
    Task<> OnUpdate(CancelToken) override { return {}; }
    Task<> OnExit(CancelToken) override { return {}; }

protected:
    /// baseNode->Machine().TriggerNextTransition("ToSelect");
    BaseNode* baseNode = nullptr;
};
