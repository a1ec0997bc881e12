#pragma once

#include "engine/view/ui/Image.h"
#include "engine/view/ui/LayoutGroup.h"

/// A picture between the paragraphs of a long text, at its own size unless that is too broad.
class ScrollTextImageUnit : public Component
{
public:
    Ptr<Image> _image;
    Ptr<LayoutElement> _layout;
    float padding = 0; // above and below together
    FIELDS(Component, _image, _layout, padding)

    /// "textures/news/a.png"
    Task<> SetImage(std::string imagePath);
};
