/*
 * Decides which gachas are listed and until when, what a draw costs, and what the draw scenes
 * show. Listed rests on IsExpired, which asks for tickets first and then for the closing time, so
 * its answer changes with the clock and the stores and has to be asked for again. Pay, FakeRarity
 * and IntroductionMovie depend on their arguments alone; the caller supplies the random chance.
 */
#include "gacha/rules/GachaRules.h"

#include "api/localsave/LocalSaveGacha.h"
#include "api/userdata/UserGachaCount.h"
#include "api/userdata/UserInfo.h"
#include "api/userdata/UserTicket.h"
#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/Constant.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/tables/Card.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaSelectiongroup.h"
#include "rules/DataConvertUtil.h"

using Constants::RewardType;

namespace GachaRules
{

namespace
{
bool HasTicket(int gachaId)
{
    return !Store<UserTicket>().GetTicketList(gachaId).empty();
}

bool IsListed(const UserGachaModel& gacha)
{
    return (!IsTicketGacha(gacha.type) || HasTicket(gacha.id)) &&
           !Store<UserGachaCount>().IsBeginnerGachaDone(gacha.id) && !IsExpired(gacha.id);
}

bool TakesTicket(int gachaId, int ticketId)
{
    // The details can be null for a gacha, which then takes no ticket.
    const auto* details = Store<UserGacha>().GetGachaDetails(gachaId);
    return details && std::ranges::find(*details, ticketId, &GachaDetail::ticketId) != details->end();
}
} // namespace

DateTime CloseAt(const DTOGacha& gacha)
{
    const UserInfo& info = Store<UserInfo>();
    // Until the tutorial is complete a beginners' gacha uses its closeAt like any other;
    // tutorialCompletedAt is read only after that check.
    if (gacha.type == "Beginner" && info.IsCompleteTutorial())
        return DateUtil::StringToDateTime(info.user->tutorialCompletedAt).AddDays(Constant::BEGINNER_DAY());
    return DateUtil::StringToDateTime(gacha.closeAt);
}

bool IsClosed(int gachaId)
{
    return GameClock::Now() > CloseAt(Master<GachaMasterAccessor>().Require(gachaId));
}

bool IsExpired(int gachaId)
{
    if (!HasTicket(gachaId))
        return IsClosed(gachaId);
    // If closeAt is the 10th and endAt the 20th, then on the 15th the gacha is expired without a
    // ticket but not with one.
    return GameClock::Now() > DateUtil::StringToDateTime(Master<GachaMasterAccessor>().Require(gachaId).endAt);
}

Rows<UserGachaModel> Listed()
{
    Rows<UserGachaModel> gachas = Store<UserGacha>().UserGachaModels();
    std::erase_if(gachas, [](const auto& gacha) { return !IsListed(*gacha); });
    // The highest sort value comes first, and equal values keep the order of the store.
    std::ranges::stable_sort(gachas, std::greater(), [](const auto& gacha) { return gacha->sort; });
    return gachas;
}

int FirstInFocus(const Rows<UserGachaModel>& gachas, int gachaId, int ticketId)
{
    // A ticketId of 0 or less matches nothing, which leaves the choice to the gacha id.
    auto found =
        std::ranges::find_if(gachas, [&](const auto& one) { return ticketId > 0 && TakesTicket(one->id, ticketId); });
    if (found == gachas.end())
        found = std::ranges::find(gachas, gachaId, [](const auto& one) { return one->id; });
    // An empty list gives 0 too, so check for that before using the result as an index.
    return found == gachas.end() ? 0 : static_cast<int>(found - gachas.begin());
}

bool LacksSelection(int gachaId)
{
    // A group that is not found and a group without members both count as lacking.
    return Master<GachaMasterAccessor>().Require(gachaId).type == "Selection" &&
           MembersOfGroup(gachaId, LocalSaveGacha::Instance().GetSelectGroupId(gachaId)).empty();
}

std::vector<int> MembersOfGroup(int gachaId, int groupId)
{
    const auto* group = Master<GachaSelectiongroupMasterAccessor>().Find(gachaId).Find(groupId);
    return group ? Cells::Ints(group->memberIds, '|') : std::vector<int>();
}

int DisplayTicketId(int times)
{
    return times == 10 ? Constant::GACHA_TICKET_TEN_DISPLAY_ID() : Constant::GACHA_TICKET_ONE_DISPLAY_ID();
}

Payment Pay(const GachaDetail& detail, int paid, int free)
{
    // With price 300, free 200 and paid 500, free drops to 0 and paid to 400. For a paid-only draw
    // with free 500 and paid 100, the total is 300 yet paid is -200, which is why IsEnough looks
    // at paid and not at the total.
    const int fromFree = detail.isPaid ? 0 : std::min(free, detail.price);
    return {.total = paid + free - detail.price, .paid = paid - (detail.price - fromFree), .free = free - fromFree};
}

bool CanDrawAgain(const GachaDetail& detail)
{
    // A numberLimit of 0 means no limit, so the remaining count is not asked for.
    if (detail.IsChoiceType() || (detail.numberLimit > 0 && detail.DrawableCount() < 1))
        return false;
    // A ticket draw depends on the tickets held, not on the closing time.
    return detail.UseTicket() ? Store<UserTicket>().GetUserTicketCount(detail.ticketId) > 0 : !IsClosed(detail.gachaId);
}

std::vector<DrawnCard> DrawnCards(const std::vector<RewardModel>& rewards)
{
    std::vector<DrawnCard> cards;
    for (const RewardModel& reward : rewards)
    {
        const auto type = static_cast<RewardType>(reward.type);
        // An item names the card it was made from in masterIdConverted; its own masterId is the
        // item's.
        const int cardId = type == RewardType::CARD   ? reward.masterId
                           : type == RewardType::ITEM ? reward.masterIdConverted
                                                      : 0;
        if (reward.reasonId == RESON_GACHA && Master<CardMasterAccessor>().IsExistsId(cardId))
            cards.push_back({cardId, type == RewardType::ITEM});
    }
    return cards;
}

int FakeRarity(int rarity, int index, int chance)
{
    const int lowest = index < 9 ? 1 : 2; // the tenth card is known to be an SR at least
    // From 30 up the card shows its true rarity. Below that, rarity 3 shows as 2 from 10 to 29 and
    // as the lowest from 0 to 9, while rarity 2 shows as the lowest throughout; at index 9 that is
    // 2, its own.
    if (chance >= 30 || (rarity != 2 && rarity != 3))
        return rarity;
    return rarity == 3 && chance >= 10 ? 2 : lowest;
}

int IntroductionMovie(bool hasSSRCard, bool hasSRCard, int chance)
{
    if (hasSSRCard)
    {
        constexpr std::array lastChanceOfMovie{4, 14, 54, 64, 89};
        // The index of the first bound that is not below the chance: 4 gives movie 0, 5 gives 1,
        // 54 gives 2, and 90 or more passes every bound and gives 5.
        return static_cast<int>(std::ranges::lower_bound(lastChanceOfMovie, chance) - lastChanceOfMovie.begin());
    }
    if (!hasSRCard || chance <= 9)
        return 0;
    // Movies 2, 4 and 5 therefore appear only when there is an SSR card.
    return chance <= 79 ? 1 : 3;
}

} // namespace GachaRules
