#pragma once

class Battle;

/// Where the player goes from a battle that is over, or whose start the server has refused.
struct BattleExit
{
    enum class Page
    {
        Result,
        Story, // of the love route; the member's page follows it
        MemberMain,
        Previous,
        MyPage, // which tells that the event is over, with the model's `lastApiErrorCode` and `lastApiErrorMessage`
    };

    Page page = Page::Result;
    int storyId = 0;
    bool isSuccess = false; // which notice the member's page shows after the story

    static BattleExit Of(const Battle& battle);
};
