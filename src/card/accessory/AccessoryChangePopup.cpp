#include "card/accessory/AccessoryChangePopup.h"

#include "api/endpoints/CardRequests.h"
#include "card/accessory/AccessoryDetail.h"
#include "controls/icon/CardSUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "shell/Ask.h"

/// What is in the slot and what would be, and the card's values after the change.
class AccessoryChangeConfirmPopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryChangeConfirmPopup> LAYOUT{LayoutPopupName::MEMORY_ACCESSORY_CHANGE_CONFIRM};

    Ptr<AccessoryDetail> _before;
    Ptr<AccessoryDetail> _after;
    Ptr<Node> _noneObj;
    Ptr<BaseText> _statusText;
    FIELDS(BasePopup, _before, _after, _noneObj, _statusText)

    void SetData(const UserCardModel& card, const Row<UserAccessoryModel>& worn, const UserAccessoryModel& next)
    {
        _noneObj->SetActive(!worn);
        _before->GetNode().SetActive(worn != nullptr);
        if (worn)
            _before->Initialize(worn->accessoryId, worn->level);
        _after->Initialize(next.accessoryId, next.level);
        const auto own = CardUtil::GetStatus(card), plus = Store<UserCard>().GetCardAccessoryStatus(card.cardId);
        const auto off = AccessoryUtil::GetStatus(worn.get()), on = AccessoryUtil::GetStatus(&next);
        const auto change = [&](int StatusGrowth::Status::* value)
        {
            const int difference = on.*value - off.*value;
            return fmt::format("{}({}{})", own.*value + plus.*value + difference, difference > 0 ? "+" : "",
                               difference);
        };
        using Status = StatusGrowth::Status;
        _statusText->SetText(fmt::format(fmt::runtime(_statusText->GetText()), change(&Status::hp),
                                         change(&Status::attack), change(&Status::defense)));
    }
};
COMPONENT(AccessoryChangeConfirmPopup)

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
COMPONENT(AccessoryChangePopup)

void AccessoryChangePopup::SetData(int cardId, int slot)
{
    _cardId = cardId;
    _slot = slot;
    _list->onClick = [this](AccessoryEntry entry) { OnPushAcceIcon(std::move(entry)).Forget(); };
    _list->Initialize(false, cardId);
    _list->UpdateList();
}

Task<> AccessoryChangePopup::OnPushAcceIcon(AccessoryEntry entry)
{
    const auto card = Store<UserCard>().GetCardByCardId(_cardId);
    std::vector<std::string> ids = card->userAccessoryIds;
    ids.resize(2);
    if (entry.isRemove)
        std::ranges::replace(ids, entry.accessory.userAccessoryId, std::string());
    else
    {
        if (!co_await Ask<AccessoryChangeConfirmPopup>(
                *card, Store<UserAccessory>().GetByUserAccessoryId(ids.at(_slot)), entry.accessory))
            co_return;
        if (const auto wearer = entry.Wearer())
            if (!co_await Ask<AccessoryChangeWarningPopup>(wearer, card))
                co_return;
        ids[_slot] = entry.accessory.userAccessoryId;
        YarboSoundManager::Instance().PlaySe("se_accessories");
    }
    const auto answer =
        co_await UserCardDetailEquipAcceRequest().Post({.userCardId = card->userCardId, .userAccessoryIds = ids});
    if (!answer.ok || !Exists())
        co_return;
    if (entry.isRemove)
        _list->UpdateList(false);
    else
        Close(true);
}
