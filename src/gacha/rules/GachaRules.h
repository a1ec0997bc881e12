#pragma once

#include "api/userdata/RewardModel.h"
#include "api/userdata/UserGacha.h"

struct DTOGacha;
using GachaDetail = UserGacha::GachaDetail;

/// What the gacha pages decide, apart from how they show it.
namespace GachaRules
{

/// The `reasonId` of what was drawn, and of what came with it.
inline constexpr int RESON_GACHA = 4;
inline constexpr int RESON_GACHA_BONUS = 9;

/// Drawn with a ticket only, and listed only while the player holds one.
inline bool IsTicketGacha(std::string_view type)
{
    return type == "Premium" || type == "Choice";
}

/// Until when it can be drawn for currency. A beginners' gacha counts its days from the end of the tutorial.
DateTime CloseAt(const DTOGacha& gacha);
bool IsClosed(int gachaId);

/// Closed, unless the player holds tickets for it: those are good until its `endAt`.
bool IsExpired(int gachaId);

/// The gachas of the banner strip, in its order.
Rows<UserGachaModel> Listed();

/// The index of the first one that takes the ticket, else of the one with that id, else 0.
int FirstInFocus(const Rows<UserGachaModel>& gachas, int gachaId, int ticketId);

/// A selection gacha whose member or group has yet to be chosen.
bool LacksSelection(int gachaId);
std::vector<int> MembersOfGroup(int gachaId, int groupId);

/// The ticket whose picture stands for all that draw so many cards.
int DisplayTicketId(int times);

/// What is left after paying. Free currency goes first, unless the draw takes paid currency only.
struct Payment
{
    int total = 0;
    int paid = 0; // below 0 by what is lacking
    int free = 0;
    bool IsEnough() const { return paid >= 0; }
};
Payment Pay(const GachaDetail& detail, int paid, int free);

/// Whether the result page offers this draw.
bool CanDrawAgain(const GachaDetail& detail);

/// The cards among the rewards of a draw, in their order; also those that the server turned into an item.
struct DrawnCard
{
    int cardId = 0;
    bool isConverted = false;
};
std::vector<DrawnCard> DrawnCards(const std::vector<RewardModel>& rewards);

/// The rarity that the card at an index pretends to have until it is opened. `chance` is from 0 to 99.
int FakeRarity(int rarity, int index, int chance);

/// The number of the movie that opens a draw. `chance` is from 1 to 100.
int IntroductionMovie(bool hasSSRCard, bool hasSRCard, int chance);

} // namespace GachaRules
