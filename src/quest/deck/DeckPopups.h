#pragma once

#include "shell/popup/BasePopup.h"

class ScrollRectView;

/// Asks before a deck is emptied.
class DeckResetPopup : public BasePopup
{
public:
    static inline const LayoutOf<DeckResetPopup> LAYOUT{LayoutPopupName::DECK_RESET_POPUP};
};

/// The skills that a deck's cards bring into a battle.
class DeckSkillConfirmPopup : public BasePopup
{
public:
    static inline const LayoutOf<DeckSkillConfirmPopup> LAYOUT{
        "misc/prefabs/page/deck/popup/deckskillconfirmpopup_prefab"};

    enum class DeckType
    {
        QuestDeck,
        LiveDeck, // has none to show
    };

    Ptr<ScrollRectView> _questDeckSkill;
    FIELDS(BasePopup, _questDeckSkill)

    void SetData(DeckType deckType, int deckNum);
};
