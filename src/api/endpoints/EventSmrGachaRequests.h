/*
 * Three calls for the gacha of the smr event: info, draw and reset. Info and reset share an answer
 * that holds the box and its counts, while a draw brings only the counts and the challenge
 * progress. A reset therefore renews everything that info would, and no info request has to follow
 * it.
 */
#pragma once

#include "api/client/BaseYarboStandardRequest.h"
#include "api/endpoints/EventPostData.h"
#include "api/userdata/EventSmrUserGacha.h"
#include "api/userdata/EventSmrUserGachaCount.h"
#include "api/userdata/UserChallengeAchieveKindModels.h"

struct EventSmrGachaResponseData : BaseYarboResponse
{
    EventSmrUserGachaModel event_smr_user_gacha;
    Rows<EventSmrUserGachaCountModel> event_smr_user_gacha_count;
    FIELDS(BaseYarboResponse, event_smr_user_gacha, event_smr_user_gacha_count)
};

class EventSmrGachaInfoRequest
    : public BaseYarboStandardRequest<"api/event/smr/gacha/info", EventPostData, EventSmrGachaResponseData>
{
    void OnYarboReceiveData() override;
};

// Names the setting to draw from and, through drawCountId, an entry for the number of draws rather
// than the number itself.
struct EventSmrGachaDrawPost : BaseYarboPostBody
{
    int eventId = 0;
    int settingId = 0;
    int drawCountId = 0;
    FIELDS(BaseYarboPostBody, eventId, settingId, drawCountId)
};

struct EventSmrGachaDrawResponse : BaseYarboResponse
{
    Rows<EventSmrUserGachaCountModel> event_smr_user_gacha_count;
    // The three challenge lists are plain vectors and the draw's handler stores none of them, so
    // the caller has to read them from the answer.
    std::vector<UserChallengeAchieveCommonModel> user_challenge_achieve_common;
    std::vector<UserChallengeAchieveDailyModel> user_challenge_achieve_daily;
    std::vector<UserChallengeAchieveBeginnerModel> user_challenge_achieve_beginner;
    FIELDS(BaseYarboResponse, event_smr_user_gacha_count, user_challenge_achieve_common, user_challenge_achieve_daily,
           user_challenge_achieve_beginner)
};

/// `reward` in the answer is what was drawn.
class EventSmrGachaDrawRequest
    : public BaseYarboStandardRequest<"api/event/smr/gacha/draw", EventSmrGachaDrawPost, EventSmrGachaDrawResponse>
{
    void OnYarboReceiveData() override;
};

// currentSettingId is the setting being left, not the one to come; the new one is found in the
// answer's event_smr_user_gacha.
struct EventSmrGachaResetPost : BaseYarboPostBody
{
    int eventId = 0;
    int currentSettingId = 0;
    FIELDS(BaseYarboPostBody, eventId, currentSettingId)
};

/// Closes the box and opens the next.
class EventSmrGachaResetRequest
    : public BaseYarboStandardRequest<"api/event/smr/gacha/reset", EventSmrGachaResetPost, EventSmrGachaResponseData>
{
    void OnYarboReceiveData() override;
};
