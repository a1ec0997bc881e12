#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

/// Its id is the rank. After the last regular rank one repeatable row stands for all further ones.
struct DTOEventSmrMemoryrank : BaseDto
{
    int totalExperience = 0; // of the repeatable row: what each further rank takes
    int prizeType = 0;       // 0: none, 1: reward, 2: lotReward, 3: bonusPoint, 4: drawCollectionPhoto
    std::string reward;
    std::string lotReward;
    int bonusPoint = 0;
    int drawCollectionPhoto = 0;
    int pickUpFlag = 0; // 1: shown as the next goal
    int isRepeatable = 0;
    FIELDS(BaseDto, totalExperience, prizeType, reward, lotReward, bonusPoint, drawCollectionPhoto, pickUpFlag,
           isRepeatable)
};

class EventSmrMemoryrankMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventSmrMemoryrank, "/event/smr/{0}/memoryrank">
{
public:
    /// The last regular rank. Throws a std::runtime_error when there is none.
    const DTOEventSmrMemoryrank& GetMax(int eventId);
};
