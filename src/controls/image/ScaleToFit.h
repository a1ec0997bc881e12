#pragma once

#include "engine/base/Node.h"

/// Scales the children of its node, each as a whole, to be as large as fits the node: what is drawn for one size then
/// serves for all.
class ScaleToFit final : public Component
{
protected:
    bool ArrangesChildren() const override { return true; }
    void Arrange() override;
};
