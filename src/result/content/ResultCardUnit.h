#pragma once

#include "api/userdata/UserCard.h"
#include "engine/base/Node.h"

class BaseText;
class CardSUnit;
class CommonGauge;

/// A card of the deck, whose gauge climbs from before the battle to after it.
class ResultCardUnit : public Component
{
public:
    Ptr<CardSUnit> _cardUnit;
    Ptr<BaseText> _acquiredExpText;
    Ptr<Node> _expNoChangesText;
    Ptr<BaseText> _levelText;
    Ptr<Node> _levelUpMark;
    Ptr<Node> _lvMaxMark;
    Ptr<Node> _supportIcon;
    Ptr<CommonGauge> levelGauge;
    FIELDS(Component, _cardUnit, _acquiredExpText, _expNoChangesText, _levelText, _levelUpMark, _lvMaxMark,
           _supportIcon, levelGauge)

    /// Shows the card as it was before the battle.
    Task<> Init(UserCardModel before, UserCardModel after, bool isSupporter);
    Task<> PlayCardGaugeAnimation(CancelToken skipToken);
    void SetCurrentUserCardData();
    bool isLevelUp() const { return prevCard.level != userCard.level; }

    UserCardModel prevCard;
    UserCardModel userCard;

private:
    void ShowLevel(int level);

    int _maxLevel = 0;
};
