#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class BaseLayoutViewController;

namespace engine
{
class SolidColor;
}

/// Where the full-screen views stand, the newest on top, over a layer that keeps touches from the page.
class YarboViewController : public Component
{
public:
    Ptr<SolidColor> _blockLayer;
    Ptr<Node> _root; // the parent of the views' frames
    FIELDS(Component, _blockLayer, _root)

    void Init();
    Node& GetRoot() const { return *_root; }

    void SetCurrentView(BaseLayoutViewController& view);
    void CloseTargetView(BaseLayoutViewController* view);
    /// At once; nobody is told.
    void CloseAllView();
    void CloseTopView();

    /// Also while a view is still being built.
    bool HasOpen() const;
    BaseLayoutViewController* GetTopView() const;

private:
    void NotifyAll();
    void FadeInBlockLayer(const BaseLayoutViewController& view);
    void FadeOutBlockLayer();

    std::vector<Ptr<BaseLayoutViewController>> _viewList; // oldest first
    Color _defaultBlockLayerColor;
};
