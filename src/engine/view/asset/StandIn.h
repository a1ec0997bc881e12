#pragma once

#include "engine/view/draw/Picture.h"

namespace engine
{

/// What is shown for a picture that is missing or damaged: an empty sheet with a cross.
Picture StandInPicture();

} // namespace engine
