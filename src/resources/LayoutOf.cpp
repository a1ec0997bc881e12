/*
 * Holds the list of named layouts, and loads a layout to put a checked copy below a node.
 */
#include "resources/LayoutOf.h"

#include "engine/base/Layout.h"
#include "resources/ResourceManager.h"

std::vector<NamedLayout>& NamedLayout::All()
{
    // Created at the first call, so that constants in other files can register during start-up in
    // whatever order they are built.
    static std::vector<NamedLayout> all;
    return all;
}

Task<Ptr<Node>> NamedLayout::Instantiate(NamedLayout named, Ptr<Node> parent)
{
    const auto layout = co_await ResourceManager::LoadAssetAsync<Layout>(named.path);
    if (!parent)
        throw Cancelled();
    Node& root = layout->Instantiate(*parent);
    if (named.fits && !named.fits(root))
    {
        root.Destroy();
        throw std::runtime_error(named.path + " is the layout of another component");
    }
    co_return &root;
}
