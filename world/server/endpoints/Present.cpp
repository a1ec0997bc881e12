#include "world/server/Endpoint.h"
#include "world/server/Goods.h"

namespace server
{

namespace
{

struct PresentListPost : Record
{
    int sort = 0;
    FIELDS(Record, sort)
};

struct PresentListAnswer : Record
{
    std::vector<UserPresentModel> user_present;
    FIELDS(Record, user_present)
};

Answer ListPresents(Call& call, const PresentListPost& post)
{
    constexpr int oldestFirst = 2;
    PresentListAnswer answer;
    std::ranges::copy_if(call.player.presents, std::back_inserter(answer.user_present),
                         [&](const UserPresentModel& present) { return present.IsWaiting(call.now); });
    if (post.sort != oldestFirst)
        std::ranges::reverse(answer.user_present);
    return answer;
}

struct PresentReceivePost : Record
{
    std::vector<std::string> ids;
    FIELDS(Record, ids)
};

struct ExtraModel : Record
{
    std::vector<std::string> not_received_ids;
    FIELDS(Record, not_received_ids)
};

struct PresentReceiveAnswer : Record
{
    std::vector<RewardModel> reward;
    ExtraModel extra;
    FIELDS(Record, reward, extra)
};

/// Presents that do not fit under their upper limit stay in the box, the others arrive.
Answer ReceivePresents(Call& call, const PresentReceivePost& post)
{
    PresentReceiveAnswer answer;
    for (const std::string& id : post.ids)
    {
        const auto present = std::ranges::find(call.player.presents, id, &UserPresentModel::userPresentId);
        if (present == call.player.presents.end() || !present->IsWaiting(call.now))
            return Refuse(impossible, "このプレゼントは受け取れません");
        RewardModel reward;
        reward.type = static_cast<RewardType>(present->rewardTypeId);
        reward.masterId = present->masterId;
        reward.number = present->rewardNumber;
        reward.relationId = present->relationId;
        if (Give(call.player, reward, call.tables, call.now))
        {
            present->receivedAt = call.now;
            answer.reward.push_back(reward);
        }
        else
            answer.extra.not_received_ids.push_back(id);
    }
    return answer;
}

const Endpoint endpoints[] = {
    {"api/present/list", ListPresents},
    {"api/present/receive", ReceivePresents},
};

} // namespace

} // namespace server
