/*
 * Describes a member's stories with their numbering, title, reward and end animation; the
 * accessor's path takes a key to pick the table.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOLoveStory : BaseDto
{
    int episode = 0;
    int number = 0;
    int serialNumber = 0; // counts all stories of the member
    std::string storyTitle;
    std::string reward;
    int endAnimationId = 0;
    FIELDS(BaseDto, episode, number, serialNumber, storyTitle, reward, endAnimationId)
};

class LoveStoryMasterAccessor : public KeyedMasterDataAccessor<DTOLoveStory, "/love/story/{0}">
{
};
