#include "popup/text/JasracPopup.h"

#include "engine/base/ComponentClass.h"

COMPONENT(JasracPopup)

void JasracPopup::SetData()
{
    _iosObject->SetActive(false);
    _androidObject->SetActive(true);
}
