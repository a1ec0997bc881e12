/*
 * Pairs each promotion answer of a krs event with its rewards, in one table for each event.
 */
#pragma once

#include "masterdata/KeyedMasterDataAccessor.h"

struct DTOEventKrsPromotionAnswer : BaseDto
{
    std::string answer;
    std::string rewards;
    FIELDS(BaseDto, answer, rewards)
};

class EventKrsPromotionAnswerMasterAccessor
    : public KeyedMasterDataAccessor<DTOEventKrsPromotionAnswer, "/event/krs/{0}/promotion/answer">
{
};
