/*
 * Fills a card stamp: first the parts that depend on the card's row are switched, then the
 * pictures load side by side, and the task ends when the last is done. With card id 0 no row is
 * looked up, and the frame, rarity, attribute and effect are hidden.
 */
#include "controls/icon/CardSUnit.h"

#include "controls/icon/IDisableEffect.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Message.h"

COMPONENT(CardSUnit)

Task<> CardSUnit::SetData(CardSUnitParam param, CancelToken token)
{
    // An unknown id fails here, before any node has been changed.
    const DTOCard* card = param.cardId == 0 ? nullptr : &Master<CardMasterAccessor>().Require(param.cardId);
    for (Image* part : {&*_bgImage, &*_rarityIcon, &*_attributeIcon})
        part->GetNode().SetActive(card != nullptr);
    // Only SSR cards shine, and not below a component marked with IDisableEffect.
    _cardEffect->SetActive(card && CardRarity(card->rarity) == CardRarity::SSR && !IDisableEffect::IsAbove(GetNode()));

    const auto& loader = SpriteLoader::card;
    std::vector loads{_cardImage->Load(
        loader.LoadCardImage(param.imageId, CardSizeType::S, _cardImage->GetImage(), false, token), token)};
    // These pictures are chosen by the row's rarity and attribute.
    if (card)
    {
        loads.push_back(loader.LoadCardRarityBgImage(card->rarity, CardSizeType::S, _bgImage, token));
        loads.push_back(loader.LoadCardAttributeImage(card->attribute, _attributeIcon, token));
        loads.push_back(loader.LoadRarityImage(card->rarity, _rarityIcon, token));
    }
    co_await WhenAll(std::move(loads));
}

void CardSUnit::SetCount(int count)
{
    if (!_count)
        return;
    _count->GetNode().SetActive(count > 0);
    _count->SetText(Message(Msg::COMMON_LABEL_X_COUNT, count));
}
