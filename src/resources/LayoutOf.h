#pragma once

#include "core/util/YarboLayoutPathConfig.h"
#include "engine/base/Node.h"

#include <source_location>

namespace LayoutPopupName = YarboLayoutPathConfig::LayoutPopupName;
namespace LayoutUiViewName = YarboLayoutPathConfig::LayoutUiViewName;
namespace LayoutComponentName = YarboLayoutPathConfig::LayoutComponentName;

/// What the code expects of a layout that it names.
struct NamedLayout
{
    std::string path;
    bool (*fits)(const Node& root) = nullptr; // null: any will do
    std::source_location where;

    /// Those of the whole program, for the packer.
    static std::vector<NamedLayout>& All();

    /// Loads a layout and puts a copy below the parent. Cancelled when the parent is gone by then.
    static Task<Ptr<Node>> Instantiate(NamedLayout layout, Ptr<Node> parent);
};

/// The path of a layout with a `Root` on its outermost node, as a constant of that class or of a file:
///     static inline const LayoutOf<SellPopup> LAYOUT{LayoutPopupName::CARD_SELL_CONFIRM_POPUP};
/// The packer refuses the content when there is no such layout, or another component stands on it.
template<class Root>
class LayoutOf : public NamedLayout
{
public:
    explicit LayoutOf(const char* path, std::source_location where = std::source_location::current())
        : NamedLayout{path, Fits, where}
    {
        All().push_back(*this);
    }

    /// For a path that is made of data, and so cannot be checked before.
    static LayoutOf At(std::string path) { return LayoutOf(NamedLayout{std::move(path), Fits}); }

    Task<Ptr<Root>> Instantiate(Node& parent) const { return RootOf(NamedLayout::Instantiate(*this, &parent)); }

private:
    explicit LayoutOf(NamedLayout layout) : NamedLayout(std::move(layout)) {}

    static bool Fits(const Node& root) { return root.Get<Root>(); }
    static Task<Ptr<Root>> RootOf(Task<Ptr<Node>> copy) { co_return (co_await copy)->template Get<Root>(); }
};
