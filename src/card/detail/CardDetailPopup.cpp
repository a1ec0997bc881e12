/*
 * Fills the card popup and decides which buttons it offers for the way the card is displayed. It
 * can be opened through the static method or from an icon through the door filled here, which
 * spares the icon code from knowing the popup. The card and the list of ids are kept from SetData
 * on, so that the positive button can hand them to the detail page.
 */
#include "card/detail/CardDetailPopup.h"

#include "api/userdata/UserCard.h"
#include "controls/icon/IconDoors.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/CardContexts.h"
#include "shell/page/OpenPage.h"
#include "shell/popup/YarboUiPopupManager.h"

COMPONENT(CardDetailPopup, OnClickChangeImage)

static Task<> ShowFromIcon(int cardId, DisplayStatusType displayType)
{
    co_await CardDetailPopup::ShowCardDetailPopup(cardId, displayType);
}
FILL_DOOR(IconDoors::cardDetail, &ShowFromIcon)

Task<Ptr<CardDetailPopup>> CardDetailPopup::ShowCardDetailPopup(int cardId, DisplayStatusType displayType,
                                                                std::vector<int> cardIdList,
                                                                Row<SupportersModel> supporterModel, int eventId)
{
    return OpenPopup<CardDetailPopup>(CardDetailUnit::Data{cardId, eventId, displayType, std::move(supporterModel)},
                                      std::move(cardIdList));
}

void CardDetailPopup::SetData(const CardDetailUnit::Data& data, std::vector<int> cardIdList)
{
    _cardId = data.cardId;
    _cardIdList = std::move(cardIdList);
    // An empty list stands for all cards in the store, in the store's order.
    if (_cardIdList.empty())
        for (const auto& card : Store<UserCard>().All())
            _cardIdList.push_back(card->cardId);
    _imageChangeButton->SetActive(data.displayType == DisplayStatusType::MAX_STATUS);
    _cardDetailUnit->SetData(data);

    // The detail page refuses a card the player does not have, so the button to it appears only
    // for an owned one in the USER display.
    const bool leadsToPage = data.displayType == DisplayStatusType::USER && Store<UserCard>().GetCardByCardId(_cardId);
    // The button types are bits, joined so that both can show at once.
    SetButtonType(std::to_underlying(PopupButtonType::NAGATIVE_BUTTON) |
                  (leadsToPage ? std::to_underlying(PopupButtonType::POSITIVE_BUTTON) : 0));
    if (data.displayType == DisplayStatusType::USER_INGAME)
        SetNegativeButtonName(Message(Msg::COMMON_LABEL_CLOSE));
}

void CardDetailPopup::OnClickChangeImage()
{
    const std::vector<int> imageIds = CardUtil::ConvertImageIds(_cardId);
    // Also keeps the remainder below from dividing by 0.
    if (imageIds.empty())
        return;
    // Goes round in a circle: with three pictures the taps show index 1, 2, 0 and then 1 again.
    // The first tap skips index 0, where the count starts.
    _imageIndex = (_imageIndex + 1) % imageIds.size();
    _cardDetailUnit->ChangeImage(_cardId, imageIds[_imageIndex]);
}

Task<> CardDetailPopup::OnClickPositive()
{
    // Built before CloseAll, which takes this popup down too; from then on only the local context
    // is used and no member is touched.
    CardDetailSceneContext context{.masterCardId = _cardId, .cardIdList = _cardIdList};
    YarboUiPopupManager::Instance()->CloseAll();
    OpenPage(std::move(context), {.add = true});
    co_return;
}
