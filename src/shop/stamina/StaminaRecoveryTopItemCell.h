#pragma once

#include "controls/list/ListCell.h"

class BaseButton;
class BaseText;
class IconUnitComponent;
struct DTORecovery;

/// A way to recover stamina: an item, or the premium currency.
struct RecoveryWay
{
    int recoveryId = 0; // 0: the currency

    bool IsCurrency() const { return recoveryId == 0; }
    // Of one use.
    int Effect() const;
    int Price() const;

    int Held() const;
    /// The most uses that the player can pay and that keep the stamina within its upper limit.
    int MaxCount() const;
};

class StaminaRecoveryTopItemCell : public ListCell<RecoveryWay>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _nameText, _countText, _descriptionText;
    Ptr<BaseButton> _button;
    FIELDS(ListCell, _icon, _nameText, _countText, _descriptionText, _button)

    /// Also for one that stands in no list.
    void UpdateContent(const RecoveryWay& way) override;

    void OnClick();
    void OnClickDisable();
};
