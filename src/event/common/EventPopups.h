// The popups that the pages of several kinds of events open. Each task ends when its popup begins to open.
#pragma once

#include "shell/popup/BasePopup.h"

Task<> ShowEventShopPopup(int eventId);
/// `memberId` is the courted member in the boyfriend ranking event, and 0 in the others.
Task<> ShowEventSpecialBonusPopup(int eventId, int memberId);
/// The missions of the memory-rank point event, whose rewards come with the battles.
Task<> ShowEventChallengePopup(int eventId);
/// Those of the lane story event, whose rewards are received here.
Task<Ptr<BasePopup>> ShowEventMesChallengePopup(int eventId);
