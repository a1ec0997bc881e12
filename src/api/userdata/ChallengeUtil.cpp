/*
 * Joins the challenges that are running with what the player has achieved in them, and writes the
 * texts and page jumps for them. GetChallengeDataList takes the rows of each challenge, finds the
 * player's achievement in the UserChallenge store, picks the step to show and sorts the result.
 * Descriptions and transitions are templates with marks such as "[:value]", which ReplaceAll fills
 * in. A condition may name a member or a story by id, so it is looked up in the master data before
 * it is shown.
 */
#include "api/userdata/ChallengeUtil.h"

#include "api/userdata/UserChallenge.h"
#include "core/util/GameClock.h"
#include "core/util/YarboEnum.h"
#include "masterdata/Cells.h"
#include "masterdata/Challenges.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/ChallengeContent.h"
#include "masterdata/tables/ChallengeLimitedTerm.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"

namespace
{

// Both pointers lead into the master tables, and FindStory sets both whenever it returns a value.
struct MemberStory
{
    const DTOMember* member;
    const DTOLoveStory* story;
};

/// The first story of a member who is out whose field has the value.
std::optional<MemberStory> FindStory(int DTOLoveStory::* field, int value)
{
    for (const DTOMember& member : Master<MemberMasterAccessor>().GetAvailableList())
    {
        // Members whose release time is still to come are passed over, so their names and stories
        // do not show up early; members without stories are skipped before their rows are asked
        // for.
        if (DateUtil::StringToDateTime(member.releaseAt) > GameClock::Now() ||
            !Master<LoveStoryMasterAccessor>().IsExists(member.id))
            continue;
        if (const auto* story = FirstWith(Master<LoveStoryMasterAccessor>().All(member.id), field, value))
            return MemberStory{&member, story};
    }
    return {};
}

std::string StoryNumber(const DTOLoveStory& story)
{
    return Message(Msg::STORY_CHAPTER_FORMAT, story.episode, story.number);
}

void ReplaceAll(std::string& text, std::string_view mark, std::string_view with)
{
    // The search goes on behind the inserted text, so a replacement that contains the mark is not
    // replaced again and the loop ends. The mark must not be empty, since an empty one is found at
    // every position.
    for (std::size_t at = text.find(mark); at != std::string::npos; at = text.find(mark, at + with.size()))
        text.replace(at, mark.size(), with);
}

/// Nothing when the condition names a member or story that is not there.
std::optional<std::string> ConvertedCondition(std::string_view type, const std::string& condition)
{
    if (type == "TIME_PERIOD")
    {
        std::string period = condition;
        ReplaceAll(period, "-", "〜");
        return period;
    }
    // A condition that is not a number is looked up as 0.
    const int id = Cells::TryInt(condition).value_or(0);
    if (type == "MEMBER_NAME")
    {
        const DTOMember* member = Master<MemberMasterAccessor>().Find(id);
        return member ? std::optional(member->name) : std::nullopt;
    }
    if (type == "MEMBER_STORY")
    {
        const auto found = FindStory(&DTOLoveStory::id, id);
        return found ? std::optional(found->member->name + "の恋愛ストーリーを" + StoryNumber(*found->story))
                     : std::nullopt;
    }
    if (type == "READ_STORY")
    {
        const auto found = FindStory(&DTOLoveStory::serialNumber, id);
        return found ? std::optional(StoryNumber(*found->story)) : std::nullopt;
    }
    // Types without a conversion show the condition as it stands.
    return condition;
}

/// All zeros while the server has told of none.
UserChallengeAchieveModel AchieveOf(ChallengeType type, int challengeId)
{
    const UserChallenge& store = Store<UserChallenge>();
    // Any type other than the three named here reads the limited list.
    const auto& achieves = type == ChallengeType::DAILY      ? store.user_challenge_achieve_daily
                           : type == ChallengeType::BEGINNER ? store.user_challenge_achieve_beginner
                           : type == ChallengeType::COMMON   ? store.user_challenge_achieve_common
                                                             : store.user_challenge_achieve_limited;
    const auto found = std::ranges::find(achieves, challengeId, &UserChallengeAchieveModel::GetChallengeId);
    return found == achieves.end() ? UserChallengeAchieveModel() : **found;
}

std::optional<ChallengeUtil::ChallengeData> ConvertData(ChallengeType type, const ChallengeRows& rows)
{
    const UserChallengeAchieveModel achieve = AchieveOf(type, rows.challenge->id);
    // Shows the step after the last one received: with 2 received, step 3. The max lifts a
    // negative receivedStep to 0, so that step 1 comes first.
    const BaseDTOChallengeDetail* step = rows.Step(std::max(achieve.receivedStep, 0) + 1);
    // When all steps are received there is no next one, and the last received step is shown
    // instead, so that a finished challenge stays in the list. A challenge with neither step is
    // left out.
    if (!step && !(step = rows.Step(achieve.receivedStep)))
        return std::nullopt;
    return ChallengeUtil::ChallengeData{.type = type,
                                        .challengeId = rows.challenge->id,
                                        .challengeDetailId = step->id,
                                        .rewardsStr = step->rewards,
                                        .condition = rows.challenge->condition,
                                        .progressCount = achieve.achieveValue,
                                        .progressMaxCount = step->value,
                                        .currentStep = achieve.currentStep,
                                        .receivedStep = achieve.receivedStep,
                                        .lastStep = rows.LastStep(),
                                        .dtoChallengeContent = rows.content};
}

} // namespace

namespace ChallengeUtil
{

ChallengeStatus ChallengeData::GetStatus() const
{
    // Asked first, so a challenge with a reward waiting is never reported as received.
    if (IsReceivable())
        return ChallengeStatus::ACHIEVED_NOT_RECEIVED;
    return IsAllStepRewardsReceived() ? ChallengeStatus::ACHIEVED_RECEIVED : ChallengeStatus::NOT_ACHIEVED;
}

int ChallengeData::GetSortPriority() const
{
    return IsReceivable() ? 2 : IsAllStepRewardsReceived() ? 0 : 1;
}

std::string ChallengeData::GetDescription() const
{
    return ConvertedDescription(*dtoChallengeContent, condition, progressMaxCount);
}

std::vector<ChallengeData> GetChallengeDataList(ChallengeType type)
{
    std::vector<ChallengeData> list;
    for (const ChallengeRows& rows : ChallengeRows::Running(type))
        if (auto data = ConvertData(type, rows))
            list.push_back(std::move(*data));
    // The priority is negated to sort from high to low: waiting rewards (-2) come first, then open
    // challenges (-1), then finished ones (0). Within a group the lower detail id goes first.
    std::ranges::stable_sort(list, {}, [](const ChallengeData& data)
                             { return std::pair(-data.GetSortPriority(), data.challengeDetailId); });
    return list;
}

std::string ConvertedDescription(const BaseDTOChallengeContent& challengeContent, const std::string& condition,
                                 int value)
{
    const auto converted = ConvertedCondition(challengeContent.conditionConvertType, condition);
    // No description is better shown than one with a gap, so a condition that cannot be resolved
    // empties the whole text.
    if (!converted)
        return {};
    std::string text = challengeContent.description;
    ReplaceAll(text, "[:condition]", *converted);
    ReplaceAll(text, "[:value]", std::to_string(value));
    return text;
}

std::string GetJump(const ChallengeData& data)
{
    std::string condition = data.condition;
    if (data.dtoChallengeContent->type == "ReadStory")
    {
        // The condition holds a story id, but the jump is filled with the id of the member the
        // story belongs to, or 0 when no released member has it.
        const auto found = FindStory(&DTOLoveStory::id, Cells::TryInt(condition).value_or(0));
        condition = std::to_string(found ? found->member->id : 0);
    }
    return GetConvertedTransitionStr(data.dtoChallengeContent->transition, condition, 0);
}

std::string GetConvertedTransitionStr(std::string transition, const std::string& condition, int eventId)
{
    ReplaceAll(transition, "[:eventId]", std::to_string(eventId));
    // The pieces are numbered from 0: the condition "3-12" puts 3 in place of "[:condition0]" and
    // 12 in place of "[:condition1]". Marks without a piece stay in the text.
    for (int index = 0; const std::string_view piece : Cells::Split(condition, '-'))
        ReplaceAll(transition, fmt::format("[:condition{}]", index++), piece);
    return transition;
}

DateTime GetEndTime(ChallengeType challengeType)
{
    if (challengeType == ChallengeType::DAILY)
        return DateUtil::GetNextResetTime(DateSwitchHourType::TYPE_01);
    // Only limited challenges have a term. Beginner and common ones, and limited ones while no
    // term is current, get a default DateTime.
    const DTOChallengeLimitedTerm* term = challengeType == ChallengeType::LIMITED
                                              ? Master<ChallengeLimitedTermMasterAccessor>().GetCurrentTerm()
                                              : nullptr;
    return term ? DateUtil::StringToDateTime(term->endAt) : DateTime();
}

} // namespace ChallengeUtil
