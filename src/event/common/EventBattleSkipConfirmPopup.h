#pragma once

#include "quest/detail/QuestSkipConfirmPopup.h"

/// What some skips of an event's stage will cost, and which deck gains by them.
class EventBattleSkipConfirmPopup : public QuestSkipConfirmPopup
{
public:
    static inline const LayoutOf<EventBattleSkipConfirmPopup> LAYOUT{LayoutPopupName::EVENT_BATTLE_SKIP_CONFIRM};

    struct Data
    {
        int eventId = 0;
        int eventStageType = 0;
        int memberId = 0;
        int battleId = 0;
        int skipTicketId = 0;
        int useStamina = 0; // for one
        int skipCount = 0;
        int deckNo = 1;
        bool isSpecialItem = false;
    };

    Ptr<BaseText> _description;
    FIELDS(QuestSkipConfirmPopup, _description)

    static Task<std::optional<Choice>> ShowEventBattleSkipConfirmPopup(Data data);

    void SetData(const Data& data);
};
