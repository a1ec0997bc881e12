#pragma once

#include "engine/base/Task.h"

struct DTOEventMesLane;
class BadgeUnit;
class MemberSUnit;

/// What the pages of a lane story event do alike.
namespace MesLanes
{

/// Whatever a jump string has named.
bool IsLaneEvent(int eventId);
/// For a page that can be reached past the event's top: fetches the player's data unless they are this event's already.
Task<> LoadUserInfoIfUnknown(int eventId);
/// The lane's member, or the picture of all its members.
Task<> ShowMembers(MemberSUnit& unit, int eventId, const DTOEventMesLane& lane);
/// "ソラ&ウミ"
std::string MemberNames(const DTOEventMesLane& lane);
/// The name of the movie in which its members wait.
std::string MovieName(int eventId, int laneId);
/// Of the lane that the player follows. Who follows none is asked to choose first.
Task<> OpenStoryPage(int eventId);
/// Shows the number of the terms' rewards that wait, as long as the badge exists.
void KeepChallengeBadge(BadgeUnit& badge, int eventId);

} // namespace MesLanes
