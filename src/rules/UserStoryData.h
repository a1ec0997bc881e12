#pragma once

#include "core/util/YarboEnum.h"

/// How the last story was read; kept until the next one starts.
class UserStoryData
{
public:
    struct ReadInfo
    {
        StoryType storyType = StoryType::LOVE;
        int skipPosition = 0;      // the steps taken, skipped or not
        int skip = 0;              // 1: ended by skipping
        std::int64_t playTime = 0; // milliseconds
        int onCollection = 0;      // 1: opened from a collection
    };

    static const ReadInfo& GetReadInfo() { return Kept(); }
    static void ClearReadInfo() { Kept() = {}; }
    static void SetReadInfo(StoryType type, int line, bool isSkip, std::int64_t time, bool isCollection)
    {
        Kept() = {type, line, isSkip, time, isCollection};
    }

private:
    static ReadInfo& Kept()
    {
        static ReadInfo readInfo;
        return readInfo;
    }
};
