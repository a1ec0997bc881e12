#pragma once

#include "api/endpoints/TutorialRequests.h"
#include "core/util/Door.h"
#include "rules/UserStoryData.h"

/// The steps of the tutorial. The server keeps how far the player is.
struct TutorialDefine
{
    static constexpr int QUEST_STAGE_ID = 0;
    static constexpr int GACHA_ID = 10001;
    static constexpr const char* GACHA_TYPE = "Tutorial";
    static constexpr const char* SKILL_MOVIE_NAME = "raw/movie/tutorial/tutorial_mp4";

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

    /// Rows of /tutorial: the step times 100, and a running number.
    enum TutorialId : int
    {
        MYPAGE_LOVE_BUTTON_1 = 603,
        LOVE_MEMBER_NEXT_STORY_BUTTON_1 = 605,
        BATTLE_LIST_BATTLE_1 = 807,
        QUEST_INGAME_TURN1_START_ATTACK = 906,
        QUEST_INGAME_TURN2_START_TURN = 907,
        QUEST_INGAME_TURN2_FOCUS_ATTRIBUTE1 = 910,
        QUEST_INGAME_TURN2_SELECT_MEMBER = 915,
        QUEST_INGAME_TURN2_SELECT_SKILL = 916,
        QUEST_INGAME_TURN2_DECIDE_SKILL = 917,
        QUEST_INGAME_TURN2_START_ATTACK = 918,
        QUEST_INGAME_TURN2_PAUSE_ATTACK = 919,
        QUEST_INGAME_TURN2_RESUME_ATTACK = 920,
        QUEST_INGAME_TURN2_STOPPER_END = 921,
        QUEST_INGAME_TURN2_FOCUS_ATTRIBUTE2 = 922,
        QUEST_INGAME_TURN2_EXPLAIN_MESSAGE = 923,
        QUEST_INGAME_TURN3_TURN_START = 924,
        QUEST_INGAME_TURN3_SELECT_MEMBER = 926,
        QUEST_INGAME_TURN3_SELECT_SKILL = 927,
        QUEST_INGAME_TURN3_DECIDE_SKILL = 928,
        QUEST_INGAME_TURN3_START_ATTACK = 929,
        QUEST_INGAME_RESULT_WAIT = 930,
        LOVE_MEMBER_NEXT_STORY_BUTTON_2 = 1003,
        LOVE_MEMBER_UNLOCK_ROUTE_CONFIRM = 1004,
        GACHA_FIRST_DRAW_CONFIRM = 1204,
        MYPAGE_LOVE_BUTTON_2 = 1504,
    };
};

/// Lays the guide of a step over the page, in place of one that runs.
inline Door<Task<>(int tutorialNo)> startTutorialGuide("startTutorialGuide");

/// Knows which steps are done, and tells the server of new ones.
struct TutorialManager
{
    static bool IsTutorialCleared(int tutorialNo);
    /// Starts the step's guide, unless the step is cleared and not forced. Ends when the guide stands.
    static Task<> PlayTutorial(int tutorialNo, bool isForce = false);
    /// Starts the step after the last one that is cleared. Its first row leads to the page on which it is played.
    static Task<> Resume();
    static Task<Answer<TutorialStepResponse>> UpdateTutorialClear(int tutorialNo, TutorialStepPost postData = {});
    /// Posts the step that a love story of the prologue clears, by `UpdateTutorialClearTask`.
    static Task<bool> UpdateTutorialStoryClear(int episodeId, int number, UserStoryData::ReadInfo readInfo);
};

/// For a step that was refused: leads to the title page, which goes on with the step that is due.
inline Door<void()> leaveRefusedStep("leaveRefusedStep");

/// Posts the step, unless it is cleared. When that is refused, it leaves for the title page and says false.
Task<bool> UpdateTutorialClearTask(int tutorialNo, TutorialStepPost postData = {});
