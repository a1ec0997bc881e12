#pragma once

#include "shell/popup/BasePopup.h"

/// The notice on music rights, which differs between the stores.
class JasracPopup : public BasePopup
{
public:
    static inline const LayoutOf<JasracPopup> LAYOUT{LayoutPopupName::JASRAC_POPUP};

    Ptr<Node> _iosObject;
    Ptr<Node> _androidObject;
    FIELDS(BasePopup, _iosObject, _androidObject)

    static Task<Ptr<JasracPopup>> ShowJasracPopup();

    void SetData();
};
