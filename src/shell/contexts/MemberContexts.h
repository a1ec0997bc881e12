#pragma once

#include "shell/page/BaseUISceneContext.h"

/// The page writes back what it shows, and so comes back from the history as it was left.
struct LoveMemberMainPageContext : BaseUISceneContext
{
    MEMBER_ENUM(PageType, int, Main = 0, List = 1)
    MEMBER_ENUM(ListType, int, LoveBattle = 0, LoveStory = 1, KareshiStory = 2)

    int memberId = 0; // 0: the one chosen last
    PageType pageType = PageType::Main;
    ListType listType = ListType::LoveBattle;
    QuestDifficulty difficulty = QuestDifficulty::NORMAL;
    bool shouldShowFailedStoryNotice = false; // once, after a branch battle
    bool shouldShowSuccessStoryNotice = false;
    FIELDS(BaseUISceneContext, memberId, pageType, listType, difficulty, shouldShowFailedStoryNotice,
           shouldShowSuccessStoryNotice)
};

/// The turning point of a route.
struct LoveChoicePageContext : BaseUISceneContext
{
    int memberId = 0;
    int routeId = 0;
    FIELDS(BaseUISceneContext, memberId, routeId)
};

struct MemberSceneContext : BaseUISceneContext
{
    int memberId = 0; // in focus at first; 0: the one chosen last
    FIELDS(BaseUISceneContext, memberId)
};

struct AlbumTopPageContext : BaseUISceneContext
{
};

struct AlbumCollectionTopContext : BaseUISceneContext
{
    MEMBER_ENUM(PageType, int, Card = 0, Voice = 1)

    int memberId = 0;
    float scrollPosition = 0;
    PageType pageType = PageType::Card;
    FIELDS(BaseUISceneContext, memberId, scrollPosition, pageType)
};
