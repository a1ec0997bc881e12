/*
 * Lets the player change what a card wears in one slot. A tap on an accessory that the card does
 * not wear leads to the confirm popup, which asks once more if another card wears it and then
 * calls Equip; its yes closes the list popup as well. A tap on one that the card wears takes it
 * off without asking, and the list stays open with that entry changed in place.
 */
#include "card/accessory/AccessoryChangePopup.h"

#include "api/endpoints/CardRequests.h"
#include "card/accessory/AccessoryDetail.h"
#include "controls/icon/CardSUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "shell/Ask.h"

/// Puts the accessory into the card's slot, which an empty id empties. Whether the server has done it.
static Task<bool> Equip(int cardId, int slot, std::string userAccessoryId)
{
    const auto card = Store<UserCard>().GetCardByCardId(cardId);
    // The request carries both slots, so the other one is sent as it is. A card with "a" in slot 0
    // that gets "b" in slot 1 sends "a", "b". The slot must be 0 or 1, or at() throws.
    std::vector<std::string> ids{AccessoryUtil::InSlot(card->userAccessoryIds, 0),
                                 AccessoryUtil::InSlot(card->userAccessoryIds, 1)};
    ids.at(slot) = std::move(userAccessoryId);
    const auto answer =
        co_await UserCardDetailEquipAcceRequest().Post({.userCardId = card->userCardId, .userAccessoryIds = ids});
    co_return answer.ok;
}

/// Another card would lose the accessory.
class AccessoryChangeWarningPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryChangeWarningPopup> LAYOUT{LayoutPopupName::MEMORY_ACCESORY_CHANGE_WARNING};

    Ptr<CardSUnit> _equippedAcceCard;
    Ptr<CardSUnit> _equipToCard;
    FIELDS(BasePopup, _equippedAcceCard, _equipToCard)

    Task<> SetData(Row<UserCardModel> from, Row<UserCardModel> to)
    {
        co_await _equippedAcceCard->SetData({from->cardId, from->imageId});
        co_await _equipToCard->SetData({to->cardId, to->imageId});
    }
};
COMPONENT(AccessoryChangeWarningPopup)

/// What is in the slot and what would be, and the card's values before and after. It stays when the change fails.
class AccessoryChangeConfirmPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryChangeConfirmPopup> LAYOUT{LayoutPopupName::MEMORY_ACCESSORY_CHANGE_CONFIRM};

    Ptr<AccessoryDetail> _before;
    Ptr<AccessoryDetail> _after;
    Ptr<Node> _noneObj;
    std::vector<Ptr<BaseText>> _beforeStatus; // hp, attack, defense
    std::vector<Ptr<BaseText>> _afterStatus;
    FIELDS(BasePopup, _before, _after, _noneObj, _beforeStatus, _afterStatus)

    void SetData(int cardId, int slot, const AccessoryEntry& next)
    {
        _card = Store<UserCard>().GetCardByCardId(cardId);
        _slot = slot;
        _next = next;
        // Null when the slot is empty; the "none" node then takes the place of the left panel.
        const auto worn =
            Store<UserAccessory>().GetByUserAccessoryId(AccessoryUtil::InSlot(_card->userAccessoryIds, slot));
        _noneObj->SetActive(!worn);
        _before->GetNode().SetActive(worn != nullptr);
        if (worn)
            _before->Initialize(worn->accessoryId, worn->level);
        _after->Initialize(next.accessory->accessoryId, next.accessory->level);

        // `now` includes the accessories of both slots, so adding the difference between new and
        // old leaves the other slot's share untouched. With 1000 hp, 50 of it from the old one,
        // and 80 from the new one, the change is 30 and the line reads "1030(+30)".
        const auto now = CardUtil::GetStatus(*_card) + Store<UserCard>().GetCardAccessoryStatus(cardId);
        const auto change = AccessoryUtil::GetStatus(next.accessory.get()) - AccessoryUtil::GetStatus(worn.get());
        ShowStatus(0, now.hp, change.hp);
        ShowStatus(1, now.attack, change.attack);
        ShowStatus(2, now.defense, change.defense);
    }

    Task<> OnClickPositive() override
    {
        // What this card itself wears never gets here, as OnPushAcceIcon handles it, so a wearer
        // is another card. A no to the warning sends nothing and closes this popup too.
        if (_next.wearer)
            if (!co_await Ask<AccessoryChangeWarningPopup>(_next.wearer, _card))
                co_return Close(false);
        YarboSoundManager::Instance().PlaySe("se_accessories");
        if (co_await Equip(_card->cardId, _slot, _next.Id()))
            Close(true);
    }

private:
    void ShowStatus(int row, int value, int change)
    {
        using enum BaseText::FontColorType;
        _beforeStatus.at(row)->SetText(value);
        // Only a gain needs its sign written, since a negative number brings its own; no change
        // reads "(0)".
        _afterStatus.at(row)->SetText(fmt::format("{}({}{})", value + change, change > 0 ? "+" : "", change));
        _afterStatus[row]->SetFontColor(change > 0 ? red1 : change < 0 ? purple1 : black1);
    }

    Row<UserCardModel> _card;
    int _slot = 0;
    AccessoryEntry _next;
};
COMPONENT(AccessoryChangeConfirmPopup)
COMPONENT(AccessoryChangePopup)

void AccessoryChangePopup::SetData(int cardId, int slot)
{
    _cardId = cardId;
    _slot = slot;
    // Set before the list is filled, because the list calls it on a tap without checking that it
    // is there.
    _list->onClick = [this](AccessoryEntry entry) { OnPushAcceIcon(std::move(entry)).Forget(); };
    _list->Initialize(false, cardId);
    _list->UpdateList();
}

Task<> AccessoryChangePopup::OnPushAcceIcon(AccessoryEntry entry)
{
    if (!entry.isRemove)
    {
        if (co_await Ask<AccessoryChangeConfirmPopup>(_cardId, _slot, entry))
            Close(true);
        co_return;
    }
    // The accessory may sit in the slot for which the popup was not opened, so _slot is not used.
    // The entry says that the card wears it: if it is not in slot 0, it is in slot 1.
    const int slot = Store<UserCard>().GetUserCardAccessoryId(_cardId, 0) == entry.Id() ? 0 : 1;
    // The popup may have been closed during the request, and then its list must not be touched.
    if (co_await Equip(_cardId, slot, "") && Exists())
        _list->ShowTakenOff(entry.Id());
}
