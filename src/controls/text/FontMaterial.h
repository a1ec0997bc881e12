#pragma once

#include "engine/base/Record.h"

/// How the letters of a label are drawn. A bundle keeps it as a JSON text.
struct FontMaterial : Record
{
    bool bold = false;
    std::string outline; // a colour as in layouts; empty: none
    float outlineWidth = 0;
    FIELDS(Record, bold, outline, outlineWidth)
};
