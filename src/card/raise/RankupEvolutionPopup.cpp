/*
 * Raises a card by one rank and shows what that releases. SetData loads the card, picks the one
 * release to announce, prepares the cost in copies and in items, and opens the tab for copies; the
 * tab decides through _usesCards which cost list, request and messages apply. After a confirmed
 * payment, OnClickPositive plays the evolution view, then the view for the skill or the picture,
 * and closes. These views get _card, which is not reloaded and so still holds the old rank.
 */
#include "api/endpoints/CardRequests.h"
#include "api/userdata/UserCard.h"
#include "card/raise/CardRaisePopups.h"
#include "card/raise/CardResultViews.h"
#include "card/raise/Materials.h"
#include "card/raise/ResultView.h"
#include "card/skill/CardSkillDetailUnit.h"
#include "card/view/CardUnits.h"
#include "controls/badge/BadgeUnit.h"
#include "controls/icon/CardSUnit.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Message.h"
#include "rules/BadgeUtil.h"
#include "shell/Ask.h"

/// The card as it was, and its new crown behind a flash. It cannot be closed before that is over.
class EvolutionViewController final : public ResultView
{
public:
    static inline const LayoutOf<EvolutionViewController> LAYOUT{
        "misc/prefabs/page/card_detail/popup/evolutionview_prefab"};

    Ptr<CardLUnit> _cardImage;
    Ptr<CardEvolveIconUnit> _evolve;
    Ptr<Node> _prompt;
    FIELDS(ResultView, _cardImage, _evolve, _prompt)

    Task<> SetData(UserCardModel before)
    {
        // The unit is set to the rank after the step, one above the card passed in, which is still
        // the old one.
        _evolve->SetEvolve(before.evolve + 1, CardUtil::GetTopRank(before.cardId));
        _evolve->LightCrown(before.evolve);
        return _cardImage->SetData({before.cardId, before.imageId});
    }

    void OnClickClose() override
    {
        // Closing is ignored until _prompt is active.
        if (_prompt->IsActive())
            ResultView::OnClickClose();
    }
};
COMPONENT(EvolutionViewController)

/// A card's crowns before and after its next rank-up, and the skill that this releases: ui/rank_step.
class RankStepUnit final : public Component
{
public:
    Ptr<CardEvolveIconUnit> currentEvolveUnit;
    Ptr<CardEvolveIconUnit> rankUpEvolveUnit;
    Ptr<CardSkillDetailUnit> _skill;
    FIELDS(Component, currentEvolveUnit, rankUpEvolveUnit, _skill)

    void SetData(const UserCardModel& card, const CardSkillDetailUnit::Param& skill)
    {
        const int top = CardUtil::GetTopRank(card.cardId);
        currentEvolveUnit->SetEvolve(card.evolve, top);
        rankUpEvolveUnit->SetEvolve(card.evolve + 1, top);
        rankUpEvolveUnit->LightCrown(card.evolve);
        // A skill id of 0 means that the step releases no skill; the unit is then hidden and left
        // unfilled.
        _skill->GetNode().SetActive(skill.skillId != 0);
        if (skill.skillId != 0)
            _skill->SetData(skill);
    }
};
COMPONENT(RankStepUnit)

class EvoRankupResultView final : public ResultView
{
public:
    static inline const LayoutOf<EvoRankupResultView> LAYOUT{
        "misc/prefabs/page/card_detail/popup/evorankupresultview_prefab"};

    Ptr<CardSUnit> _cardSUnit;
    Ptr<RankStepUnit> _step;
    FIELDS(ResultView, _cardSUnit, _step)

    Task<> SetData(UserCardModel before, CardSkillDetailUnit::Param skill)
    {
        _step->SetData(before, skill);
        return _cardSUnit->SetData({before.cardId, before.imageId});
    }
};
COMPONENT(EvoRankupResultView)

/// Raises a card by one rank, for copies of it or for items.
class RankupEvolutionPopup final : public BasePopup
{
public:
    static inline const LayoutOf<RankupEvolutionPopup> LAYOUT{LayoutPopupName::MEMORY_RANKUP_EVOLUTION};

    Ptr<BaseText> _descriptionText;
    Ptr<BaseText> _getContentText;
    Ptr<BaseText> _totalConsumeNum;
    Ptr<TabControllerWithSelectionAnimation> _selTab;
    Ptr<RankStepUnit> _step;
    Ptr<Node> _sceneImage;
    Ptr<UnitIcon_Posse> _cardMaterial;
    Ptr<Node> _itemUnitIconRoot;
    std::vector<Ptr<UnitIcon_Posse>> _itemIcons;
    Ptr<Node> _seriesNotice;
    FIELDS(BasePopup, _descriptionText, _getContentText, _totalConsumeNum, _selTab, _step, _sceneImage, _cardMaterial,
           _itemUnitIconRoot, _itemIcons, _seriesNotice)

    void SetData(int cardId)
    {
        _card = *Store<UserCard>().GetCardByCardId(cardId);
        const DTOCard& row = Master<CardMasterAccessor>().Require(cardId);
        // Cards of rarity 1 can be raised with copies only, so for them the tabs are hidden and
        // _items stays empty.
        const bool takesItems = row.rarity != 1;
        _descriptionText->SetText(takesItems ? Message(Msg::CARD_RANK_UP_DESCRIPTION)
                                             : Message(Msg::CARD_RANK_UP_DESCRIPTION_R));
        EvoRankUpGetContent(row);
        // Must come before UpdateTabContent, which reads the cost lists filled here to set the
        // button.
        InitMatContent(takesItems);
        _selTab->Initialize(CardTab, [this](int tab) { UpdateTabContent(tab); });
        _selTab->GetTabBadge(CardTab)->SetActive(BadgeUtil::CanRankUpEvolutionUsingCard(cardId));
        _selTab->GetTabBadge(ItemTab)->SetActive(BadgeUtil::CanRankUpEvolutionUsingItems(cardId));
        _selTab->GetNode().SetActive(takesItems);
        UpdateTabContent(CardTab);
    }

    Task<> OnClickPositive() override
    {
        // Both instances of Post have the same signature, so one variable can hold either, and the
        // rest of the method does not depend on the kind of payment.
        const auto post = _usesCards ? &MaterialConfirmPopup::Post<CardUseEvoLevelUpRequest>
                                     : &MaterialConfirmPopup::Post<ItemUseEvoLevelUpRequest>;
        const MaterialConfirmPopup::Data data{
            .question = _usesCards ? Message(Msg::CARD_RANK_UP_USE_CARD) : Message(Msg::CARD_RANK_UP_USE_ITEM),
            .type = _usesCards ? Constants::RewardType::CARD : Constants::RewardType::ITEM,
            .materials = GetUseMatDatas(),
            .pay = std::bind_front(post, _card.userCardId)};
        if (!co_await Ask(MaterialConfirmPopup::RANK_UP, data))
            co_return;
        co_await ResultView::Show<EvolutionViewController>(_card);
        // EvoRankUpGetContent sets either _skill or _imageId, not both, so at most one more view
        // follows.
        if (_skill.skillId != 0)
            co_await ResultView::Show<EvoRankupResultView>(_card, _skill);
        else if (_imageId != 0)
            co_await CardResultViews::ShowNewImage(_card, _imageId);
        Close(true);
    }

    Task<> OnClickPositiveDisabled() override
    {
        const std::string reason =
            _usesCards ? Message(Msg::COMMON_TXT_NOT_ENOUGH_CARDS) : Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS);
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(reason);
    }

private:
    static constexpr int CardTab = 0;
    static constexpr int ItemTab = 1;

    /// Of several things that a step releases only one is shown.
    void EvoRankUpGetContent(const DTOCard& row)
    {
        // Looks for a release at exactly the next rank: a card with evolve 1 finds the one whose
        // from is 2. The result is 0 when there is none, which the conditions below take as false.
        const auto next = [this](const std::string& text)
        {
            const auto releases = CardUtil::Releases(text);
            const auto found = std::ranges::find(releases, _card.evolve + 1, &CardUtil::Release::from);
            return found == releases.end() ? 0 : found->id;
        };
        // A passive skill goes before an active one, and a picture comes last. _imageId is
        // assigned only if neither skill is found, so otherwise it keeps its 0 and the scene image
        // stays hidden.
        if (const int passive = next(row.passiveEvolveSkillId))
        {
            _skill = {passive, CardSkillType::PASSIVE_SKILL};
            _getContentText->SetText(Message(Msg::CARD_RANK_UP_PASSIVE_SKILL));
        }
        else if (const int active = next(row.activeEvolveSkillId))
        {
            _skill = {active, CardSkillType::ACTIVE_SKILL};
            _getContentText->SetText(Message(Msg::CARD_RANK_UP_ACTIVE_SKILL));
        }
        else if ((_imageId = next(row.imageEvolveId)))
            _getContentText->SetText(Message(Msg::CARD_RANK_UP_IMAGE));
        _sceneImage->SetActive(_imageId != 0);
        _step->SetData(_card, _skill);
    }

    void InitMatContent(bool takesItems)
    {
        const RaiseMaterial copies = RaiseCosts::RankInCopies(_card);
        _copies = {copies};
        _cardMaterial->SetData(Constants::RewardType::CARD, _card.cardId, copies.requNum, copies.posseNum,
                               copies.IsEnough(), _card.imageId);
        if (!takesItems)
            return;

        _items = RaiseCosts::RankInItems(_card);
        // The price is spread over the entries of _items, so their sum is what the step costs in
        // total.
        int price = 0;
        for (const RaiseMaterial& item : _items)
            price += item.requNum;
        _totalConsumeNum->SetText(price);
        _seriesNotice->SetActive(_items.size() > 1);
        // The icons are a fixed set from the layout; those without an entry are hidden.
        for (std::size_t i = 0; i < _itemIcons.size(); i++)
        {
            _itemIcons[i]->GetNode().SetActive(i < _items.size());
            if (i < _items.size())
                _itemIcons[i]->SetData(Constants::RewardType::ITEM, _items[i].masterId, _items.size() > 1 ? 0 : price,
                                       _items[i].posseNum, _items.back().IsEnough());
        }
    }

    const std::vector<RaiseMaterial>& GetUseMatDatas() const { return _usesCards ? _copies : _items; }

    void UpdateTabContent(int tab)
    {
        _usesCards = tab == CardTab;
        _cardMaterial->GetNode().SetActive(_usesCards);
        _itemUnitIconRoot->SetActive(!_usesCards);
        // The check for an empty list must come first, as back() is not allowed on one. With
        // copies there is a single entry; with items the last entry speaks for the whole price.
        SetPositiveButtonEnable(!GetUseMatDatas().empty() && GetUseMatDatas().back().IsEnough());
    }

    UserCardModel _card; // before the rank-up
    CardSkillDetailUnit::Param _skill;
    int _imageId = 0;
    std::vector<RaiseMaterial> _copies;
    std::vector<RaiseMaterial> _items;
    bool _usesCards = true;
};
COMPONENT(RankupEvolutionPopup)

Task<bool> CardRaisePopups::ShowRankupEvolution(int cardId)
{
    return Ask<RankupEvolutionPopup>(cardId);
}
