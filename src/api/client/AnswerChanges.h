#pragma once

#include "api/userdata/CampaignUserItem.h"
#include "api/userdata/ChallengeNoticeModel.h"
#include "api/userdata/EventUserItem.h"
#include "api/userdata/RewardModel.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserCardStorage.h"
#include "api/userdata/UserCurrency.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserItem.h"
#include "api/userdata/UserMedal.h"
#include "api/userdata/UserRecovery.h"
#include "api/userdata/UserSupporter.h"
#include "api/userdata/UserTicket.h"
#include "api/userdata/UserVoice.h"

/// What any answer may tell of the player's data beside its own content: new rows for the stores, and what there is to
/// say of them.
struct AnswerChanges : Record
{
    UserModel user;
    Rows<UserCardModel> user_card;
    Rows<UserCardStorageModel> user_card_storage;
    Rows<UserItemModel> user_item;
    Rows<UserCurrencyModel> user_currency;
    Rows<UserTicketModel> user_ticket;
    Rows<UserRecoveryModel> user_recovery;
    Rows<UserMedalModel> user_medal;
    std::vector<RewardModel> reward;
    Rows<UserAccessoryModel> user_accessory;
    Rows<UserVoiceModel> user_voice;
    std::vector<ChallengeNoticeModel> challenge_notice;
    UserBattleSupportCounterModel user_battle_support_counter;
    Rows<EventUserItemModel> event_user_item;
    Rows<CampaignUserItemModel> campaign_user_item;
    FIELDS(Record, user, user_card, user_card_storage, user_item, user_currency, user_ticket, user_recovery, user_medal,
           reward, user_accessory, user_voice, challenge_notice, user_battle_support_counter, event_user_item,
           campaign_user_item)

    /// Puts the changes into the stores. Nothing is removed from them.
    void UpdateRewardData() const;
    /// All that came with an answer is in its stores. A page that shows what the player holds listens to this, because
    /// presents, missions and whole pages may lie over it for a while.
    static inline Event<> stored;

    void NotifyRewardConverted() const;
    void NotifyAchievedChallenge() const;
};
