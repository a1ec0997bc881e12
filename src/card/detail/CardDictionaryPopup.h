#pragma once

#include "shell/popup/BasePopup.h"

class CardDictionaryUnit;
class TabControllerWithSelectionAnimation;

/// The words of cards and battles, explained. Each tab lists them all, in its own way.
class CardDictionaryPopup final : public BasePopup
{
public:
    static inline const LayoutOf<CardDictionaryPopup> LAYOUT{LayoutPopupName::CARD_DICTIONARY_POPUP};
    static Task<Ptr<CardDictionaryPopup>> ShowCardDictionaryPopup() { return OpenPopup<CardDictionaryPopup>(); }

    MEMBER_ENUM(ContentType, int, TENSION = 0, SKILL = 1, RATE = 2)

    Task<> SetData();
    void SwitchTab(ContentType type);

    FIELDS(BasePopup, _tabs, _units, _contentRoots)

private:
    Ptr<TabControllerWithSelectionAnimation> _tabs;
    // By ContentType
    std::vector<Ptr<CardDictionaryUnit>> _units; // hidden; the entries are its copies
    std::vector<Ptr<Node>> _contentRoots;
};
