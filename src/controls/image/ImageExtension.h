/*
 * Changes a single colour channel by reading the whole colour, replacing one part and writing it
 * back.
 */
#pragma once

#include "engine/view/ui/Image.h"

/// One channel of an image's colour; the others stay.
struct ImageExtension
{
    static void SetColorR(Image& image, float value) { Set(image, &Color::r, value); }
    static void SetColorG(Image& image, float value) { Set(image, &Color::g, value); }
    static void SetColorB(Image& image, float value) { Set(image, &Color::b, value); }
    static void SetColorA(Image& image, float value) { Set(image, &Color::a, value); }

private:
    // The pointer to member picks the channel, so the four setters share one body.
    static void Set(Image& image, float Color::* channel, float value)
    {
        Color color = image.GetColor();
        color.*channel = value;
        image.SetColor(color);
    }
};
