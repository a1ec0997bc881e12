/*
 * Gives the krs events their constants, read by event id and name through the getters of
 * EventConstantMasterAccessor. The names declared here are keys for those getters, not values.
 */
#pragma once

#include "masterdata/tables/EventConstant.h"

struct DTOEventKrsConstant : BaseDTOConstant
{
};

class EventKrsConstantMasterAccessor
    : public EventConstantMasterAccessor<DTOEventKrsConstant, "/event/krs/{0}/constant">
{
public:
    /* Each string must equal the name in the table exactly: a mismatch makes GetIntValue throw,
       but GetStrValue return empty text and GetFloatValue 0. */
    static constexpr const char* EVENT_TOP_NOTATION_ID = "EVENT_TOP_NOTATION_ID";
    static constexpr const char* GAUGE_DATE_MAX = "GAUGE_DATE_MAX";
    static constexpr const char* GAUGE_SPECIALDATE_MAX = "GAUGE_SPECIALDATE_MAX";
    static constexpr const char* RELEASE_DUO_CHANCE_RELATION_ID = "RELEASE_DUO_CHANCE_RELATION_ID";
    static constexpr const char* DUO_CHANGE_STATUS_END = "DUO_CHANGE_STATUS_END";
    static constexpr const char* DUO_CHANCE_TURN_NUMBER = "DUO_CHANCE_TURN_NUMBER";
    static constexpr const char* FIRST_HALF_TOTAL_RANKING_HELP_CATEGORY = "FIRST_HALF_TOTAL_RANKING_HELP_CATEGORY";
    static constexpr const char* TIPS_LOVE_CHOICE = "TIPS_LOVE_CHOICE";
    static constexpr const char* EVENT_JOIN_REWARD = "EVENT_JOIN_REWARD";
};
