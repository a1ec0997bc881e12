#include "masterdata/tables/Campaign.h"
#include "api/endpoints/CampaignRequests.h"
#include "core/corelib/Guid.h"
#include "masterdata/tables/CampaignHonoPresent.h"
#include "masterdata/tables/CampaignLotyCharacter.h"
#include "rules/LotterySchedule.h"
#include "world/server/Handler.h"

namespace server::campaign
{

namespace
{

constexpr int winningPercent = 20;

struct Campaigns : Record
{
    static constexpr const char* Name = "campaigns";
    std::vector<CampaignHonoUserExchangeCounterModel> campaign_hono_user_exchange_counters;
    std::vector<CampaignLotyUserStatusModel> draws;
    std::vector<MiscWinnerModel> outcomes;
    FIELDS(Record, campaign_hono_user_exchange_counters, draws, outcomes)
};

/// One of that kind, from its start until all that follows its play is over.
const DTOCampaign& Enter(int campaignId, std::string_view type)
{
    const DTOCampaign& campaign = Known<CampaignMasterAccessor>(campaignId);
    Require(campaign.type == type, "このキャンペーンは見つかりません");
    Require(IsOnSale(campaign.startAt, campaign.completedAt), "このキャンペーンは期間外です", Code::Closed);
    return campaign;
}

// ---- The exchange ----

void OpenExchange(Call& call, const CampaignPost& post)
{
    Enter(post.campaignId, "hono");
    call.SendAllGoods();
}

/// A member's presents are numbered from 1, in the order in which the page lists them.
void Exchange(Call& call, const CampaignHonoExchangeExecutePost& post)
{
    Enter(post.campaignId, "hono");
    const DTOCampaignHonoPresent& present =
        Known<CampaignHonoPresentMasterAccessor>(post.campaignId, post.memberId, post.exchangeId);

    auto& counters = call.State<Campaigns>().campaign_hono_user_exchange_counters;
    const auto key = [](const auto& row) { return std::tuple(row.campaignId, row.memberId, row.rewardId); };
    const CampaignHonoUserExchangeCounterModel first{
        .campaignId = post.campaignId, .memberId = post.memberId, .rewardId = present.id};
    const auto found = std::ranges::find(counters, key(first), key);
    int& times = (found == counters.end() ? counters.emplace_back(first) : *found).number;
    Require(++times <= present.upperLimit || present.upperLimit == 0, "交換できる回数の上限です", Code::LimitReached);

    Take(call, present.cost);
    Grant(call, present.rewards, Reason::Campaign);
    Report(call, {Did::Exchange, 1, present.id, post.memberId});
}

// ---- The lottery ----

CampaignLotyUserStatusModel& LastDraw(Call& call, int campaignId)
{
    return RowOf(call.State<Campaigns>().draws, &CampaignLotyUserStatusModel::campaignId, campaignId);
}

MiscWinnerModel& Outcome(Call& call, int campaignId)
{
    return RowOf(call.State<Campaigns>().outcomes, &MiscWinnerModel::relationId, campaignId);
}

/// A winner learns where to claim his prize when the draws have ended.
void OpenLottery(Call& call, const CampaignPost& post, CampaignLotyWinnerInfoResponse& answer)
{
    const DTOCampaign& campaign = Enter(post.campaignId, "loty");
    answer.campaign_loty_user_status = LastDraw(call, campaign.id);
    const MiscWinnerModel& outcome = Outcome(call, campaign.id);
    if (!MiscWinner::IsWinner(outcome))
        return;
    answer.misc_winner = outcome;
    if (call.now >= Date(campaign.endAt).AddMinutes(1))
        answer.deliveryUrl = fmt::format("https://example.com/prize/{}/{}", campaign.id, answer.misc_winner.token);
}

/// Who has won stays a winner, with the member with whom he won; what he draws later is blank. Only a win is answered
/// with an outcome: a blank one would take a prize off the page, or the choice of another member.
void Draw(Call& call, const CampaignLotyWinnerCheckPost& post, CampaignLotyWinnerCheckResponse& answer)
{
    const DTOCampaign& campaign = Enter(post.campaignId, "loty");
    Require(Master<CampaignLotyCharacterMasterAccessor>().FindByMemberId(campaign.id, post.memberId),
            "このメンバーは選べません");
    CampaignLotyUserStatusModel& draw = LastDraw(call, campaign.id);
    Require(LotterySchedule(campaign.id).IsCanSrawnLottery(draw.lastCheckedAt), "いまは抽選できません",
            Code::LimitReached);
    draw.lastCheckedAt = call.now.Format();
    answer.campaign_loty_user_status = draw;

    MiscWinnerModel& outcome = Outcome(call, campaign.id);
    if (MiscWinner::IsWinner(outcome) || !call.chance.Percent(winningPercent))
        return;
    outcome.memberId = post.memberId;
    outcome.winningStatus = 1;
    outcome.token = Guid::CreateWithoutHyphens();
    answer.misc_winner = outcome;
}

const Subject subject({.endpoints = {Handles<CampaignHonoExchangeInfoRequest>(OpenExchange),
                                     Handles<CampaignHonoExchangeExecuteRequest>(Exchange),
                                     Handles<CampaignLotyWinnerInfoRequest>(OpenLottery),
                                     Handles<CampaignLotyWinnerCheckRequest>(Draw)}});

} // namespace

} // namespace server::campaign
