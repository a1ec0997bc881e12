/*
 * Asks before a sale, posts it and then shows the medals it brought. `SetData` works out the sale
 * from the card ids, `OnClickPositive` sends those ids grouped by card, and after a good answer
 * `ShowCardSellPopup` gets the sale back and puts it on a bar tooltip.
 */
#include "card/storage/CardStorageSellConfirmPopup.h"

#include "api/userdata/CardUtil.h"
#include "card/view/CardCells.h"
#include "controls/item/IconBeforeAfterUnit.h"
#include "controls/list/GridView.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/sprites/SpriteLoader.h"
#include "shell/tooltip/PopBarTooltip.h"

/// The medals before and after a sale, a row for each rarity that brings some.
class CardSellResult final : public Component
{
public:
    static inline const LayoutOf<CardSellResult> LAYOUT{"misc/prefabs/page/card_list/cardsellresult_prefab"};

    std::vector<Ptr<IconBeforeAfterUnit>> _rows; // R, SR, SSR
    FIELDS(Component, _rows)

    void SetData(const StoredCards::Sale& sale)
    {
        for (int i = 0; i < std::ssize(sale); i++)
        {
            const auto [before, gain] = sale[i];
            // Rows are switched both ways, since the same component may be filled again. With 120
            // before and a gain of 30, a row goes from 120 to 150.
            _rows.at(i)->GetNode().SetActive(gain != 0);
            _rows[i]
                ->SetData(SpriteLoader::GetMetalAssetBundlePathByRarity(CardRarity(i + 1)), before, before + gain)
                .Forget();
        }
    }
};
COMPONENT(CardSellResult)
COMPONENT(CardStorageSellConfirmPopup)

Task<> CardStorageSellConfirmPopup::ShowCardSellPopup(std::vector<int> cardIdList)
{
    const auto sale = co_await Ask<CardStorageSellConfirmPopup>(std::move(cardIdList));
    // Nothing was sold, so there is neither sound nor tooltip.
    if (!sale)
        co_return;
    YarboSoundManager::Instance().PlaySe("se_item");
    PopBarTooltip::ShowBarTooltip(CardSellResult::LAYOUT, *sale).Forget();
}

void CardStorageSellConfirmPopup::SetData(std::vector<int> cardIdList)
{
    _cardIdList = std::move(cardIdList);
    std::vector<CardSCellData> cells;
    for (const int cardId : _cardIdList)
        cells.push_back({.cardId = cardId, .imageId = CardUtil::GetFirstImageId(cardId), .enableClick = false});
    _gridView->SetItems(std::move(cells));

    // Worked out and kept before the request, so `before` still holds the counts from ahead of the
    // sale when the tooltip shows them.
    _sale = StoredCards::MedalsFor(_cardIdList);
    _medals->SetData(_sale);
    // The last entry is SSR.
    _notice->SetActive(_sale.back().gain > 0);
}

Task<> CardStorageSellConfirmPopup::OnClickPositive()
{
    // A failed answer leaves the popup open with the same cards.
    const auto answer = co_await UserCardSellRequest().Post({.consumeCards = StoredCards::ToSell(_cardIdList)});
    if (answer.ok)
        Close(true);
}
