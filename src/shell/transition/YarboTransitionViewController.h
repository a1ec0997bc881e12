#pragma once

#include "engine/base/Node.h"

/// Where page transitions stand, with a layer that keeps touches from the page meanwhile.
class YarboTransitionViewController : public Component
{
public:
    Ptr<Node> _blockLayer;
    Ptr<Node> _root;
    FIELDS(Component, _blockLayer, _root)

    Node& GetRoot() const { return *_root; }
    void EnableBlockLayer(bool enable) { _blockLayer->SetActive(enable); }
};
