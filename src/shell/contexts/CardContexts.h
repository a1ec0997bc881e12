#pragma once

#include "shell/page/BaseUISceneContext.h"

struct CardTopSceneContext : BaseUISceneContext
{
};

struct CardListSceneContext : BaseUISceneContext
{
    CardSortType cardSortType = CardSortType::RARITY;
    OrderBy orderBy = OrderBy::DESC;
    std::vector<int> memberIds;
    FIELDS(BaseUISceneContext, cardSortType, orderBy, memberIds)
};

struct CardStorageSceneContext : BaseUISceneContext
{
};

struct CardDetailSceneContext : BaseUISceneContext
{
    MEMBER_ENUM(InitType, int, STATUS = 0, SKILL = 1, COLLECTION = 2)

    int masterCardId = 0;        // the card in front; the page keeps it up to date
    std::vector<int> cardIdList; // to page through
    InitType initType = InitType::STATUS;
    std::function<void()> backbuttonAct; // in place of the step back
    FIELDS(BaseUISceneContext, masterCardId, cardIdList, initType)
};

struct AccessoryTopPageContext : BaseUISceneContext
{
    std::string userAccessoryId; // selected at first; empty for none
    FIELDS(BaseUISceneContext, userAccessoryId)
};
