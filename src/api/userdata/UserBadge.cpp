/*
 * Writes the badge counts into the observed rows of ServerObverver::UserBadge. The class has no
 * fields of its own, so all its instances share that one state. A change always puts a new row in
 * place of the held one.
 */
#include "api/userdata/UserBadge.h"

#include "core/util/YarboEnum.h"

namespace
{
// The field pointer picks which count to change, and the others are carried over. The row is
// copied rather than changed in place, so whoever still holds the former one keeps its counts.
void SetCount(int ChallengeReceivableModel::* field, int count)
{
    ChallengeReceivableModel receivable = *ServerObverver::UserBadge::ChallengeReceivable.Get();
    receivable.*field = count;
    ServerObverver::UserBadge::ChallengeReceivable.Set(MakeRow(receivable));
}
} // namespace

void UserBadge::UpdateHomeBadge(HomeBadgeModel badge)
{
    ServerObverver::UserBadge::Badge.Set(MakeRow(badge));
}

// Replaces all the counts at once, unlike the two setters below.
void UserBadge::UpdateChallengeReceivable(ChallengeReceivableModel receivable)
{
    ServerObverver::UserBadge::ChallengeReceivable.Set(MakeRow(receivable));
}

void UserBadge::SetChallengeReceivable(ChallengeType challengeType, int count)
{
    switch (challengeType)
    {
    case ChallengeType::DAILY:
        return SetCount(&ChallengeReceivableModel::daily, count);
    case ChallengeType::BEGINNER:
        return SetCount(&ChallengeReceivableModel::beginner, count);
    case ChallengeType::COMMON:
        return SetCount(&ChallengeReceivableModel::common, count);
    case ChallengeType::LIMITED:
        return SetCount(&ChallengeReceivableModel::limited, count);
    default:
        return;
    }
}

// COMMON falls to the default here: it has a plain count, but none for completion.
void UserBadge::SetCompleteChallengeReceivable(ChallengeType challengeType, int count)
{
    switch (challengeType)
    {
    case ChallengeType::DAILY:
        return SetCount(&ChallengeReceivableModel::daily_complete, count);
    case ChallengeType::BEGINNER:
        return SetCount(&ChallengeReceivableModel::beginner_complete, count);
    case ChallengeType::LIMITED:
        return SetCount(&ChallengeReceivableModel::limited_complete, count);
    default:
        return;
    }
}

void UserBadge::SetTalkRoomBadgeCount(int /*count*/)
{
    ServerObverver::UserBadge::Badge.Notify();
}
