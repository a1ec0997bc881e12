/*
 * Registers the list component, whose behaviour is ListView's.
 */
#include "controls/list/ScrollRectView.h"

#include "engine/base/ComponentClass.h"

COMPONENT(ScrollRectView)
