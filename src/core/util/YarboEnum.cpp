/*
 * Turns enum values into the words that requests and profile data carry. A public method lists its
 * pairs and hands them with the value to one shared linear search, which returns the first match
 * or an empty view. There is no state, so call order does not matter.
 */
#include "core/util/YarboEnum.h"

namespace
{
template<class E>
std::string_view WordFor(E value, std::initializer_list<std::pair<E, std::string_view>> words)
{
    // The pairs lie in a temporary list, but the words are views of string literals, so the
    // returned view outlives the call.
    for (const auto& [one, word] : words)
        if (one == value)
            return word;
    return {};
}
} // namespace

std::string_view YarboEnumExtend::GetTypeNameForApi(ChallengeType type)
{
    using enum ChallengeType;
    // COMMON, CAMPAIGN and EVENT_COMMON share one word, as do the two daily types, so a word
    // cannot be turned back into its type.
    return WordFor(type, {{DAILY, "Daily"},
                          {BEGINNER, "Beginner"},
                          {COMMON, "Common"},
                          {CAMPAIGN, "Common"},
                          {EVENT_DAILY, "Daily"},
                          {EVENT_COMMON, "Common"},
                          {LIMITED, "Limited"}});
}

std::string_view YarboEnumExtend::GetProfileItemColumnName(RoomResumeItemType type)
{
    using enum RoomResumeItemType;
    return WordFor(type, {{FAVORITE, "favorite"},
                          {DISLIKE, "dislike"},
                          {CHARM_POINT, "charmPoint"},
                          {HOBBIES_SKILLS, "hobbiesSkills"},
                          {CAFE_WORK, "cafeWork"},
                          {POSITION, "position"},
                          {LIFE_AT_HOME, "lifeAtHome"},
                          {SECRET_1, "secret1"},
                          {SECRET_2, "secret2"},
                          {SECRET_3, "secret3"},
                          {SECRET_4, "secret4"}});
}

std::string_view YarboEnumExtend::GetMypageNotificationTypeName(MypageNotificationType type)
{
    using enum MypageNotificationType;
    return WordFor(type, {{POPUP, "popup"}, {MOVIE, "movie"}, {STORY, "story"}});
}

std::string_view YarboEnumExtend::GetMypageNotificationActionTypeName(MypageNotificationActionType type)
{
    using enum MypageNotificationActionType;
    return WordFor(type, {{EVENT, "event"},
                          {GACHA, "gacha"},
                          {CAMPAIGN, "campaign"},
                          {CURRENCYSHOP, "currencyshop"},
                          {ITEMSHOP, "itemshop"}});
}
