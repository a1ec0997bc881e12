#include "world/server/subjects/Gacha.h"

#include "api/client/AnswerChanges.h"
#include "api/endpoints/GachaRequests.h"
#include "api/userdata/UserGachaRetry.h"
#include "api/userdata/UserInfo.h"
#include "masterdata/tables/Gacha.h"
#include "masterdata/tables/GachaOddsRarity.h"
#include "masterdata/tables/GachaOddsReward.h"
#include "masterdata/tables/GachaSelectiongroup.h"
#include "masterdata/tables/GachaTutorial.h"
#include "world/server/Handler.h"

namespace server::gacha
{

namespace
{

using Way = UserGacha::GachaDetail;

struct GachaDraws : Record
{
    static constexpr const char* Name = "gacha";
    std::vector<UserGachaCountModel> user_gacha_count;
    std::vector<UserGachaRetryModel> user_gacha_retry; // drawn, and not yet kept
    FIELDS(Record, user_gacha_count, user_gacha_retry)
};

bool IsOffered(Call& call, const DTOGacha& gacha)
{
    const std::string& completedAt = call.User().tutorialCompletedAt;
    if (gacha.type == "Beginner" && call.now > Date(completedAt).AddDays(Constant::BEGINNER_DAY()))
        return false;
    return IsOpen(gacha) && (gacha.type == "Tutorial") == completedAt.empty();
}

void ListGachas(Call& call, GachaInfoResponseData& answer)
{
    for (UserGachaCountModel& count : call.State<GachaDraws>().user_gacha_count)
        if (!count.resetAt.empty()) // a daily one
            Counter(call, count.drawCount, count.resetAt, Reset::AtResetHour);
    for (const DTOGacha& row : Master<GachaMasterAccessor>().All())
        if (IsOffered(call, row))
            answer.gacha.push_back(MakeRow(UserGachaModel::Of(row)));
}

/// Steps are drawn in their order. After the last one a loop begins anew; otherwise the last one repeats.
bool IsDue(Call& call, const Way& way)
{
    if (way.step < 1)
        return true;
    int steps = 0;
    int drawn = 0;
    for (const Way& other : UserGacha::CreateGachaList(way.gachaId))
    {
        steps = std::max(steps, other.step);
        for (const UserGachaCountModel& count : call.State<GachaDraws>().user_gacha_count)
            if (other.step > 0 && count.gachaId == other.gachaId && count.gachaDetailId == other.detailId)
                drawn += count.drawCount;
    }
    return way.step == (way.IsLootStepType() ? drawn % steps + 1 : std::min(drawn + 1, steps));
}

RewardModel Price(const Way& way, bool byTicket)
{
    const bool takesCurrency = !way.IsChoiceType() && way.type != "Premium";
    Require(byTicket ? way.ticketId != 0 : takesCurrency, "この方法では引けません");
    return byTicket ? Good(RewardType::TICKET, way.ticketId, 1) : Gems(way.price, way.isPaid);
}

Goods Drawn(Call& call, const Way& way, const GachaDrawPostData& post, bool isLast)
{
    if (way.IsChoiceType())
        return Known<GachaOddsRewardMasterAccessor>(way.bundleId, post.gachaOddsRewardId).rewards;
    const int groupId =
        way.IsSelectionType() ? Known<GachaSelectiongroupMasterAccessor>(way.gachaId, post.groupId).id : 0;
    return DrawOne(call, isLast && way.specialBundleId ? way.specialBundleId : way.bundleId, groupId);
}

void Draw(Call& call, const GachaDrawPostData& post)
{
    const DTOGacha& gacha = Known<GachaMasterAccessor>(post.gachaId);
    const bool byTicket = RewardType(post.consumeRewardTypeId) == RewardType::TICKET;
    Require(gacha.type != "Tutorial" && IsOffered(call, gacha) && (byTicket || call.now <= Date(gacha.closeAt)),
            "このガチャは終了しました", Code::Closed);
    const std::optional<Way> way = UserGacha::CreateGachaDetail(gacha.id, post.gachaDetailId);
    Require(way && IsDue(call, *way), "この方法では引けません");

    UserGachaCountModel& count = RowOf(call.State<GachaDraws>().user_gacha_count, &UserGachaCountModel::gachaId,
                                       gacha.id, &UserGachaCountModel::gachaDetailId, way->detailId);
    Counter(call, count.drawCount, count.resetAt, way->isDaily ? Reset::AtResetHour : Reset::Never)
        .Add(1, way->numberLimit);
    Take(call, Price(*way, byTicket), Reason::Gacha);

    for (int i = 1; i <= way->times; ++i)
        Grant(call, Drawn(call, *way, post, i == way->times), Reason::Gacha);
    Grant(call, way->rewards, Reason::GachaBonus);
    Report(call, {Did::GachaDraw, way->times, gacha.id});
}

void Redraw(Call& call, const GachaRetryDrawPostData& post, GachaRetryDrawResponseData& answer)
{
    Require(FindRow(call.State<GachaDraws>().user_gacha_retry, &UserGachaRetryModel::gachaId, post.gachaId),
            "引き直せるガチャがありません");
    answer.transactionId = DrawOnTrial(call, post.gachaId, post.gachaDetailId);
}

const Subject subject({.endpoints = {Handles<GachaInfoRequest>(ListGachas), Handles<GachaDrawRequest>(Draw),
                                     Handles<GachaRetryDrawRequest>(Redraw)}});

} // namespace

std::string DrawOnTrial(Call& call, int gachaId, int detailId)
{
    Require(IsOffered(call, Known<GachaMasterAccessor>(gachaId)), "このガチャは終了しました", Code::Closed);
    const DTOGachaTutorial& way = Known<GachaTutorialMasterAccessor>(gachaId, detailId);
    auto& pending = RowOf(call.State<GachaDraws>().user_gacha_retry, &UserGachaRetryModel::gachaId, gachaId);
    Require(way.redraw == 1 || pending.transactionId.empty(), "このガチャは引き直せません");

    pending = {.gachaId = gachaId, .gachaDetailId = detailId, .transactionId = call.NewId()};
    for (int i = 1; i <= way.times; ++i)
    {
        const int bundleId = i == way.times && way.specialBundleId ? way.specialBundleId : way.bundleId;
        for (RewardModel card : DrawOne(call, bundleId, 0).list)
        {
            card.reasonId = std::to_underlying(Reason::Gacha);
            pending.rewardData.push_back(
                {.masterId = card.masterId, .number = card.number, .reasonId = card.reasonId, .type = card.type});
            call.changes->reward.push_back(std::move(card));
        }
    }
    return pending.transactionId;
}

void KeepTrialDraw(Call& call, const std::string& transactionId)
{
    GachaDraws& draws = call.State<GachaDraws>();
    const auto* found = FindRow(draws.user_gacha_retry, &UserGachaRetryModel::transactionId, transactionId);
    Require(found, "このガチャの結果はもうありません");
    const UserGachaRetryModel kept = *found;
    std::erase_if(draws.user_gacha_retry, [&](const auto& row) { return row.gachaId == kept.gachaId; });
    ++RowOf(draws.user_gacha_count, &UserGachaCountModel::gachaId, kept.gachaId, &UserGachaCountModel::gachaDetailId,
            kept.gachaDetailId)
          .drawCount;

    const DTOGachaTutorial& way = Known<GachaTutorialMasterAccessor>(kept.gachaId, kept.gachaDetailId);
    if (way.price > 0)
        Take(call, Gems(way.price, way.isPaid == 1), Reason::Gacha);
    for (const RewardDataModel& card : kept.rewardData)
        Grant(call, Good(RewardType(card.type), card.masterId, card.number), Reason::Gacha);
    Grant(call, way.rewards, Reason::GachaBonus);
    Report(call, {Did::GachaDraw, way.times, kept.gachaId});
}

Goods DrawOne(Call& call, int bundleId, int groupId)
{
    const int rarity =
        call.chance.Draw(Master<GachaOddsRarityMasterAccessor>().All(bundleId), &DTOGachaOddsRarity::rate).rarity;
    const auto weight = [&](const DTOGachaOddsReward& row)
    { return row.rarity == rarity && (groupId == 0 || row.groupId == groupId) ? row.pickupMultiplier : 0; };
    return call.chance.Draw(Master<GachaOddsRewardMasterAccessor>().All(bundleId), weight).rewards;
}

} // namespace server::gacha
