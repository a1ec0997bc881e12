#pragma once

#include "shell/view/BaseLayoutViewController.h"

namespace engine
{
class Image;
}

/// One picture over the page, as large as the screen, until a tap: OpenView<FullScreenImageViewController>(name).
class FullScreenImageViewController final : public BaseLayoutViewController
{
public:
    static inline const LayoutOf<FullScreenImageViewController> LAYOUT{LayoutUiViewName::FULL_SCREEN_IMAGE_VIEW};

    Task<> SetData(std::string assetBundleName);
    void CloseView() { Close(); }

    /// To the design's width on a screen that is narrower than 16:9, else to its height.
    static float ScaleFor(Vec2 picture, Vec2 screen);

    FIELDS(BaseLayoutViewController, _image)

private:
    Ptr<Image> _image;
};
