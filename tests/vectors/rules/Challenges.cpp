/*
 * Checks the challenge rules: a vector's kind picks the function, and what ChallengeUtil returns
 * is held against the vector's expectation. The challenge list runs under a Situation, which hands
 * the player's achievement rows to the takers registered here; the jump text is made without one.
 */
#include "api/userdata/ChallengeUtil.h"
#include "api/userdata/UserChallenge.h"
#include "core/util/YarboEnum.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

void ChallengeList(Vector& vector)
{
    // It needs a name: a temporary would be destroyed at the semicolon, and its destructor resets
    // the server data and the clock before the rule runs.
    const Situation situation(vector);
    std::vector<std::string> entries;
    for (const auto& data : ChallengeUtil::GetChallengeDataList(ChallengeType(vector.Number("type"))))
        entries.push_back(fmt::format(
            R"({{"challengeId":{},"challengeDetailId":{},"progressCount":{},"progressMaxCount":{},"status":{}}})",
            data.challengeId, data.challengeDetailId, data.progressCount, data.progressMaxCount,
            std::to_underlying(data.GetStatus())));
    vector.ExpectJson("entries", fmt::format("[{}]", fmt::join(entries, ",")));
}

void ChallengeJump(Vector& vector)
{
    vector.Expect("text", ChallengeUtil::GetConvertedTransitionStr(vector.Text("transition"), vector.Text("condition"),
                                                                   static_cast<int>(vector.Number("eventId"))));
}

template<auto list>
void Achieves(simdjson::dom::element json)
{
    // The parameter is a pointer to member, so each instantiation is a plain function that fits
    // Taker and replaces one list of the store.
    Store<UserChallenge>().*list = Situation::ReadRows<UserChallengeAchieveModel>(json);
}

const Situation::Takers UNNAMED = {
    {"user_challenge_achieve_daily", Achieves<&UserChallenge::user_challenge_achieve_daily>},
    {"user_challenge_achieve_beginner", Achieves<&UserChallenge::user_challenge_achieve_beginner>},
    {"user_challenge_achieve_common", Achieves<&UserChallenge::user_challenge_achieve_common>},
    {"user_challenge_achieve_limited", Achieves<&UserChallenge::user_challenge_achieve_limited>}};
const Vector::Kinds UNNAMED = {{"challengeList", ChallengeList}, {"challengeJump", ChallengeJump}};

} // namespace
