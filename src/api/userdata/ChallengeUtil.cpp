#include "api/userdata/ChallengeUtil.h"

#include "core/util/GameClock.h"
#include "masterdata/Cells.h"
#include "masterdata/DateUtil.h"
#include "masterdata/Master.h"
#include "masterdata/Rows.h"
#include "masterdata/tables/BaseChallenge.h"
#include "masterdata/tables/LoveStory.h"
#include "masterdata/tables/Member.h"
#include "masterdata/tables/Message.h"

namespace
{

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
    return condition;
}
} // namespace

std::string ChallengeUtil::ConvertedDescription(const BaseDTOChallengeContent& challengeContent,
                                                const std::string& condition, int value)
{
    const auto converted = ConvertedCondition(challengeContent.conditionConvertType, condition);
    if (!converted)
        return {};
    std::string text = challengeContent.description;
    ReplaceAll(text, "[:condition]", *converted);
    ReplaceAll(text, "[:value]", std::to_string(value));
    return text;
}
