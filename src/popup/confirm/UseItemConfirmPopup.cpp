/*
 * Works out what would be left of an item, shows the number before and after, and enables the
 * positive button when enough are held. A press on the disabled button brings a tooltip instead.
 */
#include "popup/confirm/UseItemConfirmPopup.h"

#include "api/userdata/UserItem.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"
#include "shell/tooltip/YarboTooltipManager.h"

COMPONENT(UseItemConfirmPopup)

void UseItemConfirmPopup::SetData(const Data& data)
{
    const int held = Store<UserItem>().GetNumberByItemId(data.itemId);
    // Negative when too few are held: 3 held and 5 to use give -2, shown in red with the button
    // off. 5 held and 5 to use give 0, which is still allowed.
    const int after = held - data.useNum;
    SetPositiveButtonEnable(after >= 0);
    _topMessageText->SetText(data.message);
    _beforeNumText->SetText(held);
    _afterNumText->SetText(after);
    _afterNumText->SetFontColor(after < 0 ? BaseText::FontColorType::red2 : BaseText::FontColorType::purple1);
    _itemIcon->SetData(Constants::RewardType::ITEM, data.itemId, data.useNum).Forget();
}

Task<> UseItemConfirmPopup::OnClickPositiveDisabled()
{
    co_await YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS));
}
