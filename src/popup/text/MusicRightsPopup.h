#pragma once

#include "shell/popup/BasePopup.h"

/// The notice on music rights, which differs between the stores.
class MusicRightsPopup : public BasePopup
{
public:
    static inline const LayoutOf<MusicRightsPopup> LAYOUT{LayoutPopupName::JASRAC_POPUP};

    Ptr<Node> _iosObject;
    Ptr<Node> _androidObject;
    FIELDS(BasePopup, _iosObject, _androidObject)

    static Task<Ptr<MusicRightsPopup>> ShowMusicRightsPopup();

    void SetData();
};
