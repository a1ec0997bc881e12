#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"
#include "engine/base/Cancel.h"
#include "engine/base/Event.h"

enum class StaminaType : int;

/// The player's own record.
struct UserModel : Record
{
    std::string id;
    std::string nickName;
    std::string firstName; // both as the stories say them
    std::string lastName;
    std::string introduction;
    int level = 0;
    int experience = 0;
    int stamina = 0;
    std::string staminaRecoveredAt; // up to when recovered stamina is counted
    std::vector<int> profileCardImageIds;
    std::vector<int> displayMemberIds;
    int status = 0;
    std::string statusChangedAt;
    int statusReason = 0;
    int tutorial = 0;
    std::string tutorialCompletedAt; // empty until then
    int favoriteMemberId = 0;
    std::string supportUserCardId;
    bool isEndChallengeBeginner = false;
    std::string loginAt;
    bool isSpender = false;
    std::string registerTime;
    FIELDS(Record, id, nickName, firstName, lastName, introduction, level, experience, stamina, staminaRecoveredAt,
           profileCardImageIds, displayMemberIds, status, statusChangedAt, statusReason, tutorial, tutorialCompletedAt,
           favoriteMemberId, supportUserCardId, isEndChallengeBeginner, loginAt, isSpender, registerTime)
};

/// The player's record, whose stamina recovers with time, and how much the player holds of anything.
class UserInfo
{
public:
    UserInfo();
    ~UserInfo();
    UserInfo(const UserInfo&) = delete;
    UserInfo& operator=(const UserInfo&) = delete;

    /// Null until the player's data arrived.
    Row<UserModel> user;

    /// The record from before the last answer, to compare levels with. Updates within one second count as one answer.
    Row<UserModel> prevUser;

    Event<const UserInfo&> userInfoObservable;
    Event<int> favoriteMemberIdObservable;
    Event<const std::vector<int>&> profileCardUpdateSubject;
    Observed<int> StaminaCount;

    /// Records without a player id are passed over.
    void Update(const UserModel& data);

    int GetStaminaCount(StaminaType staminaType) const;
    bool IsCompleteTutorial() const { return user && !user->tutorialCompletedAt.empty(); }
    bool IsNotCompleteTutorial() const { return !IsCompleteTutorial(); }

    /// How many the player holds of a reward, and the most that can be held. The type is a Constants::RewardType.
    static int GetUserRewardNumber(int rewardType, int masterId, int eventId = 0);
    static int GetRewardUpperLimit(int rewardType, int masterId, int eventId = 0);

private:
    void RecoverStamina();

    double _prevUserUpdateTime;
    CancelSource _timer;
};
