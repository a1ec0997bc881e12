#pragma once

#include "controls/list/ListView.h"

/// What all cells of a ListView have, whatever they show. Derive from ListCell.
class ListCellBase : public Component
{
public:
    MEMBER_ENUM(CellAnimation, int, NONE = 0, SCALE = 1, FADE = 2)

    /// Of the item that it shows now.
    int Index() const { return _index; }
    bool IsSelected() const { return GetContext().selectedIndex == _index; }
    bool IsInList() const { return static_cast<bool>(_list); }
    ListView& GetList() const { return *_list; }
    ListContext& GetContext() const { return _list->GetContext(); }

    /// For a button of the cell: tells the list's OnCellClicked.
    void OnClickCell();

    CellAnimation animType = CellAnimation::NONE; // how a new cell appears
    float waitTime = 0.05f;                       // after the one before
    float animaTime = 0.2f;
    Ease easeType = Ease::OutBack;
    FIELDS(Component, animType, waitTime, animaTime, easeType)

protected:
    /// Once, before the first item.
    virtual void Initialize() {}

    /// Keeps two fills that wait from overlapping: `const auto lock = co_await LockWait();`
    Semaphore::Wait LockWait() { return _semaphore.Take(); }

private:
    friend class ListView;
    virtual void ShowItem() = 0;
    void Appear();

    Ptr<ListView> _list;
    int _index = -1;
    Semaphore _semaphore;
};

/// Stands on the root of a cell's template and shows one item after another, so it sets all that any item sets.
template<class Item>
class ListCell : public ListCellBase
{
public:
    /// The item that it shows now, in its list.
    Item& GetItem() const { return GetList().template GetItem<Item>(Index()); }

protected:
    virtual void UpdateContent(const Item& item) = 0;

private:
    void ShowItem() final { UpdateContent(GetItem()); }
};

/// A cell whose fill waits. One fill ends before the next begins, and the last item is the one that stays.
template<class Item>
class WaitingListCell : public ListCell<Item>
{
protected:
    virtual Task<> Fill(Item item) = 0;

private:
    void UpdateContent(const Item& item) final { FillInTurn(item, ++_lastTurn).Forget(); }

    Task<> FillInTurn(Item item, int turn)
    {
        const auto lock = co_await this->LockWait();
        if (this->Exists() && turn == _lastTurn)
            co_await Fill(std::move(item));
    }

    int _lastTurn = 0;
};
