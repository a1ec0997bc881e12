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

    /// What its outermost node says; 0 where it says nothing.
    Vec2 Size() const;

    /// A new copy as the last child of the parent. Components are created once everything is in place.
    Node& Instantiate(Node& parent) const;

    /// The same copy without a parent, so that nothing in it lives yet; errors are collected instead of logged.
    Node& Build(std::vector<std::string>& errors) const;

    /// For the packer: a handle field that is left unbound is an error too.
    Node& BuildStrictly(std::vector<std::string>& errors) const;

private:
    friend class Node;
    class Builder;

    Layout(std::string name, std::shared_ptr<void> root) : _name(std::move(name)), _root(std::move(root)) {}
    Node& Build(std::vector<std::string>& errors, Node* surroundings) const;

    std::string _name;
    std::shared_ptr<void> _root; // an element, which keeps its whole document
};

} // namespace engine
