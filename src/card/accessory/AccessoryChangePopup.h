#pragma once

#include "card/accessory/AccessoryList.h"
#include "shell/popup/BasePopup.h"

/// Chooses what a card wears in one of its slots.
class AccessoryChangePopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryChangePopup> LAYOUT{LayoutPopupName::MEMORY_ACCESSORY_CHANGE};

    void SetData(int cardId, int slot);

    FIELDS(BasePopup, _list)

private:
    Task<> OnPushAcceIcon(AccessoryEntry entry);

    Ptr<AccessoryList> _list;
    int _cardId = 0;
    int _slot = 0;
};
