/*
 * Lists the stored copies of cards, lets the player select up to `MAX_SELECT_NUM` of them and
 * hands them to the sale popup. `StoredCards::List` gives the copies, `CardSListComponent` turns
 * them into grid cells, and taps change a selection that is kept in the grid's context. Each
 * change reports its count through `selectSum`, which sets the number and the sell button.
 * Refining, sorting and storage updates go through `ShowAnew` and drop the selection, while
 * turning the order or leaving out needed copies just rebuilds the cells.
 */
#include "api/client/AnswerChanges.h"
#include "api/localsave/LocalSaveCardStorage.h"
#include "card/detail/CardDetailPopup.h"
#include "card/list/CardListRefinePopup.h"
#include "card/list/CardListSortPopup.h"
#include "card/storage/CardStorageSellConfirmPopup.h"
#include "card/view/CardCells.h"
#include "controls/button/BaseTextButton.h"
#include "controls/list/GridView.h"
#include "controls/sprites/SpriteLoader.h"
#include "controls/text/BaseText.h"
#include "core/util/StringUtil.h"
#include "masterdata/Constant.h"
#include "masterdata/Master.h"
#include "masterdata/tables/CardRarity.h"
#include "masterdata/tables/Message.h"
#include "shell/contexts/CardContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shell/tooltip/YarboTooltipManager.h"

using CardStoragePageScheduler = PageScheduler<CardStorageSceneContext, LayoutSceneName::CARD_STORAGE>;
PAGE(CardStoragePageScheduler)

using StoredCards::MAX_SELECT_NUM;

/// A cell for each stored copy, some of them selected.
class CardSListComponent final : public Component
{
public:
    Ptr<GridView> _gridView;
    FIELDS(Component, _gridView)

    std::function<void(int count)> selectSum;
    StoredCards::View view;
    OrderBy orderBy = OrderBy::DESC;

    /// After a change of `view` or `orderBy`. The selection stays.
    void Rebuild()
    {
        std::vector<CardSCellData> cells;
        int imageId = 0;
        for (const auto [index, cardId] : StoredCards::List(view))
        {
            // Copies of one card stand next to each other in the list, so the image is looked up
            // once for each card and not for each copy.
            if (cells.empty() || cells.back().cardId != cardId)
                imageId = CardUtil::GetFirstImageId(cardId);
            cells.push_back({.index = index,
                             .cardId = cardId,
                             .imageId = imageId,
                             .selectMode = true,
                             .onClickIndex = [this](int tapped) { SelectCard(tapped); },
                             .longTapCard = LongTapCard});
        }
        // Only the places of the cells are turned round. Each keeps its `index`, so the selection
        // still points to the same copies.
        if (orderBy == OrderBy::ASC)
            std::ranges::reverse(cells);
        _gridView->SetItems(std::move(cells));
    }

    /// The same with nothing selected.
    void Reset()
    {
        // Cleared before the rebuild, so that the new cells find nothing selected when they are
        // filled.
        Selected().clear();
        Rebuild();
        // `selectSum` must be set by now, since calling an empty `std::function` throws.
        selectSum(0);
    }

    /// One for each selected copy that is listed now.
    std::vector<int> GetSelectedCardIds() const
    {
        // The result follows the order of the list, not of the taps, and a card id comes once for
        // each selected copy. Selected copies that the list leaves out at the moment are skipped,
        // so this can be shorter than the count on the page.
        std::vector<int> ids;
        for (const CardSCellData& cell : _gridView->ItemList<CardSCellData>())
            if (Entries::Contains(Selected(), cell.index))
                ids.push_back(cell.cardId);
        return ids;
    }

private:
    std::vector<int>& Selected() const
    {
        // The cells read this same list when they are filled, to show their mark and number.
        return _gridView->GetContext().Data<CardSCellUnit::ContextData>().selectedIds;
    }

    void SelectCard(int index)
    {
        std::vector<int>& selected = Selected();
        // `std::erase` tells how many it removed: 0 means the copy was not selected and is to be
        // added. The limit is checked on that path alone, so a full selection can still be
        // reduced; with 20 selected, a tap on another copy shows the message and changes nothing.
        if (std::erase(selected, index) == 0)
        {
            if (std::ssize(selected) >= MAX_SELECT_NUM)
                return YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::CARD_SELL_LIMIT)).Forget();
            selected.push_back(index);
        }
        // The whole view is refreshed, as taking out one copy moves up the numbers of those after
        // it: without 4, {4, 9, 2} leaves 9 as number 1 and 2 as number 2.
        _gridView->RefreshView();
        selectSum(static_cast<int>(selected.size()));
    }

    static void LongTapCard(int cardId)
    {
        CardDetailPopup::ShowCardDetailPopup(cardId, DisplayStatusType::MIN_STATUS).Forget();
    }
};
COMPONENT(CardSListComponent)

/// The copies beyond the player's own cards, to sell for medals.
class CardStorageTopLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<CardSListComponent> _list;
    Ptr<BaseText> _selectNum;
    Ptr<BaseImageButton> _excludeEvolveButton;
    Ptr<BaseTextButton> _orderButton;
    Ptr<BaseTextButton> _filterButton;
    Ptr<BaseTextButton> _sortButton;
    Ptr<BaseTextButton> _sellButton;
    std::vector<Ptr<Image>> _medalIcons; // R, SR, SSR; each stands in its row, with the count
    std::vector<Ptr<BaseText>> _medalCounts;
    FIELDS(BaseLayoutSceneController, _list, _selectNum, _excludeEvolveButton, _orderButton, _filterButton, _sortButton,
           _sellButton, _medalIcons, _medalCounts)

    void OnClickReset() { _list->Reset(); }

    Task<> OnClickFilter()
    {
        LocalSaveCardStorage& saved = LocalSaveCardStorage::Instance();
        const auto choice =
            co_await CardListRefinePopup::ShowCardListRefinePopup({_list->view.refine, saved.isDefaultWhereOn});
        // Closing without a choice leaves the list, its selection and the saved settings as they
        // were.
        if (!choice)
            co_return;
        _list->view.refine = choice->param;
        ShowAnew();
        choice->param.WriteTo(saved, choice->isKeep);
        LocalSaveCardStorage::Save();
    }

    Task<> OnClickSort()
    {
        const auto key = co_await CardListSortPopup::ShowCardSortPopup(_list->view.sortType,
                                                                       {CardSortType::RARITY, CardSortType::NUM});
        if (!key)
            co_return;
        _list->view.sortType = *key;
        // A new sort gives the copies other indexes, so the old selection can't be carried over.
        ShowAnew();
    }

    void OnClickOrder()
    {
        _list->orderBy = CardListSortPopup::Reversed(_list->orderBy);
        _orderButton->SetText(CardListSortPopup::OrderName(_list->orderBy));
        // Not `ShowAnew`, which would clear the selection.
        _list->Rebuild();
    }

    void OnExcludeEvolve()
    {
        // Copies hidden here stay selected and counted, and come back when the switch is turned
        // off. With 3 selected and 1 of them hidden, the page still says 3, but 2 go to the sale
        // popup.
        _list->view.excludeEvolve = _excludeEvolveButton->IsOn();
        _list->Rebuild();
    }

    void OnClickDisable()
    {
        YarboTooltipManager::Instance()->ShowPopTooltip(Message(Msg::CARD_SELL_NOT_SELECTED)).Forget();
    }

    void OnClickShop() { OpenPage(ShopItemSceneContext{.shopId = Constant::SHOP_EXCHANGE_SSR_CARD_ID()}); }

    Task<> OnClickOk()
    {
        const std::vector<int> cardIds = _list->GetSelectedCardIds();
        if (cardIds.empty()) // all that is selected is hidden
            OnClickDisable();
        else
            co_await CardStorageSellConfirmPopup::ShowCardSellPopup(cardIds);
    }

protected:
    Task<> OnCreate() override
    {
        // Has to be set before `ShowAnew`, whose `Reset` calls it.
        _list->selectSum = [this](int count) { SetSelectNum(count); };
        _list->view.refine = CardRefine::KeptIn(LocalSaveCardStorage::Instance());
        _orderButton->SetText(CardListSortPopup::OrderName(_list->orderBy));
        ShowAnew();
        // Indexes are counted from the stored numbers, so after a change in the storage an old
        // index could mean another copy. Starting anew drops them all.
        Keep(Store<UserCardStorage>().updateSubject.Subscribe([this](const auto&) { ShowAnew(); }));
        Keep(AnswerChanges::stored.Subscribe([this] { SetMedalCount(); }));
        co_return;
    }

private:
    void ShowAnew()
    {
        _list->Reset();
        // Any difference from a default `CardRefine` counts as refined.
        const bool isRefined = _list->view.refine != CardRefine();
        _filterButton->SetText(isRefined ? Message(Msg::COMMON_LABEL_REFINE_ON)
                                         : Message(Msg::COMMON_LABEL_REFINE_OFF));
        _filterButton->SetTextColor(YarboConfig::FontColorType::green1);
        _sortButton->SetText(CardUtil::GetSortMessage(_list->view.sortType));
        SetMedalCount();
    }

    void SetSelectNum(int count)
    {
        using enum YarboConfig::FontColorType;
        _selectNum->SetText(count);
        // The count turns red once the limit is reached: 19 is black, 20 is red.
        _selectNum->SetFontColor(count < MAX_SELECT_NUM ? black1 : red2);
        _sellButton->SetEnable(count > 0);
    }

    /// A medal that several rarities share is shown once.
    void SetMedalCount()
    {
        std::vector<int> shown;
        for (int i = 0; i < std::ssize(_medalIcons); i++)
        {
            // Rarities count from 1 and icons from 0, so the first icon asks for rarity 1.
            const int medalId = Master<CardRarityMasterAccessor>().GetMetalInfo(i + 1).metalId;
            // The parent is the whole row, so hiding it takes the count away together with the
            // icon.
            _medalIcons[i]->GetNode().Parent()->SetActive(Entries::AddOnce(shown, medalId));
            SpriteLoader::LoadMedalIconImage(medalId, _medalIcons[i], DestroyToken()).Forget();
            _medalCounts.at(i)->SetText(StringUtil::ToPriceFormat(Store<UserMedal>().GetUserMedalCount(medalId)));
        }
    }
};
COMPONENT(CardStorageTopLayoutSceneController, OnClickReset, OnClickFilter, OnClickSort, OnClickOrder, OnExcludeEvolve,
          OnClickDisable, OnClickShop, OnClickOk)
