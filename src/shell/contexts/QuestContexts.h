#pragma once

#include "shell/page/BaseUISceneContext.h"

struct DeckSceneContext : BaseUISceneContext
{
    int selectedDeckNo = 0; // whose slot was tapped last
    int selectedIndex = -1;
    FIELDS(BaseUISceneContext, selectedDeckNo, selectedIndex)
};

/// The choice of a deck, before every battle and skip.
struct QuestDeckSceneContext : BaseUISceneContext
{
    BattleStageType stageType = BattleStageType::Normal;
    int memberId = 0;
    int eventId = 0;
    int eventStageType = 0; // a KrsEventStageType or SmrEventStageType
    int battleId = 0;
    int skipCount = 0;      // above 0 the stage is skipped
    int selectedDeckNo = 0; // whose slot was tapped last
    int selectedIndex = -1;
    FIELDS(BaseUISceneContext, stageType, memberId, eventId, eventStageType, battleId, skipCount, selectedDeckNo,
           selectedIndex)
};

struct QuestDetailPageContext : BaseUISceneContext
{
    BattleStageType stageType = BattleStageType::Normal;
    int memberId = 0;
    int battleId = 0;
    int skipCount = 0; // offered again after the deck page
    FIELDS(BaseUISceneContext, stageType, memberId, battleId, skipCount)
};

/// The page writes back what it shows.
struct MaterialQuestMainPageContext : BaseUISceneContext
{
    MEMBER_ENUM(PageType, int, Top = 0, BattleList = 1)

    PageType pageType = PageType::Top;
    int materialQuestId = 0;
    FIELDS(BaseUISceneContext, pageType, materialQuestId)
};

struct InGameTopSceneContext : BaseUISceneContext
{
};

struct QuestMapSceneContext : BaseUISceneContext
{
};

struct QuestListSceneContext : BaseUISceneContext
{
    int spotId = 0;
    int initShowStageId = 0;
    bool canSnap = true;
    FIELDS(BaseUISceneContext, spotId, initShowStageId, canSnap)
};

struct QuestIngameSkipSceneContext : BaseUISceneContext
{
    int eventId = 0;
    int deckNo = 0;
    int spotId = 0;
    int stageId = 0;
    int skipCount = 0;
    FIELDS(BaseUISceneContext, eventId, deckNo, spotId, stageId, skipCount)
};
