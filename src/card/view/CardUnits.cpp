/*
 * Fills the pieces a card is drawn from, and the medium and large cards built on them. Both cards
 * go through ShowStamp, which looks the card up, settles which frame parts are visible and starts
 * the picture loads. The medium card sets its band and marks while those loads run, then waits for
 * them. Rarity, attribute and role come from the master tables by card id, and the id 0 means a
 * picture without a card.
 */
#include "card/view/CardUnits.h"

#include "api/userdata/CardUtil.h"
#include "controls/icon/IDisableEffect.h"
#include "controls/image/BaseAsyncImage.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "engine/view/ui/Image.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/CardActiveskill.h"

COMPONENT(CardEvolveIconUnit)
COMPONENT(CardRoleType)
COMPONENT(CardMUnit)
COMPONENT(CardLUnit)
COMPONENT(BonusRewardsUnit)

namespace
{
constexpr SpriteRule<int> LoadRoleIcon{sprites::Icons, "common_icon_role_{:02}"};
constexpr int MovieSkillRank = 3;

// The range is half open: with five nodes, 0 to 3 shows the nodes 0, 1 and 2. An end past the last
// node does no harm, and an empty range hides them all.
void ShowBetween(const std::vector<Ptr<Node>>& nodes, int first, int end)
{
    for (int i = 0; i < std::ssize(nodes); i++)
        nodes[i]->SetActive(i >= first && i < end);
}
} // namespace

void CardEvolveIconUnit::SetEvolve(int evolve)
{
    ShowBetween(_onImages, 0, evolve);
}

void CardEvolveIconUnit::SetEvolveMax(int max)
{
    ShowBetween(_evolveObject, 0, max);
}

void CardEvolveIconUnit::SetEvolve(int evolve, int max)
{
    SetEvolveMax(max);
    SetEvolve(evolve);
}

void CardEvolveIconUnit::LightCrown(int index)
{
    ShowBetween(_lightObject, index, index + 1);
}

Task<> CardRoleType::SetRoleType(int cardId)
{
    const DTOCard* card = Master<CardMasterAccessor>().Find(cardId);
    // Kept in the member because a second call may come during the load; after the wait, both
    // calls then read the newer role.
    _roleType = card ? card->roleType : 0;
    if (_roleType != 0)
        co_await LoadRoleIcon(_roleType, _icon, DestroyToken());
    GetNode().SetActive(_roleType != 0); // that of the last card asked for
}

void CardStamp::Show(const Ptr<Image>& part, bool shows)
{
    part->GetNode().SetActive(shows);
}

Task<> CardStamp::ShowStamp(int cardId, int imageId, CardSizeType size, CancelToken token)
{
    // From card to card the old and the new _isBare are both false, so the loop below is skipped
    // and a ShowBg(false) survives new data. Turning bare or back sets all three parts.
    _dtoCard = cardId == 0 ? nullptr : &Master<CardMasterAccessor>().Require(cardId);
    // From card to card, what the owner has hidden stays hidden.
    if (std::exchange(_isBare, !_dtoCard) || _isBare)
        for (const Ptr<Image>& part : {_bgImage, _rarityIcon, _attributeIcon})
            Show(part, !_isBare);

    const auto& loader = SpriteLoader::card;
    std::vector loads{
        _cardImage->Load(loader.LoadCardImage(imageId, size, _cardImage->GetImage(), false, token), token)};
    if (_dtoCard)
    {
        loads.push_back(loader.LoadCardRarityBgImage(_dtoCard->rarity, size, _bgImage, token));
        loads.push_back(loader.LoadCardAttributeImage(_dtoCard->attribute, _attributeIcon, token));
        loads.push_back(loader.LoadRarityImage(_dtoCard->rarity, _rarityIcon, token));
    }
    co_await WhenAll(std::move(loads));
}

Task<> CardMUnit::SetData(CardMUnitParam param, CancelToken token)
{
    // ShowStamp must be called first: it sets the card before its first wait, and GetCard below
    // reads it while the pictures still load.
    std::vector loads{ShowStamp(param.cardId, param.imageId, CardSizeType::M, token),
                      _roleType->SetRoleType(param.cardId)};
    const DTOCard* card = GetCard();
    // A bare picture has no band even with a text, and a card loses it when it shows neither
    // crowns nor text.
    _footerRoot->SetActive(card && (param.isShowExceed || !param.bottomText.empty()));
    _bottomLabel->SetActive(param.isShowBottomLabel && !param.bottomText.empty());
    _bottomText->SetText(param.bottomText);
    ShowExceed(param.isShowExceed);
    cardEvolveIconUnit->SetEvolve(param.evolve);
    _cardEffect->SetActive(card && CardRarity(card->rarity) == CardRarity::SSR && !IDisableEffect::IsAbove(GetNode()));
    _removeMark->SetActive(param.isRemove);
    _compositionMark->SetActive(param.isComposition);
    co_await WhenAll(std::move(loads));
}

CardMUnit& CardMUnit::ShowRarity(bool shows)
{
    Show(_rarityIcon, shows);
    return *this;
}

CardMUnit& CardMUnit::ShowAttribute(bool shows)
{
    Show(_attributeIcon, shows);
    return *this;
}

CardMUnit& CardMUnit::ShowExceed(bool shows)
{
    cardEvolveIconUnit->GetNode().SetActive(shows);
    return *this;
}

CardMUnit& CardMUnit::ShowBg(bool shows)
{
    Show(_bgImage, shows);
    return *this;
}

Task<> CardLUnit::SetData(CardLUnitParam param, CancelToken token)
{
    return ShowStamp(param.cardId, param.imageId, CardSizeType::L, std::move(token));
}

CardLUnit& CardLUnit::ShowBg(bool shows)
{
    Show(_bgImage, shows);
    return *this;
}

void BonusRewardsUnit::SetData(int cardId)
{
    // Entries without a skill are passed over.
    _movieMark->SetActive(std::ranges::any_of(CardUtil::ConvertCardActiveSkill(cardId), [](const auto& entry)
                                              { return entry.skill && entry.skill->skillRank == MovieSkillRank; }));
}
