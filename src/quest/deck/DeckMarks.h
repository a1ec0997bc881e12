#pragma once

#include "core/corelib/SingletonComponent.h"

class BaseText;

/// A balloon that names a deck's bonuses.
class DeckSpecialEffect : public Component
{
public:
    Ptr<Node> _ballon;
    Ptr<BaseText> _photoText;
    Ptr<BaseText> _emblemText;
    Ptr<Node> _space;
    FIELDS(Component, _ballon, _photoText, _emblemText, _space)

    void SetData(int photoPercent, int emblemPercent);
};

/// Covers the quest buttons while a deck is empty.
class ActiveDeckButton : public SingletonComponent<ActiveDeckButton>
{
public:
    std::vector<Ptr<Node>> _questHideButtons;
    FIELDS(Component, _questHideButtons)

    /// Only the first tab is that of quests.
    void ShowUnorganizedButton(int tabIndex, int currentDeckNum);
    bool IsShow() const { return _isShow; }

private:
    bool _isShow = false;
};
