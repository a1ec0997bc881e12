#pragma once

#include "controls/list/RecyclingList.h"

#include <any>
#include <typeinfo>

/// What a list shares with all its cells.
struct ListContext
{
    int selectedIndex = -1;
    int selectedId = -1; // for pages that select by id
    int initCount = -1;  // of the cells that have appeared
    Vec3 scale{1, 1, 1}; // that a new cell grows to
    std::function<void(int index)> onCellClicked;
    std::any contextData;

    /// Whatever else a page tells its cells; made by who asks first.
    template<class T>
    T& Data()
    {
        return contextData.has_value() ? std::any_cast<T&>(contextData) : contextData.emplace<T>();
    }
};

enum class ListAlignment
{
    Upper = 0,
    Middle = 1,
    Lower = 2,
};

/// Items of any one type, each shown by a ListCell of that type: what ScrollRectView and GridView have in common.
class ListView : public RecyclingList
{
public:
    /// Makes these its item list, and shows them.
    template<class Item>
    void SetItems(std::vector<Item> items, bool toTop = true)
    {
        _itemList = std::make_shared<ItemsOf<Item>>(std::move(items));
        ReloadData(toTop);
    }
    /// After a change of an item call RefreshView, after one of their number UpdateData or ReloadData.
    template<class Item>
    std::vector<Item>& ItemList()
    {
        if (!_itemList)
            _itemList = std::make_shared<ItemsOf<Item>>(std::vector<Item>());
        return As<Item>(*_itemList);
    }
    void ReloadData(bool toTop = true);
    void UpdateData() { ReloadData(false); }
    /// Shows others for the time being; the item list stays.
    template<class Item>
    void UpdateData(std::vector<Item> items)
    {
        Show(std::make_shared<ItemsOf<Item>>(std::move(items)), false);
    }
    /// Of those that are shown.
    template<class Item>
    Item& GetItem(int index) const
    {
        return As<Item>(*_shownItems).at(static_cast<std::size_t>(index));
    }
    /// Null beyond the ends.
    template<class Item>
    Item* FindItem(int index) const
    {
        return _shownItems && index >= 0 && index < _shownItems->Count() ? &GetItem<Item>(index) : nullptr;
    }

    ListContext& GetContext() { return _context; }
    void OnCellClicked(std::function<void(int index)> callback) { _context.onCellClicked = std::move(callback); }
    /// The same with a copy of the item, so that the callback may change the list.
    template<class Item>
    void OnItemClicked(std::function<void(Item item)> callback)
    {
        OnCellClicked([this, callback = std::move(callback)](int index) { callback(GetItem<Item>(index)); });
    }

    /// The cells are filled again when it is another one.
    void UpdateSelection(int index);
    // These select too.
    void JumpTo(int index, ListAlignment alignment = ListAlignment::Middle) { ScrollTo(index, 0, {}, alignment); }
    void ScrollTo(int index, double duration, Ease easing, ListAlignment alignment = ListAlignment::Middle);
    void ScrollToCell(int index, double duration, Ease easing, float alignment = 0.5f);
    static float GetAlignment(ListAlignment alignment);

    FIELDS(RecyclingList, _overhang, _emptyNode)

private:
    struct Items
    {
        virtual ~Items() = default;
        virtual int Count() const = 0;
    };
    template<class Item>
    struct ItemsOf final : Items
    {
        explicit ItemsOf(std::vector<Item> items) : items(std::move(items)) {}
        int Count() const override { return static_cast<int>(items.size()); }
        std::vector<Item> items;
    };

    template<class Item>
    std::vector<Item>& As(Items& items) const
    {
        if (typeid(items) != typeid(ItemsOf<Item>))
            FailOnOtherItems(typeid(Item));
        return static_cast<ItemsOf<Item>&>(items).items;
    }
    [[noreturn]] void FailOnOtherItems(const std::type_info& asked) const;
    void Show(std::shared_ptr<Items> items, bool toTop);
    void Welcome(Node& cell);
    void Fill(Node& cell, int index);

    OptionalPtr<Node> _emptyNode; // shown in place of no items

    std::shared_ptr<Items> _itemList;
    std::shared_ptr<Items> _shownItems;
    ListContext _context;
};
