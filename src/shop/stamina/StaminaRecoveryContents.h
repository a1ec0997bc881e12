#pragma once

#include "shell/popup/BasePopup.h"

/// One way of recovering, for a popup to host. It decides what the popup's positive button does.
class BaseStaminaRecoveryTopContent : public Component
{
public:
    virtual Task<> Init(StaminaType staminaType) { return {}; }
    virtual void UpdateContent() {}
    /// Without a positive button, unless the content wants one.
    virtual void SetFooterButton(BasePopup& popup);
    virtual Task<> OnClickOK() { return {}; }
};

/// Shows one of the contents.
class StaminaRecoveryContentPopup : public BasePopup
{
public:
    static inline const LayoutOf<StaminaRecoveryContentPopup> LAYOUT{
        "common/prefabs/popup/staminarecovery/staminarecoverycontentpopup_prefab"};

    enum class Content
    {
        Currency,
        Item,
        Shop,
    };

    Ptr<Node> _currency, _item, _shop;
    FIELDS(BasePopup, _currency, _item, _shop)

    Task<> SetData(Content content, StaminaType staminaType);
    Task<> OnClickPositive() override;

private:
    Ptr<BaseStaminaRecoveryTopContent> _content;
};
