#pragma once

#include "core/util/Unnamed.h"
#include "engine/base/Log.h"
#include "engine/base/Task.h"

template<class Signature>
class Door;

/// A call to a room that stands above the caller's. The door is declared beside its caller and called like a function;
/// the room that can answer fills it, once, in a source file:
///
///     inline Door<Task<>(int cardId)> showCardDetail("showCardDetail");
///     FILL_DOOR(showCardDetail, &CardDetailPopup::ShowCardDetailPopup)
///
/// Calling a door that nobody has filled is logged as an error. If it owes a result, it also cancels the caller.
template<class Result, class... Args>
class Door<Result(Args...)>
{
public:
    using Function = Result (*)(Args...);

    constexpr explicit Door(const char* name) : _name(name) {}

    Result operator()(Args... args) const
    {
        if (_function)
            return _function(std::forward<Args>(args)...);
        LogError("nobody has filled the door {}", _name);
        if constexpr (std::is_void_v<Result> || std::is_same_v<Result, Task<>>)
            return Result();
        else
            throw Cancelled();
    }

    bool IsFilled() const { return _function; }

    /// Returns what was there before, for a test that puts it back.
    Function Fill(Function function) { return std::exchange(_function, function); }

private:
    const char* _name;
    Function _function = nullptr;
};

#define FILL_DOOR(door, ...) [[maybe_unused]] static const bool UNNAMED = door.Fill(__VA_ARGS__);
