#pragma once

#include "api/endpoints/TutorialRequests.h"
#include "rules/UserStoryData.h"

/// The steps of the tutorial. The server keeps how far the player is.
struct TutorialDefine
{
    static constexpr int GACHA_ID = 10001;

    enum TutorialNo : int
    {
        NONE = 0,
        DOWNLOAD = 1,
        STORY_PROLOGUE_1 = 2,
        SELECT_FAVORITE_MEMBER = 3,
        TELEPHONE = 4,
        STORY_PROLOGUE_2 = 5,
        MYPAGE_TO_LOVE = 6,
        STORY_0 = 7,
        MEMBER_PAGE_TO_BATTLE = 8,
        QUEST_INGAME = 9,
        MEMBER_PAGE_TO_STORY = 10,
        STORY_1 = 11,
        GACHA = 12,
        GACHA_COMPLETE = 13,
        SKILL_MOVIE = 14,
        COMPLETE = 15,
    };
};

/// Knows which steps are done, and tells the server of new ones.
struct TutorialManager
{
    static bool IsTutorialCleared(int tutorialNo);
    static Task<Answer<TutorialStepResponse>> UpdateTutorialClear(int tutorialNo, TutorialStepPost postData = {});
    /// Posts the step that a love story of the prologue clears, unless it is cleared.
    static Task<> UpdateTutorialStoryClear(int episodeId, int number, UserStoryData::ReadInfo readInfo);
};
