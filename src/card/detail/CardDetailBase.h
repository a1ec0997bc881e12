#pragma once

#include "api/userdata/UserCard.h"
#include "engine/base/Node.h"

/// What stands under one tab of the card detail page.
class CardDetailBase : public Component
{
public:
    /// Set by the page: shows all of it anew.
    std::function<void()> refreshCallBack;

    /// Called when the tab is chosen, when another card comes to the front, and when the player's data change.
    void Initialize(Row<UserCardModel> card)
    {
        _card = std::move(card);
        UpdateContent(*_card);
    }

protected:
    virtual void UpdateContent(const UserCardModel& card) {}
    /// The one in front.
    const UserCardModel& GetCard() const { return *_card; }

    /// Waits for a popup that may change the card, and shows the page anew.
    template<class Answer>
    Task<> Raise(Task<Answer> popup)
    {
        co_await popup;
        if (Exists())
            refreshCallBack();
    }

private:
    Row<UserCardModel> _card;
};
