/*
 * Runs the page where the player looks at, levels up and sells accessories. One controller drives
 * two lists, of which the visible one is rebuilt on a tab change and on each update of the
 * accessory store. Selections are kept as ids and looked up again after a rebuild: SelectCell
 * redraws what depends on the one selected accessory, ShowPicks what depends on the accessories
 * picked for sale. Levelling and selling run in popups that post the request themselves, and the
 * controller waits for their outcome. Result views compare a state taken before the request with
 * the store's present one.
 */
#include "api/endpoints/AccessoryRequests.h"
#include "api/userdata/UserItem.h"
#include "card/accessory/AccessoryDetail.h"
#include "card/accessory/AccessoryList.h"
#include "card/raise/BaseLevelUpPopBar.h"
#include "card/raise/BaseLevelUpPopup.h"
#include "controls/button/BaseTextButton.h"
#include "controls/icon/CardSUnit.h"
#include "controls/icon/IDisableEffect.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/item/ItemIconNToNUnit.h"
#include "controls/list/GridView.h"
#include "controls/sound/YarboSoundManager.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/AccessoryPassiveskill.h"
#include "masterdata/tables/AccessoryRarity.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Message.h"
#include "shell/Ask.h"
#include "shell/contexts/CardContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"

using AccessoryTopPageScheduler = PageScheduler<AccessoryTopPageContext, LayoutSceneName::ACCESSORY_LIST_TOP>;
PAGE(AccessoryTopPageScheduler)

class AccessoryLevelUpTooltipView final : public ResultView, public IDisableEffect
{
public:
    static inline const LayoutOf<AccessoryLevelUpTooltipView> LAYOUT{LayoutUiViewName::ACCESSORY_LEVEL_UP_TOOLTIP_VIEW};

    Ptr<IconUnitComponent> _icon;
    Ptr<BaseText> _beforeLevelText;
    Ptr<BaseText> _afterLevelText;
    std::vector<Ptr<BaseText>> _gainTexts; // hp, attack, defense
    Ptr<Node> _sheet;
    Ptr<Node> _skillEffectAreaObj;
    Ptr<BaseText> _skillEffectsText;
    FIELDS(ResultView, _icon, _beforeLevelText, _afterLevelText, _gainTexts, _sheet, _skillEffectAreaObj,
           _skillEffectsText)

    void SetData(const UserAccessoryModel& before, const UserAccessoryModel& after)
    {
        _icon->SetAccessory(after.accessoryId, after.level);
        _beforeLevelText->SetText(before.level);
        _afterLevelText->SetText(after.level);
        // The gains are plain differences between the two levels: hp 120 before and 135 after
        // reads "+ 15".
        const auto was = AccessoryUtil::GetStatus(&before), is = AccessoryUtil::GetStatus(&after);
        _gainTexts.at(0)->SetText(fmt::format("+ {}", is.hp - was.hp));
        _gainTexts.at(1)->SetText(fmt::format("+ {}", is.attack - was.attack));
        _gainTexts.at(2)->SetText(fmt::format("+ {}", is.defense - was.defense));
        // Collects the skill entries that this level-up crossed. Raised from level 3 to 10,
        // entries at levels 5 and 10 are listed, while one at level 3 was there before and is left
        // out.
        std::string skills;
        for (const auto& entry : AccessoryUtil::GetPassiveSkillData(after.accessoryId, after.level))
            if (entry.level > before.level)
                skills += "・" + entry.skill->description + "\n";
        _skillEffectsText->SetText(skills);
        _skillEffectAreaObj->SetActive(!skills.empty());
        // The area's height is added to whatever height the sheet has now, so a second call with
        // new skills on the same view would make it grow again.
        if (!skills.empty())
            _sheet->SetHeight(_sheet->Height() + _skillEffectAreaObj->Height());
        YarboSoundManager::Instance().PlaySe("se_levelup");
    }
};
COMPONENT(AccessoryLevelUpTooltipView)

class AccessoryLevelUpPopup final : public BaseLevelUpPopup
{
public:
    static inline const LayoutOf<AccessoryLevelUpPopup> LAYOUT{LayoutPopupName::ACCESSORY_LEVELUP_POPUP};

    Ptr<IconUnitComponent> _icon;
    FIELDS(BaseLevelUpPopup, _icon)

    void SetData(const std::string& userAccessoryId)
    {
        // Own() and NewChoice() look the accessory up by this id, so it has to be set before the
        // lines below.
        _id = userAccessoryId;
        _icon->SetData(Constants::RewardType::ACCESSORY, Own().accessoryId).Forget();
        Refresh();
    }

private:
    // Returns a copy of the store's present row. The lookup is dereferenced unchecked, so the id
    // must be that of an accessory the player has.
    UserAccessoryModel Own() const { return *Store<UserAccessory>().GetByUserAccessoryId(_id); }
    LevelUpChoice NewChoice() const override { return LevelUpChoice::ForAccessory(_id); }
    Task<> ShowResult() override { return ResultView::Show<AccessoryLevelUpTooltipView>(_before, Own()); }

    Task<> ShowBar(BaseGaugeData before, BaseGaugeData after) override
    {
        return LevelUpPopBar::Play(LevelUpPopBar::ACCESSORY, before, after);
    }

    Task<bool> Post(std::vector<ConsumeItemModel> items) override
    {
        // Must be taken before the request goes out. ShowResult sets it against Own(), and a copy
        // read once the store holds the new level would show gains of 0.
        _before = Own();
        const auto answer = co_await AccessoryLevelUpRequest().Post({.userAccessoryId = _id, .consumeItems = items});
        co_return answer.ok;
    }

    std::string _id;
    // The accessory as it stood before the latest request.
    UserAccessoryModel _before;
};
COMPONENT(AccessoryLevelUpPopup)

/// Sells them, and stays when that fails.
class AccessoryConfirmSalePopup final : public BasePopup
{
public:
    static inline const LayoutOf<AccessoryConfirmSalePopup> LAYOUT{LayoutPopupName::ACCESSORY_CONFIRM_SALE_POPUP};

    Ptr<GridView> _gridView;
    Ptr<ItemIconNToNUnit> _coins;
    Ptr<Node> _warningSSRObj;
    Ptr<Node> _warningEquipmentObj;
    FIELDS(BasePopup, _gridView, _coins, _warningSSRObj, _warningEquipmentObj)

    void SetData(std::vector<AccessoryEntry> sold, int coinId, int coins)
    {
        // The price is summed by rarity alone; the level plays no part. With 1000 coins, and
        // prices of 100, 100 and 300, the coin display gets 1000 and 1500.
        int price = 0;
        for (AccessoryEntry& entry : sold)
        {
            price += Master<AccessoryRarityMasterAccessor>().Require(entry.rarity).price;
            // The entries come from the sale list with their tap marks on. They are copies, so
            // clearing the marks here leaves the list behind the popup as it was.
            entry.isSelected = false;
            entry.selectedNum = 0;
            _ids.push_back(entry.Id());
        }
        _coins->SetData(Constants::RewardType::ITEM, coinId, coins, coins + price);
        // Rarity 3 and above turns this warning on, rarity 2 does not. One such entry among those
        // sold is enough.
        _warningSSRObj->SetActive(std::ranges::any_of(sold, [](const auto& entry) { return entry.rarity > 2; }));
        _warningEquipmentObj->SetActive(
            std::ranges::any_of(sold, [](const auto& entry) { return entry.wearer != nullptr; }));
        // Moved into the grid last, because both warnings above still read the entries.
        _gridView->SetItems(std::move(sold));
    }

    Task<> OnClickPositive() override
    {
        const auto answer = co_await AccessorySellRequest().Post({.sellUserAccessoryIds = _ids});
        // Closing with true lets OnClickSell go on to the result. After a failed request the ids
        // are kept, so the button can be pressed again.
        if (answer.ok)
            Close(true);
    }

private:
    std::vector<std::string> _ids;
};
COMPONENT(AccessoryConfirmSalePopup)

class AccessoryCompleteSaleTooltipView final : public ResultView
{
public:
    static inline const LayoutOf<AccessoryCompleteSaleTooltipView> LAYOUT{
        LayoutUiViewName::ACCESSORY_COMPLETE_SALE_TOOLTIP_VIEW};

    Ptr<ItemIconNToNUnit> _coins;
    FIELDS(ResultView, _coins)

    void SetData(int coinId, int before)
    {
        // Only the old amount is handed in; the new one is read from the store, so this view has
        // to open after the sale has reached it.
        _coins->SetData(Constants::RewardType::ITEM, coinId, before, Store<UserItem>().GetNumberByItemId(coinId));
        YarboSoundManager::Instance().PlaySe("se_item");
    }
};
COMPONENT(AccessoryCompleteSaleTooltipView)

/// The player's accessories: one tab to look at and raise them, one to sell them.
class AccessoryTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<TabControllerWithSelectionAnimation> _tabs;
    Ptr<Node> _listObj;
    Ptr<Node> _sellObj;
    Ptr<AccessoryList> _list;
    Ptr<AccessoryList> _sellList;
    Ptr<AccessoryDetail> _detail;
    Ptr<CardSUnit> _wearer;
    Ptr<BaseTextButton> _levelUpButton;
    Ptr<BaseTextButton> _sellButton;
    Ptr<BaseText> _haveNumText;
    Ptr<BaseText> _selectedNumText;
    FIELDS(BaseLayoutSceneController, _tabs, _listObj, _sellObj, _list, _sellList, _detail, _wearer, _levelUpButton,
           _sellButton, _haveNumText, _selectedNumText)

    Task<> OnClickUpgrade()
    {
        // Copied, because _selectedId can change while the popup is open: a store update runs
        // SelectCell, which assigns it.
        const std::string id = _selectedId;
        // The lookup is not checked for null: SelectCell enables the button only while an entry is
        // selected. The number is copied out because the entry may be replaced when the list is
        // rebuilt.
        const int experience = _list->Find(id)->accessory->experience;
        co_await Ask<AccessoryLevelUpPopup>(id);
        // Its new level may have moved it.
        if (const AccessoryEntry* entry = _list->Find(id); entry && entry->accessory->experience != experience)
            _list->JumpTo(id);
    }

    Task<> OnClickSell()
    {
        const int coinId = Master<ItemMasterAccessor>().GetCoin()->id;
        // Read before the popup opens, so that the result can still show the amount from before
        // the sale.
        const int coins = Store<UserItem>().GetNumberByItemId(coinId);
        // Takes copies of the entries in the order of the taps. Each lookup relies on ShowPicks,
        // which has dropped the ids that the list no longer shows.
        std::vector<AccessoryEntry> sold;
        for (const std::string& id : _picks)
            sold.push_back(*_sellList->Find(id));
        if (!co_await Ask<AccessoryConfirmSalePopup>(sold, coinId, coins))
            co_return;
        // Runs only after a sale; a refusal returns above and keeps the picks. It clears the picks
        // and rebuilds the sale list before the result covers the page.
        SwitchContent(false);
        co_await ResultView::Show<AccessoryCompleteSaleTooltipView>(coinId, coins);
    }

    void OnClickReset()
    {
        _picks.clear();
        ShowPicks();
    }

    void OnClickUpgradeDisabled()
    {
        // SelectCell disables the button in two cases: no accessory is selected, or the selected
        // one is at its highest level. Only the second one has something to tell.
        if (!_selectedId.empty())
            YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::CARD_LEVEL_IS_MAX)).Forget();
    }

    void OnClickSellDisabled()
    {
        YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::ACCESSORY_SELL_NOT_SELECTED)).Forget();
    }

protected:
    Task<> OnCreate() override
    {
        // The callbacks are set before each list is initialized, so a rebuild during Initialize
        // would already reach this page. Clearing the selection in onFilter makes the onUpdate
        // that follows fall back to the first entry of the newly filtered list.
        _list->onClick = [this](const AccessoryEntry& entry) { OnClickCell(entry.Id()); };
        _list->onUpdate = [this] { SelectCell(_selectedId); };
        _list->onFilter = [this] { _selectedId.clear(); };
        _list->Initialize(false);
        _sellList->onClick = [this](const AccessoryEntry& entry) { Pick(entry.Id()); };
        _sellList->onUpdate = [this] { ShowPicks(); };
        _sellList->onFilter = [this] { _picks.clear(); };
        _sellList->Initialize(true);
        _tabs->Initialize(0, [this](int tab) { SwitchContent(tab == 0); });
        // A change in the data keeps the scroll position, unlike a change of tab, which goes back
        // to the top.
        Keep(ServerObverver::UserAccessory::UpdateSubject.Subscribe([this](const auto&) { UpdateList(false); }));
        Keep(Messages<AccessoryToRaise>().Subscribe([this](const auto& asked) { ShowInList(asked.userAccessoryId); }));

        // The list has to be filled before TurnTo, which searches it for the accessory that the
        // page was opened with.
        UpdateList(true);
        TurnTo(GetSceneContext<AccessoryTopPageContext>().userAccessoryId);
        co_return;
    }

private:
    void SwitchContent(bool showsList)
    {
        // The two nodes are switched first, because UpdateList reads _listObj to decide which list
        // to build. Both selections are emptied, so neither tab takes up where it was left.
        _listObj->SetActive(showsList);
        _sellObj->SetActive(!showsList);
        _selectedId.clear();
        _picks.clear();
        UpdateList(true);
    }

    // Rebuilds only the visible list; the other one catches up when SwitchContent shows it. The
    // number shown counts all accessories in the store whatever the filter hides, for instance
    // "37/200".
    void UpdateList(bool toTop)
    {
        (_listObj->IsActive() ? _list : _sellList)->UpdateList(toTop);
        _haveNumText->SetText(
            fmt::format("{}/{}", Store<UserAccessory>().All().size(), Constant::USER_ACCESSORY_LIMIT()));
    }

    // The entry being left is looked up before SelectCell overwrites _selectedId. Tapping the
    // selected one again marks it as seen too.
    void OnClickCell(const std::string& id)
    {
        // The one that was selected for him counts as seen once he leaves it.
        if (const AccessoryEntry* left = _list->Find(_selectedId))
            left->MarkSeen();
        SelectCell(id);
    }

    void ShowInList(const std::string& id)
    {
        if (!GetNode().IsActiveInTree())
            return; // another page lies on top, and this one opens anew
        // The tab comes first: SwitchContent clears the selection and scrolls to the top, which
        // would undo TurnTo if it ran afterwards.
        _tabs->SelectTab(0);
        TurnTo(id);
    }

    /// Also when the filter hides it. One that the player does not have is the first.
    void TurnTo(const std::string& id)
    {
        // The filter is lifted only for an accessory that the store has and the list hides. An
        // unknown id leaves the filter alone and ends at the first entry.
        if (!_list->Find(id) && Store<UserAccessory>().GetByUserAccessoryId(id))
            _list->ShowAll();
        SelectCell(id);
        _list->JumpTo(id);
    }

    /// The first one when that is not shown.
    void SelectCell(std::string id)
    {
        // Stays null only when the list is empty. Then the id becomes empty, the detail and the
        // wearer are hidden and the level-up button is disabled.
        const AccessoryEntry* entry = _list->Find(id);
        if (!entry && !_list->Shown().empty())
            entry = &_list->Shown().front();
        _selectedId = entry ? entry->Id() : "";
        _list->Select({_selectedId});
        _detail->GetNode().SetActive(entry != nullptr);
        // The null check comes first, so the level is read only from a real entry. With a highest
        // level of 50, level 49 enables the button and level 50 does not.
        _levelUpButton->SetEnable(entry &&
                                  entry->accessory->level < AccessoryUtil::GetMaxLevel(entry->accessory->accessoryId));
        const auto card = entry ? entry->wearer : nullptr;
        _wearer->GetNode().SetActive(card != nullptr);
        if (card)
            _wearer->SetData({card->cardId, card->imageId}, DestroyToken()).Forget();
        if (entry)
            _detail->Initialize(entry->accessory->accessoryId, entry->accessory->level);
    }

    void Pick(const std::string& id)
    {
        // A tap toggles: erase returns 1 for a picked id, which is thereby removed, and 0 for a
        // new one, which is added if there is room. With a limit of 10 an eleventh tap adds
        // nothing, but a picked one can still be taken out.
        if (std::erase(_picks, id) == 0 && std::ssize(_picks) < Constant::ACCESSORY_MAX_COUNT())
            _picks.push_back(id);
        ShowPicks();
    }

    void ShowPicks()
    {
        // Drops picks that the rebuilt list no longer holds, before they are counted or marked.
        // OnClickSell dereferences the lookup of each remaining id and depends on this.
        std::erase_if(_picks, [this](const std::string& id) { return !_sellList->Find(id); });
        _sellList->Select(_picks);
        _sellButton->SetEnable(!_picks.empty());
        _selectedNumText->SetText(fmt::format("{}/{}", _picks.size(), Constant::ACCESSORY_MAX_COUNT()));
        // The colour turns as soon as the limit is reached: with a limit of 10, 9 is black and 10
        // is red.
        _selectedNumText->SetFontColor(std::ssize(_picks) < Constant::ACCESSORY_MAX_COUNT()
                                           ? BaseText::FontColorType::black1
                                           : BaseText::FontColorType::red2);
    }

    // Empty while nothing is selected. An id outlasts a rebuild of the list, which a pointer to an
    // entry need not do.
    std::string _selectedId;
    std::vector<std::string> _picks; // to sell, in the order of the taps
};
COMPONENT(AccessoryTopLayoutSceneController, OnClickUpgrade, OnClickUpgradeDisabled, OnClickSell, OnClickSellDisabled,
          OnClickReset)
