/*
 * Draws one slot of a deck in one of three states: empty, an own card or a borrowed card. Both
 * entry points first set _ownCardId and the support marks, then fill the accessory icons, and end
 * in ShowCard for the parts they share. _ownCardId decides whether accessories can be changed, so
 * it must be set before ShowAccessory runs. The same unit is drawn again for other cards, so each
 * path also undoes what an earlier one left behind.
 */
#include "quest/deck/QuestDeckCardUnit.h"

#include "api/localsave/LocalSaveDeck.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserSupporter.h"
#include "card/accessory/AccessoryChangePopup.h"
#include "card/view/CardStatusUnit.h"
#include "card/view/CardUnits.h"
#include "controls/icon/IconUnitComponent.h"
#include "engine/base/ComponentClass.h"
#include "quest/deck/DeckQuestUtil.h"
#include "rules/EventCardUtil.h"

COMPONENT(QuestDeckCardUnit, OnClickAccessory)

Task<> QuestDeckCardUnit::Initialize(const Row<UserCardModel>& card, bool showSupport, int eventId)
{
    _ownCardId = card ? card->cardId : 0;
    _support->SetActive(false);
    // Set before the early return below, because an empty slot may invite borrowing too.
    _blankSupport->SetActive(showSupport);
    if (!card)
    {
        _blankObj->SetActive(true);
        for (Node* part : {&_cardUnit->GetNode(), &*_iconFavrite, &*_accessory, &_cardBaseStatus->GetNode()})
            part->SetActive(false);
        return {};
    }
    // Each icon is drawn even when nothing is worn in its place, so that an accessory of the
    // previous card disappears.
    for (int i = 0; i < std::ssize(_accessoryIcons); i++)
    {
        const std::string id = AccessoryUtil::InSlot(card->userAccessoryIds, i);
        const auto worn = Store<UserAccessory>().GetByUserAccessoryId(id);
        ShowAccessory(i, worn ? worn->accessoryId : 0, worn ? worn->level : 0, id);
    }
    return ShowCard(*card, Store<UserCard>().GetCardAccessoryStatus(card->cardId), eventId);
}

Task<> QuestDeckCardUnit::InitializeSupportCard(const SupportersModel& supporter, int eventId)
{
    // Zero marks the card as not the player's own: its accessories get no click handler and its
    // bare places no mark for a missing one.
    _ownCardId = 0;
    _support->SetActive(true);
    _blankSupport->SetActive(false);
    const auto& lent = supporter.support_user_accessory;
    for (int i = 0; i < std::ssize(_accessoryIcons); i++)
    {
        // The supporter names an accessory id for each place, and the details are looked up among
        // the lent ones. Without a match the place is drawn as bare.
        const auto worn = std::ranges::find(lent, UserSupporter::GetUserCardAccessoryId(supporter, i),
                                            &SupportUserAccessoryModel::userAccessoryId);
        ShowAccessory(i, worn != lent.end() ? worn->accessoryId : 0, worn != lent.end() ? worn->level : 0, {});
    }
    const SupportUserCardModel& card = supporter.support_user_card;
    // The lent card is put into the form of an own one. That temporary lasts just for the call,
    // which is enough because ShowCard is a plain function; as a coroutine it would be left with a
    // dangling reference after its first wait.
    return ShowCard({.cardId = card.cardId, .level = card.level, .evolve = card.evolve, .imageId = card.imageId},
                    UserSupporter::GetCardAccessoryStatus(supporter), eventId);
}

Task<> QuestDeckCardUnit::ShowCard(const UserCardModel& card, StatusGrowth::Status accessories, int eventId)
{
    // The player's display setting picks either the accessories or the status values; both share
    // the slot, so one hides the other.
    const bool showsStatus = LocalSaveDeck::Instance().disaPlayType == DeckDisplayType::STATUS;
    const auto bonus = EventCardUtil::GetCourtedCardBonus(eventId, card.cardId);
    _blankObj->SetActive(false);
    _iconFavrite->SetActive(bonus.total > 0);
    _accessory->SetActive(!showsStatus);
    _cardBaseStatus->GetNode().SetActive(showsStatus);
    _cardBaseStatus->SetValues({.own = CardUtil::GetStatus(card), .plus = accessories, .favorite = bonus});
    _cardUnit->GetNode().SetActive(true);
    return _cardUnit->SetData({.cardId = card.cardId,
                               .imageId = card.imageId,
                               .bottomText = std::to_string(card.level),
                               .evolve = card.evolve});
}

void QuestDeckCardUnit::ShowAccessory(int index, int accessoryId, int level, std::string userAccessoryId)
{
    IconUnitComponent& icon = *_accessoryIcons.at(index);
    icon.GetNode().SetActive(accessoryId != 0);
    // The mark for a missing accessory is for own cards, since a borrowed card cannot be given
    // one.
    _accessoryNonSets.at(index)->SetActive(accessoryId == 0 && _ownCardId != 0);
    if (accessoryId == 0)
        return;
    // Cleared first, or a borrowed card would keep the handler of an own card shown here before.
    icon.onClick = nullptr;
    if (_ownCardId != 0)
        icon.onClick = [this, index] { OnClickAccessory(index).Forget(); };
    icon.SetStatusType(_ownCardId != 0 ? DisplayStatusType::USER : DisplayStatusType::OTHER);
    icon.SetAccessory(accessoryId, level, std::move(userAccessoryId));
}

Task<> QuestDeckCardUnit::OnClickAccessory(int index)
{
    // Also bound to the layout, so a tap can arrive while the slot is empty or borrowed.
    if (_ownCardId != 0)
        co_await Ask<AccessoryChangePopup>(_ownCardId, index);
}
