/*
 * Checks the story rules of lane events. Love rank and complete story are asked for under a
 * Situation, whose player rows reach the point and story stores through the takers below; the
 * result type of a choice is worked out from the heart points in the vector, with no Situation.
 */
#include "api/userdata/EventMesUserPoint.h"
#include "api/userdata/EventMesUserStoryProcess.h"
#include "rules/EventMesStoryUtil.h"
#include "tests/vectors/rules/Situation.h"

namespace
{

void LoveRank(Vector& vector)
{
    const Situation situation(vector);
    vector.Expect("rank", EventMesStoryUtil::GetLoveRank(vector.Number("eventId")));
}

void SuperHappyEnding(Vector& vector)
{
    const Situation situation(vector);
    vector.Expect("storyId", EventMesStoryUtil::GetCompleteStoryIdInProcessIfReleased(vector.Number("eventId"),
                                                                                      vector.Number("laneId")));
}

void ChoiceResult(Vector& vector)
{
    // The JSON integers are 64 bits wide and the rule wants a list of int, so each is narrowed
    // before the call.
    std::vector<int> offered;
    for (const std::int64_t hearts : vector.Input("listHeartPoint").get_array())
        offered.push_back(static_cast<int>(hearts));
    vector.Expect("type", EventMesStoryUtil::ChoiceStoryResultType(offered, vector.Number("choiceHeartPoint")));
}

// Both entries take a single object; an array under these names would fail in Read.
const Situation::Takers UNNAMED = {
    {"event_mes_user_point", Situation::Single<EventMesUserPoint, EventMesUserPointModel>},
    {"event_mes_user_story_process", Situation::Single<EventMesUserStoryProcess, EventMesUserStoryProcessModel>},
};

const Vector::Kinds UNNAMED = {
    {"loveRank", LoveRank}, {"superHappyEnding", SuperHappyEnding}, {"choiceResult", ChoiceResult}};

} // namespace
