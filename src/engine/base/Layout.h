#pragma once

#include "engine/base/Node.h"

namespace engine
{

/// A piece of the tree as an asset: nodes, their components, the values of the components' fields, and which control
/// calls which method. `assets/README.md` describes the file.
///
/// A layout never stops the program: what it asks for and cannot have is reported and left out. The packer refuses
/// such a layout long before.
class Layout
{
public:
    /// Reads a file by its path under the assets, for the templates that a layout uses; empty when there is none.
    using Reader = std::function<std::optional<std::string>(const std::string& path)>;

    /// The layout as one file with all templates put in, which is what is packed. Errors are lines "file:line: ...".
    static std::string Flatten(const std::string& path, const Reader& read, std::vector<std::string>& errors);

    /// From a flat file. `name` stands in error lines.
    Layout(std::string name, std::string_view flatText);
    ~Layout();

    const std::string& Name() const { return _name; }

    /// A new copy as the last child of the parent. Components are created once everything is in place.
    Node& Instantiate(Node& parent) const;

    /// The same copy without a parent, so that nothing in it lives yet; errors are collected instead of logged.
    Node& Build(std::vector<std::string>& errors) const;

    /// For the packer: a handle field that is left unbound is an error too.
    Node& BuildStrictly(std::vector<std::string>& errors) const;

private:
    class Builder;
    struct Document;

    std::string _name;
    std::unique_ptr<Document> _document;
};

} // namespace engine
