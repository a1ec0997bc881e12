/*
 * Shows the odds of a gacha in two tabs, one for the normal bundle and one for the special
 * bundles. The popup finds the bundle ids, and each of its two odds lists turns them into one flat
 * run of typed entries, which a recycling list shows through its cells. The type of an entry
 * selects the layout of its cell, and the cell fills just the parts that this layout has. The
 * group the player selected is read from the local save, so a check for a lacking selection comes
 * before the popup is opened.
 */
#include "gacha/popup/GachaDetailPopup.h"

#include "api/localsave/LocalSaveGacha.h"
#include "card/view/CardUnits.h"
#include "controls/list/RecyclingList.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "gacha/draw/DrawButtons.h"
#include "gacha/rules/GachaOdds.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaBundle.h"
#include "masterdata/tables/Member.h"

using Type = GachaOddsScrollerData::GachaOddsUnitType;

/// A rarity with the number of its cards, and its odds if there is a label for them.
class GachaDetailPopupOddsRarity final : public Component
{
public:
    Ptr<Image> _rarity;
    Ptr<BaseText> _number;
    OptionalPtr<BaseText> _rate;
    FIELDS(Component, _rarity, _number, _rate)

    void Initialize(const GachaOddsScrollerData& data, int rarity, float rate = 0)
    {
        SpriteLoader::card.LoadRarityImage(rarity, _rarity).Forget();
        _number->SetText(GachaOdds::GetCardCount(data.gachaBundleId, rarity,
                                                 LocalSaveGacha::Instance().GetSelectGroupId(data.gachaId)));
        // The rare line passes no rate, so it would show the default 0 if its template had this
        // label.
        if (_rate)
            _rate->SetText(GachaOdds::RateText(rate));
    }
};
COMPONENT(GachaDetailPopupOddsRarity)

class GachaDetailPopupOddsCard final : public Component
{
public:
    Ptr<Image> _attribute;
    Ptr<BaseText> _cardSeriesName;
    Ptr<BaseText> _cardName;
    Ptr<BaseText> _rate;
    Ptr<Node> _pickUp;
    Ptr<BonusRewardsUnit> bonusRewards;
    FIELDS(Component, _attribute, _cardSeriesName, _cardName, _rate, _pickUp, bonusRewards)

    void Initialize(const DTOGachaOddsReward& reward, float rate)
    {
        const DTOCard& card = Master<CardMasterAccessor>().Require(GachaOdds::MasterIdOf(reward));
        SpriteLoader::card.LoadCardAttributeImage(card.attribute, _attribute).Forget();
        _cardSeriesName->SetText(Master<CardMasterAccessor>().GetCardSeriesName(card.id));
        _cardName->SetText(Master<MemberMasterAccessor>().Require(card.memberId).name);
        _rate->SetText(GachaOdds::RateText(rate));
        _pickUp->SetActive(reward.isPickup > 0);
        bonusRewards->SetData(card.id);
    }
};
COMPONENT(GachaDetailPopupOddsCard)

/// A row of the odds. Each of its templates has those parts only that its type shows.
class GachaOddsCellView final : public Component
{
public:
    OptionalPtr<BaseText> _name;
    std::vector<Ptr<GachaDetailPopupOddsRarity>> _oddsRaritys;
    OptionalPtr<GachaDetailPopupOddsRarity> _rareLine;
    OptionalPtr<GachaDetailPopupOddsCard> _card;
    FIELDS(Component, _name, _oddsRaritys, _rareLine, _card)

    void SetData(const GachaOddsScrollerData& data)
    {
        // Find is expected to succeed here, since the list makes entries just for bundles that
        // exist.
        if (_name)
            _name->SetText(Master<GachaBundleMasterAccessor>().Find(data.gachaId, data.gachaBundleId)->name);
        for (std::size_t i = 0; i < _oddsRaritys.size(); ++i)
        {
            // A cell can be filled again for another row, so surplus units are switched off as
            // well as needed ones on: three rarities in a row of four units hide the fourth.
            _oddsRaritys[i]->GetNode().SetActive(i < data.oddsRarities.size());
            if (i < data.oddsRarities.size())
                _oddsRaritys[i]->Initialize(data, data.oddsRarities[i].rarity, data.oddsRarities[i].rate);
        }
        if (_rareLine)
            _rareLine->Initialize(data, data.rarity);
        if (_card)
            _card->Initialize(data.reward, data.oddsRate);
    }
};
COMPONENT(GachaOddsCellView)

/// The odds of some bundles, one below the other.
class GachaDetailPopupOdds final : public Component
{
public:
    Ptr<RecyclingList> _scroller;
    Ptr<Node> _none;
    std::shared_ptr<const Layout> _oddsInfoCellView;
    std::shared_ptr<const Layout> _rareLineCardCellView;
    std::shared_ptr<const Layout> _cardInfoCellView;
    std::shared_ptr<const Layout> _noticeCellView;
    FIELDS(Component, _scroller, _none, _oddsInfoCellView, _rareLineCardCellView, _cardInfoCellView, _noticeCellView)

    void SetData(int gachaId, const std::vector<int>& bundleIds)
    {
        // Stays empty unless the gacha is a selection, which is not the same as passing group 0.
        std::optional<int> groupId;
        if (Master<GachaMasterAccessor>().Require(gachaId).type == "Selection")
            groupId = LocalSaveGacha::Instance().GetSelectGroupId(gachaId);
        // Refilled before SetSource, because the callbacks below read it by index and the count
        // has to match it.
        _data.clear();
        // A bundle id without a row is skipped; if nothing is left, _none is shown. The last
        // argument marks the final id: of 11 and 12, just 12 gets true.
        for (const int bundleId : bundleIds)
            if (Master<GachaBundleMasterAccessor>().IsExistsId(gachaId, bundleId))
                std::ranges::move(
                    GachaOdds::CteateGachaOddsScrollerData(gachaId, bundleId, groupId, bundleId == bundleIds.back()),
                    std::back_inserter(_data));
        _none->SetActive(_data.empty());
        _scroller->SetSource(
            {.count = static_cast<int>(_data.size()),
             .fill = [this](Node& cell, int index) { cell.Get<GachaOddsCellView>()->SetData(_data[index]); },
             .layoutOf = [this](int index) -> const Layout& { return CellLayout(_data[index].type); }},
            true);
    }

private:
    const Layout& CellLayout(Type type) const
    {
        switch (type)
        {
        case Type::OddsInfo:
            return *_oddsInfoCellView;
        case Type::HeaderRareLineCard:
        case Type::RareLineCard:
            return *_rareLineCardCellView;
        case Type::CardInfo:
            return *_cardInfoCellView;
        // Leaves the switch for the return below, which also serves a value outside the cases, so
        // that each path has a result.
        case Type::Notice:
            break;
        }
        return *_noticeCellView;
    }

    // The scroller's callbacks hold this component and not a copy of the rows, so the rows have to
    // stay here as long as the list is in use.
    std::vector<GachaOddsScrollerData> _data;
};
COMPONENT(GachaDetailPopupOdds)

COMPONENT(GachaDetailPopup)

Task<> GachaDetailPopup::ShowGachaDetailPopup(int gachaId, bool isTicket, int gachaDetailId)
{
    if (!TellOfLackingSelection(gachaId))
        co_await OpenPopup<GachaDetailPopup>(gachaId, isTicket, gachaDetailId);
}

void GachaDetailPopup::SetData(int gachaId, bool isTicket, int gachaDetailId)
{
    const GachaOdds::Bundles bundles = GachaOdds::BundlesOf(gachaId, isTicket, gachaDetailId);
    // A list of one, so the normal bundle also counts as the last.
    _normalOdds->SetData(gachaId, {bundles.normalBundleId});
    // Both lists are filled now; changing tabs just switches their nodes.
    _specialOdds->SetData(gachaId, bundles.specialBundleIds);
    _tab->Initialize(0, [this](int index) { OnClickTab(index); });
    // Sets the opening state directly, whether or not Initialize reports the first tab itself.
    OnClickTab(0);
}

void GachaDetailPopup::OnClickTab(int index)
{
    _normalOdds->GetNode().SetActive(index == 0);
    _specialOdds->GetNode().SetActive(index == 1);
}
