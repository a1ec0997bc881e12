#include "engine/base/ComponentClass.h"
#include "engine/view/ui/Touch.h"

/// Unlike a button it is silent, and a slow tap counts too.
class TapSurface final : public Component, public ClickHandler
{
public:
    Event<> onClick;
    FIELDS(Component, onClick)

    void OnPointerClick(const PointerEvent&) override { onClick.Publish(); }
};
COMPONENT(TapSurface)
