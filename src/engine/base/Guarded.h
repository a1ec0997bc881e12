#pragma once

#include "engine/base/Cancel.h"

#include <source_location>
#include <string>
#include <string_view>
#include <typeinfo>

namespace engine
{

class Component;

/// The cancellation of whoever used a handle whose object is gone.
class ObjectGone : public Cancelled
{
public:
    explicit ObjectGone(std::string text) : _text(std::move(text)) {}
    const char* what() const noexcept override { return _text.c_str(); }

private:
    std::string _text;
};

/// Logs how something ended: nothing for a cancellation, a warning for an object that was gone, else its failure.
void LogEnd(std::string_view who, const std::exception_ptr& failure);

/// Calls code whose failure must stop nothing else. `who` names it for the log: a text, or a function that gives one.
/// False when it did not reach its end.
template<class Who, class Call>
bool Guarded(const Who& who, Call&& call)
{
    try
    {
        call();
        return true;
    }
    catch (...)
    {
        if constexpr (std::is_invocable_v<Who>)
            LogEnd(who(), std::current_exception());
        else
            LogEnd(who, std::current_exception());
        return false;
    }
}

/// "ItemCell", or "ItemPage::Created()::{lambda()#1}"
std::string NameOf(const std::type_info& type);
/// "ItemCell of Page/List/Cell"
std::string Describe(const Component& component);
/// "ItemCell.cpp:12"
std::string Describe(const std::source_location& place);

/// Guards something that a component does.
template<class Call>
bool GuardedIn(const Component& component, Call&& call)
{
    return Guarded([&] { return Describe(component); }, call);
}

} // namespace engine
