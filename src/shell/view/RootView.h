#pragma once

#include "core/util/YarboEnum.h"
#include "engine/base/Node.h"

class BaseLayoutViewController;
class CanvasInitializer;

namespace engine
{
class CanvasGroup;
class SafeArea;
class SolidColor;
} // namespace engine

/// The frame around a full-screen view: its layer, its padding, and what lies between it and the page.
class RootView : public Component
{
public:
    Ptr<CanvasGroup> _imageFilter; // blurs the page
    Ptr<SolidColor> _backImage;    // lightens or darkens it
    Ptr<Node> _content;
    Ptr<Node> _blockLayerButton; // the empty area around the content
    Ptr<SafeArea> _safePadding;
    Ptr<CanvasInitializer> _canvasInitializer;
    FIELDS(Component, _imageFilter, _backImage, _content, _blockLayerButton, _safePadding, _canvasInitializer)

    /// While the view is prepared.
    void HideBackground();
    void SetContent(BaseLayoutViewController& view);
    void OnCurrentViewControllerChanged(const BaseLayoutViewController* current);
    void UpdateViewSafeArea();
    /// What lies between the view and the page comes or goes.
    Task<> FadeBlurImage(bool fadeIn);

    void Close(ViewCallBackStatus status);
    void ClickBlockLayer();

    Ptr<BaseLayoutViewController> viewController;

private:
    bool IsTop() const;
    void UpdateCamera();
    void SetBlurImageActive();
    void LeaveBlurToOthers();
    void FadeFilter();
};
