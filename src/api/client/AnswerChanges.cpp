/*
 * Carries the changes that came with an answer into the stores, one for each kind of row, and
 * publishes what the player should hear of. The stores are filled first and "stored" follows;
 * converted rewards and challenge steps are separate calls, which only read their own lists. A
 * challenge step is traced through the master tables, from detail to challenge to content, before
 * its text can be made.
 */
#include "api/client/AnswerChanges.h"

#include "api/client/Notices.h"
#include "api/userdata/ChallengeUtil.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Master.h"
#include "masterdata/tables/ChallengeBeginner.h"
#include "masterdata/tables/ChallengeBeginnerDetail.h"
#include "masterdata/tables/ChallengeCommon.h"
#include "masterdata/tables/ChallengeCommonDetail.h"
#include "masterdata/tables/ChallengeContent.h"
#include "masterdata/tables/ChallengeDaily.h"
#include "masterdata/tables/ChallengeDailyDetail.h"
#include "masterdata/tables/ChallengeLimited.h"
#include "masterdata/tables/ChallengeLimitedDetail.h"
#include "masterdata/tables/Message.h"

namespace
{
/// Tells of the steps of one kind. One that the tables do not know is passed over.
template<class DetailAccessor, class ChallengeAccessor>
void NotifyChallengeIfExist(const std::vector<ChallengeNoticeModel>& notices, ChallengeType type, int titleMessage)
{
    for (const ChallengeNoticeModel& notice : notices)
    {
        // Steps of all kinds stand in one list, while the ids are looked up in the tables of a
        // single kind. Without this check, an id of another kind could hit an unrelated row.
        if (notice.ChallengeType != NameOf(type))
            continue;
        // Each lookup depends on the one before. A miss leaves null, which runs through to the
        // last check, so that no notice is published for the step.
        const auto* detail = Master<DetailAccessor>().Find(notice.ChallengeDetailId);
        const auto* challenge = detail ? Master<ChallengeAccessor>().Find(detail->GetChallengeId()) : nullptr;
        const auto* content =
            challenge ? Master<ChallengeContentMasterAccessor>().Find(challenge->challengeContentId) : nullptr;
        if (content)
            Messages<ChallengeNotice>().Publish(
                {Message(titleMessage),
                 ChallengeUtil::ConvertedDescription(*content, challenge->condition, detail->value)});
    }
}
} // namespace

void AnswerChanges::UpdateRewardData() const
{
    Store<UserInfo>().Update(user);
    Store<UserCardStorage>().Update(user_card_storage, false);
    Store<UserCard>().Update(user_card, false);
    Store<UserItem>().Update(user_item, false);
    Store<UserCurrency>().UpdateCurrency(user_currency);
    Store<UserTicket>().Update(user_ticket, false);
    Store<UserRecovery>().Update(user_recovery, false);
    Store<UserMedal>().Update(user_medal, false);
    Store<UserVoice>().Update(user_voice, false);
    Store<UserAccessory>().Update(user_accessory, false);
    Store<UserSupporter>().UpdateUserBattleSupportCounter(user_battle_support_counter);
    Store<EventUserItem>().Update(event_user_item);
    Store<CampaignUserItem>().Update(campaign_user_item, false);
    // Comes last, so that a listener finds all the stores above filled, whichever of them it
    // reads.
    stored.Publish();
}

void AnswerChanges::NotifyRewardConverted() const
{
    // One notice goes out for each converted reward, in the order of the list: of three with
    // typeConverted 0, 2 and 0, only the second is told of.
    for (const RewardModel& one : reward)
        if (one.typeConverted != 0)
            Messages<RewardConvertedNotice>().Publish({one});
}

void AnswerChanges::NotifyAchievedChallenge() const
{
    if (challenge_notice.empty())
        return;
    // One pass for each kind, so notices come out by kind and not in the order of the list: a
    // daily step that stands before a common one is told after it. A new kind of challenge needs a
    // pass of its own here, or its steps stay silent.
    NotifyChallengeIfExist<ChallengeBeginnerDetailMasterAccessor, ChallengeBeginnerMasterAccessor>(
        challenge_notice, ChallengeType::BEGINNER, Msg::CHALLENGE_NOTICE_BEGINNER);
    NotifyChallengeIfExist<ChallengeCommonDetailMasterAccessor, ChallengeCommonMasterAccessor>(
        challenge_notice, ChallengeType::COMMON, Msg::CHALLENGE_NOTICE_COMMON);
    NotifyChallengeIfExist<ChallengeDailyDetailMasterAccessor, ChallengeDailyMasterAccessor>(
        challenge_notice, ChallengeType::DAILY, Msg::CHALLENGE_NOTICE_DAILY);
    NotifyChallengeIfExist<ChallengeLimitedDetailMasterAccessor, ChallengeLimitedMasterAccessor>(
        challenge_notice, ChallengeType::LIMITED, Msg::CHALLENGE_NOTICE_LIMITED);
}
