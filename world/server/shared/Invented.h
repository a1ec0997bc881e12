#pragma once

#include "api/userdata/EventRankingUser.h"
#include "api/userdata/UserAccessory.h"
#include "api/userdata/UserCard.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserSupporter.h"
#include "core/corelib/DateTime.h"

namespace server
{

class Call;

/// One of the other players of the local game. Nothing is kept of them: each is worked out from its number and the
/// calendar's day, so they grow as the days pass and are the same in every game.
struct InventedPlayer
{
    static constexpr int count = 1000;

    UserModel user;
    UserCardModel card;                          // the one that can be borrowed
    std::vector<UserAccessoryModel> accessories; // that it wears

    /// From 1 to count.
    InventedPlayer(const Call& call, int number);
    /// Nothing for an id that is none of theirs.
    static std::optional<InventedPlayer> Find(const Call& call, const std::string& userId);

    SupportersModel AsSupporter() const;
};

/// The dozen who lend the player a card today, most of them near his level.
std::vector<InventedPlayer> Supporters(Call& call);

/// Whose card a post borrows; refuses when there is no such player or the card is not his.
InventedPlayer Supporter(const Call& call, const std::string& supportUserId, int supportCardId);

/// The invented players' standings in a contest, with the player among them.
class Ranking
{
public:
    struct Contest
    {
        int seed;                // another for each event, member and half
        DateTime begin, end;     // points grow between them
        std::int64_t topPoints;  // what the best will have at the end
        double steepness = 0.33; // with it the 10th has about half of that, and the 100th a fifth
    };

    /// A player without points has no place. Of equal points his come first.
    Ranking(Call& call, const Contest& contest, std::int64_t ownPoints);

    int Size() const { return static_cast<int>(_standings.size()); }
    /// From 1; 0 for none.
    int OwnPlace() const { return _ownPlace; }
    /// 0 when nobody has that place.
    std::int64_t PointsAt(int place) const;
    /// The lines from that place on, as far as there are any.
    Rows<EventRankingUserModel> Lines(int firstPlace, int count) const;

private:
    struct Standing
    {
        std::int64_t points;
        int number; // of the invented player; 0 is the player
    };

    Call& _call;
    std::vector<Standing> _standings;
    int _ownPlace = 0;
};

} // namespace server
