/*
 * Shows one tab of the player's holdings as a grid, and the details of the selected entry. A
 * change of tab and a change in the stores both lead to InitGroupData, which refills the grid and
 * selects the first entry; a click on a cell goes straight to OnClickItem. The selected id is kept
 * for the button that opens the gacha page with that ticket.
 */
#include "api/client/AnswerChanges.h"
#include "controls/icon/IconUnitComponent.h"
#include "controls/list/GridView.h"
#include "controls/tab/TabControllerWithSelectionAnimation.h"
#include "controls/text/BaseText.h"
#include "shell/contexts/GachaContexts.h"
#include "shell/contexts/ShopContexts.h"
#include "shell/page/BaseLayoutSceneController.h"
#include "shell/page/PageScheduler.h"
#include "shop/item/HeldItems.h"

using HeldItems::ContentType;
using HeldItems::Entry;

using ItemListPageScheduler = PageScheduler<ItemListSceneContext, LayoutSceneName::ITEM_LIST>;
PAGE(ItemListPageScheduler)

class ItemListUnit : public ListCell<Entry>
{
public:
    Ptr<IconUnitComponent> _icon;
    Ptr<Node> _selectFrame;
    FIELDS(ListCell, _icon, _selectFrame)

protected:
    void Initialize() override
    {
        // The icon receives the click, so it has to be handed on to the cell.
        _icon->onClick = [this] { OnClickCell(); };
    }

    void UpdateContent(const Entry& entry) override
    {
        _icon->SetData(entry.rewardType, entry.id, entry.number).Forget();
        _selectFrame->SetActive(IsSelected());
    }
};
COMPONENT(ItemListUnit)

/// What the player holds, in three tabs, and all about the selected one.
class ItemListLayoutSceneController : public BaseLayoutSceneController
{
public:
    Ptr<TabControllerWithSelectionAnimation> _tabs;
    Ptr<GridView> _grid;
    Ptr<Node> _detail;
    Ptr<IconUnitComponent> _detailIcon;
    Ptr<BaseText> _nameText;
    Ptr<BaseText> _descriptionText;
    Ptr<BaseText> _countText;
    Ptr<BaseText> _limitText;
    Ptr<Node> _sceneButton;
    FIELDS(BaseLayoutSceneController, _tabs, _grid, _detail, _detailIcon, _nameText, _descriptionText, _countText,
           _limitText, _sceneButton)

    void OnClickTransitonButton() { OpenPage(GachaSceneContext{.initTicketId = _selectedId}); }

protected:
    Task<> OnCreate() override
    {
        _grid->OnCellClicked([this](int index) { OnClickItem(index); });
        // The index is cast straight to ContentType, so the tabs of the layout must stand in the
        // order of that enum.
        _tabs->Initialize(0, [this](int index) { ChangeContentType(static_cast<ContentType>(index)); });
        Keep(AnswerChanges::stored.Subscribe(
            [this]
            {
                // The signal doesn't say what was stored, so the new list is compared with the
                // shown one, counts and texts included. Refilling after every answer would throw
                // the player's selection back to the first entry.
                if (HeldItems::List(_contentType) != _grid->ItemList<Entry>())
                    InitGroupData();
            }));
        InitGroupData();
        co_return;
    }

private:
    void ChangeContentType(ContentType type)
    {
        _contentType = type;
        InitGroupData();
    }

    void InitGroupData()
    {
        _grid->SetItems(HeldItems::List(_contentType));
        _sceneButton->SetActive(_contentType == ContentType::GACHA);

        const bool hasItems = !_grid->ItemList<Entry>().empty();
        _detail->SetActive(hasItems);
        // An empty tab selects nothing, and without this the id from the previous tab would
        // remain.
        _selectedId = 0;
        if (hasItems)
            OnClickItem(0);
    }

    // The index must lie within the grid's present items, which is why InitGroupData passes 0 only
    // when there are some.
    void OnClickItem(int index)
    {
        _grid->UpdateSelection(index);
        const Entry& entry = _grid->GetItem<Entry>(index);
        _selectedId = entry.id;
        _detailIcon->SetData(entry.rewardType, entry.id).Forget();
        _nameText->SetText(entry.name);
        _descriptionText->SetText(entry.description);
        _countText->SetText(entry.number);
        _limitText->SetText(entry.upperLimit);
    }

    ContentType _contentType = ContentType::ITEM;
    // 0 while the tab is empty. On the first two tabs it is no ticket's id, but the button that
    // uses it is hidden there.
    int _selectedId = 0;
};
COMPONENT(ItemListLayoutSceneController, OnClickTransitonButton)
