/*
 * Fills the question that is asked before an event's stage is skipped: the ticket's icon, the
 * costs against the number of tickets held, and words that depend on isSpecialItem.
 */
#include "event/common/EventBattleSkipConfirmPopup.h"

#include "api/userdata/EventUserItem.h"
#include "api/userdata/Store.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/tables/Message.h"

COMPONENT(EventBattleSkipConfirmPopup)

Task<std::optional<QuestSkipConfirmPopup::Choice>>
EventBattleSkipConfirmPopup::ShowEventBattleSkipConfirmPopup(Data data)
{
    return Ask<EventBattleSkipConfirmPopup>(data);
}

void EventBattleSkipConfirmPopup::SetData(const Data& data)
{
    // Not awaited, so the rest of the popup is filled while the icon may still be loading.
    SpriteLoader::reward.LoadEventItemImage(data.skipTicketId, _ticketIconImage).Forget();
    _choice.deckNo = data.deckNo;
    ShowCosts({.useStamina = data.useStamina, .skipCount = data.skipCount},
              Store<EventUserItem>().GetNumberByItemId(data.eventId, data.skipTicketId));
    SetTitle(Message(data.isSpecialItem ? Msg::EVENT_SPECIAL_ITEM : Msg::COMMON_LABLE_SKIP_TICKET));
    _description->SetText(
        Message(data.isSpecialItem ? Msg::EVENT_QUEST_SKIP_BY_SPECIAL_ITEM : Msg::QUEST_SKIP_USE_SKIP_TICKET));
    // Without a special item the caution keeps the text it already has.
    if (data.isSpecialItem)
        _staminaCautionText->SetText(Message(Msg::EVENT_QUEST_SPECIAL_ITEM_SKIP_NO_STAMINA_CONSUMPTION));
}
