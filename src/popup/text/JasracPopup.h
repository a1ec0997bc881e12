#pragma once

#include "shell/popup/BasePopup.h"

/// The notice on music rights, which differs between the stores.
class JasracPopup : public BasePopup
{
public:
    Ptr<Node> _iosObject;
    Ptr<Node> _androidObject;
    FIELDS(BasePopup, _iosObject, _androidObject)

    void SetData();
};
