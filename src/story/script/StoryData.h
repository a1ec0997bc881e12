/*
 * Holds the data that a story script is made of: the actions, a few fixed values, the row itself
 * and a person seen in it. Each cell has a default, and an empty text means that the row says
 * nothing about it.
 */
#pragma once

#include "engine/base/Record.h"

// The tens group the slides and the last digit gives the side: 11 comes in at the left, 21 leaves
// there.
NAMED_ENUM(StoryAction, int, NONE = 0, FADE_IN = 1, FADE_OUT = 2, SHAKE = 3, JUMP = 4, SLIDE_IN_BOTTOM = 10,
           SLIDE_IN_LEFT = 11, SLIDE_IN_RIGHT = 12, SLIDE_OUT_BOTTOM = 20, SLIDE_OUT_LEFT = 21, SLIDE_OUT_RIGHT = 22)

namespace StoryConst
{
inline constexpr const char* ANIMATION_VIBE = "vibe";
inline constexpr int BG_EFFECT_PHONE_MODE = 19000;
inline constexpr int BG_EFFECT_STAMP = 33000;
inline constexpr std::size_t MAX_CHOICE_COUNT = 3;
} // namespace StoryConst

/// A row of a script: one step of a story. src/story/README.md tells what the cells mean.
struct StoryData : Record
{
    // Jumps look rows up by this id. It must be at least 1, because StoryReading uses 0 for no
    // row.
    int id = 0;
    std::string name;
    std::string message;
    int messageAction = 0;
    std::string frontImg;
    std::string frontImgShow; // not read
    std::string chara1;
    int chara1Action = 0;
    std::string chara2;
    int chara2Action = 0;
    std::string chara3;
    int chara3Action = 0;
    std::string chara4;
    int chara4Action = 0;
    std::string bg;
    int bgAction = 0;
    std::string bgEffectFront;
    std::string bgEffectBack;
    std::string voice;
    std::string bgm;
    std::string se;
    std::string movie;
    std::string zoom;
    std::string frontImgXy;
    // Any text here marks the row as a question, to which a step back may return.
    std::string choice;
    std::string gotoId;
    FIELDS(Record, id, name, message, messageAction, frontImg, frontImgShow, chara1, chara1Action, chara2, chara2Action,
           chara3, chara3Action, chara4, chara4Action, bg, bgAction, bgEffectFront, bgEffectBack, voice, bgm, se, movie,
           zoom, frontImgXy, choice, gotoId)
};

/// Somebody who is seen in a row.
struct CharaSet
{
    bool isMovie = false;
    std::string assetName;
    StoryAction action = StoryAction::NONE;
};
