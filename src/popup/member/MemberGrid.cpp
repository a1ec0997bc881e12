/*
 * Shows members in a grid and acts on a click on one of them. SetData turns member ids into items
 * and puts the selected ids into the grid's context, where each cell looks itself up. A click runs
 * from the cell through its item's callback to OnClickMember, which changes the favourite, opens
 * the member's page or alters the selection. The selection is held in _data and copied to the
 * context after each change.
 */
#include "popup/member/MemberGrid.h"

#include "api/userdata/Store.h"
#include "api/userdata/UserLoveRoute.h"
#include "controls/button/BaseButton.h"
#include "controls/list/GridView.h"
#include "controls/text/BaseText.h"
#include "engine/base/ComponentClass.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Member.h"
#include "popup/member/FavoriteMember.h"
#include "rules/MemberUtil.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/page/OpenPage.h"

COMPONENT(MemberGridCell, OnClick)
COMPONENT(MemberTopGridViewScroller)

void MemberGridCell::UpdateContent(const Data& item)
{
    _imageButton->SetDefaultScale({item.scale, item.scale, item.scale});
    GetNode().SetScale(item.scale);

    MemberSUnit::Data unit = item.memberSunit;
    // Read from the context and not from the item, so a refresh can redraw the selection without
    // new items.
    unit.isSelect = std::ranges::count(GetContext().Data<ContextData>().selectedIds, unit.memberId) > 0;
    if (_nameText)
        _nameText->SetText(Master<MemberMasterAccessor>().GetMemberName(unit.memberId));
    _memberSUnit->SetData(std::move(unit)).Forget();
}

void MemberGridCell::OnClick()
{
    // A copy, so that the item outlasts whatever the callback does to the grid.
    const Data item = GetItem();
    if (item.callback)
        item.callback(item.isSelectForSelectionGroup ? item.groupId : item.memberSunit.memberId);
}

void MemberTopGridViewScroller::SetData(Data data)
{
    _data = std::move(data);
    // Texts belong to members by position. With two texts for three members, the third gets an
    // empty one.
    const auto at = [](const std::vector<std::string>& texts, std::size_t i)
    { return i < texts.size() ? texts[i] : ""; };

    std::vector<MemberGridCell::Data> items;
    for (const int memberId : _data.targetMemberIds.empty() ? MemberUtil::GetCurrentMemberIds() : _data.targetMemberIds)
    {
        const auto route = Store<UserLoveRoute>().GetByMemberId(memberId);
        // items.size() is the index of the member being added, as he is not in the list yet.
        items.push_back({.memberSunit = {.memberId = memberId,
                                         .isFavorite = FavoriteMember::Is(memberId),
                                         .showStoryInfo = _data.showStoryInfo,
                                         .showFavoriteIcon = _data.showFavorite,
                                         .routeId = route ? route->releasedLoveRouteId : 0,
                                         .relationTxt = at(_data.relationTextList, items.size()),
                                         .bgImageName = at(_data.bgImageList, items.size())},
                         .scale = _memberUnitScale,
                         .callback = [this](int id) { OnClickMember(id); }});
    }
    // Set before the items, so that the cells find the selection when they are first drawn.
    _gridView->GetContext().Data<MemberGridCell::ContextData>().selectedIds = _data.selectMemberIds;
    _gridView->SetItems(std::move(items));
}

void MemberTopGridViewScroller::ReloadScroll()
{
    _gridView->ReloadData();
}

void MemberTopGridViewScroller::OnClickMember(int memberId)
{
    // Goes before the other cases: while the favourite is gone, a click neither opens a page nor
    // selects.
    if (FavoriteMember::IsGone())
        FavoriteMember::ForceChangeFavoriteMember(memberId).Forget();
    else if (_data.gotoMemberPage)
        OpenPage(LoveMemberMainPageContext{.memberId = memberId});
    else
        Select(memberId);
}

void MemberTopGridViewScroller::Select(int memberId)
{
    std::vector<int>& selected = _data.selectMemberIds;
    // With multiSelect a click toggles: from {3, 5}, a click on 5 leaves {3} and one on 7 gives
    // {3, 5, 7}. Without it, a click on 5 gives {5}, also when 5 was selected already.
    if (!_data.multiSelect)
        selected = {memberId};
    else if (std::erase(selected, memberId) == 0)
        selected.push_back(memberId);

    // The context has its own copy, which must be renewed before the refresh, or the cells would
    // draw the old selection.
    _gridView->GetContext().Data<MemberGridCell::ContextData>().selectedIds = selected;
    _gridView->RefreshView();
    if (_data.callBackMemberSelect)
        _data.callBackMemberSelect(selected);
}
