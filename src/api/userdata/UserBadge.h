#pragma once

#include "api/userdata/UserChallenge.h"
#include "engine/base/Event.h"

struct HomeBadgeModel : Record
{
    int presentCount = 0; // presents that wait
    FIELDS(Record, presentCount)
};

/// The counts on my page's badges, which stand in ServerObverver::UserBadge.
class UserBadge
{
public:
    void UpdateHomeBadge(HomeBadgeModel badge);
    void UpdateChallengeReceivable(ChallengeReceivableModel receivable);

    /// Sets one count and tells of it even if it is the same. Kinds without such a count change nothing.
    void SetChallengeReceivable(ChallengeType challengeType, int count);
    void SetCompleteChallengeReceivable(ChallengeType challengeType, int count);

    /// Only tells of the badge again: it has no such count.
    void SetTalkRoomBadgeCount(int count);
};

namespace ServerObverver
{
/// Neither is ever null.
struct UserBadge
{
    inline static Observed<Row<HomeBadgeModel>> Badge{MakeRow<HomeBadgeModel>()};
    inline static Observed<Row<ChallengeReceivableModel>> ChallengeReceivable{MakeRow<ChallengeReceivableModel>()};
};
} // namespace ServerObverver
