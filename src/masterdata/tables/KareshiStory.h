/*
 * Describes stories by chapter and order, with a cost and a reward; the path has a placeholder, so
 * a key picks the table.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOKareshiStory : BaseDto
{
    int chapterId = 0;
    int chapterOrder = 0; // from 1
    std::string storyTitle;
    std::string consumeItem;
    std::string reward;
    int endAnimationId = 0;
    FIELDS(BaseDto, chapterId, chapterOrder, storyTitle, consumeItem, reward, endAnimationId)
};

class KareshiStoryMasterAccessor : public KeyedMasterDataAccessor<DTOKareshiStory, "/kareshi/story/{0}">
{
};
