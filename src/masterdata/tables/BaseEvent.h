#pragma once

#include "masterdata/BaseDto.h"

// The rows that the kinds of events have in common.

struct BaseDTOEventCollectionPhoto : BaseDto
{
    int collectionPhoto = 0; // the picture's number
    int rate = 0;
    FIELDS(BaseDto, collectionPhoto, rate)
};

/// A reward for reaching a number of event points.
struct BaseDTOEventRewardPoint : BaseDto
{
    int eventPoint = 0;
    std::string rewards;
    int pickUpFlag = 0; // 1: shown as the next goal
    FIELDS(BaseDto, eventPoint, rewards, pickUpFlag)
};

/// A reward for the ranks of a band, both ends included.
struct BaseDTOEventRewardRanking : BaseDto
{
    int rankFrom = 0;
    int rankTo = 0;
    std::string rewards;
    FIELDS(BaseDto, rankFrom, rankTo, rewards)
};

/// A card that earns more event points. Its id is the card's.
struct BaseDTOEventSpecialCard : BaseDto
{
    std::string pointBonus; // "0-10|1-20": the rate in percent for each evolution step
    FIELDS(BaseDto, pointBonus)
};

struct BaseDTOEventStory : BaseDto
{
    int categoryId = 0; // 1: common to all; else the member whose story it is
    std::string storyTitle;
    std::string storyType; // "prologue", "episode" or "epilogue"
    std::string storyName;
    std::string reward;
    FIELDS(BaseDto, categoryId, storyTitle, storyType, storyName, reward)
};

struct BaseDTOEventTips : BaseDto
{
    int category = 0;
    int mustDisplayCategory = 0; // the category for which it opens by itself
    std::string title;
    std::string imageId;
    FIELDS(BaseDto, category, mustDisplayCategory, title, imageId)
};

struct BaseEventItem : BaseDto
{
    std::string type;
    std::string name;
    int rarity = 0;
    int attribute = 0;
    int effect = 0;
    int memberId = 0;
    std::string itemEffect;
    int upperLimit = 0;
    int showInItemList = 0;
    FIELDS(BaseDto, type, name, rarity, attribute, effect, memberId, itemEffect, upperLimit, showInItemList)
};

struct BaseEventSpecialCard : BaseDto
{
    std::string type;
    int cardId = 0;
    int exceed = 0;
    int effect = 0;
    std::string description;
    FIELDS(BaseDto, type, cardId, exceed, effect, description)
};

struct BaseEventSpecialEmblem : BaseDto
{
    std::string type;
    int emblemId = 0;
    int effect = 0;
    std::string description;
    FIELDS(BaseDto, type, emblemId, effect, description)
};

struct BaseEventBoostSpRate : BaseDto
{
    int consumeRate = 0;
    int effect = 0;
    FIELDS(BaseDto, consumeRate, effect)
};
