#pragma once

#include "masterdata/BaseMasterDataAccessor.h"

/// What a member may say on my page.
struct DTOMypageCharacter : BaseDto
{
    int memberId = 0;
    int termId = 0; // 0: while there is no term
    int timeId = 0;
    int storyId = 0; // the latest story read; 0: any
    std::string memberMessage;
    int type = 0; // 1: as a student, else: grown up
    std::string expression;
    int memberVoice = 0;
    FIELDS(BaseDto, memberId, termId, timeId, storyId, memberMessage, type, expression, memberVoice)
};

class MypageCharacterMasterAccessor : public BaseMasterDataAccessor<DTOMypageCharacter, "/mypage/character">
{
public:
    /// A line of the member for now, who was last read of in `latestStoryId`; null when none fits.
    const DTOMypageCharacter* FindLine(int memberId, int latestStoryId);

    /// Any line of the members whose term is current, whatever the time of day. Throws a std::runtime_error
    /// when there is none.
    const DTOMypageCharacter& FindTargetMember(const std::vector<int>& memberIds);

    bool IsBetweenTime(int timeId);
};
