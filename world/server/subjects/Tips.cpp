#include "masterdata/tables/Tips.h"
#include "api/endpoints/TipsRequests.h"
#include "world/server/Handler.h"

namespace server::tips
{

namespace
{

struct SeenTips : Record
{
    static constexpr const char* Name = "tips";
    UserTipsModel user_tips;
    FIELDS(Record, user_tips)
};

void AddTips(Call& call, const UserTipsPostData& post)
{
    for (const int id : post.tipsIds)
        AddOnce(call.State<SeenTips>().user_tips.tipsIds, Known<TipsMasterAccessor>(id).id);
}

/// tips seen, tips unseen
void PrepareTips(Call& call, Words& words)
{
    const std::string how = words.Word();
    Require(how == "seen" || how == "unseen", "seen or unseen");
    std::vector<int>& seen = call.State<SeenTips>().user_tips.tipsIds;
    seen.clear();
    if (how == "seen")
        for (const DTOTips& tips : Master<TipsMasterAccessor>().All())
            seen.push_back(tips.id);
}

const Subject subject({
    .endpoints = {Handles<UserTipsRequest>(AddTips)},
    .lines = {{"tips", PrepareTips}},
});

} // namespace

} // namespace server::tips
