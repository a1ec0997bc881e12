/*
 * Opens a notice with one node for each platform and shows the Android one.
 */
#include "popup/text/JasracPopup.h"

#include "engine/base/ComponentClass.h"

COMPONENT(JasracPopup)

Task<Ptr<JasracPopup>> JasracPopup::ShowJasracPopup()
{
    return OpenPopup<JasracPopup>();
}

void JasracPopup::SetData()
{
    _iosObject->SetActive(false);
    _androidObject->SetActive(true);
}
