/*
 * Shows the Android part of the layout it shares with JasracPopup, and hides the iOS part.
 */
#include "popup/text/MusicRightsPopup.h"

#include "engine/base/ComponentClass.h"

COMPONENT(MusicRightsPopup)

Task<Ptr<MusicRightsPopup>> MusicRightsPopup::ShowMusicRightsPopup()
{
    return OpenPopup<MusicRightsPopup>();
}

void MusicRightsPopup::SetData()
{
    _iosObject->SetActive(false);
    _androidObject->SetActive(true);
}
