/*
 * Declares the popup that takes a ticket, a stamina cost and a count, and returns an optional
 * Choice. It is empty when the player declines; otherwise it names the deck and says whether to
 * open the deck page rather than skip.
 */
#pragma once

#include "shell/popup/BasePopup.h"

class AppSnapController;
class BaseText;
namespace engine
{
class Image;
}

/// What some skips will cost, and which deck gains by them.
class QuestSkipConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<QuestSkipConfirmPopup> LAYOUT{LayoutPopupName::QUEST_SKIP_CONFIRM_POPUP};

    struct Data
    {
        int skipTicketId = 0;
        int useStamina = 0; // for one
        int skipCount = 0;
    };
    struct Choice
    {
        // The deck looked for when the popup opens; the carousel overwrites it with the one on
        // show.
        int deckNo = 1;
        bool wantsDeckPage = false; // instead of the skip
    };

    Ptr<BaseText> _deckName;
    Ptr<AppSnapController> _snapController;
    Ptr<Image> _ticketIconImage;
    Ptr<BaseText> _ticketTextBeforeUse;
    Ptr<BaseText> _ticketTextAfterUse;
    Ptr<BaseText> _staminaTextBeforeUse;
    Ptr<BaseText> _staminaTextAfterUse;
    Ptr<BaseText> _staminaCautionText;
    FIELDS(BasePopup, _deckName, _snapController, _ticketIconImage, _ticketTextBeforeUse, _ticketTextAfterUse,
           _staminaTextBeforeUse, _staminaTextAfterUse, _staminaCautionText)

    static Task<std::optional<Choice>> ShowQuestSkipConfirmPopup(Data data);

    void SetData(const Data& data);
    // Returns a copy, so the answer doesn't depend on the popup's life.
    Choice GetAnswer() const { return _choice; }
    Task<> OnClickPositiveDisabled() override;
    void OnClickGotoDeck();

protected:
    /// All but the ticket's picture.
    void ShowCosts(const Data& data, int tickets);

    // Written by the carousel and by OnClickGotoDeck, read back through GetAnswer.
    Choice _choice;
};
