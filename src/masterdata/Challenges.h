#pragma once

#include <vector>

enum class ChallengeType : int;
struct BaseDTOChallenge;
struct BaseDTOChallengeComplete;
struct BaseDTOChallengeDetail;
struct DTOChallengeContent;

/// The rows of one challenge, out of the tables of its kind.
struct ChallengeRows
{
    const BaseDTOChallenge* challenge;
    const DTOChallengeContent* content;
    std::vector<const BaseDTOChallengeDetail*> steps;

    /// Counted from 1; null when there is no such step.
    const BaseDTOChallengeDetail* Step(int step) const;
    int LastStep() const;

    /// Those of a kind that run now. One without its content or a first step is left out.
    static std::vector<ChallengeRows> Running(ChallengeType type);
};

/// What completing all running challenges of a kind gives; null when it gives nothing.
const BaseDTOChallengeComplete* GetChallengeCompleteMaster(ChallengeType type);
