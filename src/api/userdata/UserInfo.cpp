/*
 * Holds the player's current row, replaces it when the server sends a new one, and raises stamina
 * between those updates from a timer that ticks each second. Both paths end in RecoverStamina,
 * which publishes the stamina count. Update also tells observers of the new row and copies some
 * settings to local storage. The reward functions answer from other stores and master tables how
 * many of a reward the player has and may have.
 */
#include "api/userdata/UserInfo.h"

#include "api/localsave/LocalSaveSetting.h"
#include "api/localsave/LocalSaveUser.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/StaminaUtil.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserMedal.h"
#include "api/userdata/UserRecovery.h"
#include "api/userdata/UserTicket.h"
#include "core/util/Constants.h"
#include "core/util/GameClock.h"
#include "core/util/YarboEnum.h"
#include "engine/base/Wait.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Currency.h"
#include "masterdata/tables/Item.h"
#include "masterdata/tables/Recovery.h"
#include "masterdata/tables/RewardType.h"
#include "masterdata/tables/Ticket.h"

using Constants::RewardType;

namespace
{
Task<> EverySecond(std::function<void()> call, CancelToken token)
{
    // The loop has no exit of its own and relies on the token to end it. The wait comes first, so
    // the first call is a second after the start.
    while (true)
    {
        co_await Delay(1, TimeKind::Real, token);
        call();
    }
}

template<class Accessor>
int UpperLimit(int masterId)
{
    const auto* row = Master<Accessor>().Find(masterId);
    return row ? row->upperLimit : 0;
}

int CardCount(int cardId)
{
    const auto stored = Store<UserCardStorage>().GetByMasterId(cardId);
    // The first copy is a card of its own and further ones are a number in storage: 3 stored plus
    // the owned card make 4.
    return (stored ? stored->number : 0) + (Store<UserCard>().GetCardByCardId(cardId) ? 1 : 0);
}
} // namespace

UserInfo::UserInfo() : _prevUserUpdateTime(Clock::Now())
{
    EverySecond([this] { RecoverStamina(); }, _timer.Token()).Forget();
}

UserInfo::~UserInfo()
{
    // The timer's callback holds a plain pointer to this object, so it has to stop before the
    // object is gone.
    _timer.Cancel();
}

void UserInfo::Update(const UserModel& data)
{
    if (data.id.empty())
        return;
    // Updates in quick succession keep the same prevUser, so it shows the state from before the
    // burst. After a snapshot at 10.0, an update at 10.8 keeps it and one at 11.2 takes a new one.
    if (Clock::Now() - _prevUserUpdateTime > 1)
    {
        prevUser = user;
        _prevUserUpdateTime = Clock::Now();
    }
    // Set before publishing, so that observers who read user get the new row.
    user = MakeRow(data);
    userInfoObservable.Publish(*this);
    if (!prevUser || prevUser->favoriteMemberId != data.favoriteMemberId)
        favoriteMemberIdObservable.Publish(data.favoriteMemberId);
    profileCardUpdateSubject.Publish(data.profileCardImageIds);
    RecoverStamina();

    LocalSaveSetting& setting = LocalSaveSetting::Instance();
    // Compared first, so that the settings are written only when the favourite changed.
    if (setting.favoriteMemberId != data.favoriteMemberId)
    {
        setting.favoriteMemberId = data.favoriteMemberId;
        setting.Save();
    }
    LocalSaveUser::Instance().SaveUserData(data.id, data.nickName);
}

void UserInfo::RecoverStamina()
{
    if (!user)
        return;
    if (const int recovered = StaminaUtil::CheckStaminaRecovery(); recovered > 0)
    {
        // A changed copy replaces the row instead of editing it, since prevUser may have been
        // assigned from the same one.
        UserModel now = *user;
        const int max = StaminaUtil::GetMaxAutoRecoveryStaminaValue();
        // The time moves on only by the points gained, so a started interval isn't lost. At 300
        // seconds a point, 2 points move it by 600 seconds and the rest counts towards the next.
        const DateTime counted = StaminaUtil::GetLastStaminaRecoveryTime().AddSeconds(
            std::int64_t{recovered} * StaminaUtil::GetAutoRecoveryStaminaPerTime());
        // With 98 points, 5 recovered and a maximum of 100, the result is 100 and the surplus is
        // dropped. The time is then set to now, so that later recovery doesn't count from before
        // the bar was full.
        const bool isFull = now.stamina + recovered >= max;
        now.stamina = isFull ? max : now.stamina + recovered;
        now.staminaRecoveredAt = (isFull ? GameClock::Now() : counted).Format();
        user = MakeRow(std::move(now));
    }
    // Also set when nothing was recovered, which brings the server's stamina from Update to the
    // observers.
    StaminaCount.Set(user->stamina);
}

int UserInfo::GetStaminaCount(StaminaType staminaType) const
{
    return user && staminaType == StaminaType::STAMINA ? user->stamina : 0;
}

int UserInfo::GetUserRewardNumber(int rewardType, int masterId, int eventId)
{
    switch (static_cast<RewardType>(rewardType))
    {
    case RewardType::CURRENCY:
        // Paid and free currency together; masterId plays no part here, and eventId matters only
        // for event items.
        return Store<UserCurrency>().GetTotalCurrency();
    case RewardType::CARD:
        return CardCount(masterId);
    case RewardType::RECOVERY:
        return Store<UserRecovery>().GetCount(masterId);
    case RewardType::ITEM:
        return Store<UserItem>().GetNumberByItemId(masterId);
    case RewardType::ACCESSORY:
        return Store<UserAccessory>().GetNumberByMasterId(masterId);
    case RewardType::TICKET:
        return Store<UserTicket>().GetUserTicketCount(masterId);
    case RewardType::MEDAL:
        return Store<UserMedal>().GetUserMedalCount(masterId);
    case RewardType::EVENTITEM:
        return Store<EventUserItem>().GetNumberByItemId(eventId, masterId);
    default:
        return 0;
    }
}

int UserInfo::GetRewardUpperLimit(int rewardType, int masterId, int /*eventId*/)
{
    const DTORewardType* kind = Master<RewardTypeMasterAccessor>().Find(rewardType);
    if (!kind)
        return 0;
    // The kind is chosen by the table's type text, not by the enum. A result of 0 can mean an
    // unknown kind, a missing row or a kind not handled here, so it can't be read as a limit of
    // zero.
    if (kind->type == "Currency")
        return UpperLimit<CurrencyMasterAccessor>(masterId);
    if (kind->type == "Card")
        return 1;
    if (kind->type == "Item")
        return UpperLimit<ItemMasterAccessor>(masterId);
    if (kind->type == "Ticket")
        return UpperLimit<TicketMasterAccessor>(masterId);
    if (kind->type == "Recovery")
        return UpperLimit<RecoveryMasterAccessor>(masterId);
    return 0;
}
