#include "api/endpoints/PresentRequests.h"
#include "world/server/Handler.h"
#include "world/server/shared/Holdings.h"

namespace server
{

namespace
{

void List(Call& call, const UserPresentListPostData& post, UserPresentListResponseData& answer)
{
    constexpr int oldestFirst = 2;
    for (const UserPresentModel& present : call.State<Presents>().all)
        if (IsWaiting(call, present))
            answer.user_present.push_back(MakeRow(present));
    if (post.sort != oldestFirst)
        std::ranges::reverse(answer.user_present);
}

/// Presents that do not fit under their upper limit stay in the box, the others arrive.
void Receive(Call& call, const UserPresentReceivePostData& post, UserPresentReceiveResponseData& answer)
{
    for (const std::string& id : post.ids)
    {
        UserPresentModel* present = FindRow(call.State<Presents>().all, &UserPresentModel::userPresentId, id);
        Require(present && IsWaiting(call, *present), "このプレゼントは受け取れません");
        RewardModel good = Good(RewardType(present->rewardTypeId), present->masterId, present->rewardNumber);
        good.eventId = present->eventId;
        good.campaignId = present->campaignId;
        good.relationId = present->relationId;
        if (GrantIfItFits(call, good, Reason(present->reasonId)))
            FindRow(call.State<Presents>().all, &UserPresentModel::userPresentId, id)->receivedAt = call.now.Format();
        else
            answer.extra.not_received_ids.push_back(id);
    }
}

void History(Call& call, UserPresentListResponseData& answer)
{
    constexpr std::size_t most = 100;
    for (const UserPresentModel& present : call.State<Presents>().all)
        if (!present.receivedAt.empty())
            answer.user_present.push_back(MakeRow(present));
    std::ranges::stable_sort(answer.user_present, std::greater(), [](const auto& row) { return row->receivedAt; });
    if (answer.user_present.size() > most)
        answer.user_present.resize(most);
}

const Subject subject({.endpoints = {
                           Handles<UserPresentListRequest>(List),
                           Handles<UserPresentReceiveRequest>(Receive),
                           Handles<UserPresentHistoryRequest>(History),
                       }});

} // namespace

} // namespace server
