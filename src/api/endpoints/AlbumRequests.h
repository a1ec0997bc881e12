/*
 * Defines two requests that post a movie's id and a skip number, one for common movies and one for
 * member movies. Both take a plain BaseYarboResponse and add no handling of their own.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"

struct AlbumMovieCommonViewPost : BaseYarboPostBody
{
    int movieCommonId = 0;
    int skip = 0;
    FIELDS(BaseYarboPostBody, movieCommonId, skip)
};

class AlbumMovieCommonViewRequest
    : public BaseYarboStandardRequest<"api/album/movie/common/view", AlbumMovieCommonViewPost, BaseYarboResponse>
{
};

struct AlbumMovieMemberViewPost : BaseYarboPostBody
{
    int movieMemberId = 0;
    int skip = 0;
    FIELDS(BaseYarboPostBody, movieMemberId, skip)
};

class AlbumMovieMemberViewRequest
    : public BaseYarboStandardRequest<"api/album/movie/member/view", AlbumMovieMemberViewPost, BaseYarboResponse>
{
};
