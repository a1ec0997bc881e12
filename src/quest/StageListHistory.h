#pragma once

#include "battle/StageKind.h"
#include "shell/contexts/EventContexts.h"
#include "shell/contexts/MemberContexts.h"
#include "shell/contexts/QuestContexts.h"
#include "shell/page/TrimHistory.h"

/// So that the way back from a battle or a skip leads to the page on which the stage was chosen.
inline void TrimHistoryToStageList(StageKind kind)
{
    switch (kind)
    {
    case StageKind::Love:
    case StageKind::Branch:
        return TrimHistoryTo<LoveMemberMainPageContext>();
    case StageKind::Material:
        return TrimHistoryTo<MaterialQuestMainPageContext>();
    case StageKind::SmrQuest:
        return TrimHistoryTo<EventSmrQuestListSceneContext>();
    case StageKind::SmrFlashBattle:
        return TrimHistoryTo<EventSmrFlashBattleDifficutlySelectionContext>();
    case StageKind::KrsQuest:
    case StageKind::KrsDate:
    case StageKind::KrsSpecialDate:
        return TrimHistoryTo<EventKrsQuestListSceneContext>();
    case StageKind::Mes:
        return TrimHistoryTo<EventMesQuestListSceneContext>();
    case StageKind::Unknown:
        return;
    }
}
