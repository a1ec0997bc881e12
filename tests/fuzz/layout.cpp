// Stands on: engine/base

#include "engine/base/Layout.h"

// A layout's file, through its templates to its nodes.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    const std::string text(reinterpret_cast<const char*>(data), size);
    std::vector<std::string> errors;
    // The loader knows two paths. Input that names "template" meets a parameter with a default and
    // a slot; other names are reported as not found.
    const std::string flat = Layout::Flatten(
        "page",
        [&](const std::string& path) -> std::optional<std::string>
        {
            if (path == "page")
                return text;
            return path == "template"
                       ? std::optional<std::string>("<node size='${width=1} 2'><node slot='yes'/></node>")
                       : std::nullopt;
        },
        errors);
    // Only a layout flattened without errors is built, and its nodes are destroyed at once.
    if (errors.empty())
        Layout("page", flat).Build(errors).DestroyNow();
    return 0;
}
