#pragma once

#include "api/client/AnswerChanges.h"
#include "api/userdata/UserHistoryCurrencyModel.h"
#include "api/userdata/UserPresent.h"
#include "world/server/Call.h"

namespace server
{

// The states behind Take and Grant. Only those two change how much a player holds.

struct Cards : Record
{
    static constexpr const char* Name = "cards";
    std::vector<UserCardModel> user_card;
    FIELDS(Record, user_card)
};

struct Accessories : Record
{
    static constexpr const char* Name = "accessories";
    std::vector<UserAccessoryModel> user_accessory; // a sold one is erased
    FIELDS(Record, user_accessory)
};

/// Rows stay when they fall to 0, because the game only merges what answers bring.
struct Belongings : Record
{
    static constexpr const char* Name = "belongings";
    std::vector<UserCurrencyModel> user_currency;
    std::vector<UserCardStorageModel> user_card_storage;
    std::vector<UserItemModel> user_item;
    std::vector<UserTicketModel> user_ticket;
    std::vector<UserRecoveryModel> user_recovery;
    std::vector<UserMedalModel> user_medal;
    std::vector<UserVoiceModel> user_voice;
    std::vector<EventUserItemModel> event_user_item;
    std::vector<CampaignUserItemModel> campaign_user_item;
    FIELDS(Record, user_currency, user_card_storage, user_item, user_ticket, user_recovery, user_medal, user_voice,
           event_user_item, campaign_user_item)
};

struct Presents : Record
{
    static constexpr const char* Name = "presents";
    std::vector<UserPresentModel> all; // the oldest first, received ones too
    std::vector<std::string> paid;     // the ids of those that hold paid currency
    FIELDS(Record, all, paid)
};

struct CurrencyHistory : Record
{
    static constexpr const char* Name = "currency history";
    std::vector<UserHistoryCurrencyModel> lines; // the oldest first
    FIELDS(Record, lines)
};

/// The player's card or accessory that has the id; refuses when it is not his. Granting another moves it.
UserCardModel& OwnCard(Call& call, const std::string& userCardId);
UserCardModel& OwnCard(Call& call, int cardId);
UserAccessoryModel& OwnAccessory(Call& call, const std::string& userAccessoryId);

/// The pictures that a card's level and rank have unlocked.
std::vector<int> ImagesOf(const UserCardModel& card);

/// Whether it can still be received.
bool IsWaiting(const Call& call, const UserPresentModel& present);

/// How much he holds of everything, by kind and id: "4-1001".
std::map<std::string, int> AllHoldings(Call& call);

} // namespace server
