#pragma once

#include <string>

struct BaseDTOChallengeContent;

/// The rules of challenges.
struct ChallengeUtil
{
    /// What there is to do, with the challenge's condition and the count to reach. Empty when the condition names
    /// nothing that the player could know.
    static std::string ConvertedDescription(const BaseDTOChallengeContent& challengeContent,
                                            const std::string& condition, int value);
};
