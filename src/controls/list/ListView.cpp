/*
 * Binds typed items to recycled cells. Show puts a set of items in place and hands RecyclingList
 * two callbacks: Welcome ties a new cell to this list, and Fill gives a cell its index and lets it
 * show the item there. The selection lives in the context that the cells share, and a change of it
 * refills those in view.
 */
#include "controls/list/ListView.h"

#include "controls/list/ListCell.h"
#include "engine/base/ComponentClass.h"

#include <fmt/format.h>

COMPONENT(ListView)

void ListView::ReloadData(bool toTop)
{
    Show(_itemList, toTop);
}

void ListView::Show(std::shared_ptr<Items> items, bool toTop)
{
    // Has to be set before SetSource, which may fill cells at once from these items.
    _shownItems = std::move(items);
    const int count = _shownItems ? _shownItems->Count() : 0;
    if (_emptyNode)
        _emptyNode->SetActive(count == 0);
    SetSource({.count = count,
               .fill = [this](Node& cell, int index) { Fill(cell, index); },
               .made = [this](Node& cell) { Welcome(cell); }},
              toTop);
}

void ListView::Welcome(Node& node)
{
    auto* cell = node.Get<ListCellBase>();
    if (!cell)
        return;
    // Comes first, since Appear reads the context through it.
    cell->_list = this;
    cell->Appear();
    cell->Initialize();
}

void ListView::Fill(Node& node, int index)
{
    auto* cell = node.Get<ListCellBase>();
    if (!cell)
        throw std::logic_error("its cell has no ListCell");
    const auto items = _shownItems; // the cell may give the list others while it reads its item
    // Set before ShowItem, which looks its item up by this index.
    cell->_index = index;
    if (index < items->Count()) // else the page is changing its item list
        cell->ShowItem();
}

void ListView::FailOnOtherItems(const std::type_info& asked) const
{
    throw std::logic_error(fmt::format("the items of {} are not of the type {}", GetNode().Path(), asked.name()));
}

void ListView::UpdateSelection(int index)
{
    if (std::exchange(_context.selectedIndex, index) != index)
        RefreshView();
}

void ListView::ScrollTo(int index, double duration, Ease easing, ListAlignment alignment)
{
    ScrollToCell(index, duration, easing, GetAlignment(alignment));
}

void ListView::ScrollToCell(int index, double duration, Ease easing, float alignment)
{
    // Selects the index as it is given; only the jump clamps it to the ends of the list.
    UpdateSelection(index);
    JumpToDataIndex(index, {.alignment = alignment, .seconds = duration, .ease = easing});
}

float ListView::GetAlignment(ListAlignment alignment)
{
    return alignment == ListAlignment::Upper ? 0 : alignment == ListAlignment::Lower ? 1 : 0.5f;
}
