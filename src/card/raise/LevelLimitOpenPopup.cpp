/*
 * Raises a card's level limit step by step. SetData loads the card, works out the next limit and
 * lists the materials with the coins; OnClickPositive asks for confirmation, pays, shows the
 * result and calls SetData again for the following step. The flags _hasItems and _hasCoins, set
 * while loading, decide whether the button is enabled, which reason a disabled button gives and
 * whether the popup stays open.
 */
#include "api/endpoints/CardRequests.h"
#include "api/userdata/UserCard.h"
#include "card/raise/CardRaisePopups.h"
#include "card/raise/Materials.h"
#include "card/raise/ResultView.h"
#include "controls/item/ItemIconNumberUnit.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "engine/base/Layout.h"
#include "engine/view/asset/AssetSource.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Message.h"
#include "shell/Ask.h"

class LevelLimitOpenPopBar final : public ResultView
{
public:
    static inline const LayoutOf<LevelLimitOpenPopBar> LAYOUT{LayoutPopupName::MEMORY_LEVEL_LIMIT_OPEN_RESULT_POPBAR};

    Ptr<BaseText> _beforeLvText;
    Ptr<BaseText> _afterLvText;
    Ptr<Node> _maxLvObj;
    FIELDS(ResultView, _beforeLvText, _afterLvText, _maxLvObj)

    void SetData(int before, int after, bool isTop)
    {
        _beforeLvText->SetText(before);
        _afterLvText->SetText(after);
        _maxLvObj->SetActive(isTop);
        YarboSoundManager::Instance().PlaySe("se_levelup");
    }
};
COMPONENT(LevelLimitOpenPopBar)

/// Raises the highest level that a card can reach, a step at a time for as long as the materials last.
class LevelLimitOpenPopup final : public BasePopup
{
public:
    static inline const LayoutOf<LevelLimitOpenPopup> LAYOUT{LayoutPopupName::MEMORY_LEVEL_LIMIT_OPEN};

    Ptr<BaseText> _beforeMaxLvText;
    Ptr<BaseText> _afterMaxLvText;
    Ptr<Node> _maxObj;
    std::shared_ptr<const Layout> _matItemLayout;
    Ptr<Node> _matInsContent;
    Ptr<Node> _noMaterials;
    Ptr<ItemIconNumberLeftRightUnit> _coins; // needed and held
    FIELDS(BasePopup, _beforeMaxLvText, _afterMaxLvText, _maxObj, _matItemLayout, _matInsContent, _noMaterials, _coins)

    void SetData(int cardId)
    {
        _card = *Store<UserCard>().GetCardByCardId(cardId);
        // The next limit comes from a copy of the card with the step already raised, so
        // GetCurrentMaxLevel serves for both numbers and _card keeps the present state.
        UserCardModel next = _card;
        next.exceed = CardUtil::ConvertNextExceedFindData(cardId).step;
        _nextMaxLv = CardUtil::GetCurrentMaxLevel(next);
        _beforeMaxLvText->SetText(CardUtil::GetCurrentMaxLevel(_card));
        _afterMaxLvText->SetText(_nextMaxLv);
        // IsLastStep compares _nextMaxLv with the card's highest level, so _card and _nextMaxLv
        // must both be set by now.
        _maxObj->SetActive(IsLastStep());

        // SetData runs once per step, so the icons of the previous step are removed first.
        for (const auto& icon : std::exchange(_icons, {}))
            icon->Destroy();
        _materials = RaiseCosts::LevelLimit(_card);
        _hasItems = true;
        // The last entry is the coins, which get their own display below. The list must hold at
        // least that entry, as an empty one would make size() - 1 wrap around.
        for (const RaiseMaterial& item : std::span(_materials).first(_materials.size() - 1))
        {
            _hasItems &= item.IsEnough();
            _icons.push_back(&_matItemLayout->Instantiate(*_matInsContent));
            _icons.back()->Get<UnitIcon_Posse>()->SetData(Constants::RewardType::ITEM, item.masterId, item.requNum,
                                                          item.posseNum, item.IsEnough());
        }
        // Shown when a step costs nothing but coins.
        _noMaterials->SetActive(_icons.empty());
        ShowCoins(_materials.back());
        SetPositiveButtonEnable(_hasItems && _hasCoins);
    }

    Task<> OnClickPositive() override
    {
        // bind_front keeps its own copy of the user card id, and the request is not sent until the
        // confirm popup calls pay.
        const MaterialConfirmPopup::Data data{
            .materials = _materials,
            .pay = std::bind_front(&MaterialConfirmPopup::Post<CardLvLimitOpenRequest>, _card.userCardId)};
        if (!co_await Ask(MaterialConfirmPopup::LIMIT_OPEN, data))
            co_return;
        // Has to be read before SetData replaces _nextMaxLv with the limit of the following step.
        const bool isTop = IsLastStep();
        co_await ResultView::Show<LevelLimitOpenPopBar>(CardUtil::GetCurrentMaxLevel(_card), _nextMaxLv, isTop);
        if (!isTop)
            SetData(_card.cardId);
        // By now _hasItems describes the following step. When items are missing the popup closes;
        // when only coins are missing it stays open with the button disabled.
        if (isTop || !_hasItems)
            Close(true);
    }

    Task<> OnClickPositiveDisabled() override
    {
        // The button is disabled only if items or coins are short, so with enough items it must be
        // the coins.
        const std::string reason = _hasItems   ? Message(Msg::COMMON_TXT_NOT_ENOUGH_COINS)
                                   : _hasCoins ? Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS)
                                               : Message(Msg::COMMON_TXT_NOT_ENOUGH_ITEMS_AND_COINS);
        co_await YarboTooltipManager::Instance()->ShowPopTooltip(reason);
    }

private:
    bool IsLastStep() const { return _nextMaxLv == Master<CardMasterAccessor>().GetCardMaxLevel(_card.cardId); }

    void ShowCoins(const RaiseMaterial& coins)
    {
        _hasCoins = coins.IsEnough();
        _coins->SetLeftData(Constants::RewardType::ITEM, coins.masterId, coins.requNum, "必要");
        _coins->SetRightData(Constants::RewardType::ITEM, coins.masterId, coins.posseNum, "所持");
        _coins->SetRightValueColor(_hasCoins ? BaseText::FontColorType::black1 : BaseText::FontColorType::red2);
    }

    UserCardModel _card;
    int _nextMaxLv = 0;
    std::vector<RaiseMaterial> _materials; // the coins last
    std::vector<Ptr<Node>> _icons;
    bool _hasItems = false;
    bool _hasCoins = false;
};
COMPONENT(LevelLimitOpenPopup)

Task<bool> CardRaisePopups::ShowLevelLimitOpen(int cardId)
{
    return Ask<LevelLimitOpenPopup>(cardId);
}
