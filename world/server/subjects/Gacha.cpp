#include "masterdata/tables/Gacha.h"
#include "api/endpoints/GachaRequests.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/tables/GachaCommon.h"
#include "masterdata/tables/GachaOddsRarity.h"
#include "masterdata/tables/GachaOddsReward.h"
#include "world/server/Handler.h"

namespace server
{

namespace
{

struct GachaDraws : Record
{
    static constexpr const char* Name = "gacha";
    std::vector<UserGachaCountModel> user_gacha_count;
    FIELDS(Record, user_gacha_count)
};

bool IsOffered(Call& call, const DTOGacha& gacha)
{
    const UserModel& user = call.User();
    if (gacha.type == "Beginner" && call.now >= Date(user.registerTime).AddDays(Constant::BEGINNER_DAY()))
        return false;
    return IsOpen(gacha) && (gacha.type == "Tutorial") == user.tutorialCompletedAt.empty();
}

void ListGachas(Call& call, GachaInfoResponseData& answer)
{
    for (const DTOGacha& row : Master<GachaMasterAccessor>().All())
        if (IsOffered(call, row))
            answer.gacha.push_back(MakeRow<UserGachaModel>({{{}, row.eventId},
                                                            row.id,
                                                            row.groupId,
                                                            row.sort,
                                                            row.type,
                                                            row.name,
                                                            row.description,
                                                            row.isTermHidden,
                                                            row.topMovieName}));
}

/// First the rarity, then one of its rewards.
Goods DrawOne(Call& call, int bundleId)
{
    const int rarity =
        call.chance.Draw(Master<GachaOddsRarityMasterAccessor>().All(bundleId), &DTOGachaOddsRarity::rate).rarity;
    const auto weight = [&](const DTOGachaOddsReward& row) { return row.rarity == rarity ? row.pickupMultiplier : 0; };
    return call.chance.Draw(Master<GachaOddsRewardMasterAccessor>().All(bundleId), weight).rewards;
}

void Draw(Call& call, const GachaDrawPostData& post)
{
    const DTOGacha& gacha = Known<GachaMasterAccessor>(post.gachaId);
    const DTOGachaCommon& way = Known<GachaCommonMasterAccessor>(gacha.id, post.gachaDetailId);
    const bool byTicket = RewardType(post.consumeRewardTypeId) == RewardType::TICKET;
    Require(IsOffered(call, gacha) && (byTicket || call.now <= Date(gacha.closeAt)), "このガチャは終了しました",
            Code::Closed);

    UserGachaCountModel& count = RowOf(call.State<GachaDraws>().user_gacha_count, &UserGachaCountModel::gachaId,
                                       gacha.id, &UserGachaCountModel::gachaDetailId, way.id);
    Counter(call, count.drawCount, count.resetAt, way.isDaily ? Reset::AtResetHour : Reset::Never)
        .Add(1, way.numberLimit);
    Take(call, byTicket ? Good(RewardType::TICKET, way.ticketId, 1) : Gems(way.price, way.isPaid), Reason::Gacha);

    for (int i = 1; i <= way.times; ++i)
        Grant(call, DrawOne(call, i == way.times && way.specialBundleId ? way.specialBundleId : way.bundleId),
              Reason::Gacha);
    SendPresent(call, way.rewards, Reason::GachaBonus);
    Report(call, {Did::GachaDraw, way.times, gacha.id});
}

const Subject subject({.endpoints = {Handles<GachaInfoRequest>(ListGachas), Handles<GachaDrawRequest>(Draw)}});

} // namespace

} // namespace server
