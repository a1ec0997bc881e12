#pragma once

#include "api/userdata/EventSmrUserGacha.h"
#include "api/userdata/RewardModel.h"

struct DTOEventSmrGacha;
struct DTOEventSmrGachaReward;

/// The rules of the box gacha. A box is a setting of the event, and is drawn from without putting back.
namespace BoxGacha
{

using GachaDetail = EventSmrUserGacha::GachaDetail;

/// Null for an event without one.
const DTOEventSmrGacha* Find(int eventId);

/// Featured ones first.
std::vector<const DTOEventSmrGachaReward*> GetRewards(int eventId, int settingId);
int GetDrawnCount(const DTOEventSmrGachaReward& reward);
int GetMaxNumInBox(int eventId, int settingId);
int GetItemNumInBox(int eventId, int settingId);
/// The box that a reset opens: the same one when it refills itself.
int GetNextBox(int eventId, int settingId);

/// With the usual draw count in place of one that the event lacks: the choice is kept from event to event.
GachaDetail WithKnownDrawCount(GachaDetail gacha);
GachaDetail GetChosenDraw();
GachaDetail CreateOneDrawGachaDetail(GachaDetail gacha);
/// Pieces drawn, and tickets used.
int GetTimes(const GachaDetail& gacha);
int GetTickets(const GachaDetail& gacha);
/// The message that says why this draw cannot be made; 0 when it can.
int WhyNotDraw(const GachaDetail& gacha);

/// One for each kind and id with the numbers added up, by id.
std::vector<RewardModel> DataSort(const std::vector<RewardModel>& rewards);

} // namespace BoxGacha
