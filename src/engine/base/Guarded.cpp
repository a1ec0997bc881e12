/*
 * Turns failures into readable log lines. FailOnEmptyHandle names a misused handle by searching
 * the component tree for its address and throws; LogEnd later sorts what was thrown by its type,
 * and the Describe functions and NameOf supply the names.
 */
#include "engine/base/Guarded.h"

#include "engine/base/ComponentClass.h"
#include "engine/base/Log.h"
#include "engine/base/Node.h"

#include <cxxabi.h>

namespace engine
{

namespace
{

/// "_title in ItemCell of Page/Cell" for the field at that address; empty when no component of the tree has it.
/// Handles do not carry their names, so that only a mistake pays for the search.
std::string FieldAt(const void* address, const Node& node)
{
    // Goes depth first, a node's own components before its children, and compares addresses only,
    // so the handle itself is never read.
    for (const Component* component : node.Components())
        if (const ComponentClass* type = ComponentClass::FindOf(*component))
            for (const RecordType::Field& field : type->Fields().fields)
                if (field.In(component) == address)
                    return fmt::format("{} in {}", field.name, Describe(*component));
    for (const Node* child : node.Children())
        if (std::string found = FieldAt(address, *child); !found.empty())
            return found;
    return {};
}

/// "Label" from "T *engine::Ptr<Label>::operator->() const [T = Label]".
std::string_view TypeIn(std::string_view signature)
{
    // Relies on the signature ending with the type and one closing bracket.
    signature.remove_prefix(signature.rfind("= ") + 2);
    signature.remove_suffix(1);
    return signature;
}

} // namespace

void FailOnEmptyHandle(const void* handle, bool wasSet, const char* use)
{
    std::string name = FieldAt(handle, Tree::Root());
    if (name.empty())
        name = fmt::format("a handle to {}", TypeIn(use));
    // ObjectGone is a Cancelled, so this ends the user like a cancellation, with a warning. A
    // handle that was never set counts as a real failure instead.
    if (wasSet)
        throw ObjectGone(name + " was used after its object had gone");
    throw std::logic_error(name + " was used but never set");
}

std::string NameOf(const std::type_info& type)
{
    // The demangled text comes from malloc and has to go back through free. It is null when
    // demangling fails, and then the raw name serves.
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      std::free);
    return name ? name.get() : type.name();
}

std::string Describe(const Component& component)
{
    return fmt::format("{} of {}", NameOf(typeid(component)), component.GetNode().Path());
}

std::string Describe(const std::source_location& place)
{
    // Without a slash rfind gives npos, and adding 1 wraps it to 0, which keeps the whole name.
    const std::string_view file = place.file_name();
    return fmt::format("{}:{}", file.substr(file.rfind('/') + 1), place.line());
}

void LogEnd(std::string_view who, const std::exception_ptr& failure)
{
    // Rethrowing is the way to reach the type behind an exception_ptr. ObjectGone has to be caught
    // before its base Cancelled, or its warning would be lost.
    try
    {
        std::rethrow_exception(failure);
    }
    catch (const ObjectGone& gone)
    {
        LogWarning("{} was cancelled: {}", who, gone.what());
    }
    catch (const Cancelled&)
    {
    }
    catch (const std::exception& error)
    {
        LogException("{} failed: {}", who, error.what());
    }
    catch (...)
    {
        LogException("{} failed", who);
    }
}

} // namespace engine
