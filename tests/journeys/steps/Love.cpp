// The long stretch of a turning point: its talks.

#include "tests/journeys/run/Verb.h"

namespace
{

void AnswerTalk(Player& player, const Step&)
{
    player.Do("wait Talk");
    // At most 120 rounds, each with a wait of 1. Hints appearing ends the loop; if it never does,
    // the taps after the loop are still tried.
    for (int second = 0; second < 120 && !Screen::Find({"Hints"}); ++second)
    {
        if (Screen::Find({"Caret"}))
            for (const char* step : {"tap Input", "tap Answer1", "tap Send"})
                player.Do(step);
        player.Do("wait 1");
    }
    for (const char* step : {"wait 1", "tap Hints", "tap CloseTalk", "wait gone Talk"})
        player.Do(step);
}

const Verb UNNAMED[]{{"answer-talk", AnswerTalk}};

} // namespace
