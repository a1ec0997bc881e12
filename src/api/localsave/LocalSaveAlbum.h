/*
 * Holds what the player set in the album: a filter and a sort order for each pair of member and
 * content type, and five separate favourite lists. The public favourite functions each pick one
 * list and hand it to the private Add or Remove, which save only when the list changes. The tab
 * setters find or create their entry and save each time.
 */
#pragma once

#include "api/localsave/Entries.h"
#include "core/corelib/LocalSaveSingleton.h"
#include "core/util/YarboEnum.h"

/// The album's filters and favourites.
struct LocalSaveAlbum : LocalSaveSingleton<LocalSaveAlbum>
{
    static constexpr const char* TypeName = "Data.LocalSaveData.LocalSaveAlbum";

    // memberId and contentType together are the key; Tab keeps one entry for each pair.
    struct TabFilterInfo : Record
    {
        int memberId = 0;
        int contentType = 0; // AlbumContentType
        bool showOnlyFavorite = false;
        // Kept as an int and cast back in GetTabSortType, so renumbering AlbumSortType would
        // change the meaning of stored entries.
        int sortType = static_cast<int>(AlbumSortType::ASCENDING);
        FIELDS(Record, memberId, contentType, showOnlyFavorite, sortType)
    };

    std::vector<TabFilterInfo> tabFilterInfoList;
    // Member and common favourites are kept apart, so the same id can be in one list and not in
    // the other.
    std::vector<int> favoritePhotoMember;
    std::vector<int> favoriteMovieMember;
    std::vector<int> favoriteVoiceMember;
    std::vector<int> favoritePhotoCommon;
    std::vector<int> favoriteMovieCommon;
    FIELDS(Record, tabFilterInfoList, favoritePhotoMember, favoriteMovieMember, favoriteVoiceMember,
           favoritePhotoCommon, favoriteMovieCommon)

    void SetTabShowOnlyFavorite(int memberId, AlbumContentType contentType, bool showOnlyFavorite);
    void SetTabSortType(int memberId, AlbumContentType contentType, AlbumSortType sortType);
    bool IsTabShowOnlyFavorite(int memberId, AlbumContentType contentType) const;
    AlbumSortType GetTabSortType(int memberId, AlbumContentType contentType) const;

    void AddFavoritePhotoMember(int photoId) { Add(favoritePhotoMember, photoId); }
    void RemoveFavoritePhotoMember(int photoId) { Remove(favoritePhotoMember, photoId); }
    bool IsFavoritePhotoMember(int photoId) const { return Entries::Contains(favoritePhotoMember, photoId); }

    void AddFavoriteMovieMember(int movieId) { Add(favoriteMovieMember, movieId); }
    void RemoveFavoriteMovieMember(int movieId) { Remove(favoriteMovieMember, movieId); }
    bool IsFavoriteMovieMember(int movieId) const { return Entries::Contains(favoriteMovieMember, movieId); }

    void AddFavoriteVoiceMember(int voiceId) { Add(favoriteVoiceMember, voiceId); }
    void RemoveFavoriteVoiceMember(int voiceId) { Remove(favoriteVoiceMember, voiceId); }
    bool IsFavoriteVoiceMember(int voiceId) const { return Entries::Contains(favoriteVoiceMember, voiceId); }

    void AddFavoritePhotoCommon(int photoId) { Add(favoritePhotoCommon, photoId); }
    void RemoveFavoritePhotoCommon(int photoId) { Remove(favoritePhotoCommon, photoId); }
    bool IsFavoritePhotoCommon(int photoId) const { return Entries::Contains(favoritePhotoCommon, photoId); }

    void AddFavoriteMovieCommon(int movieId) { Add(favoriteMovieCommon, movieId); }
    void RemoveFavoriteMovieCommon(int movieId) { Remove(favoriteMovieCommon, movieId); }
    bool IsFavoriteMovieCommon(int movieId) const { return Entries::Contains(favoriteMovieCommon, movieId); }

private:
    // Null when the pair has no entry. The pointer goes stale once tabFilterInfoList grows.
    const TabFilterInfo* FindTab(int memberId, AlbumContentType contentType) const;
    TabFilterInfo& Tab(int memberId, AlbumContentType contentType);
    void Add(std::vector<int>& favorites, int id);
    void Remove(std::vector<int>& favorites, int id);
};
