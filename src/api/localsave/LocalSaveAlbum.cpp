/*
 * Keeps one filter entry for each pair of member and content type, next to plain id lists of
 * favourites. Reads go through FindTab and fall back to defaults without adding an entry; writes
 * go through Tab, which creates a missing one, and then save.
 */
#include "api/localsave/LocalSaveAlbum.h"

const LocalSaveAlbum::TabFilterInfo* LocalSaveAlbum::FindTab(int memberId, AlbumContentType contentType) const
{
    for (const TabFilterInfo& tab : tabFilterInfoList)
        if (tab.memberId == memberId && tab.contentType == static_cast<int>(contentType))
            return &tab;
    return nullptr;
}

// The reference holds only until tabFilterInfoList grows again, so use it at once.
LocalSaveAlbum::TabFilterInfo& LocalSaveAlbum::Tab(int memberId, AlbumContentType contentType)
{
    if (const TabFilterInfo* found = FindTab(memberId, contentType))
        return const_cast<TabFilterInfo&>(*found);
    TabFilterInfo& added = tabFilterInfoList.emplace_back();
    added.memberId = memberId;
    added.contentType = static_cast<int>(contentType);
    return added;
}

void LocalSaveAlbum::SetTabShowOnlyFavorite(int memberId, AlbumContentType contentType, bool showOnlyFavorite)
{
    Tab(memberId, contentType).showOnlyFavorite = showOnlyFavorite;
    Save();
}

void LocalSaveAlbum::SetTabSortType(int memberId, AlbumContentType contentType, AlbumSortType sortType)
{
    Tab(memberId, contentType).sortType = static_cast<int>(sortType);
    Save();
}

bool LocalSaveAlbum::IsTabShowOnlyFavorite(int memberId, AlbumContentType contentType) const
{
    const TabFilterInfo* tab = FindTab(memberId, contentType);
    return tab && tab->showOnlyFavorite;
}

AlbumSortType LocalSaveAlbum::GetTabSortType(int memberId, AlbumContentType contentType) const
{
    const TabFilterInfo* tab = FindTab(memberId, contentType);
    // The fallback matches the default in TabFilterInfo; keep the two in step.
    return tab ? static_cast<AlbumSortType>(tab->sortType) : AlbumSortType::ASCENDING;
}

// favorites must be one of this record's own lists, since Save writes this record.
void LocalSaveAlbum::Add(std::vector<int>& favorites, int id)
{
    if (Entries::AddOnce(favorites, id))
        Save();
}

void LocalSaveAlbum::Remove(std::vector<int>& favorites, int id)
{
    if (std::erase(favorites, id) > 0)
        Save();
}
