/*
 * Has Show called whenever the value, a bound or the enabled state changes.
 */
#include "controls/gauge/IntControl.h"

#include "engine/base/Listen.h"

void IntControl::Created()
{
    OnAnyChange(*this, [this] { Show(); }, _reactiveValue, _reactiveMinValue, _reactiveMaxValue, _reactiveIsEnable);
}
